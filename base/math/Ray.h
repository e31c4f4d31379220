#pragma once

#include <optional>

#include "base/math/Vector.h"

namespace base {

struct Ray {
  Vector3 origin;
  Vector3 direction;  // of length 1, or else distances along the ray count in its lengths

  constexpr Vector3 At(float distance) const { return origin + direction * distance; }

  // How far it is to the plane through a point; nothing where the ray never meets it.
  constexpr std::optional<float> DistanceToPlane(Vector3 point, Vector3 normal) const {
    const float approach = -Dot(direction, normal);
    const float distance = approach == 0 ? -1 : Dot(origin - point, normal) / approach;
    return distance >= 0 ? std::optional(distance) : std::nullopt;
  }
};

}  // namespace base
