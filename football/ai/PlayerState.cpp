/*
 * Names the remembered fields of a player one by one to a StateFields visitor. One list for each
 * type serves for reading and for the other direction alike.
 */
#include "football/ai/PlayerState.h"

#include "football/match/StateFields.h"

namespace football {

// The optional values go in whole and not as plain numbers, so a missing bias can be told from one
// of 0.
void ForcedMarking::VisitFields(StateFields& fields) {
  fields("MinDistanceFromAttacker", minDistanceFromAttacker)("Opponent", opponent)("Bias", bias);
}

// A member that is added to the struct needs an entry here, or a reading leaves it at its former
// value.
void PlayerState::VisitFields(StateFields& fields) {
  fields("DesiredTimeToBall_ms", desiredTimeToBall_ms)("IsActive", isActive)("LastTouchTime_ms", lastTouchTime_ms);
  fields("FatigueFactorInv", fatigueFactorInv)("PreviousTimeNeeded_ms", previousTimeNeeded_ms);
  fields("PositionHistoryPerSecond", positionHistoryPerSecond)("ManMarkingId", manMarkingId);
  fields("AttackingRunEnabled", attackingRunEnabled)("DynamicFormationPositionData", dynamicFormationPositionData);
  fields("HasPossession", hasPossession)("HasBestPossession", hasBestPossession);
  fields("HasUniquePossession", hasUniquePossession)("PossessionDuration_ms", possessionDuration_ms);
  fields("TimeNeededToGetToBall_ms", timeNeededToGetToBall_ms);
  fields("TimeNeededToGetToBall_optimistic_ms", timeNeededToGetToBall_optimistic_ms);
  fields("PositionHistoryTime", positionHistoryTime)("ControllerId", controllerId);
  fields("PreviousStrategyInput", previousStrategyInput)("ForcedMarking", forcedMarking);
  fields("ForceMoveTarget", forceMoveTarget)("ForceRunTimer", forceRunTimer);
  // These two belong to one tick, but the rigging asks about them at the beginning of the next, so
  // they are listed as well.
  fields("ReactionTime_ms", reactionTime_ms)("PossessionAmount", possessionAmount);
  // The image isn't among the fields, and a pointer from before the reading would belong to
  // another state. Null means that it has yet to be looked for.
  if (fields.IsReading()) mentalImage = nullptr;
}

void PlayerCommandResolverState::VisitFields(StateFields& fields) {
  fields("HuntingEnabled", huntingEnabled)("IsAttackingRunInProgress", isAttackingRunInProgress);
  fields("LastAttackingRunTime", lastAttackingRunTime);
  fields("AttackingRunPerPlayerCooldown", attackingRunPerPlayerCooldown);
  fields("IsSupportRunInProgress", isSupportRunInProgress)("SupportPlayerDesire", supportPlayerDesire);
  fields("LastTimeInJockeyZone", lastTimeInJockeyZone)("NextSolveTime", nextSolveTime);
  fields("NextTrapResolveTime", nextTrapResolveTime)("NextDribbleResolveTime", nextDribbleResolveTime);
  fields("LastGoalkeeperSaveSolveMs", lastGoalkeeperSaveSolveMs)("NeedsCollectResolve", needsCollectResolve);
}

// The cooldown of attacking runs in PlayerCommandResolverState is such a stopwatch.
void CooldownStopwatch::VisitFields(StateFields& fields) {
  fields("LastRecordedTime", lastRecordedTime)("CooldownDuration", cooldownDuration);
}

}  // namespace football
