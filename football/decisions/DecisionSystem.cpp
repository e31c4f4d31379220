/*
 * Makes the humanoids of a match and runs them in two rounds per tick, requests and then
 * animations, so that no decision sees a body that was already moved in the same round.
 */
#include "football/decisions/DecisionSystem.h"

#include "football/decisions/GoalkeeperHumanoid.h"
#include "football/decisions/Humanoid.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/StadiumSetupData.h"

namespace football {

DecisionSystem::DecisionSystem(FootballMatchContext& matchContext, FEStateCollector& collector)
    : matchContext(matchContext) {
  matchContext.decisionSystem = this;
  for (int32_t number = 0; number < PlayersInMatch; ++number) {
    const PlayerId id = {number};
    // Without an animation controller the slot stays null, which is why both loops of Process
    // check it.
    if (!matchContext.stadiumSetupData->AnimationController(id)) continue;
    if (id.IsGoalkeeper())
      humanoids[id] = std::make_unique<GoalkeeperHumanoid>(matchContext, id, collector);
    else
      humanoids[id] = std::make_unique<Humanoid>(matchContext, id, collector);
  }
}

DecisionSystem::~DecisionSystem() = default;

void DecisionSystem::Process() {
  GuardedErrors& errors = matchContext.guardedErrors;
  // Each call has a guard of its own, so one humanoid's error doesn't keep the others from their
  // turn.
  for (auto& humanoid : humanoids)
    if (humanoid) errors.Guard([&] { humanoid->RequestAICommands(); });
  for (auto& humanoid : humanoids)
    if (humanoid) errors.Guard([&] { humanoid->ApplyAnimationCommands(); });
}

}  // namespace football
