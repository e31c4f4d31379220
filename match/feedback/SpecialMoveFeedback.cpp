#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballPlayer.h"
#include "match/feedback/FeedbackKinds.h"
#include "match/intents/MovementIntentCommands.h"
#include "match/scene/PlayerIndicators.h"

namespace match {
namespace {

void HideSign(SpecialMove move) {
  const MatchSceneReferences* scene = MatchSceneReferences::Instance();
  if (scene && scene->playerIndicators) scene->playerIndicators->Of(move).Hide();
}

// Over the head of whoever does it.
class SpecialMoveFeedback final : public Feedback {
 public:
  SpecialMoveFeedback(HighlightContextBase& context, SpecialMove move, PlayerId player)
      : Feedback(context), move(move) {
    Scene().playerIndicators->Of(move).Show(player);
  }
  ~SpecialMoveFeedback() override { HideSign(move); }

  void Tick(float deltaSeconds) override {
    timeLeft -= deltaSeconds;
    if (timeLeft <= 0) Finish();
  }

 private:
  const SpecialMove move;
  float timeLeft = 1.3f;
};

// A sign over the shooter, and the way to the goal, which fills up until he shoots.
class ShotWarningFeedback final : public Feedback {
 public:
  ShotWarningFeedback(HighlightContextBase& context, float seconds) : Feedback(context), seconds(seconds) {
    const PlayerId shooter = context.VeskDesignatedPlayerId();
    Scene().playerIndicators->shootIndicator->Show(shooter);
    Scene().shootingCone->ResetColorFill();
    Scene().shootingCone->Show(context.GetGoalPosition(context.GetMyTeamId()), context.GetPlayerPosition(shooter));
  }
  ~ShotWarningFeedback() override {
    const MatchSceneReferences* scene = MatchSceneReferences::Instance();
    if (!scene || !scene->playerIndicators) return;
    scene->playerIndicators->shootIndicator->Hide();
    scene->shootingCone->Hide();
  }

  void Tick(float) override {
    constexpr float SecondsAtFullSpeed = 1.2f;
    if (!Context().IsTimeFrozen()) return Finish();
    Scene().shootingCone->IncrementPower(SecondsAtFullSpeed / seconds);
  }

 private:
  const float seconds;
};

// Back to who passed to him.
bool IsDoublePass(const HighlightContextBase& context, const PassIntentCommand& pass) {
  const auto* receiver = pass.PassData()->receiver;
  const auto& log = base::Deref(context.MatchContext().eventHub).MatchLog();
  const auto* before = log.GetLastPassToPlayer(&context.GetFootballPlayer(pass.PlayerId()));
  return receiver && before && receiver->Id() == before->Id();
}

std::optional<SpecialMove> MoveOf(const HighlightContextBase& context, const IntentCommand& command) {
  if (const auto* shot = dynamic_cast<const ShootIntentCommand*>(&command))
    return shot->ArchZone() == ArchZone::Green ? std::optional(SpecialMove::Shot) : std::nullopt;
  if (dynamic_cast<const MovementIntentCommand*>(&command)) return SpecialMove::Hinting;
  if (dynamic_cast<const TackleIntentCommand*>(&command)) {
    const bool isSlide = base::Deref(context.TackleContext()).TackleType() == football::BallContactType::SlideTackle;
    return isSlide ? SpecialMove::SlideTackling : SpecialMove::QuickTackling;
  }
  const auto* pass = dynamic_cast<const PassIntentCommand*>(&command);
  if (!pass || !context.IsMyPlayer(command.PlayerId())) return std::nullopt;
  if (IsDoublePass(context, *pass)) return SpecialMove::DoublePass;
  return pass->PassData()->IsHighBall() ? std::optional(SpecialMove::Loft) : std::nullopt;
}

// Whoever has to run for a pass.
PlayerId RunnerFor(const HighlightContextBase& context, const IntentCommand& command) {
  constexpr float LongRun = 4;  // metres
  const auto* pass = dynamic_cast<const PassIntentCommand*>(&command);
  if (!pass || !context.IsMyPlayer(command.PlayerId()) || !pass->PassData()->receiver) return {};
  const auto& option = pass->PassOption();
  if (!option || !option->receiveQueryResult) return {};
  const PlayerId receiver = pass->PassData()->receiver->Id();
  return Distance(context.GetPlayerPosition(receiver), option->BallRecievePosition()) > LongRun ? receiver : PlayerId();
}

}  // namespace

void ShowForSpecialMove(const StartedCommand& started) {
  if (const auto move = MoveOf(started.context, *started.command))
    started.Show<SpecialMoveFeedback>(*move, started.command->PlayerId());
  if (const PlayerId runner = RunnerFor(started.context, *started.command); runner.IsValid())
    started.Show<SpecialMoveFeedback>(SpecialMove::AttackingRun, runner);
}

std::unique_ptr<Feedback> CreateShotWarning(HighlightContextBase& context, float seconds) {
  return std::make_unique<ShotWarningFeedback>(context, seconds);
}

}  // namespace match
