#pragma once

#include "football/decisions/PassInteractionAPI.h"
#include "match/input/InputData.h"
#include "match/intents/BallIntentCommands.h"

// What players do who neither shoot nor pass: they follow their team's plan, run with the ball where the user drew it,
// or try to win it.
//
//   after a run was drawn:  PrepareForTackle > Tackle > TackleCooldown > Default
//   after a pass:           TacklePending > PrepareForTackle > ...
namespace match {

// Stands where he is, whatever happens.
class WaitIntentCommand final : public IntentCommand {
 public:
  using IntentCommand::IntentCommand;

  std::string_view ClassName() const override { return "WaitIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override { return nullptr; }
};

// Plays as his team wants it, and takes loose balls. A defender right before whom the ball comes by tackles, where the
// settings let him.
class DefaultIntentCommand final : public IntentCommand {
 public:
  using IntentCommand::IntentCommand;

  std::string_view ClassName() const override { return "DefaultIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override { return nextIntentCommand; }
  void RequestCommands(football::PlayerCommandQueue& commandQueue) override;

 private:
  bool IsBallMine() const;
  bool IsBallWithinReach() const;
  void TryRadiusTackle();

  std::shared_ptr<IntentCommand> nextIntentCommand;  // the tackle, once he has begun one
};

// The user's run with the ball. The kick before which time stood still becomes its first touch.
class MovementIntentCommand final : public BallIntentCommand {
 public:
  MovementIntentCommand(HighlightContextBase& context, match::PlayerId playerId, const MovementInputData& movement);

  Vector3 TargetPoint() const { return targetPoint; }

  std::string_view ClassName() const override { return "MovementIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void Tick(float deltaTime) override;
  void RequestCommands(football::PlayerCommandQueue& commandQueue) override;
  void OnPreBallContact(football::BallContactDescriptor& descriptor) override;

 private:
  Vector3 DirectionToTarget() const;  // over the ground
  bool HasPassedTarget() const;

  const Vector3 targetPoint;
  const Vector3 startPlayerPos;
  const SpeedCategory speedCategory;
  bool animationApplied = false;
};

// Keeps between that attacker and the goal.
class MarkIntentCommand final : public IntentCommand {
 public:
  MarkIntentCommand(HighlightContextBase& context, match::PlayerId playerId, match::PlayerId attackerId)
      : IntentCommand(context, playerId), attackerId(attackerId) {}

  std::string_view ClassName() const override { return "MarkIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void RequestCommands(football::PlayerCommandQueue& commandQueue) override;

 private:
  const match::PlayerId attackerId;
};

// Cuts out a pass, or at least tries.
class InterceptIntentCommand final : public IntentCommand {
 public:
  InterceptIntentCommand(HighlightContextBase& context, match::PlayerId playerId,
                         std::shared_ptr<football::PassData> passToIntercept,
                         std::shared_ptr<football::FootballerAnimationQueryResult> interceptResult,
                         football::OpponentPassInteractionType opponentPassInteractionType)
      : IntentCommand(context, playerId),
        passToIntercept(std::move(passToIntercept)),
        interceptResult(std::move(interceptResult)),
        opponentPassInteractionType(opponentPassInteractionType) {}

  float InterceptTime() const { return interceptResult->CompletionTime(); }
  Vector3 InterceptPoint() const { return interceptResult->ReachedPosition(); }
  const std::shared_ptr<football::FootballerAnimationQueryResult>& InterceptResult() const { return interceptResult; }

  std::string_view ClassName() const override { return "InterceptIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void Tick(float deltaTime) override;
  void OnCommandSet() override;

 private:
  const std::shared_ptr<football::PassData> passToIntercept;
  const std::shared_ptr<football::FootballerAnimationQueryResult> interceptResult;
  const football::OpponentPassInteractionType opponentPassInteractionType;
};

// Marks the player with the ball until he can be tackled.
class PrepareForTackleIntentCommand final : public IntentCommand {
 public:
  using IntentCommand::IntentCommand;

  const std::shared_ptr<football::TackleOption>& TackleOption() const { return tackleOption; }  // none before that

  std::string_view ClassName() const override { return "PrepareForTackleIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void Tick(float deltaTime) override;
  void RequestCommands(football::PlayerCommandQueue& commandQueue) override;

 private:
  std::shared_ptr<football::TackleOption> tackleOption;
};

// Closes in on the receiver of a pass until somebody has the ball.
class TacklePendingIntentCommand final : public IntentCommand {
 public:
  using IntentCommand::IntentCommand;

  std::string_view ClassName() const override { return "TacklePendingIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void Tick(float deltaTime) override;
  void RequestCommands(football::PlayerCommandQueue& commandQueue) override;
};

// Plays the context's TackleContext.
class TackleIntentCommand final : public IntentCommand {
 public:
  TackleIntentCommand(HighlightContextBase& context, match::PlayerId playerId,
                      std::shared_ptr<football::TackleOption> tackleOption);

  std::string_view ClassName() const override { return "TackleIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void Tick(float deltaTime) override;
  void RequestCommands(football::PlayerCommandQueue& commandQueue) override;
  void OnWillKick() override;
  void OnPreBallContact(football::BallContactDescriptor& descriptor) override;

 private:
  const std::shared_ptr<football::TackleOption> tackleOption;
};

// Gets up again.
class TackleCooldownIntentCommand final : public IntentCommand {
 public:
  TackleCooldownIntentCommand(HighlightContextBase& context, match::PlayerId playerId);

  std::string_view ClassName() const override { return "TackleCooldownIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void Tick(float deltaTime) override;
  void RequestCommands(football::PlayerCommandQueue& commandQueue) override;

 private:
  const float finishTime;  // of the match
};

}  // namespace match
