/*
 * Fills the gaps of a text by plain replacement, and writes the result to disk only when it
 * differs from what is there.
 */
#include "authoring/code/Template.h"

#include "base/Exception.h"
#include "base/Text.h"

namespace authoring {

bool CodeGenerationUtil::OverwriteIfDifferent(const platform::Path& file, std::string_view newFileContent) {
  if (std::filesystem::exists(file) && platform::ReadText(file) == newFileContent) return false;
  platform::MakeFolder(std::filesystem::absolute(file).parent_path());
  platform::ReplaceFile(file, newFileContent);
  return true;
}

void Template::Replace(std::string_view key, std::string_view value) {
  if (key.empty()) throw base::ArgumentException("String cannot be of zero length. Parameter name: key");
  text = base::Replace(text, key, value);
}

void Template::Replace(const std::map<std::string, std::string>& replacements) {
  for (const auto& [key, value] : replacements) Replace(key, value);
}

// The marker is put back ahead of the value, so later calls still find it, and the latest value
// lands nearest to it.
void Template::InsertBelowMarker(std::string_view markerText, std::string_view value) {
  if (!value.empty()) Replace(markerText, std::string(markerText).append(value));
}

}  // namespace authoring
