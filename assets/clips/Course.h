#pragma once

#include <vector>

#include "football/match/Vectors.h"

namespace clips {

using football::Vector3;

// Where a player is and which way he faces.
struct Root {
  Vector3 position;
  float orientation = 0;

  Vector3 ToClip(Vector3 local) const;
  Vector3 ToLocal(Vector3 inClip) const;
};

// How somebody moves: a speed, its direction relative to the facing, in degrees.
struct Motion {
  float speed = 0;
  float direction = 0;
};

// The way over the ground from one motion to another, with a turn in between. It goes on before its beginning and after
// its end as it began and ended.
//
//   Course course({.from = {0}, .to = {4.5f}, .turn = 90, .length = 1});
//   Root halfway = course.At(0.5f);
class Course {
 public:
  struct Plan {
    Motion from;
    Motion to;
    float turn = 0;
    float length = 1;
    // When speed and facing change, as shares of the length.
    float speedStart = 0, speedEnd = 1;
    float haste = 1;  // above 1 he changes his speed early
    float turnStart = 0.1f, turnEnd = 0.85f;
    Vector3 step;  // how far he moves besides, in the clip's space, and when
    float stepStart = 0, stepEnd = 1;
    float slowest = 1;  // the share of speed that is left in the middle, for whoever plants his foot there
    float slowestAt = 0.5f;
  };

  explicit Course(const Plan& plan);

  Root At(float time) const;
  Vector3 Velocity(float time) const;      // over the ground
  Vector3 Acceleration(float time) const;  // smoothed as a body is, in the player's own space
  float TurnRate(float time) const;        // degrees a second
  float Length() const { return plan.length; }
  const Plan& GetPlan() const { return plan; }

 private:
  Vector3 VelocityBy(float time) const;
  float OrientationAt(float time) const;

  Plan plan;
  std::vector<Vector3> positions;  // every StepTime from the beginning on
};

float SmoothStep(float from, float to, float value);  // from 0 to 1

}  // namespace clips
