/*
 * Calls out the outcome of a highlight: ShowRenderer sets the text, pops it in, holds it, and then
 * either fades the whole control out or draws fadeImage over the screen. A covered end leaves the
 * control visible with the image opaque. ResetToInitialState takes exactly that state as its sign
 * to lift the cover, and otherwise returns at once. ShouldCoverScreen answers whether a highlight
 * calls for the covered end, but ShowRenderer leaves that choice to its caller.
 */
#include "screens/match/BallActionControl.h"

#include "base/Checked.h"
#include "content/text/QvLocalization.h"
#include "model/visuals/VisualSettings.h"
#include "screens/kit/Phases.h"
#include "screens/kit/Tween.h"
#include "ui/motion/EasingFunctions.h"

namespace screens {

void BallActionControl::Describe(base::Description<BallActionControl>& type) {
  type.Name("BallActionControl").Base<Control>();
  ui::SkinParts<&BallActionControl::actionLabel, &BallActionControl::fadeImage>(type);
}

void BallActionControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  actionLabel->SetText(GetHighlightResultName(match::HighlightOutcome::Tackle));
}

std::string BallActionControl::GetHighlightResultName(match::HighlightOutcome outcome) {
  using enum match::HighlightOutcome;
  using content::QvLocalization;
  switch (outcome) {
    case Goal: return QvLocalization::Get("MatchTransitionScreen_Goal");
    case Goalkeeper: return QvLocalization::Get("MatchTransitionScreen_Saved");
    case Tackle: return QvLocalization::Get("MatchTransitionScreen_Tackled");
    case Intercept: return QvLocalization::Get("MatchTransitionScreen_Intercepted");
    // These two are valid outcomes without a text, so the label stays empty. Invalid, and a value
    // outside the enum, reach the throw below.
    case Block:
    case BallNotMoving: return "";
    case Miss:
    case HitPost: return QvLocalization::Get("MatchTransitionScreen_Missed");
    case OutOfBounds: return QvLocalization::Get("MatchTransitionScreen_OutOfBounds");
    case TimeOut: return QvLocalization::Get("MatchTransitionScreen_TimeOut");
    case Invalid: break;
  }
  throw base::ArgumentOutOfRangeException("outcome");
}

bool BallActionControl::ShouldCoverScreen(const match::Highlight& highlight, const match::MatchData& matchData) {
  // Match indices 0 and 1 of the tutorial are covered whatever the highlight. Elsewhere it takes a
  // penalty, and the shootout must still be going on.
  constexpr int32_t FirstLessons = 2;
  if (matchData.type == match::MatchType::Tutorial && matchData.matchIndex < FirstLessons) return true;
  return highlight.isPenalty && !matchData.IsPenaltyShootingFinished();
}

base::Routine BallActionControl::ShowRenderer(match::HighlightOutcome outcome, bool endsCovered) {
  // The shares add up to 1, so with a duration of 3 the phases take 0.9, 1.5 and 0.6 seconds. A
  // covered end replaces the last one with CoverSeconds, which doesn't scale: 0.9 + 1.5 + 0.4 =
  // 2.8.
  constexpr float PopIn = 0.3f, Hold = 0.5f, FadeOut = 0.2f;  // shares of its time
  constexpr float CoverSeconds = 0.4f;
  const float seconds = model::VisualSettings::I().inGameCalloutDuration;
  const ui::Easing easing = ui::EasingFunctions::Cubic.In();
  actionLabel->SetText(GetHighlightResultName(outcome));
  // ResetToInitialState leaves the label at alpha 0, and a covered end leaves the image opaque, so
  // both are set back before the control appears.
  actionLabel->SetAlpha(1);
  fadeImage->SetSmartAlpha(0);
  co_await RealPhase(PopIn * seconds, [&](float way) {
    SetSmartAlpha(easing(way));
    actionLabel->SetUniformScale(1.2f - 0.2f * easing(way));
  });
  co_await platform::Seconds(Hold * seconds);
  if (endsCovered)
    co_await RealPhase(CoverSeconds, [this](float way) { fadeImage->SetSmartAlpha(SmoothStep(way)); });
  else
    co_await RealPhase(FadeOut * seconds, [&](float way) { SetSmartAlpha(1 - easing(way)); });
}

base::Routine BallActionControl::ResetToInitialState() {
  constexpr float Seconds = 1.2f;
  if (!Visible() || fadeImage->SmartAlpha() < 1) co_return;
  // The label goes at once, or the old callout would show again while the cover lifts.
  actionLabel->SetAlpha(0);
  co_await RealPhase(Seconds, [this](float way) { fadeImage->SetSmartAlpha(1 - SmoothStep(way)); });
  SetVisible(false);
}

}  // namespace screens
