#pragma once

#include "football/animation/DravelFootballerAnimationController.h"
#include "football/decisions/PlayerActionContext.h"
#include "football/decisions/ProtoHumanoid.h"

namespace football {

class FEStateCollector;
class PlayerActionStateMachine;
struct BallBlockedEvent;
struct HumanoidDebugInfo;

// Decides for a field player: asks his controller what it wants, lets his actions find what of it can be done, and
// hands the animation command on to his body. It hears of all that happens to the ball.
class Humanoid final : public ProtoHumanoid, public IDribbleKickListener {
 public:
  Humanoid(FootballMatchContext& matchContext, PlayerId registrationId, FEStateCollector& collector);
  ~Humanoid() override;

  void OnInitialized(football::FootballPlayer& footballPlayer);  // he has a body

  football::FootballPlayer& FootballPlayer() const;  // throws before that
  PlayerActionStateMachine& ActionStateMachine() const { return *actionStateMachine; }
  PlayerActionContext& Context() { return context; }
  const std::shared_ptr<FootballerAnimationQueryResult>& CurrentAnimationResult() const {
    return context.currentAnimationQueryResult;
  }
  void TransitionToIdle();
  HumanoidDebugInfo GetDebugInfo();

  const PlayerCommand& CurrentCommand() const override { return context.currentCommand; }
  PlayerActionType CurrentActionType() const override;
  football::PassSolverAPI* PassSolverAPI() const override { return passSolverAPI.get(); }
  football::ShootSolverAPI* ShootSolverAPI() const override { return shootSolverAPI.get(); }
  football::TackleSolverAPI* TackleSolverAPI() const override { return tackleSolverAPI.get(); }
  football::DribbleSolverAPI* DribbleSolverAPI() const override { return dribbleSolverAPI.get(); }
  football::PassInteractionAPI* PassInteractionAPI() const override { return passInteractionAPI.get(); }
  bool IsTrapping() const override { return CurrentActionType() == PlayerActionType::Trap; }
  bool IsTackling() const override { return CurrentActionType() == PlayerActionType::Tackle; }
  bool IsPassing() const override { return CurrentActionType() == PlayerActionType::Pass; }
  bool IsShooting() const override { return CurrentActionType() == PlayerActionType::Shoot; }
  bool IsInDribble() const override;
  SpeedCategory GetDesiredSpeedCategory() const override { return context.currentCommand.desiredSpeedCategory; }

  void RequestAICommands() override;
  void ApplyAnimationCommands() override;
  std::shared_ptr<KickDescriptor> GetDribbleKickDescriptor(const AnimationTime& time) override;

 private:
  void ProcessCommandQueue();
  Vector3 GetLookAtTarget() const;
  void ReportMissedContact();

  void OnAnimationEvent(BaseFootballPlayer& player, const AnimationEvent& event,
                        const BallContactDescriptor& descriptor);
  void OnBallContactAborted(BallContactType type);
  void OnWillKick(BallContactType type);
  void OnBallBlocked(const BallBlockedEvent& event);
  void OnStaggerAnimationSet(const std::shared_ptr<DravelFootballerAnimationCommand>& staggerCommand);

  football::FootballPlayer* footballPlayer = nullptr;
  float reportedContactTime = -1;  // of the last one that he missed
  PlayerActionContext context;
  std::unique_ptr<PlayerActionStateMachine> actionStateMachine;
  std::unique_ptr<football::PassSolverAPI> passSolverAPI;
  std::unique_ptr<football::ShootSolverAPI> shootSolverAPI;
  std::unique_ptr<football::TackleSolverAPI> tackleSolverAPI;
  std::unique_ptr<football::DribbleSolverAPI> dribbleSolverAPI;
  std::unique_ptr<football::PassInteractionAPI> passInteractionAPI;
};

}  // namespace football
