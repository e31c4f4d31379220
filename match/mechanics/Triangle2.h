#pragma once

#include "match/FootballTypes.h"

namespace match {

// A triangle on the grass: x and z of the pitch are x and y here.
struct Triangle2 {
  Vector2 v0;
  Vector2 v1;
  Vector2 v2;

  Vector2 Center() const;
  Triangle2 Scaled(float scale) const;  // about its centre
  bool Contains(Vector2 point) const;   // its sides too; one without an area holds nothing
};

inline Vector2 ScalePointWithPivot(Vector2 point, Vector2 pivot, float scale) {
  return pivot + (point - pivot) * scale;
}

}  // namespace match
