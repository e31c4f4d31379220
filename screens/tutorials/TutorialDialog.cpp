/*
 * Shows either an instruction with an optional hand or a row of up to six goal marks, and switches
 * between the two by swapping which group is visible and takes part in the layout. ShowGoals
 * stores the count and the kind of action that is wanted. When a highlight ends, OnHighlightEnded
 * judges it by these and fills the next mark. Showing and hiding both raise an event with the new
 * state, so other parts of the match can follow.
 */
#include "screens/tutorials/TutorialDialog.h"

#include <algorithm>

#include "content/text/QvLocalization.h"
#include "platform/frame/FrameTime.h"
#include "screens/kit/Tween.h"

namespace screens {
namespace {

using match::HighlightActionType;
using match::MatchEvents;

constexpr ui::UiColor GoalEmptyColor = ui::UiColor::FromRgb(0x1E2F4F);

}  // namespace

void TutorialDialog::Describe(base::Description<TutorialDialog>& type) {
  using Self = TutorialDialog;
  type.Name("TutorialDialog").Base<Control>();
  ui::SkinParts<&Self::info, &Self::goalLabel, &Self::goalGroup, &Self::goal0, &Self::goal1, &Self::goal2, &Self::goal3,
                &Self::goal4, &Self::goal5, &Self::handPointingGroup, &Self::handImage, &Self::dragHandPointingGroup,
                &Self::dragHandImage>(type);
}

void TutorialDialog::OnStart() {
  Control::OnStart();
  SetAlpha(0);
  ShowHand(TutorialHandType::None);
}

void TutorialDialog::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  ShowGoals(2, 4, content::QvLocalization::Get("Tutorial_ScoreGoal"));
}

void TutorialDialog::InitializeAll() {
  // The subscription is tied to a weak reference, so the event doesn't call a dialog that has been
  // destroyed.
  MatchEvents::I().OnHighlightEnded +=
      base::WhileAlive<const match::HighlightEnded&>(ui::Weak(this), {this, &TutorialDialog::OnHighlightEnded});
}

void TutorialDialog::Update(float) {
  // Unscaled time keeps the text moving while the match is slowed down or stopped.
  if (info->Visible()) text.Tick(*info, platform::Time().UnscaledDelta());
}

void TutorialDialog::Show(const std::string& message, TutorialHandType hand) {
  SetVisible(true);
  info->SetVisibleAndIncludeInLayout(true);
  goalGroup->SetVisibleAndIncludeInLayout(false);
  goalLabel->SetVisible(false);
  text.Show(message);
  ShowHand(hand);
  MatchEvents::I().OnTutorialDialogUpdate({true});
}

// Each hand has a group of its own. The one that matches is shown and its timeline started, the
// other is hidden and stopped, and None matches neither.
void TutorialDialog::ShowHand(TutorialHandType hand) {
  for (const auto& [type, group] :
       {std::pair(TutorialHandType::Tap, handPointingGroup), {TutorialHandType::Hold, dragHandPointingGroup}}) {
    group->SetVisible(hand == type);
    if (auto* timeline = group->GetComponent<ui::TimelineAddon>()) hand == type ? timeline->Start() : timeline->Stop();
  }
}

void TutorialDialog::ShowGoals(int32_t scoredGoals, int32_t goalsToScore, const std::string& message, bool isTackle,
                               bool isCurvedShot) {
  SetVisible(true);
  info->SetVisibleAndIncludeInLayout(false);
  goalGroup->SetVisibleAndIncludeInLayout(true);
  goalLabel->SetVisible(true);
  goalLabel->SetText(message);
  SetAlpha(1);
  // These four have to be set before RefreshProgress, which reads the counts and the kind of
  // action.
  currentCount = scoredGoals;
  maxCount = goalsToScore;
  isTackleAction = isTackle;
  isCurvedShotAction = isCurvedShot;
  RefreshProgress(0);
  MatchEvents::I().OnTutorialDialogUpdate({true});
}

// Draws the marks as if diff more had been reached, and leaves currentCount alone until the next
// ShowGoals. With 2 of 4 and a diff of 1, marks 0 to 2 are filled, 3 is empty, and 4 and 5 take no
// room.
void TutorialDialog::RefreshProgress(int32_t diff) {
  int32_t i = 0;
  for (const auto& goal : {goal0, goal1, goal2, goal3, goal4, goal5}) {
    const bool isFilled = i < currentCount + diff;
    goal->SetSource(!isFilled        ? "UI/Shoot/timer_circle.png"
                    : isTackleAction ? "UI/Match/InMatch/MatchTransitionPopup/Icon_TackleWithCircle.png"
                                     : "UI/Match/InMatch/MatchTransitionPopup/Icon_Goal.png");
    goal->SetColor(isFilled ? ui::UiColor::White : GoalEmptyColor);
    // A filled mark stays visible even beyond maxCount, so a surplus goal still shows.
    goal->SetVisibleAndIncludeInLayout(isFilled || i < maxCount);
    ++i;
  }
}

void TutorialDialog::Hide() {
  SetVisible(false);
  SetAlpha(0);
  text.Show("");  // the next one doesn't begin with it
  info->SetText("");
  ShowHand(TutorialHandType::None);
  MatchEvents::I().OnTutorialDialogUpdate({false});
}

// The last action decides: a tackle where tackles are counted, otherwise a goal. For curved shots
// the first ShotStart in the list must also have curved. A highlight without actions is no
// success.
bool TutorialDialog::IsSuccess(const match::Highlight& highlight) const {
  const auto& actions = highlight.highlightActions;
  if (!actions.Last()) return false;
  const HighlightActionType last = actions.Last()->highlightActionType;
  if (isTackleAction) return last == HighlightActionType::Tackled;
  if (last != HighlightActionType::Goal || !isCurvedShotAction) return last == HighlightActionType::Goal;
  const auto shot =
      std::ranges::find(actions, HighlightActionType::ShotStart, &match::HighlightAction::highlightActionType);
  return shot != actions.end() && shot->didCurve;
}

void TutorialDialog::OnHighlightEnded(const match::HighlightEnded& ended) {
  // The goal group is hidden while an instruction is shown, and then nothing is counted.
  if (!goalGroup->Visible() || !IsSuccess(*ended.activeHighlight)) return;
  RefreshProgress(1);
  if (goalAnimation) goalAnimation->Stop();
  const auto goals = {goal0, goal1, goal2, goal3, goal4, goal5};
  // The mark just filled has the old count as its index: with 2 scored it is goal2. The clamp
  // keeps the index between 0 and 5 for any count.
  const auto& reached = *(goals.begin() + std::clamp(currentCount, 0, int32_t(goals.size()) - 1));
  // The mark shrinks from 1.5 to its normal size while it fades in; halfway it has an alpha of 0.5
  // and a scale of 1.25. The lambda holds its own shared pointer, as the list is local.
  goalAnimation = Tween(0, 1, 0.4f, [goal = reached](float way) {
    goal->SetAlpha(SmoothStep(way));
    goal->SetUniformScale(1.5f - 0.5f * SmoothStep(way));
  });
  AutoDispose(goalAnimation);
}

}  // namespace screens
