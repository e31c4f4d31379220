#pragma once

#include "football/match/PlayerId.h"

namespace football {

class FEStateCollector;
class Player;
class StateFields;

// What a player notices in each tick: whom he sees in front of him, and how close an opponent is to him.
class PlayerSensorSystem {
 public:
  static constexpr float ViewConeAngle = 120;    // degrees, the whole of it
  static constexpr float ViewConeDistance = 35;  // metres

  PlayerSensorSystem(Player& player, FEStateCollector& collector);

  void Process();

  bool IsPlayerVisible(PlayerId other) const { return state.inSight[other]; }  // himself never
  // The nearest of those he sees, or none. Those with a better forward rating are further on than he is.
  Player* GetClosestTeammateInSight(bool onlyWithBetterForwardRating, bool ignoreGk) const;
  Player* GetClosestOpponentInSight() const;

  // From 0 with nobody within 5 m to 1 when they touch, while his team is on the ball.
  float UnderPressure() const { return state.underPressure; }

 private:
  void UpdateSight();
  void UpdatePressure();
  template <class IsEligible>
  Player* GetClosestInSight(int32_t teamId, IsEligible isEligible) const;

  struct State {
    PerPlayer<bool> inSight = {};
    float underPressure = 0;

    void VisitFields(StateFields& fields);
  };

  Player& player;
  State state;
};

}  // namespace football
