#include "football/ai/rigging/ActionRiggingContext.h"

#include "football/ai/Player.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"

namespace football {

ActionRiggingContext::ActionRiggingContext(FootballMatchContext& matchContext, FEStateCollector& collector) {
  matchContext.actionRiggingContext = this;
  collector.AddState("Rigging context", buffedPlayers);
}

void ActionRiggingContext::Initialize(RiggingType) {}

void ActionRiggingContext::Process() {}

void ActionRiggingContext::RegisterBuffedPlayer(Player& player) {
  if (!IsPlayerBuffed(player)) buffedPlayers.push_back(&player);
}

bool ActionRiggingContext::IsPlayerBuffed(const Player& player) const {
  return std::find(buffedPlayers.begin(), buffedPlayers.end(), &player) != buffedPlayers.end();
}

}  // namespace football
