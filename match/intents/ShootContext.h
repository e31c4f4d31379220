#pragma once

#include <string>

#include "football/animation/Range.h"
#include "match/input/InputData.h"

namespace match {

// The shot that is under way, or about to be kicked. Times are seconds of the match.
struct ShootContext {
  static constexpr football::Range NoPerfectTimeRange = {-1, -1};

  match::PlayerId playerId;
  Vector3 kickPosition;
  float kickTime = 0;
  Vector3 targetPosition;
  float targetArriveTime = 0;
  football::Range perfectTimeRange = NoPerfectTimeRange;  // in which a goalkeeper reacts perfectly
  ArchZone zone = ArchZone::Miss;

  float ShootTime() const { return targetArriveTime - kickTime; }
  float ShootDistance() const;  // over the ground
  std::string ToString() const;
};

}  // namespace match
