#include "content/text/QvLocalization.h"
#include "match/data/MatchEvents.h"
#include "match/feedback/FeedbackKinds.h"
#include "match/intents/GoalkeepingIntentCommands.h"
#include "match/scene/ShotEffects.h"
#include "match/scene/TimescaleController.h"
#include "platform/input/Screen.h"

namespace match {
namespace {

void HideBallTrail() {
  const MatchSceneReferences* scene = MatchSceneReferences::Instance();
  if (scene && scene->ballTrailRenderer) scene->ballTrailRenderer->ShowTrailRenderer(false, false, false);
}

class ShootGoalTargetFeedback final : public Feedback {
 public:
  ShootGoalTargetFeedback(HighlightContextBase& context, std::shared_ptr<IntentCommand> shot)
      : Feedback(context, std::move(shot)) {
    SetActive(&MatchSceneReferences::goalTarget, true);
  }
  ~ShootGoalTargetFeedback() override { SetActive(&MatchSceneReferences::goalTarget, false); }
  void OnCommandFinished() override { Finish(); }
};

// Near the goal line, so that one sees where it goes in.
class ShootSlowdownFeedback final : public Feedback {
 public:
  using Feedback::Feedback;
  ~ShootSlowdownFeedback() override {
    if (auto* time = TimescaleController::Instance()) time->ResetAllModes();
  }

  void Tick(float) override {
    constexpr float NearGoal = 5;
    TimescaleController& time = *TimescaleController::Instance();
    const bool isNear = Context().BallPosition().x > HighlightContextBase::GoalLineX - NearGoal;
    if (isNear && !Context().IsFinished() && time.CurrentSetMode() == TimescaleMode::Default)
      time.SetMode(TimescaleMode::AfterShotSlowdown);
  }
};

class ShootBallTrailFeedback final : public Feedback {
 public:
  ShootBallTrailFeedback(HighlightContextBase& context, bool isPrecise) : Feedback(context) {
    Scene().ballTrailRenderer->ShowTrailRenderer(true, isPrecise, false);
  }
  ~ShootBallTrailFeedback() override { HideBallTrail(); }
};

// As long as the whole flight. Its colour tells when to dive: the greener, the better.
class OpponentShootBallTrailFeedback final : public Feedback {
 public:
  explicit OpponentShootBallTrailFeedback(HighlightContextBase& context) : Feedback(context) {
    const auto& shot = base::Deref(context.ShootContext());
    Scene().ballTrailRenderer->ShowTrailRenderer(true, false, true);
    Scene().ballTrailRenderer->SetTrailTime(shot.ShootTime() / TimescaleController::Instance()->CurrentTimeScale());
    Tick(0);
  }
  ~OpponentShootBallTrailFeedback() override {
    HideBallTrail();
    const MatchSceneReferences* scene = MatchSceneReferences::Instance();
    if (scene && scene->ballTrailRenderer) scene->ballTrailRenderer->ResetTimeToDefault();
  }

  void Tick(float) override {
    const auto& shot = *Context().ShootContext();
    const bool hasBestMoment = shot.perfectTimeRange.minValue >= 0;
    const float best = hasBestMoment ? shot.perfectTimeRange.Mid() : shot.targetArriveTime;
    const float away = base::Clamp01(std::abs(best - Context().CurrentTime()) / std::max(best - shot.kickTime, 0.01f));
    const float near = 1 - away;
    const float green = near * near * near;  // long red, which stands out from the grass
    Scene().ballTrailRenderer->UpdateWhiteTrailColor({1 - green, green, 0, 1});
  }
};

// Shines when a goal counts.
class GoalScoredFeedback final : public Feedback {
 public:
  explicit GoalScoredFeedback(HighlightContextBase& context) : Feedback(context) {
    MatchEvents::I().OnHighlightActionAdded += {this, &GoalScoredFeedback::OnHighlightActionAdded};
  }
  ~GoalScoredFeedback() override {
    MatchEvents::I().OnHighlightActionAdded -= {this, &GoalScoredFeedback::OnHighlightActionAdded};
    const MatchSceneReferences* scene = MatchSceneReferences::Instance();
    if (scene && scene->goalScoredVfx) scene->goalScoredVfx->Hide();
  }

 private:
  void OnHighlightActionAdded(const HighlightActionAdded& event) {
    const HighlightAction& action = event.highlightAction;
    if (action.highlightActionType == HighlightActionType::Goal) Scene().goalScoredVfx->Play(action.position.x > 0);
  }
};

void ShowShootToast(ArchZone zone, IMatchToast& toast) {
  static constexpr std::pair<const char*, base::Color> Words[] = {{"toast_wide", {1, 0.4f, 0.35f, 1}},
                                                                  {"toast_okay", {1, 0.4f, 0.35f, 1}},
                                                                  {"toast_good", {1, 1, 0, 1}},
                                                                  {"toast_great", {0, 1, 1, 1}},
                                                                  {"toast_perfect", {0, 1, 0, 1}}};
  const auto& [key, color] = base::At(Words, int32_t(zone));
  const auto& screen = platform::Screen();
  // In the middle he would run into it, and it would hide the ball on its way.
  toast.ShowMessage(content::QvLocalization::Get(key), color,
                    {0.5f * float(screen.Width()), 0.81f * float(screen.Height())});
}

}  // namespace

void ShowForShot(const StartedCommand& started) {
  const auto shot = std::dynamic_pointer_cast<ShootIntentCommand>(started.command);
  if (!shot) return;
  started.Show<ShootGoalTargetFeedback>(shot);
  ShowShootToast(shot->ArchZone(), started.toast);
  started.Show<ShootBallTrailFeedback>(shot->ArchZone() == ArchZone::Green);
  started.Show<GoalScoredFeedback>();
  started.Show<ShootSlowdownFeedback>();
}

void ShowForOpponentsShot(const StartedCommand& started) {
  if (!std::dynamic_pointer_cast<OpponentShootIntentCommand>(started.command)) return;
  started.Show<OpponentShootBallTrailFeedback>();
  started.Show<GoalScoredFeedback>();
}

}  // namespace match
