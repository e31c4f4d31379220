#include "match/feedback/Feedback.h"

#include <numbers>

#include "base/Checked.h"
#include "content/text/QvLocalization.h"
#include "match/events/EventBus.h"
#include "match/events/PerFrameEvents.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/intents/BallIntentCommands.h"
#include "match/intents/GoalkeepingIntentCommands.h"
#include "match/intents/MovementIntentCommands.h"
#include "match/scene/MatchMarks.h"
#include "match/scene/TimescaleController.h"
#include "match/settings/SimulationSettings.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"
#include "platform/render/LineRenderer.h"

namespace match {
namespace {

using content::QvLocalization;

constexpr float PassMarkerScale = 1.25f;

MatchSceneReferences& Scene() { return base::Deref(MatchSceneReferences::Instance()); }

void SetActive(base::Handle<platform::SceneNode> MatchSceneReferences::*mark, bool isActive) {
  MatchSceneReferences* scene = MatchSceneReferences::Instance();
  if (scene && scene->*mark) (scene->*mark)->SetActive(isActive);
}

// --- Passes and runs -------------------------------------------------------------------------------------------------

// Until the ball is on its way and somebody has it.
class PassMarkerFeedback final : public Feedback {
 public:
  PassMarkerFeedback(HighlightContextBase& context, const PassIntentCommand& pass)
      : Feedback(context), pass(pass.PassData()) {
    const Vector2 tap = pass.TapPosition();
    Scene().passMarker->ShowTapMarker({tap.x, 0, tap.y}, false, PassMarkerScale, false, context.IsUserAttacking());
  }
  ~PassMarkerFeedback() override {
    if (auto* scene = MatchSceneReferences::Instance(); scene && scene->passMarker) scene->passMarker->HideTapMarker();
  }

  void Tick(float) override {
    if (pass->ballWasKicked && pass != Context().ActivePass()) Finish();
  }

 private:
  const std::shared_ptr<football::PassData> pass;
};

class PassMarkerImmediateFeedback final : public Feedback {
 public:
  PassMarkerImmediateFeedback(HighlightContextBase& context, Vector3 position) : Feedback(context) {
    Scene().passMarker->ShowTapMarker(position, false, PassMarkerScale, true, true);
  }

  void Tick(float deltaSeconds) override {
    timeLeft -= deltaSeconds;
    if (timeLeft <= 0) Finish();
  }

 private:
  float timeLeft = 0.5f;  // a pass that begins meanwhile takes the marker over
};

void ShowPassToast(const PassIntentCommand& pass, IMatchToast& toast) {
  const float height = float(platform::Screen().Height());
  const bool isLob = pass.PassData()->IsHighBall();
  toast.ShowMessage(QvLocalization::Get(isLob ? "toast_lob" : "toast_pass"), {0.8f, 0.8f, 0.8f, 1},
                    {pass.ScreenPosition().x, height - pass.ScreenPosition().y - 0.05f * height});
}

// The target of a run, and the way there.
class MovementFeedback final : public Feedback {
 public:
  MovementFeedback(HighlightContextBase& context, const std::shared_ptr<MovementIntentCommand>& run)
      : Feedback(context, run), player(run->PlayerId()) {
    const Vector3 target = run->TargetPoint();
    Scene().tapMarker->ShowTapMarker(target, false, 1, true, true);
    auto& line = base::Deref(Scene().movementTrajectory.Get());
    line.positions = {context.GetPlayerPosition(player), {target.x, 0.1f, target.z}};
    line.Node().SetActive(true);
  }
  ~MovementFeedback() override {
    MatchSceneReferences* scene = MatchSceneReferences::Instance();
    if (!scene) return;
    if (scene->tapMarker) scene->tapMarker->HideTapMarker();
    if (scene->movementTrajectory) scene->movementTrajectory->Node().SetActive(false);
  }

  void Tick(float) override {
    Vector3& start = Scene().movementTrajectory->positions.at(0);
    const Vector3 feet = Context().GetPlayerPosition(player);
    start = {feet.x, 0.1f, feet.z};
  }
  void OnCommandFinished() override { Finish(); }

 private:
  const PlayerId player;
};

class MovementArrowIndicatorFeedback final : public Feedback {
 public:
  explicit MovementArrowIndicatorFeedback(HighlightContextBase& context) : Feedback(context) {
    Scene().movementArrows->Show();
  }
  ~MovementArrowIndicatorFeedback() override {
    if (auto* scene = MatchSceneReferences::Instance(); scene && scene->movementArrows) scene->movementArrows->Hide();
  }

  void Tick(float) override {
    const PlayerId player = Context().VeskDesignatedPlayerId();
    if (!player.IsValid()) return;
    if (!Context().IsMyPlayer(player)) Finish();
    const Vector3 feet = Scene().GetPlayerPosition(player);
    Scene().movementArrows->UpdateVisuals({feet.x, 0.03f, feet.z}, Context().IsTimeFrozen());
  }
};

// --- Shots -----------------------------------------------------------------------------------------------------------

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
    if (isSlow || Context().BallPosition().x <= HighlightContextBase::GoalLineX - NearGoal) return;
    isSlow = true;
    TimescaleController::Instance()->SetMode(TimescaleMode::AfterShotSlowdown);
  }

 private:
  bool isSlow = false;
};

void ShowShootToast(ArchZone zone, IMatchToast& toast) {
  static constexpr std::pair<const char*, base::Color> Words[] = {{"toast_wide", {1, 0, 0, 1}},
                                                                  {"toast_okay", {1, 0, 0, 1}},
                                                                  {"toast_good", {1, 1, 0, 1}},
                                                                  {"toast_great", {0, 1, 1, 1}},
                                                                  {"toast_perfect", {0, 1, 0, 1}}};
  const auto& [key, color] = base::At(Words, int32_t(zone));
  const auto& screen = platform::Screen();
  toast.ShowMessage(QvLocalization::Get(key), color, {float(screen.Width()) / 2, float(screen.Height()) / 2});
}

// --- The user's goalkeeper -------------------------------------------------------------------------------------------

class GoalkeeperSlowdownFeedback final : public Feedback, public ITimescaleDelegate {
 public:
  explicit GoalkeeperSlowdownFeedback(HighlightContextBase& context) : Feedback(context) {
    TimescaleController::Instance()->SetMode(TimescaleMode::GoalkeeperSlowdown, this);
  }
  ~GoalkeeperSlowdownFeedback() override {
    if (auto* time = TimescaleController::Instance()) time->ResetAllModes();
  }

  float TimescaleValue() const override {
    return SimulationSettings::I().goalkeeperSettings.goalkeeperSlowdownTimescale;
  }
  void Tick(float) override {
    if (Context().Exists<DiveIntentCommand, DivePendingIntentCommand>()) Finish();
  }
};

// Gives away about where the shot goes, and the very place once the user has dived.
class ReactionGoalTargetFeedback final : public Feedback {
 public:
  ReactionGoalTargetFeedback(HighlightContextBase& context, const OpponentShootIntentCommand& shot)
      : Feedback(context) {
    const auto& settings = SimulationSettings::I().goalkeeperSettings;
    const float distance = context.GetBallDistanceFromGoal(context.GetMyTeamId());
    const float radius = settings.reactionHintRadius.Evaluate(distance);
    const float away = context.SimulationRandomGenerator().Range(0, radius);
    const float angle = context.SimulationRandomGenerator().Range(0, 2 * std::numbers::pi_v<float>);
    const Vector2 goal = context.GoalSize();
    const Vector3 target = shot.TargetPosition();
    const float reach = std::max(goal.x / 2 - radius, 0.f);
    platform::SceneNode& hint = base::Deref(Scene().goalkeeperReactionTarget.Get());
    hint.SetPosition({target.x, std::min(target.y + away * std::cos(angle), goal.y - radius),
                      std::clamp(target.z + away * std::sin(angle), -reach, reach)});
    hint.SetLocalScale({2 * radius, 2 * radius, 2 * radius});
    hint.SetActive(true);
    Scene().opponentGoalShootMark->SetPosition(target);
  }
  ~ReactionGoalTargetFeedback() override {
    SetActive(&MatchSceneReferences::goalkeeperReactionTarget, false);
    SetActive(&MatchSceneReferences::opponentGoalShootMark, false);
  }

  void Tick(float) override {
    if (Context().Exists<DiveIntentCommand>()) SetActive(&MatchSceneReferences::opponentGoalShootMark, true);
  }
};

// Where the ball will reach the goal, once it is too late to change one's mind.
class OpponentGoalShootMarkFeedback final : public Feedback {
 public:
  explicit OpponentGoalShootMarkFeedback(HighlightContextBase& context) : Feedback(context) {
    const auto path = context.GetBallTrajectory(HighlightContextBase::MaxNumberOfPointsForTrajectory,
                                                HighlightContextBase::GoalLineX);
    if (path.empty()) return;
    Scene().opponentGoalShootMark->SetPosition(path.back().position);
    SetActive(&MatchSceneReferences::opponentGoalShootMark, true);
  }
  ~OpponentGoalShootMarkFeedback() override { SetActive(&MatchSceneReferences::opponentGoalShootMark, false); }
};

// Beside the ball: whether he dived in time.
void ShowDiveToast(const DiveIntentCommand& dive, IMatchToast& toast) {
  const platform::Camera* eye = platform::Camera::Main();
  if (!eye) return;
  const Vector3 place = eye->WorldToScreenPoint(dive.Context().BallPosition() + base::Up * 0.3f);
  toast.ShowMessage(std::string(base::ToText(dive.ReactionOutcome())), GetColor(dive.ReactionOutcome()),
                    {place.x, float(platform::Screen().Height()) - place.y});
}

}  // namespace

Feedbacks CreateFeedbackOnCommandStart(HighlightContextBase& context, const std::shared_ptr<IntentCommand>& command,
                                       IMatchToast& toast) {
  const bool isReaction = IsReaction(SimulationSettings::I().goalkeeperSettings.goalkeeperDefendingMode);
  Feedbacks feedbacks;
  if (const auto pass = std::dynamic_pointer_cast<PassIntentCommand>(command)) {
    feedbacks.push_back(std::make_unique<PassMarkerFeedback>(context, *pass));
    ShowPassToast(*pass, toast);
  } else if (const auto run = std::dynamic_pointer_cast<MovementIntentCommand>(command)) {
    feedbacks.push_back(std::make_unique<MovementFeedback>(context, run));
  } else if (const auto shot = std::dynamic_pointer_cast<ShootIntentCommand>(command)) {
    feedbacks.push_back(std::make_unique<ShootGoalTargetFeedback>(context, shot));
    ShowShootToast(shot->ArchZone(), toast);
    feedbacks.push_back(std::make_unique<ShootSlowdownFeedback>(context));
  } else if (const auto opponentShot = std::dynamic_pointer_cast<OpponentShootIntentCommand>(command)) {
    feedbacks.push_back(std::make_unique<GoalkeeperSlowdownFeedback>(context));
    if (isReaction) feedbacks.push_back(std::make_unique<ReactionGoalTargetFeedback>(context, *opponentShot));
  } else if (const auto dive = std::dynamic_pointer_cast<DiveIntentCommand>(command)) {
    if (isReaction)
      ShowDiveToast(*dive, toast);
    else
      feedbacks.push_back(std::make_unique<OpponentGoalShootMarkFeedback>(context));
  }
  return feedbacks;
}

std::unique_ptr<Feedback> CreateMovementArrowIndicator(HighlightContextBase& context) {
  return std::make_unique<MovementArrowIndicatorFeedback>(context);
}

std::unique_ptr<Feedback> CreateImmediatePassMarker(HighlightContextBase& context, Vector3 position) {
  return std::make_unique<PassMarkerImmediateFeedback>(context, position);
}

}  // namespace match
