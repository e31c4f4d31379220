/*
 * Sets, calculates, compares and prints the four sides of paddings and margins, once as lengths
 * with units and once as plain numbers. RecalculateAll is the step between writing such lengths
 * and summing them, since the sums read only stored pixels.
 */
#include "ui/layout/UiDimensionOffsets.h"

#include "base/Text.h"
#include "base/math/Scalar.h"

namespace ui {

// Both sides receive the same length, with any pixels it carries; the returned reference lets
// calls be chained.
UiDimensionOffsets& UiDimensionOffsets::SetHorizontalTo(UiDimension dimension) {
  left = right = dimension;
  return *this;
}

UiDimensionOffsets& UiDimensionOffsets::SetVerticalTo(UiDimension dimension) {
  top = bottom = dimension;
  return *this;
}

void UiDimensionOffsets::RecalculateAll(const ILayoutItem& item) {
  // Each side is calculated along its own direction, so 10 percent at the top refers to the
  // parent's inner height, and on the left to its inner width. An unset side without pixels stays
  // unset but now carries 0.
  top.SetCalculatedValue(top.CalculateVertical(item));
  bottom.SetCalculatedValue(bottom.CalculateVertical(item));
  left.SetCalculatedValue(left.CalculateHorizontal(item));
  right.SetCalculatedValue(right.CalculateHorizontal(item));
}

Offsets& Offsets::SetHorizontalTo(float value) {
  left = right = value;
  return *this;
}

Offsets& Offsets::SetVerticalTo(float value) {
  top = bottom = value;
  return *this;
}

// Every side has to match within the tolerance, whereas operator== compares exactly.
bool Approximately(const Offsets& a, const Offsets& b) {
  using base::Approximately;
  return Approximately(a.top, b.top) && Approximately(a.right, b.right) && Approximately(a.bottom, b.bottom) &&
         Approximately(a.left, b.left);
}

std::string ToText(const Offsets& offsets) {
  return "Offsets(" +
         base::Join({base::ToText(offsets.top), base::ToText(offsets.right), base::ToText(offsets.bottom),
                     base::ToText(offsets.left)},
                    ", ") +
         ")";
}

void Describe(base::Description<UiDimensionOffsets>& type) {
  type.Name("UiDimensionOffsets").Field<&UiDimensionOffsets::top>("Top").Field<&UiDimensionOffsets::right>("Right");
  type.Field<&UiDimensionOffsets::bottom>("Bottom").Field<&UiDimensionOffsets::left>("Left");
}

void Describe(base::Description<Offsets>& type) {
  type.Name("Offsets").Field<&Offsets::top>("Top").Field<&Offsets::right>("Right");
  type.Field<&Offsets::bottom>("Bottom").Field<&Offsets::left>("Left");
}

}  // namespace ui
