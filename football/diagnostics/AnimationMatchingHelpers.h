#pragma once

#include <optional>
#include <string>

#include "football/animation/AnimationTypes.h"
#include "football/animation/Range.h"

namespace football {

class BallController;
class DravelFootballerAnimationController;

// Whether a ball that was just kicked goes where the kicker's clip sends it. Directions are in degrees.
struct KickDirectionMatchRecord {
  float time = 0;  // of the match
  football::BehaviourType behaviourType = BehaviourType::Unknown;
  bool matchSuccessful = false;
  float ballDirection = 0;
  float animationDirection = 0;
  std::string animationName;
};
KickDirectionMatchRecord GetKickDirectionMatchRecord(const DravelFootballerAnimationController& controller,
                                                     const BallController& ball);

// Whether it is as fast as the clip looks. Passes aren't played with clips of the hardest shots.
struct KickSpeedMatchRecord {
  float time = 0;
  football::BehaviourType behaviourType = BehaviourType::Unknown;
  bool matchSuccessful = false;
  float ballSpeed = 0;
  float animationCommandSpeed = 0;
  Range coveredSpeedRange;
  std::string animationName;
  bool usesMaxKickForPass = false;
};
// None where the player's command is no kick.
std::optional<KickSpeedMatchRecord> GetKickSpeedMatchRecord(const DravelFootballerAnimationController& controller,
                                                            const BallController& ball);

}  // namespace football
