#pragma once

#include "football/match/Vectors.h"

namespace football {

// A rectangle that is turned in its plane, and how deep two of them lie in each other.
struct RectCollider {
  Vector2 center;
  Vector2 size;  // half of its width and height
  Vector2 topLeft, topRight, bottomLeft, bottomRight;

  // Clockwise by the angle in degrees, where x points right and y up.
  RectCollider(Vector2 center, Vector2 size, float angle);

  struct Overlap {
    bool collides;   // also where they only touch
    Vector2 normal;  // from the first to the second; zero where they are apart
    float depth;     // along the normal; negative where they are apart
  };
  static Overlap CheckCollision(const RectCollider& first, const RectCollider& second);
};

}  // namespace football
