#include "screens/interlude/UserTestPanels.h"

#include "content/text/LocalizationStringExtensions.h"
#include "match/usertests/UserTestUtil.h"
#include "platform/frame/FrameTime.h"
#include "platform/scene/Component.h"
#include "screens/usertests/UserTestFeedbackPopup.h"
#include "ui/tree/Application.h"

namespace screens {

using match::TeamName;
using match::TeamSetting;
using match::UserTestPlayerPrefsKeys;
using match::UserTestSettings;
using match::UserTestUtil;

namespace {

constexpr ui::UiColor WinnerColor = ui::UiColor::White, LoserColor = ui::UiColor::FromRgb(0x02748E);

std::string UserName() { return content::ToUpper(UserTestPlayerPrefsKeys::MyUsername().GetValueOrDefault("USER")); }

const char* OpponentName(TeamName team) {
  switch (team) {
    case TeamName::Serbia: return "NIKOLA";
    case TeamName::Scotland: return "CALLUM";
    case TeamName::Netherlands: return "DAAN";
    case TeamName::France: return "LUCAS";
    case TeamName::Germany: return "JONAS";
    case TeamName::Turkey: return "EMRE";
    case TeamName::Italy: return "MATTEO";
  }
  return "ALEX";
}

UserTeamControlData DataOf(const TeamSetting& team, std::string userName) {
  return {team.emblem, std::move(userName), UserTestUtil::LocalizeTeamName(team.teamName), team.TeamOvr()};
}

}  // namespace

void MatchStartedControl::Describe(base::Description<MatchStartedControl>& type) {
  using Self = MatchStartedControl;
  type.Name("MatchStartedControl").Base<Control>();
  ui::SkinParts<&Self::homeUser, &Self::awayUser>(type);
}

void MatchStartedControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  SetData();
}

void MatchStartedControl::SetData() {
  const auto& settings = UserTestSettings::I();
  homeUser->SetData(DataOf(settings.UserTeam(), UserName()));
  awayUser->SetData(DataOf(settings.OpponentTeam(), OpponentName(settings.OpponentTeam().teamName)));
}

base::Routine MatchStartedControl::StartIntroAnimation() {
  constexpr float SecondsBetween = 0.14f;
  awayUser->SetVisible(false);
  GetComponent<ui::AnimationAddon>()->TriggerCustomEvent("Intro");
  homeUser->AnimationAddon().TriggerCustomEvent("Intro");
  co_await platform::Seconds(SecondsBetween);
  awayUser->SetVisible(true);
  awayUser->AnimationAddon().TriggerCustomEvent("Intro");
}

void MatchFinishedControl::Describe(base::Description<MatchFinishedControl>& type) {
  using Self = MatchFinishedControl;
  type.Name("MatchFinishedControl").Base<Control>();
  ui::SkinParts<&Self::homeGoals, &Self::homeWinnerLabel, &Self::homeManagerName, &Self::homeCountryName,
                &Self::awayGoals, &Self::awayWinnerLabel, &Self::awayManagerName, &Self::awayCountryName,
                &Self::homeEmblem, &Self::awayEmblem, &Self::continueButton>(type);
}

void MatchFinishedControl::OnStartInRuntime() {
  Control::OnStartInRuntime();
  SafeSubscribe(continueButton->Click(), {this, &MatchFinishedControl::OnContinueButtonClicked});
}

void MatchFinishedControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  SetData({3, 1});
}

void MatchFinishedControl::SetData(const match::MatchScore& score) {
  const auto &user = UserTestSettings::I().UserTeam(), &opponent = UserTestSettings::I().OpponentTeam();
  continueButton->SetClickable(true);
  homeManagerName->SetText(UserName());
  awayManagerName->SetText(OpponentName(opponent.teamName));
  homeEmblem->SetSource(user.emblem);
  awayEmblem->SetSource(opponent.emblem);
  homeCountryName->SetText(content::ToUpper(UserTestUtil::LocalizeTeamName(user.teamName)));
  awayCountryName->SetText(content::ToUpper(UserTestUtil::LocalizeTeamName(opponent.teamName)));
  homeGoals->SetText(std::to_string(score.homeScore));
  awayGoals->SetText(std::to_string(score.awayScore));
  homeWinnerLabel->SetVisible(score.homeScore > score.awayScore);
  awayWinnerLabel->SetVisible(score.homeScore < score.awayScore);
  const bool isAwayBetter = score.homeScore < score.awayScore;  // a draw looks as a home win
  homeGoals->SetColor(isAwayBetter ? LoserColor : WinnerColor);
  awayGoals->SetColor(isAwayBetter ? WinnerColor : LoserColor);
  GetComponent<ui::AnimationAddon>()->TriggerCustomEvent("Intro");
}

void MatchFinishedControl::OnContinueButtonClicked() {
  continueButton->SetClickable(false);
  App()->Popups().Open<UserTestFeedbackPopup>();
}

}  // namespace screens
