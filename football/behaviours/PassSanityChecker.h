#pragma once

#include "football/match/PlayerId.h"
#include "football/match/Vectors.h"

namespace football {

class Player;

// All that speaks against a pass.
struct ShouldSkipSanity {
  bool backpass = false;
  bool highBackpass = false;
  bool shortPassAngleTooBig = false;
  bool longPassAngleTooBig = false;
  bool outOfBounds = false;
  bool passRigged = false;
  bool distanceTooLong = false;
  bool distanceTooShort = false;
  bool highPassDistanceTooShort = false;
  bool highPassOneTouch = false;

  bool AreAllFlagsClear() const { return *this == ShouldSkipSanity{}; }
  friend bool operator==(const ShouldSkipSanity&, const ShouldSkipSanity&) = default;
};

// Tells everything that speaks against a pass, where the player's decision stops at the first reason.
class PassSanityChecker {
 public:
  struct Pass {
    Vector3 origin, target;
    Vector3 matePosition;
    PlayerId mate;
    Vector3 passerDirection;
  };

  explicit PassSanityChecker(const Player& player) : player(player) {}

  ShouldSkipSanity EvaluateGroundPassSanity(const Pass& pass) const;
  ShouldSkipSanity EvaluateHighPassSanity(const Pass& pass) const;

 private:
  ShouldSkipSanity Evaluate(const Pass& pass, float maxDistance) const;
  float BehindPasser(const Pass& pass) const;  // metres

  const Player& player;
};

}  // namespace football
