#include "screens/match/MatchUiController.h"

#include "core/HostraProxy.h"
#include "match/scene/TimescaleController.h"
#include "platform/frame/FrameTime.h"
#include "screens/match/BallActionControl.h"
#include "screens/match/MatchTimer.h"
#include "screens/match/MatchTopControl.h"
#include "screens/match/MatchVfxControl.h"

namespace screens {
namespace {

constexpr float FadeSeconds = 0.3f;

}  // namespace

void MatchUiController::Describe(base::Description<MatchUiController>& type) {
  using Self = MatchUiController;
  type.Name("MatchUiController").Base<Control>();
  ui::SkinParts<&Self::fadeOutImage, &Self::mainContent, &Self::matchTopControl, &Self::matchVfxControl,
                &Self::matchTimer, &Self::ballActionControl>(type);
}

void MatchUiController::OnDestroy() {
  Control::OnDestroy();
  fadeInFrameRoutine.Stop();
}

void MatchUiController::InitializeAll(const match::MatchData& matchData) { matchTopControl->InitializeAll(matchData); }

void MatchUiController::OnHighlightStarted() {
  if (auto* time = match::TimescaleController::Instance()) time->ResetAllModes();
  fadeInFrameRoutine = core::HostraProxy::StartFrameRoutine(FadeIn());
}

void MatchUiController::Tick(const match::MatchData& matchData) {
  matchTopControl->RefreshScoreText(matchData);
  matchTimer->Tick(matchData);
}

base::Routine MatchUiController::FadeIn() {
  if (base::Approximately(fadeOutImage->SmartAlpha(), 0)) co_return fadeOutImage->SetSmartAlpha(0);
  for (float way = 0; way < 1;) {
    way = std::min(way + platform::Time().UnscaledDelta() / FadeSeconds, 1.f);
    fadeOutImage->SetSmartAlpha(1 - way);
    co_await base::NextFrame();
  }
}

base::Routine MatchUiController::FadeOut(bool animate) {
  fadeInFrameRoutine.Stop();
  if (!animate) co_return fadeOutImage->SetSmartAlpha(1);
  for (float way = fadeOutImage->SmartAlpha(); way < 1;) {
    way = std::min(way + platform::Time().UnscaledDelta() / FadeSeconds, 1.f);
    fadeOutImage->SetSmartAlpha(way);
    co_await base::NextFrame();
  }
}

base::Routine MatchUiController::PreviousHighlightResultAnimation(const match::Highlight& highlight) {
  if (highlight.highlightOutcome == match::HighlightOutcome::Goal)
    co_await matchVfxControl->Show(highlight.isHomeAttacking == highlight.isLocalUserHome);
  else
    co_await ballActionControl->ShowRenderer(highlight.highlightOutcome);
}

void MatchUiController::UpdateScoreIfNeeded(const match::Highlight& highlight, match::MatchData& matchData) {
  if (highlight.highlightOutcome != match::HighlightOutcome::Goal) return;
  matchData.matchScore = matchData.matchScore.AddGoal(highlight.isHomeAttacking, highlight.isPenalty);
}

}  // namespace screens
