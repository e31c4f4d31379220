#pragma once

#include <optional>

#include "football/match/KickData.h"
#include "match/input/InputData.h"
#include "match/intents/IntentCommand.h"
#include "match/mechanics/Triangle2.h"

// What the player with the ball does, or he who is about to get it. He runs on with it until his time is up, starts a
// kick, and just before he touches the ball time stands still until somebody says what becomes of the kick:
//
//   FreeDribble > FreezeKick > (input) > Pass, Shoot or Movement > Default
//   PassReceive > FreeDribble > ...
namespace match {

// Nobody collides with the player of such a command. While nobody has the ball, he is the one whom the user plays.
class BallIntentCommand : public IntentCommand {
 public:
  using IntentCommand::IntentCommand;

 protected:
  // Stops time before the kick that is coming, with the ball at the foot. Nothing before another touch of the ball.
  void FreezeBeforeKick();
  // Puts it where the player's present animation touches it.
  void TeleportBallToContactPoint();
};

// Runs on with the ball for that long.
class FreeDribbleIntentCommand final : public BallIntentCommand {
 public:
  FreeDribbleIntentCommand(HighlightContextBase& context, match::PlayerId playerId, float timer)
      : BallIntentCommand(context, playerId), freezeCountdownTimer(timer) {}

  float FreezeCountdownTimer() const { return freezeCountdownTimer; }  // seconds that are left; 0 never ends
  void SetFreezeCountdownTimer(float value) { freezeCountdownTimer = value; }

  std::string_view ClassName() const override { return "FreeDribbleIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void Tick(float deltaTime) override;
  void RequestCommands(football::PlayerCommandQueue& commandQueue) override;

 private:
  float freezeCountdownTimer;
};

// Starts a kick by himself, before which time stands still for the user's decision.
class FreezeKickIntentCommand final : public BallIntentCommand {
 public:
  using BallIntentCommand::BallIntentCommand;

  std::string_view ClassName() const override { return "FreezeKickIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void Tick(float deltaTime) override;
  void RequestCommands(football::PlayerCommandQueue& commandQueue) override;
  void OnKickAboutToHappen() override { FreezeBeforeKick(); }
};

// Waits with that until a tackle is over: whoever is tackled can't begin a kick.
class FreezeKickPendingIntentCommand final : public IntentCommand {
 public:
  using IntentCommand::IntentCommand;

  // That, or the kick at once.
  static std::shared_ptr<IntentCommand> FreezeWhenPossible(HighlightContextBase& context, match::PlayerId player);

  std::string_view ClassName() const override { return "FreezeKickPendingIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void Tick(float deltaTime) override;

 private:
  static bool IsTackleUnderWay(const HighlightContextBase& context);
};

// Meets a pass with a kick at once, before which time stands still too.
class OneTouchFreezeKickIntentCommand final : public BallIntentCommand {
 public:
  using BallIntentCommand::BallIntentCommand;

  std::string_view ClassName() const override { return "OneTouchFreezeKickIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void OnKickAboutToHappen() override;
};

class PassIntentCommand final : public BallIntentCommand {
 public:
  PassIntentCommand(HighlightContextBase& context, match::PlayerId playerId,
                    std::shared_ptr<football::PassData> passData, std::shared_ptr<football::PassOption> passOption,
                    Vector2 tapPosition)
      : BallIntentCommand(context, playerId),
        passOption(std::move(passOption)),
        passData(std::move(passData)),
        tapPosition(tapPosition) {}

  const std::shared_ptr<football::PassOption>& PassOption() const { return passOption; }
  const std::shared_ptr<football::PassData>& PassData() const { return passData; }
  Vector2 TapPosition() const { return tapPosition; }  // x and z of the pitch

  // The zone in which defenders were asked to cut it out; none where they weren't.
  const std::optional<Triangle2>& InterceptAreaFeedbackTriangle() const { return interceptAreaFeedbackTriangle; }
  void SetInterceptAreaFeedbackTriangle(const Triangle2& value) { interceptAreaFeedbackTriangle = value; }

  std::string_view ClassName() const override { return "PassIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void Tick(float deltaTime) override;

 private:
  const std::shared_ptr<football::PassOption> passOption;
  const std::shared_ptr<football::PassData> passData;
  std::optional<Triangle2> interceptAreaFeedbackTriangle;
  const Vector2 tapPosition;
};

// Goes for a pass, and runs on with the ball for that long.
class PassReceiveIntentCommand final : public BallIntentCommand {
 public:
  PassReceiveIntentCommand(HighlightContextBase& context, match::PlayerId playerId, float receiveTime)
      : BallIntentCommand(context, playerId), receiveTime(receiveTime) {}

  std::string_view ClassName() const override { return "PassReceiveIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void Tick(float deltaTime) override;

 private:
  const float receiveTime;
};

// A shot, until the ball is kicked. Those derived from it see in their constructors to where it flies, and publish the
// context's ShootContext.
class BaseShootIntentCommand : public BallIntentCommand {
 public:
  BaseShootIntentCommand(HighlightContextBase& context, match::PlayerId playerId, const ShootInputData& shoot);

  Vector3 TargetPosition() const { return targetPosition; }
  float InitialSpeed() const { return initialSpeed; }
  float Spin() const { return spin; }
  match::ArchZone ArchZone() const { return archZone; }

  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void Tick(float deltaTime) override;

 protected:
  // The kick that the player is about to make; throws where he makes none.
  football::FootballerAnimationQueryResult& CurrentKick() const;
  std::shared_ptr<football::KickDescriptor> SolveKick(Vector3 from) const;  // as the input wants it

 private:
  const Vector3 targetPosition;
  const float initialSpeed;
  const float spin;
  const match::ArchZone archZone;
};

// The user's.
class ShootIntentCommand final : public BaseShootIntentCommand {
 public:
  ShootIntentCommand(HighlightContextBase& context, match::PlayerId playerId, const ShootInputData& shoot);

  std::string_view ClassName() const override { return "ShootIntentCommand"; }
};

}  // namespace match
