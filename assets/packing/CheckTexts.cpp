#include <cstdio>
#include <set>

#include "assets/packing/QuotedTexts.h"
#include "base/Text.h"
#include "content/text/LocalizationFileParser.h"
#include "content/text/ShippedLanguages.h"
#include "platform/storage/File.h"

// Finds keys of texts that the game asks for and nobody wrote, texts that one of the languages lacks, lines that can't
// be right, and places for parameters that stay empty.
//
// Keys are: what the code gives to Localization::Get and SetKey; values of members that end with "Key" in JSON files
// (for skins pack_skins does the same); and any other text in the code that begins like a key of the English texts,
// such as "ShopPopup_...". One that ends with "_", or whose keys go on with a number, is a beginning that the code
// completes. NotTexts.txt names those that are no keys.
namespace {

using platform::Path;

int failures = 0;

void Report(const std::string& file, int line, const std::string& message) {
  std::fprintf(stderr, "%s:%d: error: %s\n", file.c_str(), line, message.c_str());
  ++failures;
}

std::vector<std::string> LinesOf(const Path& file) { return base::Split(platform::ReadText(file), "\n"); }

bool IsWord(std::string_view text) {
  return !text.empty() &&
         std::all_of(text.begin(), text.end(), [](char c) { return std::isalnum(uint8_t(c)) || c == '_'; });
}

class KnownKeys {
 public:
  KnownKeys(const content::TextTable& texts, const std::vector<std::string>& others)
      : others(others.begin(), others.end()) {
    for (const auto& [key, text] : texts) {
      keys.insert(key);
      const size_t end = key.find('_');
      // Names such as "League_" are keys only; "league_" may be anything.
      const bool isTelling =
          end != key.npos && std::isupper(uint8_t(key[0])) &&
          std::any_of(key.begin(), key.begin() + long(end), [](char c) { return std::islower(uint8_t(c)); });
      if (isTelling) families.insert(key.substr(0, end + 1));
    }
  }

  bool Has(const std::string& key) const {
    if (keys.contains(key)) return true;
    const auto next = keys.lower_bound(key);
    if (next == keys.end() || !next->starts_with(key)) return false;
    return key.ends_with('_') || std::isdigit(uint8_t((*next)[key.size()]));
  }
  bool LooksLikeOne(const std::string& text) const {
    const size_t end = text.find('_');
    return end != text.npos && families.contains(text.substr(0, end + 1));
  }
  bool IsOther(const std::string& text) const { return others.contains(text); }

 private:
  std::set<std::string> keys, families, others;
};

// Such as {0}. What only chooses a word, {0:match|matches}, isn't needed in every language.
std::set<char> PlacesIn(std::string_view text) {
  std::set<char> places;
  for (size_t at = 0; (at = text.find('{', at)) != text.npos; ++at)
    if (at + 2 < text.size() && text[at + 2] == '}') places.insert(text[at + 1]);
  return places;
}

content::TextTable ReadTexts(const Path& file) { return content::ParseLocalizationFile(platform::ReadFile(file)); }

void CheckLines(const Path& file, const content::TextTable& english) {
  std::set<std::string> seen;
  int number = 0;
  for (const std::string& line : LinesOf(file)) {
    ++number;
    if (line.empty() || line[0] == '#') continue;
    const size_t equal = line.find('=', 1);
    const std::string key = line.substr(0, equal);
    if (equal == line.npos)
      Report(file.string(), number, "This is no line of the form KEY=TEXT");
    else if (!seen.insert(key).second)
      Report(file.string(), number, key + " is here twice");
    else if (!english.contains(key))
      Report(file.string(), number, key + " has no English text");
    else if (equal + 1 == line.size())
      Report(file.string(), number, key + " has no text");
    else if (PlacesIn(line) != PlacesIn(english.at(key)))
      Report(file.string(), number, key + " has other places for parameters than the English text");
  }
}

// Where the English text stands is what there is to translate.
void CheckTranslations(const Path& texts) {
  const auto translated = ReadTexts(texts);
  const Path english = texts.parent_path() / "English.txt";
  int number = 0;
  for (const std::string& line : LinesOf(english)) {
    ++number;
    const std::string key = line.substr(0, line.find('=', 1));
    if (!line.empty() && line[0] != '#' && !translated.contains(key))
      Report(english.string(), number, key + " is missing in assets/Texts/" + texts.filename().string());
  }
}

// Each has a file and a name, and each file a language.
void CheckLanguages(const Path& texts, const content::TextTable& english) {
  std::set<std::string> files;
  for (const auto& entry : std::filesystem::directory_iterator(texts)) files.insert(entry.path().filename().string());
  for (const auto& [language, file] : content::ShippedLanguages) {
    const std::string path = (texts / file).string();
    const std::string name = "language_" + std::to_string(language->id);
    if (!english.contains(name)) Report(path, 1, "This language has no name: add " + name + " to the texts");
    if (files.erase(std::string(file)) == 0) {
      Report(path, 1, "There are no texts of this language");
      continue;
    }
    CheckLines(path, english);
    CheckTranslations(path);
  }
  for (const std::string& file : files)
    Report((texts / file).string(), 1, "No language has this file. Add it to content/text/ShippedLanguages.h");
}

bool IsKey(const QuotedText& quoted, const KnownKeys& known) {
  const std::string& before = quoted.before;
  if (!IsWord(quoted.text) || known.IsOther(quoted.text)) return false;
  if (!quoted.isCode) return before.ends_with("Key\": ");
  return before.ends_with("Localization::Get(") || before.ends_with("SetKey(") || known.LooksLikeOne(quoted.text);
}

void CheckSources(const content::TextTable& english, const KnownKeys& known, const Path& root) {
  for (const QuotedText& quoted : FindQuotedTexts(root)) {
    if (IsKey(quoted, known) && !known.Has(quoted.text))
      Report(quoted.file, quoted.line,
             "No English text for \"" + quoted.text +
                 "\". Add it to assets/Texts/English.txt, or to assets/packing/NotTexts.txt if it is no key");
    const bool hasNoParameters = quoted.before.ends_with("Localization::Get(") && quoted.after.starts_with(")");
    const auto text = english.find(quoted.text);
    if (hasNoParameters && text != english.end() && !PlacesIn(text->second).empty())
      Report(quoted.file, quoted.line, "Nothing fills the places of " + quoted.text + ": " + text->second);
  }
}

void Run(const Path& root) {
  const Path texts = root / "assets/Texts";
  const auto english = ReadTexts(texts / "English.txt");
  CheckLanguages(texts, english);
  CheckSources(english, KnownKeys(english, LinesOf(root / "assets/packing/NotTexts.txt")), root);
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 2) return std::fputs("check_texts SOURCES\n", stderr), 2;
  try {
    Run(arguments[1]);
    return failures > 0 ? 1 : 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
