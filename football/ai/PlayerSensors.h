#pragma once

#include "football/match/PlayerId.h"

namespace football {

class Player;

// What a player notices at this moment: whom he sees in front of him, and how close an opponent is to him. It is worked
// out for who asks, as few do.
class PlayerSensorSystem {
 public:
  static constexpr float ViewConeAngle = 120;    // degrees, the whole of it
  static constexpr float ViewConeDistance = 35;  // metres

  explicit PlayerSensorSystem(const Player& player) : player(player) {}

  bool IsPlayerVisible(PlayerId other) const;  // himself never
  // The nearest of those he sees, or none. Those with a better forward rating are further on than he is.
  Player* GetClosestTeammateInSight(bool onlyWithBetterForwardRating, bool ignoreGk) const;
  Player* GetClosestOpponentInSight() const;

  // From 0 with nobody within 5 m to 1 when they touch, while his team is on the ball.
  float UnderPressure() const;

 private:
  template <class IsEligible>
  Player* GetClosestInSight(int32_t teamId, IsEligible isEligible) const;

  const Player& player;
};

}  // namespace football
