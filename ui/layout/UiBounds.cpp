/*
 * Builds, combines and tests upright rectangles whose y grows towards the bottom. Right and bottom
 * edges are derived from position and size, so functions that work with edges convert them back
 * into a size at the end. Newly computed rectangles lie at depth 0; z survives only where one is
 * changed in place or handed back whole. UiBoundsCalculator collects extremes point by point and
 * needs no starting rectangle.
 */
#include "ui/layout/UiBounds.h"

#include "base/Text.h"
#include "base/math/Scalar.h"

namespace ui {

using base::LessOrApprox;

// The corners may come in any order: (5, 7) and (2, 3) give x 2, y 3, width 3 and height 4.
UiBounds UiBounds::FromCorners(UiVector2 a, UiVector2 b) {
  return At(std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y));
}

UiBounds UiBounds::Union(const UiBounds& a, const UiBounds& b) {
  // Skipped only if both sides are exactly 0, so a line of width 10 and height 0 still counts.
  // Otherwise default bounds would drag the union to the origin.
  if (a.width == 0 && a.height == 0) return b;
  if (b.width == 0 && b.height == 0) return a;
  return FromCorners({std::min(a.x, b.x), std::min(a.y, b.y)},
                     {std::max(a.Right(), b.Right()), std::max(a.Bottom(), b.Bottom())});
}

UiBounds UiBounds::Lerp(const UiBounds& a, const UiBounds& b, float t) {
  return At(base::Lerp(a.x, b.x, t), base::Lerp(a.y, b.y, t), base::Lerp(a.width, b.width, t),
            base::Lerp(a.height, b.height, t));
}

// One side near 0 is enough here, while Union asks for both.
bool UiBounds::IsEmpty() const { return base::Approximately(width, 0) || base::Approximately(height, 0); }

bool UiBounds::Contains(const UiBounds& other) const {
  return x <= other.x && other.Right() <= Right() && y <= other.y && other.Bottom() <= Bottom();
}

bool UiBounds::Contains(UiVector2 point) const { return ContainsX(point.x) && ContainsY(point.y); }
bool UiBounds::ContainsApprox(UiVector3 point) const { return Contains(ToUiVector2(point)); }

// Compares without tolerance and ignores the depth of the point.
bool UiBounds::Contains(UiVector3 point) const {
  return x <= point.x && point.x <= Right() && y <= point.y && point.y <= Bottom();
}

bool UiBounds::ContainsX(float value) const { return LessOrApprox(x, value) && LessOrApprox(value, Right()); }
bool UiBounds::ContainsY(float value) const { return LessOrApprox(y, value) && LessOrApprox(value, Bottom()); }

bool UiBounds::Intersects(const UiBounds& other) const {
  // Strict comparisons leave out shared edges: 0 to 10 and 10 to 20 don't intersect.
  return y < other.Bottom() && other.y < Bottom() && x < other.Right() && other.x < Right();
}

UiBounds UiBounds::Intersection(const UiBounds& other) const {
  if (!Intersects(other)) return {};
  // The later start and the earlier end remain: 0 to 10 and 6 to 20 give 6 to 10.
  return FromCorners({std::max(x, other.x), std::max(y, other.y)},
                     {std::min(Right(), other.Right()), std::min(Bottom(), other.Bottom())});
}

void UiBounds::Expand(UiVector2 amount) {
  x -= amount.x;
  y -= amount.y;
  // Twice the amount, since the left edge has moved out as well: x 0 and width 10, expanded by 2,
  // become -2 and 14.
  width += 2 * amount.x;
  height += 2 * amount.y;
}

void UiBounds::AddPoint(UiVector3 point) {
  // Must be read before x and y change, because both edges are computed from them.
  const float right = std::max(Right(), point.x), bottom = std::max(Bottom(), point.y);
  x = std::min(x, point.x);
  y = std::min(y, point.y);
  width = right - x;
  height = bottom - y;
}

UiVector2 Clamp(UiVector2 point, const UiBounds& bounds) {
  return {std::min(std::max(point.x, bounds.Left()), bounds.Right()),
          std::min(std::max(point.y, bounds.Top()), bounds.Bottom())};
}

std::string ToText(const UiBounds& bounds) {
  return "Bounds(" + base::ToText(bounds.x) + ", " + base::ToText(bounds.y) + ", " + base::ToText(bounds.width) + ", " +
         base::ToText(bounds.height) + ")";
}

void Describe(base::Description<UiBounds>& type) {
  type.Name("UiBounds").Field<&UiBounds::x>("X").Field<&UiBounds::y>("Y").Field<&UiBounds::z>("Z");
  type.Field<&UiBounds::width>("Width").Field<&UiBounds::height>("Height");
}

void UiBoundsCalculator::Include(float x, float y) {
  // The first point replaces the zeros; compared with them, a single point (5, 5) would give
  // bounds that start at the origin.
  minX = isInit ? std::min(minX, x) : x;
  minY = isInit ? std::min(minY, y) : y;
  maxX = isInit ? std::max(maxX, x) : x;
  maxY = isInit ? std::max(maxY, y) : y;
  isInit = true;
}

// Two opposite corners are enough, and a negative size works too, as each corner goes through both
// minimum and maximum.
void UiBoundsCalculator::Include(float x, float y, float width, float height) {
  Include(x, y);
  Include(x + width, y + height);
}

}  // namespace ui
