#include "football/behaviours/TacticalPlayerSituationAnalyzer.h"

#include "football/ai/Player.h"
#include "football/ai/Team.h"

namespace football {

float TacticalPlayerSituationAnalyzer::Evaluate(const Player& targetPlayer, Vector3 targetPosition, bool) {
  return CalculateCommonSenseValue(targetPlayer, targetPosition);
}

float TacticalPlayerSituationAnalyzer::CalculateCommonSenseValue(const Player& targetPlayer, Vector3 targetPosition) {
  return EvaluateForwardRating(targetPlayer, targetPosition);
}

float TacticalPlayerSituationAnalyzer::EvaluateForwardRating(const Player&, Vector3 targetPosition) {
  return 0.5f - targetPosition.x * float(team.GetSide()) / 105;
}

float TacticalPlayerSituationAnalyzer::EvaluatePassDistributionBias(const Player&, Vector3) { return 0; }

}  // namespace football
