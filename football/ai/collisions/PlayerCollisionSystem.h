#pragma once

#include "football/match/PlayerId.h"

namespace football {

class FEStateCollector;
struct FootballMatchContext;

// Lets players bump into each other: they push, jostle, stagger and fall.
class PlayerCollisionSystem {
 public:
  PlayerCollisionSystem(FootballMatchContext& matchContext, FEStateCollector& collector);  // enters the context

  void Tick();

  // Whoever stages a duel takes its victim out of this.
  void EnableCollisionCheckForPlayer(PlayerId player, bool enable) { enableCollision[player] = enable; }
  bool IsCollisionCheckEnabledForPlayer(PlayerId player) const { return enableCollision[player]; }

 private:
  PerPlayer<bool> enableCollision;
};

}  // namespace football
