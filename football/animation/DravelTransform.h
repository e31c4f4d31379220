#pragma once

#include "base/math/Matrix.h"
#include "football/match/Vectors.h"

namespace football {

class StateFields;

// Where a player stands on the pitch and which way he faces; every solver moves one of its own.
struct DravelTransform {
  Vector3 position;
  float orientation = 0;  // degrees, in (-180, 180] once it has been turned

  Vector3 ForwardVector() const;
  Vector3 Rotate(Vector3 local) const;  // from the player's own directions to those of the pitch
  Vector3 TransformPoint(Vector3 local) const { return position + Rotate(local); }
  base::Matrix4 Matrix() const;

  // A step of root motion, in the player's own frame: he turns first, then moves along his new facing. The ground
  // holds him, so the step's height is dropped.
  void ApplyDeltaMotion(Vector3 positionDelta, float orientationDelta);

  // Left becomes right.
  void Mirror();

  std::string ToString() const;  // "(1.000, 0.000, 2.000):90.00"

  void VisitFields(StateFields& fields);
};

}  // namespace football
