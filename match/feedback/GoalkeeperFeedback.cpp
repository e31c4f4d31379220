/*
 * Shows the user what matters around a shot at either goal: slow motion, hints of where the ball
 * goes, bursts on a save and words about a dive. ShowForGoalkeeper picks the feedbacks by the type
 * of the command and by the defending mode. Their constructors show something or subscribe, and
 * their destructors take it back. The marks and bursts belong to the scene and are shared, so a
 * destructor hides one whoever showed it. ReactionGoalTargetFeedback and
 * OpponentGoalShootMarkFeedback never call Finish and last until their owner drops them.
 */
#include <numbers>

#include "content/text/QvLocalization.h"
#include "match/feedback/FeedbackKinds.h"
#include "match/intents/GoalkeepingIntentCommands.h"
#include "match/scene/ShotEffects.h"
#include "match/scene/TimescaleController.h"
#include "match/settings/SimulationSettings.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"

namespace match {
namespace {

// Destructors call this, perhaps when the scene is already gone, so a missing scene or burst is
// passed over.
void HideBurst(base::Handle<GoalSavedRenderer> MatchSceneReferences::*burst) {
  const MatchSceneReferences* scene = MatchSceneReferences::Instance();
  if (scene && scene->*burst) (scene->*burst)->Hide();
}

class GoalkeeperSlowdownFeedback final : public Feedback, public ITimescaleDelegate {
 public:
  explicit GoalkeeperSlowdownFeedback(HighlightContextBase& context) : Feedback(context) {
    // The controller gets a pointer to this object as its delegate, so the mode must be reset
    // before the object is gone. The destructor does that.
    TimescaleController::Instance()->SetMode(TimescaleMode::GoalkeeperSlowdown, this);
  }
  ~GoalkeeperSlowdownFeedback() override {
    // This ends all modes, not just the one set here.
    if (auto* time = TimescaleController::Instance()) time->ResetAllModes();
  }

  float TimescaleValue() const override {
    return SimulationSettings::I().goalkeeperSettings.goalkeeperSlowdownTimescale;
  }
  void Tick(float) override {
    // A pending dive is enough: the slow motion ends as soon as the user's choice is on its way.
    if (Context().Exists<DiveIntentCommand, DivePendingIntentCommand>()) Finish();
  }
};

// Gives away about where the shot goes, and the very place once the user has dived.
class ReactionGoalTargetFeedback final : public Feedback {
 public:
  ReactionGoalTargetFeedback(HighlightContextBase& context, const OpponentShootIntentCommand& shot)
      : Feedback(context) {
    const auto& settings = SimulationSettings::I().goalkeeperSettings;
    const float radius = settings.reactionHintRadius.Evaluate(base::Deref(context.ShootContext()).ShootDistance());
    // The hint is moved off the target by a random distance below its own radius, in a random
    // direction, so before the limits below it still covers the target. Both numbers come from the
    // simulation's generator, so another draw here, or one less, shifts what later draws give.
    const float away = context.SimulationRandomGenerator().Range(0, radius);
    const float angle = context.SimulationRandomGenerator().Range(0, 2 * std::numbers::pi_v<float>);
    const Vector2 goal = context.GoalSize();
    const Vector3 target = shot.TargetPosition();
    // Keeps the hint's edge between the posts: with a goal 7.32 wide and a radius of 1, its centre
    // stays within 2.66 of the middle, and a target at 3.5 gets a hint at 2.66 at most. The max
    // keeps the bounds of the clamp in order when the hint is wider than the goal; it then stands
    // in the middle.
    const float reach = std::max(goal.x / 2 - radius, 0.f);
    platform::SceneNode& hint = base::Deref(Scene().goalkeeperReactionTarget.Get());
    hint.SetPosition({target.x, std::min(target.y + away * std::cos(angle), goal.y - radius),
                      std::clamp(target.z + away * std::sin(angle), -reach, reach)});
    hint.SetLocalScale({2 * radius, 2 * radius, 2 * radius});
    hint.SetActive(true);
    // Only placed here, not shown: the exact spot must stay hidden until Tick sees a dive.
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
    // Without a path there is no place to mark, and the mark stays as it was.
    if (path.empty()) return;
    Scene().opponentGoalShootMark->SetPosition(path.back().position);
    SetActive(&MatchSceneReferences::opponentGoalShootMark, true);
  }
  ~OpponentGoalShootMarkFeedback() override { SetActive(&MatchSceneReferences::opponentGoalShootMark, false); }
};

// Flashes at the ball as long as a dive would be in time.
class ReactionPerfectZoneFeedback final : public Feedback {
 public:
  using Feedback::Feedback;
  ~ReactionPerfectZoneFeedback() override { HideBurst(&MatchSceneReferences::perfectZoneVfx); }

  void Tick(float deltaSeconds) override {
    const auto& shot = Context().ShootContext();
    if (Context().Exists<DiveIntentCommand>()) return Finish();
    const bool isPerfect = shot && shot->perfectTimeRange.IsInRangeInclusive(Context().CurrentTime());
    // Before the window opens there is no timer yet, so this just waits. Once a burst has played,
    // leaving the window ends the feedback. A missing shot counts as outside the window.
    if (!isPerfect) return timeToNext ? Finish() : void();
    // The first tick inside the window always flashes, as the timer starts at 0. With a period of
    // 0.2 and ticks of 0.05 it goes to -0.05, flashes and is set to 0.15, so the overshoot
    // shortens the next wait and the rhythm doesn't drift.
    timeToNext = timeToNext.value_or(0) - deltaSeconds;
    if (*timeToNext > 0) return;
    *timeToNext += SimulationSettings::I().goalkeeperSettings.perfectZoneVfxPeriod;
    Scene().perfectZoneVfx->Play(Context().BallPosition());
  }

 private:
  std::optional<float> timeToNext;  // none before the first
};

class GoalkeeperSaveVfxFeedback final : public Feedback {
 public:
  // The base is initialised before the member, so it copies the pointer before the move empties
  // the parameter.
  GoalkeeperSaveVfxFeedback(HighlightContextBase& context, std::shared_ptr<DiveIntentCommand> dive)
      : Feedback(context, dive), dive(std::move(dive)) {}
  ~GoalkeeperSaveVfxFeedback() override { HideBurst(&MatchSceneReferences::goalSavedVfx); }

  void OnCommandFinished() override {
    constexpr float Seconds = 0.5f;
    // Without a save there is nothing to show. After one the feedback has to live on for a while,
    // because its destructor hides the burst.
    if (dive->Outcome() != football::GoalkeeperDefendOutcome::Success) return Finish();
    Scene().goalSavedVfx->Play(Context().BallPosition());
    timeLeft = Seconds;
  }
  void Tick(float deltaSeconds) override {
    if (!timeLeft) return;
    *timeLeft -= deltaSeconds;
    if (*timeLeft <= 0) Finish();
  }

 private:
  const std::shared_ptr<DiveIntentCommand> dive;
  std::optional<float> timeLeft;  // none before he has the ball
};

// Where the other goalkeeper meets the ball.
class OpponentGoalkeeperFeedback final : public Feedback {
 public:
  OpponentGoalkeeperFeedback(HighlightContextBase& context, std::shared_ptr<IntentCommand> command)
      : Feedback(context, std::move(command)) {
    // The delegates keep a pointer to this object, so each subscription here needs its counterpart
    // in the destructor.
    context.Events().OnGoalkeeperDeflected += {this, &OpponentGoalkeeperFeedback::OnDeflected};
    context.Events().OnBallBlocked += {this, &OpponentGoalkeeperFeedback::OnBlocked};
  }
  ~OpponentGoalkeeperFeedback() override {
    Context().Events().OnGoalkeeperDeflected -= {this, &OpponentGoalkeeperFeedback::OnDeflected};
    Context().Events().OnBallBlocked -= {this, &OpponentGoalkeeperFeedback::OnBlocked};
    HideBurst(&MatchSceneReferences::goalSavedVfx);
  }

  void OnCommandFinished() override { Finish(); }

 private:
  void OnDeflected(const football::GoalkeeperEvent& event) { PlayFor(event.descriptor.player->Id()); }
  void OnBlocked(const football::BallBlockedEvent& event) { PlayFor(event.blockingPlayerId); }
  void PlayFor(PlayerId player) {
    // The events tell of any player, so only those of this command's goalkeeper count.
    if (player == Command()->PlayerId() && !Context().IsFinished())
      Scene().goalSavedVfx->Play(Context().BallPosition());
  }
};

void ShowToastAt(Vector3 place, const std::string& word, base::Color color, IMatchToast& toast) {
  const platform::Camera* eye = platform::Camera::Main();
  if (!eye) return;
  const Vector3 onScreen = eye->WorldToScreenPoint(place);
  // The camera measures y from the bottom and the toast from the top: on a screen 1080 high, 300
  // becomes 780.
  toast.ShowMessage(content::QvLocalization::Get("GoalkeeperFeedback_" + word), color,
                    {onScreen.x, float(platform::Screen().Height()) - onScreen.y});
}

// Beside the ball: whether he dived in time.
void ShowDiveToast(const DiveIntentCommand& dive, IMatchToast& toast) {
  // The outcome's text becomes the end of the localization key, so renaming it changes which entry
  // is looked up.
  ShowToastAt(dive.Context().BallPosition() + base::Up * 0.3f, std::string(base::ToText(dive.ReactionOutcome())),
              GetColor(dive.ReactionOutcome()), toast);
}

// Below the goalkeeper, for whom nobody has chosen a corner: over him comes the ball.
void ShowTimeOutToast(const DiveIntentCommand& dive, IMatchToast& toast) {
  ShowToastAt(dive.Context().MyGoalkeeperPosition() - base::Up * 1.8f, "TimeOut", {1, 1, 1, 1}, toast);
}

}  // namespace

// The slow motion comes with an opponent's shot in both modes, and so does the save burst with a
// dive. The hint, the flashes and the word on timing are for reaction mode; otherwise a dive shows
// where the ball will arrive, and a time-out if the user gave no input.
void ShowForGoalkeeper(const StartedCommand& started) {
  const bool isReaction = IsReaction(SimulationSettings::I().goalkeeperSettings.goalkeeperDefendingMode);
  if (const auto shot = std::dynamic_pointer_cast<OpponentShootIntentCommand>(started.command)) {
    started.Show<GoalkeeperSlowdownFeedback>();
    if (!isReaction) return;
    started.Show<ReactionGoalTargetFeedback>(*shot);
    started.Show<ReactionPerfectZoneFeedback>();
  } else if (const auto dive = std::dynamic_pointer_cast<DiveIntentCommand>(started.command)) {
    if (isReaction)
      ShowDiveToast(*dive, started.toast);
    else
      started.Show<OpponentGoalShootMarkFeedback>();
    if (!isReaction && !dive->Dive().userGaveInput) ShowTimeOutToast(*dive, started.toast);
    started.Show<GoalkeeperSaveVfxFeedback>(dive);
  } else if (std::dynamic_pointer_cast<OpponentGoalkeeperIntentCommand>(started.command)) {
    started.Show<OpponentGoalkeeperFeedback>(started.command);
  }
}

}  // namespace match
