#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/storage/File.h"

namespace ui {

struct RawCssProperty {
  std::string name;
  std::string value;
  size_t at = 0;  // where it stands in the text

  friend bool operator==(const RawCssProperty&, const RawCssProperty&) = default;
};

// One block of a style sheet's text, as it is written.
struct RawCssClass {
  std::string header;
  std::vector<RawCssProperty> properties;  // in their order; names may repeat
  size_t at = 0;

  std::string ToString() const;
};

using RawCssFile = std::vector<RawCssClass>;
std::string ToString(const RawCssFile& file);

// Reads style sheets:
//
//   Button:pressed #icon { Color: #DAFA24; Alpha: 0.5; }   /* comments don't nest */
//
// What the headers and values mean is not its business.
struct CssParser {
  static RawCssFile ParseUnsafe(std::string_view cssContent);  // throws a FormatException
  static RawCssFile ParseFileUnsafe(const platform::Path& file);
  // None, and an entry in the log, for a text that is wrong. A file that can't be read throws.
  static std::optional<RawCssFile> Parse(std::string_view cssContent);
  static std::optional<RawCssFile> ParseFile(const platform::Path& file);
  static std::string RemoveComments(std::string_view cssContent);
};

}  // namespace ui
