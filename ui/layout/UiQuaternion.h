#pragma once

#include <string>

#include "ui/layout/UiVector.h"

namespace ui {

// A rotation of a control. `a * b` turns by b first, then by a.
struct UiQuaternion {
  float x = 0, y = 0, z = 0, w = 1;

  static constexpr UiQuaternion Identity() { return {}; }
  // Degrees, applied about z, then x, then y.
  static UiQuaternion Euler(UiVector3 degrees);
  static UiQuaternion Euler(float x, float y, float z) { return Euler({x, y, z}); }

  constexpr UiQuaternion Inverse() const { return {-x, -y, -z, w}; }
  constexpr bool IsIdentity() const { return x == 0 && y == 0 && z == 0 && w == 1; }

  friend UiQuaternion operator*(UiQuaternion a, UiQuaternion b);
  friend UiVector3 operator*(UiQuaternion rotation, UiVector3 point);
  friend bool operator==(UiQuaternion a, UiQuaternion b);  // but for rounding
};

// Degrees. Undoes UiQuaternion::Euler for turns about a single axis only.
UiVector3 ToEuler(UiQuaternion rotation);

std::string ToText(UiQuaternion rotation);
void Describe(base::Description<UiQuaternion>& type);

}  // namespace ui
