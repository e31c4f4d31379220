/*
 * Runs the minute clock and the board of cards together while a clash decides the next highlight.
 * Initialize has to come first, as Animate takes its sequence from the CardClash made there.
 * Animate sets up and opens the board, lets the clock follow the board's progress until the cards
 * have finished, announces the winner and only then has the highlight decided. The clock and the
 * fade run as side routines, kept in members so that they can be stopped.
 */
#include "screens/clash/ClockAndBarTransitionControl.h"

#include "base/Rounding.h"
#include "content/text/QvLocalization.h"
#include "core/HostraProxy.h"
#include "match/flow/CardClashTracking.h"
#include "match/flow/ClashTeams.h"
#include "match/scenarios/MatchDirector.h"
#include "screens/interlude/ChanceRenderer.h"
#include "screens/interlude/SampleMatch.h"
#include "screens/kit/Phases.h"
#include "screens/kit/Tween.h"

namespace screens {

void ClockAndBarTransitionControl::Describe(base::Description<ClockAndBarTransitionControl>& type) {
  using Self = ClockAndBarTransitionControl;
  type.Name("ClockAndBarTransitionControl").Base<Control>();
  ui::SkinParts<&Self::timerHand, &Self::clockTimer, &Self::chances, &Self::vodaRarezedaControl>(type);
}

void ClockAndBarTransitionControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  preview = core::HostraProxy::StartFrameRoutine(Preview());
}

// Match after match.
base::Routine ClockAndBarTransitionControl::Preview() {
  while (true) {
    // Held in a member, as the clash that Initialize makes from it needs the match to live on.
    previewMatch = std::make_shared<match::MatchData>(SampleMatch());
    match::SetUpClashTeams(*previewMatch);
    Initialize(*previewMatch);
    for (const auto& highlight : previewMatch->highlightData.highlights) {
      co_await Animate(*previewMatch, *highlight);
      // The next round finds this highlight with LastFinished and starts the clock from its
      // minute.
      highlight->highlightState = match::HighlightState::Finished;
    }
  }
}

void ClockAndBarTransitionControl::OnDestroy() {
  Control::OnDestroy();
  preview.Stop();
  timer.Stop();
  fadeIn.Stop();
}

void ClockAndBarTransitionControl::Initialize(const match::MatchData& matchData) {
  cardClash = std::make_unique<match::CardClash>(matchData);
}

// Minute 0 gives -43 degrees, 45 gives 137 and 90 gives 317, one full turn further.
float ClockAndBarTransitionControl::GetClockHandRotation(float minute) { return base::Lerp(-43, 317, minute / 90); }

void ClockAndBarTransitionControl::ShowMinute(float minute) {
  timerHand->SetRotation(GetClockHandRotation(minute));
  // The hand moves on each call, but the text is set only when the rounded minute changes: from 30
  // it turns to 31 once the clock is past 30.5, as a half goes to the even number.
  const int32_t whole = base::ToNearestEven(minute);
  if (std::exchange(shownMinute, whole) != whole)
    clockTimer->SetText(content::QvLocalization::Get("MatchClock_Minute", whole));
}

base::Routine ClockAndBarTransitionControl::Animate(const match::MatchData& matchData, match::Highlight& next) {
  const auto previous = matchData.highlightData.LastFinished();
  const int32_t previousMinute = previous ? previous->minute : 0;
  const match::ClashSequence& sequence = cardClash->GenerateNext();
  match::CardClashTracking::PhaseStarted(next, sequence);
  // Stores the old minute as the shown one, so that the running clock leaves the text set next
  // alone until the rounded minute changes.
  ShowMinute(float(previousMinute));
  clockTimer->SetText(previousMinute > 0  // until it moves
                          ? content::QvLocalization::Get("MatchClock_FullMinute", previousMinute)
                          : content::QvLocalization::Get("MatchClock_KickOff"));
  ShowChances(matchData.highlightData, next);
  vodaRarezedaControl->SetInitialState(sequence, matchData);
  fadeIn = core::HostraProxy::StartFrameRoutine(FadeIn());
  co_await vodaRarezedaControl->Open(sequence);

  timer = core::HostraProxy::StartFrameRoutine(AnimateTimer(previousMinute, next.minute));
  co_await vodaRarezedaControl->AnimateVodaRarezeda(sequence, next);
  // AnimateTimer never ends by itself, and its last frame may fall short of the target, so the
  // exact minute is set after it.
  timer.Stop();
  ShowMinute(float(next.minute));
  // On the board home stands for the user's side, hence the comparison: an away win for an away
  // user gives true as well.
  co_await vodaRarezedaControl->AnnounceWinner(cardClash->HomeWon() == matchData.isUserHome);

  const ui::UiVector2 ball = vodaRarezedaControl->LastPositionNormalized();
  cardClash->Decide(next, {ball.x, ball.y});
  match::CardClashTracking::PhaseEnded(next);
}

base::Routine ClockAndBarTransitionControl::FadeIn() {
  constexpr float Seconds = 0.2f;
  co_await RealPhase(Seconds, [&](float way) { SetAlpha(SmoothStep(way)); });
}

void ClockAndBarTransitionControl::ShowChances(const match::HighlightData& highlights, const match::Highlight& next) {
  std::vector<ChanceRenderer::ChanceRendererData> stations;
  for (const auto& highlight : highlights.RegularHighlights())
    stations.push_back({highlight->highlightIndex, next.highlightIndex});
  chances->SetDataProvider(ui::MakeDataList(stations));
}

// It goes by what is seen of the clash, so both arrive together.
base::Routine ClockAndBarTransitionControl::AnimateTimer(int32_t previousMinute, int32_t nextMinute) {
  while (true) {
    ShowMinute(base::Lerp(float(previousMinute), float(nextMinute), vodaRarezedaControl->Progress()));
    co_await base::NextFrame();
  }
}

}  // namespace screens
