#pragma once

#include <memory>

#include "base/Event.h"
#include "football/animation/DravelAnimationController.h"
#include "football/animation/GoalkeeperAnimationCommand.h"

namespace football {

class Goalkeeper;

struct DravelGoalkeeperAnimationControllerState {
  std::shared_ptr<DravelGoalkeeperAnimationCommand> currentCommand;
  DravelGoalkeeperStateMachineParameters stateMachineParameters;  // of this tick, with the turn still to be made
  Vector3 lookAtTarget;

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

  const std::shared_ptr<DravelGoalkeeperAnimationCommand>& CurrentCommand() const {
    return goalkeeperState.currentCommand;
  }
  void SetCommand(std::shared_ptr<DravelGoalkeeperAnimationCommand> command) {
    goalkeeperState.currentCommand = std::move(command);
  }

  void SetInitialPosition(Vector3 position, float orientation, bool hasBall) override;  // throws with the ball
  void AbortBallContact() override;
  bool IsBallContactAborted() const override { return CurrentCommand() && CurrentCommand()->ballContactAborted; }
  Vector3 LookAtTarget() const override { return goalkeeperState.lookAtTarget; }
  void SetLookAtTarget(Vector3 value) override { goalkeeperState.lookAtTarget = value; }
  void RegisterTo(FEStateCollector& collector) override;

  PlayingClip Playing() const override { return {}; }
  BonePositions CurrentBonePositions() const override { return {}; }
  std::string CurrentSourceClipName() const override { return {}; }

  void InternalUpdate(const AnimationTime& time) override;
  void InternalLateUpdate(const AnimationTime&) override {}

 private:
  void ApplyCurrentCommand(const AnimationTime& time);
  void GetCurrentFrame(PoseBuffers&, RuntimeKeyFrame&) const override {}

  DravelGoalkeeperAnimationControllerState goalkeeperState;
};

}  // namespace football
