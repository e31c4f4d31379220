#pragma once

#include <optional>
#include <string>

#include "ui/layout/UiVector.h"

namespace ui {

// An upright rectangle: its top left corner at the depth z, and its size.
struct UiBounds {
  float x = 0, y = 0, z = 0, width = 0, height = 0;

  static constexpr UiBounds At(float x, float y, float width, float height) { return {x, y, 0, width, height}; }
  static constexpr UiBounds At(UiVector3 position, UiSize size) {
    return {position.x, position.y, position.z, size.width, size.height};
  }
  static UiBounds FromCorners(UiVector2 a, UiVector2 b);  // any two that face each other

  // Bounds without width and height don't count.
  static UiBounds Union(const UiBounds& a, const UiBounds& b);
  static UiBounds Lerp(const UiBounds& a, const UiBounds& b, float t);  // t is held between 0 and 1

  constexpr UiVector2 Position() const { return {x, y}; }
  constexpr UiVector3 Position3D() const { return {x, y, z}; }
  constexpr UiSize Size() const { return {width, height}; }
  constexpr UiVector2 Max() const { return {Right(), Bottom()}; }
  constexpr float Left() const { return x; }
  constexpr float Top() const { return y; }
  constexpr float Right() const { return x + width; }
  constexpr float Bottom() const { return y + height; }
  void SetPosition(UiVector2 position) { x = position.x, y = position.y; }
  void SetPosition3D(UiVector3 position) { x = position.x, y = position.y, z = position.z; }
  void SetSize(UiSize size) { width = size.width, height = size.height; }

  bool IsEmpty() const;  // without width or without height

  // Edges belong to it. Points that miss it by rounding only are inside, save for the exact test of a 3D point.
  bool Contains(const UiBounds& other) const;
  bool Contains(UiVector2 point) const;
  bool Contains(UiVector3 point) const;
  bool ContainsApprox(UiVector3 point) const;
  bool ContainsX(float value) const;
  bool ContainsY(float value) const;

  // Bounds that only touch don't intersect; their intersection is all zero.
  bool Intersects(const UiBounds& other) const;
  UiBounds Intersection(const UiBounds& other) const;

  void Expand(UiVector2 amount);  // on every side
  void AddPoint(UiVector3 point);

  friend constexpr bool operator==(const UiBounds&, const UiBounds&) = default;
};

// The nearest point inside.
UiVector2 Clamp(UiVector2 point, const UiBounds& bounds);

std::string ToText(const UiBounds& bounds);
void Describe(base::Description<UiBounds>& type);

// The smallest bounds around all that was included; all zero when nothing was.
class UiBoundsCalculator {
 public:
  void Include(float x, float y);
  void Include(UiVector2 point) { Include(point.x, point.y); }
  void Include(UiVector3 point) { Include(point.x, point.y); }
  void Include(float x, float y, float width, float height);
  UiBounds ToUiBounds() const { return UiBounds::At(minX, minY, maxX - minX, maxY - minY); }

 private:
  bool isInit = false;
  float minX = 0, minY = 0, maxX = 0, maxY = 0;
};

}  // namespace ui
