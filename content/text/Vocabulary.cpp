#include "content/text/Vocabulary.h"

#include "base/Exception.h"
#include "platform/Console.h"
#include "platform/Services.h"

namespace content {

Vocabulary::Vocabulary(const std::string& resourcePath, const content::LanguageInfo* languageInfo)
    : languageInfo(languageInfo) {
  if (resourcePath.empty()) throw base::ArgumentException("Bad resources path.");
  const auto data = platform::Resources().FindBytes(resourcePath);
  if (data && !data->empty())
    localizations = ParseLocalizationFile(*data);
  else
    platform::WriteToConsole(
        platform::ConsoleEntry::Warning,
        "Cannot find Default Localization on path " + resourcePath + ". You should probably run Embed Localizations.");
}

void Vocabulary::Init(std::span<const std::byte> data, const content::LanguageInfo* languageInfo) {
  localizations = ParseLocalizationFile(data);
  this->languageInfo = languageInfo;
}

bool Vocabulary::ContainsValue(std::string_view value) const {
  return std::any_of(localizations.begin(), localizations.end(),
                     [&](const auto& entry) { return entry.second == value; });
}

const std::string* Vocabulary::Get(std::string_view key) const {
  const auto found = localizations.find(key);
  return found == localizations.end() ? nullptr : &found->second;
}

std::vector<std::string> Vocabulary::Keys() const {
  std::vector<std::string> keys;
  keys.reserve(localizations.size());
  for (const auto& [key, text] : localizations) keys.push_back(key);
  return keys;
}

}  // namespace content
