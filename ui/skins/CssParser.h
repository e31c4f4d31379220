#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace ui {

// One block of a style sheet's text, as it is written.
struct RawCssClass {
  std::string header;
  std::vector<std::pair<std::string, std::string>> properties;  // in their order; names may repeat
  int line = 1;                                                 // of the header, in the text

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
