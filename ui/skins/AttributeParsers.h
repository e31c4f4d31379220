#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Value.h"
#include "ui/layout/UiDimensionOffsets.h"
#include "ui/skins/DataInterpolationUtil.h"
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
  // A value of exactly that type. Throws a FormatException that says what is wrong. Other controls are known only to
  // the skin that names them.
  static base::Value Parse(const base::Type& type, std::string_view text);
  static bool HaveParser(const base::Type& type);   // whether skins can write such values
  static bool IsReference(const base::Type& type);  // to another control: "#title"

  // What Parse reads back as the same value. Empty for types that have no parser.
  static std::string ToXml(const base::Value& value);

  // The parts of a value that has several: between blanks, commas and semicolons.
  static std::vector<std::string> ParseArray(std::string_view text);

  static std::optional<UiDimension> ParseDimension(std::string_view text);
  static std::optional<UiDimensionOffsets> ParseOffsets(std::string_view text);
  static std::optional<UiColor> ParseColor(std::string_view text);
};

}  // namespace ui
