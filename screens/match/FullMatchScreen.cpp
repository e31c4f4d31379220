/*
 * Takes a match from its intro to the report of its result by filling in the steps of
 * VeskMatchScreen, with matchTransition shown around the highlights. MatchModel hands out the
 * highlights and takes them back when they are finished. BelongsToClub parts two kinds of match:
 * those of type PlaySession are neither watched in Update nor reported at the end. A match can
 * also end early, because it is too late, by a logout or because the user leaves, and each of
 * these paths settles the open highlights in its own way.
 */
#include "screens/match/FullMatchScreen.h"

#include "match/flow/PlayWithoutPitch.h"
#include "match/settings/SimulationSettings.h"
#include "match/usertests/UserTestTracking.h"
#include "match/usertests/UserTestUtil.h"
#include "model/audio/AudioManager.h"
#include "model/login/ConnectionController.h"
#include "screens/app/TellmarApp.h"
#include "screens/home/MainScreen.h"
#include "screens/home/MenuTransition.h"
#include "screens/interlude/MatchTransitionControl.h"
#include "screens/kit/SpinnerControl.h"
#include "screens/match/MatchTopControl.h"
#include "screens/match/MatchUiController.h"
#include "screens/quests/QuestsToastController.h"
#include "screens/results/MatchRewardsPopup.h"

namespace screens {

using match::UserTestPlayerPrefsKeys;
using match::UserTestTracking;

namespace {

bool IsUserTest() { return match::SimulationSettings::I().isUserTestVersion; }

}  // namespace

void FullMatchScreen::Describe(base::Description<FullMatchScreen>& type) {
  type.Name("FullMatchScreen").Base<VeskMatchScreen>();
  ui::SkinParts<&FullMatchScreen::matchTransition>(type);
}

void FullMatchScreen::OnStartInRuntime() {
  VeskMatchScreen::OnStartInRuntime();
  SafeSubscribe(model::ConnectionController::Instance().OnLogout, [this](const std::string&) { OnLogout(); });
  // What follows runs in user tests alone, so setup for every match belongs above this line.
  if (!IsUserTest()) return;
  const int32_t index = UserTestPlayerPrefsKeys::MatchIndex();
  if (index == 0) UserTestTracking::TrackFunnelEvent(match::FunnelEventType::FirstMatchStarted);
  UserTestTracking::TrackMatchStarted(index);
}

void FullMatchScreen::Update(float deltaSeconds) {
  VeskMatchScreen::Update(deltaSeconds);
  // The order matters: BelongsToClub reads the model's data, so the model must be checked first.
  if (isLoggedOut || !MatchModel() || !BelongsToClub()) return;
  if (MatchModel()->IsTooLate()) return LeaveTooLate();
  // A match counts as waiting while the spinner turns, unless nothing of it has been played yet,
  // since then there is no score worth keeping.
  const bool isWaiting = SpinnerControl::IsSpinning() && !MatchModel()->IsUnplayed();
  const auto score = isWaiting ? std::optional(MatchModel()->Data()->matchScore) : std::nullopt;
  // Stores the new value and goes on only if it differs from the old one, so the model isn't
  // called in each frame. Going from none to 1:0 keeps the score, 1:0 again does nothing, and back
  // to none forgets it.
  if (std::exchange(keptScore, score) == score) return;
  isWaiting ? MatchModel()->KeepScore() : MatchModel()->ForgetScore();
}

// He may have been away while the match stood still. His rewards tell him so, before he plays on for nothing.
void FullMatchScreen::LeaveTooLate() {
  StandStill();
  ForgetUnfinishedReplay();
  MatchModel()->FinishAllHighlightsAndMatch();
  // Calls the base directly, because this class's own LeaveMatch would play the rest by chance,
  // and the match has just been finished.
  VeskMatchScreen::LeaveMatch();
}

// The login follows, and then the report of the result. Lessons begin anew, and so does what nobody has played yet.
void FullMatchScreen::OnLogout() {
  // Set before anything else and not set back, so Update no longer keeps scores or checks the time
  // on this screen.
  isLoggedOut = true;
  if (!MatchModel() || !BelongsToClub()) return;
  StandStill();
  // Has to come before the last step, which would otherwise give a result to a match that nobody
  // played.
  if (MatchModel()->IsUnplayed()) return MatchModel()->CancelStart();
  if (MatchModel()->Data()->type != match::MatchType::Tutorial) PlayTheRestByChance();
}

base::Routine FullMatchScreen::MatchIntro() {
  model::AudioManager::MatchStarted.Dispatch();
  co_await VeskMatchScreen::MatchIntro();
  co_await matchTransition->StartMatchIntro(*MatchModel()->Data());
  while (BelongsToClub() && SpinnerControl::IsSpinning()) co_await base::NextFrame();  // he couldn't play his part
}

// Penalties are announced by the display below the transition.
base::Routine FullMatchScreen::HighlightIntro(const HighlightRef& highlight) {
  if (highlight->isPenalty) matchTransition->HidePanels();
  co_await VeskMatchScreen::HighlightIntro(highlight);
  if (!highlight->isPenalty) co_await matchTransition->HighlightIntro(*MatchModel()->Data(), *highlight);
}

base::Routine FullMatchScreen::CoverPitch() {
  co_await matchTransition->CoverPitch(*MatchModel()->Data());
  // Waits until the transition has finished covering the pitch.
  co_await UiController().FadeOut(false);
}

base::Routine FullMatchScreen::MatchOutro() {
  TellmarApp::Instance()->QuestsToastController().ShowWaitingForMatchEndQuests();
  // The reference is used across the co_await below, so the model has to keep this data until the
  // summary is over.
  const match::MatchData& data = *MatchModel()->Data();
  if (IsUserTest()) {
    const int32_t index = UserTestPlayerPrefsKeys::MatchIndex();
    UserTestTracking::TrackMatchEnded(index, data.matchScore.homeScore, data.matchScore.awayScore);
    // Uses the index read before tracking, so the end is reported under the number of the match
    // just played, and the count moves on afterwards.
    UserTestPlayerPrefsKeys::MatchesPlayed().SetValue(index + 1);
  }
  co_await matchTransition->StartMatchEnd(data);
}

base::Routine FullMatchScreen::Farewell() {
  UiController().TopControl().SetVisible(false);
  co_await matchTransition->OutroFadeOut();
  // Just the matches that lead back to the main screen get the menu's cover; the others leave with
  // the transition's fade alone.
  if (BelongsToClub()) co_await MenuTransition::Cover();
}

bool FullMatchScreen::BelongsToClub() const { return MatchModel()->Data()->type != match::MatchType::PlaySession; }

// The transition slides away from the pitch, so nothing else has to cover it.
void FullMatchScreen::OnHighlightStarted() {
  // The pitch must be shown before the transition is told of the start.
  if (matchTransition->IsCoveringPitch()) UiController().ShowPitch();
  VeskMatchScreen::OnHighlightStarted();
  matchTransition->OnHighlightStarted();
}

VeskMatchScreen::HighlightRef FullMatchScreen::NextHighlight() {
  // Created once, ahead of the first highlight's start, and kept for the later ones.
  if (!questsReporter) questsReporter.emplace(MatchModel()->Data());
  return MatchModel()->StartNextHighlight();
}

void FullMatchScreen::FinishHighlight(const HighlightRef& highlight) {
  MatchModel()->FinishCurrentHighlight(highlight);
}

// The server waits for a result.
void FullMatchScreen::LeaveMatch() {
  PlayTheRestByChance();
  VeskMatchScreen::LeaveMatch();
}

void FullMatchScreen::PlayTheRestByChance() {
  ForgetUnfinishedReplay();
  match::MatchModel& match = *MatchModel();
  // Walks over a copy of the highlight data, so finishing a highlight can't disturb the list in
  // the middle of the loop. Highlights that have begun are closed here first; then
  // PlayWithoutPitch takes over the match.
  for (const auto& highlight : match::HighlightData(match.Data()->highlightData).highlights)
    if (highlight->highlightState != match::HighlightState::NotStarted) match.FinishCurrentHighlight(highlight);
  match::PlayWithoutPitch(match);
}

void FullMatchScreen::OpenRootScreen() {
  // Leaves before ReportResult, so a match from the start menu sends no result.
  if (!BelongsToClub()) return VeskMatchScreen::OpenRootScreen();
  TellmarApp::Instance()->OpenScene<MainScreen>();
  ReportResult();
}

// The rewards may come later than the user.
void FullMatchScreen::ReportResult() {
  const auto match = MatchModel();
  // The callback holds the match data and not this screen, which may be gone by the time the
  // answer arrives.
  match->EndMatch([data = match->Data()] { MatchRewardsPopup::ShowWhenHome(data); });
}

}  // namespace screens
