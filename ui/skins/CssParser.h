#pragma once

#include <string>
#include <string_view>
#include <vector>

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

// Reads style sheets:
//
//   Button:pressed #icon { Color: #DAFA24; Alpha: 0.5; }   /* comments don't nest */
//
// What the headers and values mean is not its business.
struct CssParser {
  static RawCssFile ParseUnsafe(std::string_view cssContent);  // throws a FormatException
  static std::string RemoveComments(std::string_view cssContent);
};

}  // namespace ui
