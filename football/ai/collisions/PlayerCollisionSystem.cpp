#include "football/ai/collisions/PlayerCollisionSystem.h"

#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"

namespace football {

PlayerCollisionSystem::PlayerCollisionSystem(FootballMatchContext& matchContext, FEStateCollector& collector) {
  matchContext.playerCollisionSystem = this;
  enableCollision.fill(true);
  collector.AddState("PlayerCollisionSystemState", enableCollision);
}

void PlayerCollisionSystem::Tick() {}

}  // namespace football
