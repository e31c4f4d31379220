#include "football/animation/DravelGoalkeeperAnimationController.h"

#include "base/Exception.h"
#include "football/match/FEStateCollector.h"
#include "football/match/Goalkeeper.h"

namespace football {

void DravelGoalkeeperAnimationControllerState::VisitFields(StateFields& fields) {
  fields("CurrentCommand", currentCommand)("StateMachineParameters", stateMachineParameters);
  fields("LookAtTarget", lookAtTarget);
}

Goalkeeper* DravelGoalkeeperAnimationController::GetGoalkeeper() const {
  return static_cast<Goalkeeper*>(Player());  // nobody else has such a body
}

void DravelGoalkeeperAnimationController::SetInitialPosition(Vector3 position, float orientation, bool hasBall) {
  if (hasBall) {
    throw base::Exception("Goalkeeper " + std::to_string(PlayerId().id) +
                          " set to have the ball, but that is not supported yet");
  }
  Place(position, orientation);
}

void DravelGoalkeeperAnimationController::AbortBallContact() {
  if (CurrentCommand()) {
    CurrentCommand()->ballContactSuccess = false;
    CurrentCommand()->ballContactAborted = true;
  }
  OnBallContactAborted();
}

void DravelGoalkeeperAnimationController::RegisterTo(FEStateCollector& collector) {
  collector.BeginSection("GoalkeeperAnimationController " + std::to_string(PlayerId().id));
  DravelAnimationController::RegisterTo(collector);
  collector.AddState("GoalkeeperAnimationController", goalkeeperState);
  collector.EndSection();
}

void DravelGoalkeeperAnimationController::InternalUpdate(const AnimationTime& time) {
  if (Player() && !Player()->IsActive()) return;
  ++state.numTicks;
  ApplyCurrentCommand(time);
}

void DravelGoalkeeperAnimationController::ApplyCurrentCommand(const AnimationTime& time) {
  if (!CurrentCommand()) return;
  DravelGoalkeeperAnimationCommand& command = *CurrentCommand();
  if (command.horizontalOffsetStartTime <= time.time && time.time < command.horizontalOffsetEndTime)
    Move(command.horizontalOffsetPerSecond * time.deltaTime);
  if (const auto* parameters = command.GetParametersForTime(time.time)) {
    goalkeeperState.stateMachineParameters = *parameters;
    goalkeeperState.stateMachineParameters.RotateByAngle(-CurrentTransform().orientation);
  }
}

}  // namespace football
