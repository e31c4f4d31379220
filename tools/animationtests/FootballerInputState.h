#pragma once

#include <string>

#include "football/animation/AnimationTypes.h"
#include "football/match/Vectors.h"

namespace football {

// What a footballer should do now, as the scripts of animation tests and a developer at a gamepad say it. Facings and
// directions are those of the pitch, in degrees.
struct FootballerInputState {
  bool isReceiving = false;
  bool isSimulatedReceiving = false;      // the ball is made to come to him
  bool isReceivingAtTargetPoint = false;  // at targetPosition
  bool isInPlaceReceiving = false;
  bool isRunningReceive = false;
  bool isStandingTackling = false;
  bool isSlideTackling = false;
  bool isForceInterrupting = false;  // whatever he plays now
  bool isGoingToPosition = false;    // to targetPosition
  bool isOneTouchKicking = false;
  bool isBallBlocking = false;
  float maxErrorPerSecondForTackle = 0;  // m/s of drift
  float maxTimeToEnterTackle = 0;        // seconds
  bool abortBallContactForTackle = false;
  football::TrickType trickType = football::TrickType::None;
  bool isKicking = false;
  Vector3 kickVelocity;
  Vector3 kickSpin;
  bool isHighBall = false;
  bool isTwoTouch = false;
  float ballContactHeight = 0;
  Vector2 targetPosition;  // x and z
  bool shouldStopAtTargetPosition = false;
  football::SpeedCategory interceptionSpeed = football::SpeedCategory::Stop;  // before he touches the ball
  float orientation = 0;
  football::SpeedCategory speedCategory = football::SpeedCategory::Stop;
  float inputDirection = 0;  // in which he moves
  float lookAtDirection = 0;
  bool defensivePosture = false;
  PlayerCelebrationAttitude celebrationAttitude = PlayerCelebrationAttitude::None;
  int32_t attitudeVariantSeed = 0;

  float KickStrength() const;             // over the ground
  float KickStrengthNormalized() const;   // 1 is as hard as anybody can
  Vector2 InputVectorNormalized() const;  // x and z; zero for who stands
  bool IsTackling() const { return isStandingTackling || isSlideTackling; }

  // Whether this wish is still the one that the other was. Only what matters for this one counts: a tackle ignores
  // speeds, and a block is the same as anything. So a == b says nothing about b == a.
  bool Equals(const FootballerInputState& other) const;
  friend bool operator==(const FootballerInputState& a, const FootballerInputState& b) { return a.Equals(b); }

  std::string ToString() const;
};

}  // namespace football

// What a state equals depends on what it asks for, so all of them share one number.
template <>
struct std::hash<football::FootballerInputState> {
  size_t operator()(const football::FootballerInputState&) const { return 0; }
};
