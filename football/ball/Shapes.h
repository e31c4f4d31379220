#pragma once

#include <array>
#include <optional>

#include "base/math/Ray.h"
#include "football/match/Vectors.h"

// The solid shapes that balls and players run into.
namespace football {

struct Sphere3 {
  Vector3 center;
  float radius = 0;
};

// A box that may be turned.
struct Box3 {
  Vector3 center;
  std::array<Vector3, 3> axes = {base::Right, base::Up, base::Forward};  // each of length 1, at right angles
  Vector3 extents;                                                       // half its size along each axis

  // Corners 0 to 7: (-,-,-), (+,-,-), (+,+,-), (-,+,-), and the same at the far end of the third axis.
  std::array<Vector3, 8> Corners() const;

  bool Touches(const Sphere3& sphere) const;
  // The ray's first point in the box: its origin when it starts inside.
  std::optional<Vector3> Enter(const base::Ray& ray) const;

  friend bool operator==(const Box3&, const Box3&) = default;  // but for rounding
};

struct Segment3 {
  Vector3 p0;
  Vector3 p1;

  Vector3 Center() const { return (p0 + p1) * 0.5f; }
  Vector3 Direction() const { return (p1 - p0).Normalized(); }
  Vector3 ClosestPoint(Vector3 point) const;

  friend bool operator==(const Segment3&, const Segment3&) = default;  // but for rounding
};

// All points no further than the radius from a segment.
struct Capsule3 {
  Segment3 segment;
  float radius = 0;

  Box3 BoundingBox() const;

  friend bool operator==(const Capsule3&, const Capsule3&) = default;  // but for rounding
};

}  // namespace football
