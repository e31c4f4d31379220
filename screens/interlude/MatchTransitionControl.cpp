#include "screens/interlude/MatchTransitionControl.h"

#include "base/Rounding.h"
#include "content/text/QvLocalization.h"
#include "core/HostraProxy.h"
#include "match/flow/CardClashTracking.h"
#include "match/settings/SimulationSettings.h"
#include "match/stadium/Kits.h"
#include "match/usertests/UserTestUtil.h"
#include "model/user/UserDataWrapper.h"
#include "model/visuals/ClubEmblems.h"
#include "platform/render/PictureStream.h"
#include "screens/kit/Phases.h"
#include "screens/kit/Tween.h"
#include "screens/match/MatchTopControl.h"
#include "screens/tutorials/TutorialPopup.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

bool HasLessons(const match::MatchData& matchData) { return !matchData.tutorialState.allPhases.empty(); }

bool IsLast(const match::MatchData& matchData, const match::Highlight& highlight) {
  const auto regular = matchData.highlightData.RegularHighlights();
  return !regular.empty() && regular.back().get() == &highlight;
}

std::string EmblemOf(const match::MatchData& matchData, bool isUser) {
  const auto& teams = match::UserTestSettings::I();
  if (match::SimulationSettings::I().isUserTestVersion)
    return (isUser ? teams.UserTeam() : teams.OpponentTeam()).emblem;
  const auto& user = isUser ? matchData.LocalUser() : matchData.NonLocalUser();
  return model::PictureOfEmblem(user->clubData.emblemId);
}

}  // namespace

void MatchTransitionControl::Describe(base::Description<MatchTransitionControl>& type) {
  using Self = MatchTransitionControl;
  type.Name("MatchTransitionControl").Base<Control>();
  ui::SkinParts<&Self::contentGroup, &Self::introTimer, &Self::kickOffTimer, &Self::userSquadControl,
                &Self::opponentSquadControl, &Self::matchVsControl, &Self::matchChancesControl,
                &Self::userHighlightControl, &Self::matchEndedControl, &Self::matchStartedControl,
                &Self::matchFinishedControl, &Self::tacticsControl, &Self::matchTopControl, &Self::clockAndBarControl,
                &Self::vfxTransition>(type);
}

void MatchTransitionControl::OnStartInRuntime() {
  Control::OnStartInRuntime();
  SafeSubscribe(App()->MouseRelease(), {this, &MatchTransitionControl::OnGestureFinished});
}

void MatchTransitionControl::OnDestroy() {
  Control::OnDestroy();
  countdown.Stop();
  standing.Stop();
}

void MatchTransitionControl::OnGestureFinished() {
  standing.Stop();
  if (clashHighlight) match::CardClashTracking::GestureFinished(*clashHighlight);
}

base::Routine MatchTransitionControl::StartMatchIntro(const match::MatchData& matchData) {
  matchTopControl->InitializeAll(matchData);
  clockAndBarControl->Initialize(matchData);
  if (HasLessons(matchData)) co_return;

  if (match::SimulationSettings::I().isUserTestVersion) {
    co_await ShowUserTestTeams();
    matchTopControl->SetVisible(true);
    co_return;
  }
  PrepareLineups(matchData);
  matchVsControl->SetData(matchData);
  matchVsControl->SetVisible(true);
  co_await matchVsControl->DoAnimation();
  matchVsControl->SetVisible(false);
  countdown = core::HostraProxy::StartFrameRoutine(CountDownToKickOff());
  co_await ShowLineups();
  if (match::SimulationSettings::I().enableMatchChancesIntro) {
    match::PlanChances(matchData);
    matchChancesControl->SetData(matchData);
    matchChancesControl->SetVisible(true);
    co_await matchChancesControl->DoIntroAnimation();
    matchChancesControl->SetVisible(false);
  }
  countdown.Stop();
  introTimer->SetVisible(false);
  matchTopControl->SetVisible(true);
}

// About as long as line-ups and chances take. It hides and waits while they are explained, and stays at 0 for whatever
// else they need.
base::Routine MatchTransitionControl::CountDownToKickOff() {
  constexpr float Seconds = 6, SecondsToWait = 0.6f, SecondsToRise = 0.5f;
  constexpr float Hidden = -120, Shown = 80;  // scaled pixels over the screen's end
  const auto place = std::make_shared<ui::AlignmentItemSettings>();
  place->SetHorizontalCenter(ui::ScaledPixels(0));
  introTimer->SetVisible(true);
  for (float passed = 0;; passed += matchChancesControl->IsExplaining() ? 0 : platform::Time().UnscaledDelta()) {
    const float way = SmoothStep(base::Clamp01((passed - SecondsToWait) / SecondsToRise));
    place->SetBottom(ui::ScaledPixels(base::Lerp(Hidden, Shown, way)));
    introTimer->SetItemSettings(place);
    introTimer->SetAlpha(matchChancesControl->IsExplaining() ? 0 : 1);
    const int32_t left = base::ToNearestEven(std::max(Seconds - passed, 0.f));
    kickOffTimer->SetTime(std::min(passed / Seconds, 1.f), content::QvLocalization::Get("seconds_short", left));
    co_await base::NextFrame();
  }
}

base::Routine MatchTransitionControl::ShowUserTestTeams() {
  constexpr float SecondsToSee = 2;
  matchStartedControl->SetData();
  co_await vfxTransition->AnimateFast(true);
  matchStartedControl->SetVisible(true);
  co_await matchStartedControl->StartIntroAnimation();
  co_await platform::RealSeconds(SecondsToSee);
  co_await vfxTransition->AnimateFast(true);
  matchStartedControl->SetVisible(false);
  if (match::UserTestPlayerPrefsKeys::TutorialPlayed().Value()) co_return;
  const auto tutorial = App()->Popups().Open<TutorialPopup>();
  while (!tutorial->IsDestroyed()) co_await base::NextFrame();
}

// Their pictures come while something else shows.
void MatchTransitionControl::PrepareLineups(const match::MatchData& matchData) {
  userSquadControl->SetData(*matchData.LocalUser());
  opponentSquadControl->SetData(*matchData.NonLocalUser(), match::MatchKits::Of(matchData).opponent);
  for (SquadControl* squad : {userSquadControl.get(), opponentSquadControl.get()})
    squad->SetSmartAlpha(platform::PictureStream::Unseen);
}

// One side after the other.
base::Routine MatchTransitionControl::ShowLineups() {
  constexpr float SecondsToRead = 1.3f, SecondsToFade = 0.15f;
  for (SquadControl* squad : {userSquadControl.get(), opponentSquadControl.get()}) {
    co_await RealPhase(SecondsToFade, [&](float way) { squad->SetSmartAlpha(way); });
    co_await platform::RealSeconds(SecondsToRead);
    co_await RealPhase(SecondsToFade, [&](float way) { squad->SetSmartAlpha(1 - way); });
  }
}

// Lessons are played as they are.
base::Routine MatchTransitionControl::HighlightIntro(const match::MatchData& matchData, match::Highlight& highlight) {
  matchTopControl->RefreshScoreText(matchData);
  if (HasLessons(matchData)) co_return;
  match::HighlightControlData score = {.isUserHome = matchData.isUserHome};
  const auto previous = matchData.highlightData.LastFinished();
  if (previous && previous->highlightOutcome == match::HighlightOutcome::Goal) co_await ShowStanding(matchData, score);
  clockAndBarControl->SetVisible(true);
  tacticsControl->SetVisible(true);
  clashHighlight = &highlight;
  co_await clockAndBarControl->Animate(matchData, highlight);
  tacticsControl->SetVisible(false);
  score.isLast = IsLast(matchData, highlight);
  score.isOpponentAttacking = highlight.isHomeAttacking != matchData.isUserHome;  // the clash has decided it
  if (score.isLast) co_await ShowStanding(matchData, score);
  co_await ShowTurn(matchData, highlight);
  clashHighlight = nullptr;
}

base::Routine MatchTransitionControl::ShowStanding(const match::MatchData& matchData,
                                                   match::HighlightControlData data) {
  constexpr float SecondsToMove = 0.25f, Outside = 125;  // percent of the screen
  data.highlightControlType = match::HighlightControlData::HighlightControlType::UserAttacking;
  data.score = std::make_shared<model::MatchScore>(matchData.matchScore);
  const auto moveTo = [this](float percent) {
    const auto place = std::make_shared<ui::AlignmentItemSettings>();
    place->SetHorizontalCenter(ui::Percents(percent));
    userHighlightControl->SetItemSettings(place);
  };
  userHighlightControl->SetData(data);
  userHighlightControl->SetVisible(true);
  co_await RealPhase(SecondsToMove, [&](float way) { moveTo(-Outside * (1 - SmoothStep(way))); });
  standing = core::HostraProxy::StartFrameRoutine(userHighlightControl->Animate(data));
  while (standing.IsRunning()) co_await base::NextFrame();
  co_await RealPhase(SecondsToMove, [&](float way) { moveTo(Outside * SmoothStep(way)); });
  userHighlightControl->SetVisible(false);
}

base::Routine MatchTransitionControl::ShowTurn(const match::MatchData& matchData, const match::Highlight& highlight) {
  const bool isUser = highlight.isHomeAttacking == matchData.isUserHome;
  const TransitionControlData data = {.emblemSource = EmblemOf(matchData, isUser),
                                      .isUser = isUser,
                                      .highlightDifficulty = CardClash().Sequence().highlightDifficulty,
                                      .isLastHighlight = IsLast(matchData, highlight)};
  co_await vfxTransition->Animate(data);
  HidePanels();
}

void MatchTransitionControl::HidePanels() {
  contentGroup->SetVisible(false);
  tacticsControl->SetVisible(false);
  clockAndBarControl->SetAlpha(0);
  clockAndBarControl->SetVisible(false);
  clockAndBarControl->Board().ResetPointsForAnotherClash();
}

void MatchTransitionControl::OnHighlightStarted() {
  HidePanels();
  vfxTransition->Leave();
}

base::Routine MatchTransitionControl::CoverPitch(const match::MatchData& matchData) {
  constexpr float SecondsToFadeIn = 0.25f;
  matchTopControl->RefreshScoreText(matchData);
  matchTopControl->SetVisible(true);  // lessons begin without it
  contentGroup->SetAlpha(0);
  contentGroup->SetVisible(true);
  co_await RealPhase(SecondsToFadeIn, [&](float way) { contentGroup->SetAlpha(SmoothStep(way)); });
}

base::Routine MatchTransitionControl::StartMatchEnd(const match::MatchData& matchData) {
  if (HasLessons(matchData)) co_return;
  matchTopControl->SetVisible(false);
  contentGroup->SetSmartAlpha(1);
  if (match::SimulationSettings::I().isUserTestVersion) {
    matchFinishedControl->SetData(matchData.matchScore);
    matchFinishedControl->SetVisible(true);
    while (!matchFinishedControl->IsOver()) co_await base::NextFrame();
    co_return;
  }
  matchEndedControl->SetData(matchData);
  co_await matchEndedControl->DoIntroAnimation();
}

base::Routine MatchTransitionControl::OutroFadeOut() {
  constexpr float SecondsToWait = 0.15f, SecondsToFade = 0.25f;
  co_await platform::RealSeconds(SecondsToWait);
  co_await RealPhase(SecondsToFade, [&](float way) { SetAlpha(1 - way * way * way); });
}

}  // namespace screens
