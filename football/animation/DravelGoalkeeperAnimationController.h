#pragma once

#include <memory>

#include "base/Event.h"
#include "football/animation/DravelAnimationController.h"
#include "football/animation/DravelGoalkeeperStateMachine.h"

namespace football {

class Goalkeeper;

struct DravelGoalkeeperAnimationControllerState {
  std::shared_ptr<DravelGoalkeeperAnimationCommand> currentCommand;
  DravelGoalkeeperStateMachineParameters stateMachineParameters;  // of this tick, with the turn still to be made
  Vector3 lookAtTarget;
  DravelGoalkeeperStateMachineContext stateMachineContext;  // what solvers copy

  void VisitFields(StateFields& fields);
};

// The body of a goalkeeper.
class DravelGoalkeeperAnimationController final : public DravelAnimationController {
 public:
  base::Event<> OnBallDeflected;
  base::Event<> OnBallCaught;
  base::Event<> OnBallMissed;
  base::Event<> OnBallContactAborted;

  Goalkeeper* GetGoalkeeper() const;  // none until the match has made its players

  // Only in a match with clips.
  const DravelGoalkeeperStateMachine& StateMachine() const;
  const DravelGoalkeeperStateMachineContext& StateMachineContext() const { return goalkeeperState.stateMachineContext; }

  const std::shared_ptr<DravelGoalkeeperAnimationCommand>& CurrentCommand() const {
    return goalkeeperState.currentCommand;
  }
  void SetCommand(std::shared_ptr<DravelGoalkeeperAnimationCommand> command) {
    goalkeeperState.currentCommand = std::move(command);
  }

  void SetMatchContext(FootballMatchContext& value) override;
  void LeaveMatch() override;
  void SetInitialPosition(Vector3 position, float orientation, bool hasBall) override;  // throws with the ball
  void AbortBallContact() override;
  bool IsBallContactAborted() const override { return CurrentCommand() && CurrentCommand()->ballContactAborted; }
  Vector3 LookAtTarget() const override { return goalkeeperState.lookAtTarget; }
  void SetLookAtTarget(Vector3 value) override { goalkeeperState.lookAtTarget = value; }
  void RegisterTo(FEStateCollector& collector) override;

  PlayingClip Playing() const override;
  BonePositions CurrentBonePositions() const override;
  std::string CurrentSourceClipName() const override;

  void InternalBeforeUpdate(const AnimationTime& time) override;
  void InternalUpdate(const AnimationTime& time) override;
  void InternalLateUpdate(const AnimationTime& time) override;

 private:
  void ApplyCurrentCommand(const AnimationTime& time);
  void GetCurrentFrame(PoseBuffers& buffers, RuntimeKeyFrame& out) const override;
  void MakeBallContact();
  Vector3 DeflectionVelocity() const;

  DravelGoalkeeperAnimationControllerState goalkeeperState;
};

}  // namespace football
