#pragma once

#include <array>

#include "football/decisions/PlayerAction.h"

namespace football {

// Takes a ball that comes: his own pass, or one that he steps into. While he waits he corrects his steps again and
// again, and his touch is the first one of a dribble.
class TrapAction final : public PlayerAction {
 public:
  // How fast he may come to the ball, in the order in which he tries.
  static constexpr std::array SpeedsForIntercept = {SpeedCategory::Sprint, SpeedCategory::Run, SpeedCategory::Stop};

  explicit TrapAction(football::Humanoid& humanoid) : PlayerAction("TrapAction", PlayerActionType::Trap, humanoid) {}

  // Makes a player take the ball of that kick, by an animation that somebody has solved for him.
  static PlayerCommand Start(football::Humanoid& humanoid, const std::shared_ptr<FootballerAnimationQueryResult>& trap,
                             const std::shared_ptr<IKickData>& kick);

  bool TryContinue(const PlayerCommand& command, PlayerActionContext& context) override;
  bool CanBeInterrupted(const PlayerCommand& command, const PlayerAction& newAction,
                        PlayerActionContext& context) override;
  bool TryEnter(const PlayerCommand& command, const PlayerAction& oldAction, PlayerActionContext& context) override;
  void OnEnter(const PlayerCommand& command, const PlayerAction& oldAction, PlayerActionContext& context) override;
  void OnLeave(const PlayerCommand& command, const PlayerAction& newAction, PlayerActionContext& context) override;
  void OnAnimationEvent(BaseFootballPlayer& player, PlayerActionContext& context, const AnimationEvent& event,
                        const BallContactDescriptor& descriptor) override;
  DribbleKickResult GetDribbleKickDescriptor(PlayerActionContext& context, const AnimationTime& time) override;

 private:
  using Result = std::shared_ptr<FootballerAnimationQueryResult>;

  bool ShouldAttemptSolvingTrap(PlayerActionContext& context) const;
  bool IsOpponentFirst(float contactTime) const;
  Result SolveTrap(const PlayerCommand& command);
  bool MustMiss(const std::shared_ptr<IKickData>& kick) const;
  Result SolveTrapWithSpeed(const Range& times, const PlayerCommand& command, SpeedCategory speed);
  Result SolveTrapAttempt(float latestTime);
  Result SolveTrapAgain(const PlayerCommand& command, const PlayerActionContext& context);
  ContactWithBallType TypeOfTouch(const PlayerActionContext& context) const;
};

}  // namespace football
