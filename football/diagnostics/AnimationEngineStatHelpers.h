#pragma once

#include <span>

#include "football/animation/AnimationTypes.h"
#include "football/animation/DravelNodeContext.h"
#include "football/animation/DravelTransform.h"

namespace football {

class BallController;
class DravelFootballerAnimationController;

// Where on the pitch the clip that a player plays meets the ball.
Vector3 BallContactPositionWorld(const DravelNodeContext& playing, const DravelTransform& player);

// How far the ball was from where the clip touches it.
struct BallContactRecord {
  Vector3 contactDistance;
  bool contactAcceptable = false;
  BallContactType contactType = BallContactType::None;
};
BallContactRecord ComputeBallContactDistanceForPlayer(const DravelFootballerAnimationController& controller,
                                                      const BallController& ball);

// How much a player had to be shifted, besides what his clips do, to reach the ball.
struct PlayerSlidingRecord {
  Vector3 slideDistance;
  float slidingSpeed = 0;  // m/s
  bool slidingAcceptable = false;
};
PlayerSlidingRecord GetPlayerSlidingForBallContact(const DravelFootballerAnimationController& controller);

struct Metrics {
  float average = 0;
  float median = 0;
  float minimum = 0;
  float maximum = 0;
};

// Of sorted numbers. All zero for none.
Metrics GetMetrics(std::span<const float> data);

}  // namespace football
