/*
 * Holds four-sided spacing in two forms. UiDimensionOffsets keeps each side as written, in its
 * unit, together with the pixels that RecalculateAll last stored for an item; Offsets is the plain
 * form that needs no item. Both list their sides clockwise from the top.
 */
#pragma once

#include <string>

#include "ui/layout/UiDimension.h"
#include "ui/layout/UiVector.h"

namespace ui {

// Paddings or margins.
struct UiDimensionOffsets {
  UiDimension top, right, bottom, left;

  constexpr UiDimensionOffsets() = default;
  // A template, because a plain number or Percents(5) would otherwise need two user-defined
  // conversions in a row, which C++ doesn't do implicitly.
  template <std::convertible_to<UiDimension> Length>
  constexpr UiDimensionOffsets(Length all) : UiDimensionOffsets(UiDimension(all), all, all, all) {}
  // Vertical comes first: (10, 20) puts 10 at the top and bottom, 20 at the right and left.
  constexpr UiDimensionOffsets(UiDimension vertical, UiDimension horizontal)
      : UiDimensionOffsets(vertical, horizontal, vertical, horizontal) {}
  constexpr UiDimensionOffsets(UiDimension top, UiDimension right, UiDimension bottom, UiDimension left)
      : top(top), right(right), bottom(bottom), left(left) {}

  // In pixels, as last calculated.
  float Horizontal() const { return left.Pixels() + right.Pixels(); }
  // Before RecalculateAll, a side in percent or scaled pixels normally counts as 0 here.
  float Vertical() const { return top.Pixels() + bottom.Pixels(); }

  UiDimensionOffsets& SetHorizontalTo(UiDimension dimension);
  UiDimensionOffsets& SetVerticalTo(UiDimension dimension);

  // Overwrites the stored pixels of all sides, so call it again when the sizes they depend on
  // change.
  void RecalculateAll(const ILayoutItem& item);

  // Compares units and written numbers, not pixels: 10 percent equals 10 percent even if two
  // parents differ in size.
  friend constexpr bool operator==(const UiDimensionOffsets&, const UiDimensionOffsets&) = default;
};

// The same in plain numbers.
struct Offsets {
  float top = 0, right = 0, bottom = 0, left = 0;

  constexpr Offsets() = default;
  // Explicit, so that a lone number never turns into offsets unnoticed, unlike the lengths above.
  constexpr explicit Offsets(float all) : Offsets(all, all, all, all) {}
  constexpr Offsets(float vertical, float horizontal) : Offsets(vertical, horizontal, vertical, horizontal) {}
  constexpr Offsets(float top, float right, float bottom, float left)
      : top(top), right(right), bottom(bottom), left(left) {}

  constexpr float Horizontal() const { return left + right; }
  constexpr float Vertical() const { return top + bottom; }
  Offsets& SetHorizontalTo(float value);
  Offsets& SetVerticalTo(float value);

  friend constexpr bool operator==(const Offsets&, const Offsets&) = default;
};

// The sides go to x, y, z and w in clockwise order; ToOffsets has to read them in the same order.
constexpr UiVector4 ToUiVector4(const Offsets& offsets) {
  return {offsets.top, offsets.right, offsets.bottom, offsets.left};
}
constexpr Offsets ToOffsets(UiVector4 vector) { return {vector.x, vector.y, vector.z, vector.w}; }
bool Approximately(const Offsets& a, const Offsets& b);

std::string ToText(const Offsets& offsets);  // "Offsets(1, 2, 3, 4)"
void Describe(base::Description<UiDimensionOffsets>& type);
void Describe(base::Description<Offsets>& type);

}  // namespace ui
