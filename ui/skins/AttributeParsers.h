#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "base/Value.h"
#include "ui/layout/UiDimensionOffsets.h"
#include "ui/style/UiColor.h"

namespace ui {

// How values are written in skins:
//
//   true   12   0.5   Some text   MiddleCenter              enumerations by name
//   120 (design pixels)   120px   50%   *   2*   4mm   1.5x   ts   auto   null
//   "12", "12 4" or "1 2 3 4" lengths for four sides        top and bottom first, or clockwise from the top
//   #DAFA24   #DAFA2480   rgb(1, 2, 3)   rgba(1, 2, 3, 4)   Magenta
//   "1 2" and "1 2 3" for vectors                            one number for a vector of three gives all its parts
//   Horizontal and other names of layouts                    lists are separated by , or ;
//   PlayerRow for members that hold a class
//   PlayerRow; Headline => HeadlineRow                      the rows of a list, and those for some classes of data
//   #title                                                  another control, by its id
//   {UiConstants.Gap}                                        for members of the constant's type
struct AttributeParsers {
  // A value of exactly that type. Throws a FormatException that says what is wrong.
  static base::Value Parse(const base::Type& type, std::string_view text);
  static bool HaveParser(const base::Type& type);

  // What Parse reads back as the same value. Empty for types that have no parser.
  static std::string ToXml(const base::Value& value);

  static std::optional<UiDimension> ParseDimension(std::string_view text);
  static std::optional<UiDimensionOffsets> ParseOffsets(std::string_view text);
  static std::optional<UiColor> ParseColor(std::string_view text);
};

// The two kinds of text in braces that stand for a value instead of being one.
struct DataInterpolationUtil {
  static bool IsDataBindingString(std::string_view value);             // "{data.Name}"
  static bool IsConstantBindingString(std::string_view value);         // "{UiConstants.Gap}"
  static base::Value GetConstantBindingValue(std::string_view value);  // none for an unknown one
};

}  // namespace ui
