#include "football/animation/DravelFootballerAnimationController.h"

#include "base/Checked.h"
#include "football/ball/BallAuthority.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"

namespace football {

void DravelFootballerAnimationControllerState::VisitFields(StateFields& fields) {
  fields("CurrentCommand", currentCommand)("JostleCommand", jostleCommand)("LookAtTarget", lookAtTarget);
  fields("StateMachineParameters", stateMachineParameters);
}

FootballPlayer* DravelFootballerAnimationController::GetFootballPlayer() const {
  return static_cast<FootballPlayer*>(Player());  // nobody else has such a body
}

void DravelFootballerAnimationController::SetCommand(std::shared_ptr<DravelFootballerAnimationCommand> command) {
  auto& current = footballerState.currentCommand;
  if (!command || (current && *command == *current)) return;
  if (Playing().isKickInProgress && Playing().timeToKick > HalfTick && !IsBallContactAborted()) return;

  command->SetStats(Player() ? Player()->Stats() : PlayerStatsModel());
  command->horizontalOffsetPerSecond.y = 0;
  current = std::move(command);
}

void DravelFootballerAnimationController::SetStaggerAnimationCommand(
    std::shared_ptr<DravelFootballerAnimationCommand> staggerCommand) {
  base::Deref(staggerCommand);
  ReactToTackle();
  SetCommand(staggerCommand);
  OnStaggerAnimationSet(staggerCommand);
}

void DravelFootballerAnimationController::ReactToTackle() {
  AbortBallContact();
  if (Context()) Context()->ballAuthority->ReleaseTheBall(*this);
}

void DravelFootballerAnimationController::SetInitialPosition(Vector3 position, float orientation, bool hasBall) {
  Place(position, orientation);
  if (hasBall && Context()) Context()->ballAuthority->TakeTheBall(*this);
  if (CurrentCommand()) return;

  auto standing = std::make_shared<DravelFootballerAnimationCommand>();
  standing->AddEntry(0, {.orientation = orientation, .lookAtDirection = orientation});
  standing->SetStats({});
  footballerState.currentCommand = std::move(standing);
}

void DravelFootballerAnimationController::AbortBallContact() {
  if (CurrentCommand()) CurrentCommand()->isBallContactAborted = true;
}

bool DravelFootballerAnimationController::ShouldAbortMyBallContact(
    BaseFootballPlayer&, const DravelFootballerAnimationCommand* commandWithContact,
    const BallContactDescriptor& descriptor) {
  // Who waits for nobody's contact isn't disturbed by one that comes from no command: a goalkeeper's.
  if (CurrentCommand() && CurrentCommand()->ballContactDependency.get() == commandWithContact) return false;
  return !ballContactModifier || ballContactModifier->ShouldAllowBallContactAbort(*Player(), descriptor);
}

void DravelFootballerAnimationController::RegisterTo(FEStateCollector& collector) {
  collector.BeginSection("FootballerAnimationController " + std::to_string(PlayerId().id));
  DravelAnimationController::RegisterTo(collector);
  collector.AddState("FootballerAnimationController", footballerState);
  collector.EndSection();
}

void DravelFootballerAnimationController::InternalUpdate(const AnimationTime& time) {
  if (Player() && !Player()->IsActive()) return;
  ++state.numTicks;
  ApplyCurrentCommand(time);
  if (JostleCommand() && time.time > JostleCommand()->endTime) footballerState.jostleCommand.reset();
}

void DravelFootballerAnimationController::ApplyCurrentCommand(const AnimationTime& time) {
  if (!CurrentCommand()) return;
  DravelFootballerAnimationCommand& command = *CurrentCommand();
  if (command.horizontalOffsetStartTime <= time.time && time.time < command.horizontalOffsetEndTime)
    Move(command.horizontalOffsetPerSecond * time.deltaTime);
  if (const auto* parameters = command.GetParametersForTime(time.time)) {
    parameters->CloneInto(footballerState.stateMachineParameters);
    footballerState.stateMachineParameters.RotateByAngle(-CurrentTransform().orientation);
  }
}

}  // namespace football
