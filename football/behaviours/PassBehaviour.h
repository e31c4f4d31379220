#pragma once

#include "football/behaviours/BasePlayerBehaviour.h"
#include "football/behaviours/PassingTypes.h"

namespace football {

class FEStateCollector;
class TacticalPlayerSituationAnalyzer;

// Finds somebody to pass to, and the pass that reaches him.
class PassBehaviour final : public BasePlayerBehaviour {
 public:
  PassBehaviour(Player& player, PlayerCommandResolverState& resolverState, FEStateCollector& collector);
  ~PassBehaviour() override;

  void HandlePass(PlayerCommandQueue& queue);
  void HandleKickOff(PlayerCommandQueue& queue);

  // A solved pass to that team-mate, or none.
  std::shared_ptr<PassOption> ResolveDirectPassTo(Player& mate, bool includeThroughPasses, bool checkForInterception,
                                                  bool shouldSetBaseline, bool checkForAssistant,
                                                  std::optional<PassType> passType = {});
  std::shared_ptr<PassOption> SolveDirectCross(Player& targetPlayer, Vector3 targetPosition, PassType passType,
                                               bool isTwoTouchKick, BallContactKickType kickType,
                                               SkipPassReason& skipPassReason);

  // Why such a pass isn't worth a thought, or None.
  SkipPassReason ShouldSkipTheEvaluation(Vector3 passOrigin, Vector3 passTarget, Vector3 targetPositionPlayer,
                                         bool isHighPass, PlayerId targetPlayer, Vector3 passerDirection,
                                         bool spiderSenseCheck) const;
  static bool IsCross(const Player& passer, Vector3 targetPosition);

  football::TacticalPlayerSituationAnalyzer& TacticalSituationAnalyzer() const { return *tacticalSituationAnalyzer; }

 private:
  std::unique_ptr<football::TacticalPlayerSituationAnalyzer> tacticalSituationAnalyzer;
};

}  // namespace football
