#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "platform/storage/File.h"

namespace authoring {

struct CodeGenerationUtil {
  // Says whether the file changed. One that holds the text already stays untouched, so that nobody builds it anew.
  static bool OverwriteIfDifferent(const platform::Path& file, std::string_view newFileContent);
};

// A text with gaps:
//
//   Template card = Template::Load("Card.txt");
//   card.Replace({{"__ClassName__", "Card"}});
//   card.SaveTo("Card.h");
class Template {
 public:
  explicit Template(std::string text) : text(std::move(text)) {}
  static Template Load(const platform::Path& file) { return Template(platform::ReadText(file)); }
  static std::optional<Template> TryLoad(const platform::Path& file) {  // none where there is no such file
    return std::filesystem::exists(file) ? std::optional(Load(file)) : std::nullopt;
  }

  // Wherever it stands. Throws for an empty key.
  void Replace(std::string_view key, std::string_view value);
  void Replace(std::string_view key, const Template& other) { Replace(key, other.text); }
  void Replace(const std::map<std::string, std::string>& replacements);
  void InsertBelowMarker(std::string_view markerText, std::string_view value);

  bool SaveTo(const platform::Path& file) const { return CodeGenerationUtil::OverwriteIfDifferent(file, text); }
  const std::string& GetText() const { return text; }

 private:
  std::string text;
};

}  // namespace authoring
