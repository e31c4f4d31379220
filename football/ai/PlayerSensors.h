#pragma once

#include "football/match/PlayerId.h"

namespace football {

class Player;

// What a player notices in each tick: whom he sees in front of him, and how close an opponent is to him.
class PlayerSensorSystem {
 public:
  static constexpr float ViewConeAngle = 120;    // degrees, the whole of it
  static constexpr float ViewConeDistance = 35;  // metres

  explicit PlayerSensorSystem(Player& player) : player(player) {}

  void Process();

  bool IsPlayerVisible(PlayerId other) const { return inSight[other]; }  // himself never
  // The nearest of those he sees, or none. Those with a better forward rating are further on than he is.
  Player* GetClosestTeammateInSight(bool onlyWithBetterForwardRating, bool ignoreGk) const;
  Player* GetClosestOpponentInSight() const;

  // From 0 with nobody within 5 m to 1 when they touch, while his team is on the ball.
  float UnderPressure() const { return underPressure; }

 private:
  void UpdateSight();
  void UpdatePressure();
  template <class IsEligible>
  Player* GetClosestInSight(int32_t teamId, IsEligible isEligible) const;

  Player& player;
  PerPlayer<bool> inSight = {};
  float underPressure = 0;
};

}  // namespace football
