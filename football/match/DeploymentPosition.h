#pragma once

#include <string>

#include "football/match/PitchDescription.h"

namespace football {

// Where something starts: in metres from the centre spot, or normalised, so that it moves with the size of the pitch.
// Then x runs from -1 at the left goal line to 1, and z from -1 to 1 across; heights are metres always.
struct DeploymentPosition {
  Vector3 position;
  bool positionIsNormalized = false;

  static DeploymentPosition Norm(float x, float z) { return {{x, 0, z}, true}; }
  static DeploymentPosition Abs(float x, float z) { return {{x, 0, z}, false}; }
  static DeploymentPosition Abs(Vector3 point) { return {point, false}; }

  Vector3 Get(const PitchDescription& pitch) const;
  bool IsNan() const;
  std::string ToString() const;  // "[x, z]" on the default pitch

  // Moved over the ground, in the position's own measure.
  friend DeploymentPosition operator+(DeploymentPosition from, Vector2 offset) {
    return {from.position + Vector3{offset.x, 0, offset.y}, from.positionIsNormalized};
  }
};

}  // namespace football
