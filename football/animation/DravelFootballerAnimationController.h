#pragma once

#include <memory>
#include <optional>

#include "base/Event.h"
#include "football/animation/DravelAnimationController.h"
#include "football/animation/FootballerAnimationCommand.h"

namespace football {

class FootballPlayer;

// Asked for the next touch of a dribble, a tick ahead. The player's decisions answer.
class IDribbleKickListener {
 public:
  virtual ~IDribbleKickListener() = default;
  virtual std::shared_ptr<KickDescriptor> GetDribbleKickDescriptor(const AnimationTime& time) = 0;  // or none
};

// The game's hand in a player's contacts with the ball.
class IBallContactModifier {
 public:
  virtual ~IBallContactModifier() = default;
  virtual void OnWillKick(BallContactType type) = 0;
  virtual void OnKickAboutToHappen() = 0;
  virtual void OnPreBallContact(BallContactDescriptor& descriptor) = 0;  // may change success, kick and type
  virtual bool ShouldAllowBallContactAbort(BaseFootballPlayer& player, const BallContactDescriptor& descriptor) = 0;
};

struct DravelFootballerAnimationControllerState {
  std::shared_ptr<DravelFootballerAnimationCommand> currentCommand;
  std::optional<DravelFootballerJostleCommand> jostleCommand;
  Vector3 lookAtTarget;
  DravelFootballerStateMachineParameters stateMachineParameters;  // of this tick, relative to his facing

  void VisitFields(StateFields& fields);
};

// The body of a field player. It carries out one command at a time:
//
//   controller.SetCommand(result->command);
class DravelFootballerAnimationController final : public DravelAnimationController {
 public:
  // Both outlive the match, or are taken away before they end.
  IDribbleKickListener* dribbleKickListener = nullptr;
  IBallContactModifier* ballContactModifier = nullptr;

  base::Event<BallContactType> OnWillKick;  // a clip with a touch has begun
  base::Event<const std::shared_ptr<DravelFootballerAnimationCommand>&> OnStaggerAnimationSet;

  FootballPlayer* GetFootballPlayer() const;  // none until the match has made its players

  const std::shared_ptr<DravelFootballerAnimationCommand>& CurrentCommand() const {
    return footballerState.currentCommand;
  }
  // Keeps the present command where the new one is equal to it or none, and while a kick is so near that it can't be
  // stopped. Throws where the player's statistics are not valid.
  void SetCommand(std::shared_ptr<DravelFootballerAnimationCommand> command);
  // Ends whatever he does. Throws for none.
  void SetStaggerAnimationCommand(std::shared_ptr<DravelFootballerAnimationCommand> staggerCommand);

  const std::optional<DravelFootballerJostleCommand>& JostleCommand() const { return footballerState.jostleCommand; }
  void SetJostleCommand(const DravelFootballerJostleCommand& value) { footballerState.jostleCommand = value; }

  // He loses the ball, and the contact that he was about to make.
  void ReactToTackle();

  void SetInitialPosition(Vector3 position, float orientation, bool hasBall) override;
  void AbortBallContact() override;
  bool IsBallContactAborted() const override { return CurrentCommand() && CurrentCommand()->isBallContactAborted; }
  bool ShouldAbortMyBallContact(BaseFootballPlayer& playerWithContact,
                                const DravelFootballerAnimationCommand* commandWithContact,
                                const BallContactDescriptor& descriptor) override;
  Vector3 LookAtTarget() const override { return footballerState.lookAtTarget; }
  void SetLookAtTarget(Vector3 value) override { footballerState.lookAtTarget = value; }
  void RegisterTo(FEStateCollector& collector) override;

  void InternalUpdate(const AnimationTime& time) override;
  void InternalLateUpdate(const AnimationTime&) override {}

 private:
  void ApplyCurrentCommand(const AnimationTime& time);

  DravelFootballerAnimationControllerState footballerState;
};

}  // namespace football
