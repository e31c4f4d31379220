/*
 * Keeps the parts of a player's decision state in step when they change together, and hands the
 * fields of it to StateFields under fixed names. The two animation setters are alternatives: one
 * stores a command with the query result it came from, the other a command alone.
 */
#include "football/decisions/PlayerActionContext.h"

#include "football/decisions/PlayerAction.h"
#include "football/match/KickData.h"
#include "football/match/StateFields.h"

namespace football {

// The command is checked before the first assignment, so a throw leaves the context as it was.
void PlayerActionContext::SetAnimationCommandFromQuery(std::shared_ptr<FootballerAnimationQueryResult> queryResult) {
  if (!base::Deref(queryResult).command) throw base::NullReferenceException();
  // A new animation for a shot that is already current changes its contact, so the announced shoot
  // data has to follow. On entry from another action currentAction is still the old one, and this
  // step is skipped.
  if (currentAction && currentAction->ActionType() == PlayerActionType::Shoot && shoot.shootData)
    shoot.shootData->SetKickResult(queryResult);
  // Read before the move below, which leaves queryResult empty.
  currentDravelCommand = queryResult->command;
  currentAnimationQueryResult = std::move(queryResult);
}

void PlayerActionContext::SetAnimationCommandManual(std::shared_ptr<DravelFootballerAnimationCommand> command) {
  if (!command) throw base::NullReferenceException();
  // An older result would describe a different command than the one now playing.
  currentAnimationQueryResult = nullptr;
  currentDravelCommand = std::move(command);
}

// The action stays current, and its own part of the context stays filled, until the state
// machine's next tick leaves it.
void PlayerActionContext::MarkAsFinished() {
  currentCommand = {};
  isActionFinished = true;
}

void MoveToPointActionContext::VisitFields(StateFields& fields) {
  fields("LastSolvedTargetPoint", lastSolvedTargetPoint)("LastSolvedOrientation", lastSolvedOrientation);
  fields("NextSampleTime", nextSampleTime)("NextSolverInvocationTime", nextSolverInvocationTime);
}

void ShootActionContext::VisitFields(StateFields& fields) {
  fields("CurvePower", curvePower)("IsShootingAtGoal", isShootingAtGoal)("ShootData", shootData);
  fields("TargetPosition", targetPosition)("IsOneTouch", isOneTouch);
}

void TrapActionContext::VisitFields(StateFields& fields) {
  fields("NextTrapResolveAttempt", nextTrapResolveAttempt)("TargetKickData", targetKickData);
  fields("LastAttemptTime", lastAttemptTime);
}

void StaggerActionContext::VisitFields(StateFields& fields) {
  fields("StaggerCommand", staggerCommand)("CanLeaveTime", canLeaveTime);
}

void PlayerActionContext::VisitFields(StateFields& fields) {
  fields("CurrentAction", currentAction)("CurrentCommand", currentCommand);
  fields("CurrentDravelCommand", currentDravelCommand)("CurrentAnimationQueryResult", currentAnimationQueryResult);
  fields("IsActionFinished", isActionFinished)("LastTimeMovementChanged", lastTimeMovementChanged);
  fields("Dribble", dribbleData)("MoveToPoint", moveToPoint)("Pass", passData)("Shoot", shoot)("Trap", trap);
  fields("Tackle", tackleData)("Stagger", stagger)("DribbleInPlaceCommand", dribbleInPlaceCommand);
  fields("DeflectsNextContact", deflectsNextContact);
}

}  // namespace football
