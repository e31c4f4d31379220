#pragma once

#include "football/match/Vectors.h"

namespace football {

class StateFields;

constexpr float BallRadius = 0.11f;  // and so the height of the centre of a ball that lies on the grass

// The ball at one instant.
struct BallState {
  Vector3 position = {0, BallRadius, 0};
  Vector3 velocity;
  Quaternion rotation;
  Vector3 angularVelocity;  // the axis of the spin times its rad/s
  bool grounded = false;    // it rolls on the grass without bouncing

  void VisitFields(StateFields& fields);
};

// The constants of one simulation of the ball.
struct SimulationParams {
  float bounciness = 0;                    // what a bounce leaves of the vertical speed
  float grassFriction = 0;                 // horizontal m/s lost in a second of contact with the grass
  float grassContactDurationOnBounce = 0;  // seconds of contact that a bounce counts as
  float airDrag = 0;                       // speed lost in a second, per speed squared
  float magnusEffectFactor = 0;            // how strongly spin bends the flight, relative to the drag
  float momentOfInertiaFactor = 0;         // how fast the grass turns spin into rolling
  float groundedSpeedThreshold = 0;        // a bounce slower than this ends in rolling
  bool onlyHorizontalAirDrag = false;
  bool applyMagnusEffect = false;
  float gravity = -9.81f;

  // The ball of every match. Both fly alike but for the spin: kicks are solved with one and flown with the other.
  static const SimulationParams& Default();
  static const SimulationParams& DefaultWithMagnus();

  void VisitFields(StateFields& fields);

  friend bool operator==(const SimulationParams&, const SimulationParams&) = default;
};

// The extent of a simulated path.
struct BallPathEnvelope {
  bool successful = false;  // the kick that was sought meets its target
  float maxHeight = 0;
  float minHeight = 0;
  int32_t bounceCount = 0;

  void VisitFields(StateFields& fields);
};

}  // namespace football
