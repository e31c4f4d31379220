/*
 * Writes a rigged scene's setup and its result as text, and names their fields for a StateFields
 * visitor.
 */
#include "football/ai/rigging/RiggingScenarioSetup.h"

#include "core/helpers/StringFormat.h"
#include "football/match/StateFields.h"

namespace football {

// Only the ids' numbers are printed, not the players.
std::string RiggingScenarioSetup::ToString() const {
  return core::Substitute("assistantId={0} shooterId={1} minTime={2} maxTime={3}", assistantId.id, shooterId.id,
                          minTime, maxTime);
}

void RiggingScenarioSetup::VisitFields(StateFields& fields) {
  fields("assistantID", assistantId)("shooterID", shooterId)("minTime", minTime)("maxTime", maxTime);
}

// Shows the verdict next to each condition that IsSuccess joins, so a failed status can be traced
// to its cause. Ending exactly at maxTime still passes.
std::string ScenarioAssistantShooter::ToString(const RiggingScenarioSetup& setup) const {
  return core::Substitute(
      "Rigging Scenario: ScenarioAssistantShooter status={0} IsAssistMade={1} IsGoalScored={2} IsTimeConstraintOk={3} "
      "DurationOfScenario={4} MaxAllowedTime={5}\n",
      IsSuccess(setup), IsAssistMade(setup), goalScored, endingTime <= setup.maxTime, endingTime, setup.maxTime);
}

void ScenarioAssistantShooter::VisitFields(StateFields& fields) {
  // Calls can be chained because each one returns something that takes the next field.
  fields("LastPassingPlayer", lastPassingPlayer)("LastReceivingPlayer", lastReceivingPlayer);
  fields("GoalScored", goalScored)("EndingTime", endingTime);
}

}  // namespace football
