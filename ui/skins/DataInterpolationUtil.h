#pragma once

#include <string>
#include <string_view>

#include "base/Value.h"

namespace ui {

// The two kinds of text in braces that stand for a value instead of being one: "{data.Name}", which follows the data
// that a control shows, and "{UiConstants.Gap}".
struct DataInterpolationUtil {
  static bool IsDataBindingString(std::string_view value);
  static bool IsConstantBindingString(std::string_view value);
  static bool IsDataInterpolatedString(std::string_view value);  // either of them, also amid other text

  static base::Value GetConstantBindingValue(std::string_view value);  // none for an unknown one

  // "data.Name" of "{data.Name}". Several parts in braces come one a line, and what lies between them too.
  static std::string StripCurlyBraces(std::string_view value);
  // "Name" of "{data.Player.Name}". Throws where there is none.
  static std::string ExtractFieldName(std::string_view value);
};

}  // namespace ui
