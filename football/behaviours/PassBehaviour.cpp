#include "football/behaviours/PassBehaviour.h"

#include "football/behaviours/TacticalPlayerSituationAnalyzer.h"

namespace football {

PassBehaviour::PassBehaviour(Player& player, PlayerCommandResolverState& resolverState, FEStateCollector&)
    : BasePlayerBehaviour(player, resolverState),
      tacticalSituationAnalyzer(std::make_unique<football::TacticalPlayerSituationAnalyzer>(player.Team())) {}

PassBehaviour::~PassBehaviour() = default;

void PassBehaviour::HandlePass(PlayerCommandQueue&) {}

void PassBehaviour::HandleKickOff(PlayerCommandQueue&) {}

std::shared_ptr<PassOption> PassBehaviour::ResolveDirectPassTo(Player&, bool, bool, bool, bool,
                                                               std::optional<PassType>) {
  return nullptr;
}

std::shared_ptr<PassOption> PassBehaviour::SolveDirectCross(Player&, Vector3, PassType, bool, BallContactKickType,
                                                            SkipPassReason& skipPassReason) {
  skipPassReason = SkipPassReason::NoKickResult;
  return nullptr;
}

SkipPassReason PassBehaviour::ShouldSkipTheEvaluation(Vector3, Vector3, Vector3, bool, PlayerId, Vector3, bool) const {
  return SkipPassReason::None;
}

bool PassBehaviour::IsCross(const Player&, Vector3) { return false; }

}  // namespace football
