#pragma once

#include <array>

#include "football/match/Vectors.h"

namespace football {

// A box that lies any way in space.
struct OrientedBox {
  Vector3 centre;
  std::array<Vector3, 3> axes;  // of length 1, at right angles
  Vector3 extents;              // half its edges, along the axes
};

namespace BoxCollision {

struct Contact {
  float overlap = 0;  // how deep the boxes lie in each other; negative: how far they are apart
  Vector3 normal;     // from the right box to the left one

  bool Touches() const { return overlap >= 0; }
};

// A quick test by the boxes' faces. It counts boxes as touching that only a face of one of them keeps apart, as at
// the corner of a torso: players react a little early there.
Contact TestCollision(const OrientedBox& left, const OrientedBox& right);

}  // namespace BoxCollision

}  // namespace football
