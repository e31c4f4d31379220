/*
 * Walks through the sources below a root and cuts each line into its quoted texts, together with
 * what stands around them. Lines are taken one by one, so a text that doesn't end on its line is
 * left out.
 */
#include "assets/packing/QuotedTexts.h"

#include <set>

#include "base/Text.h"

namespace {

using platform::Path;

bool IsCode(const Path& file) { return file.extension() == ".cpp" || file.extension() == ".h"; }

void AddTextsOf(std::string_view line, QuotedText found, std::vector<QuotedText>& texts) {
  // In Get("A", "B") the first text has Get( before it and the second has Get("A", before it, as
  // the search goes on behind each closing mark.
  for (size_t at = 0; (at = line.find('"', at)) != line.npos;) {
    found.before = line.substr(0, at);
    if (found.isCode && found.before.find("//") != line.npos) return;
    const size_t end = line.find('"', at + 1);
    if (end == line.npos) return;
    found.text = line.substr(at + 1, end - at - 1);
    found.after = line.substr(end + 1);
    texts.push_back(found);
    at = end + 1;
  }
}

}  // namespace

std::vector<QuotedText> FindQuotedTexts(const Path& root) {
  static const std::set<std::string> others = {"build", "DiagnosticReports", "tests", "bench", ".git"};
  static const std::set<std::string> endings = {".cpp", ".h", ".json"};
  std::vector<QuotedText> texts;
  for (auto at = std::filesystem::recursive_directory_iterator(root);
       at != std::filesystem::recursive_directory_iterator(); ++at) {
    const Path& file = at->path();
    // Folders of these names are skipped at any depth. This must be said before the iterator moves
    // on, which would enter them.
    if (at->is_directory() && others.contains(file.filename().string())) at.disable_recursion_pending();
    if (!at->is_regular_file() || !endings.contains(file.extension().string())) continue;
    QuotedText found{.file = file.lexically_relative(root).string(), .isCode = IsCode(file)};
    for (const std::string& line : base::Split(platform::ReadText(file), "\n")) {
      ++found.line;
      AddTextsOf(line, found, texts);
    }
  }
  return texts;
}
