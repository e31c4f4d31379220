#include "screens/usertests/OpponentTeam.h"

#include "content/text/QvLocalization.h"
#include "match/clash/VodaRarezedaSettings.h"
#include "match/data/ReplayHistory.h"
#include "match/scenarios/MatchDataHelper.h"
#include "match/usertests/UserTestUtil.h"
#include "model/traits/TraitsModel.h"
#include "screens/app/TellmarApp.h"
#include "screens/match/FullMatchScreen.h"
#include "screens/preview/Sample.h"

namespace screens {

using content::QvLocalization;
using match::MatchDataHelper;
using match::MatchType;
using match::TeamName;
using match::TeamSetting;
using match::UserTestPlayerPrefsKeys;
using match::UserTestSettings;

namespace {

std::vector<OpponentTeamData> OfferOpponents(int32_t matchesPlayed) {
  constexpr int32_t MatchesForEach = 2;
  std::vector<OpponentTeamData> offered;
  for (const TeamSetting* team : UserTestSettings::I().Opponents()) {
    const auto place = int32_t(offered.size());
    offered.push_back({place, int32_t(team->teamName), team->TeamOvr(), MatchesForEach * place, matchesPlayed});
  }
  return offered;
}

}  // namespace

void Describe(base::Description<OpponentTeamData>& type) {
  type.Name("OpponentTeamData").Field<&OpponentTeamData::difficulty>("Difficulty");
  type.Field<&OpponentTeamData::teamName>("TeamName").Field<&OpponentTeamData::teamOvr>("TeamOvr");
  type.Field<&OpponentTeamData::matchesToUnlock>("MatchesToUnlock");
  type.Field<&OpponentTeamData::matchesPlayed>("MatchesPlayed");
}

void OpponentTeam::Describe(base::Description<OpponentTeam>& type) {
  using Self = OpponentTeam;
  type.Name("OpponentTeam").Base<ListItem>();
  ui::SkinParts<&Self::opponentPanelContent, &Self::lockGroup, &Self::background, &Self::teamEmblem, &Self::teamName,
                &Self::teamOvr, &Self::difficulty, &Self::unlockDescription>(type);
}

void OpponentTeam::OnStartInRuntime() {
  ListItem::OnStartInRuntime();
  SafeSubscribe(Click(), {this, &OpponentTeam::OnOpponentTeamClick});
}

void OpponentTeam::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  constexpr int32_t MatchesPlayed = 3;
  if (!Data()) ListItem::SetData(Sample(OfferOpponents(MatchesPlayed)));
}

void OpponentTeam::OnDataChanged() {
  ListItem::OnDataChanged();
  SetData(ui::GetData<OpponentTeamData>(Data()));
}

void OpponentTeam::SetData(const OpponentTeamData& data) {
  const std::string name = base::ToText(TeamName(data.teamName));
  difficulty->SetText(QvLocalization::Get("UserTest_ChooseDifficulty_Difficulty" + std::to_string(data.difficulty)));
  teamName->SetText(match::UserTestUtil::LocalizeTeamName(TeamName(data.teamName)));
  teamOvr->SetText(std::to_string(data.teamOvr));
  background->SetSource("UI/XD/OpponentTeams/opponent-team-background-" + name + ".jpg");
  teamEmblem->SetSource("UI/XD/Emblems/emblem-" + name + ".png");

  const int32_t remaining = data.matchesToUnlock - data.matchesPlayed;
  const bool isLocked = remaining > 0;
  lockGroup->SetVisible(isLocked);
  unlockDescription->SetText(remaining > 1
                                 ? QvLocalization::Get("UserTest_ChooseDifficulty_UnlockDescription", remaining)
                                 : QvLocalization::Get("UserTest_ChooseDifficulty_UnlockDescriptionSingle"));
  for (const auto& image : {background, teamEmblem}) image->SetGrayscale(isLocked ? 1 : 0);
  opponentPanelContent->SetAlpha(isLocked ? 0.4f : 1);
  SetEnabled(!isLocked);
}

void OpponentTeam::OnOpponentTeamClick() { UserTestSettings::I().opponentIndex = Index(); }

// --- All of them -----------------------------------------------------------------------------------------------------

void UserTestChooseOpponentPopup::Describe(base::Description<UserTestChooseOpponentPopup>& type) {
  using Self = UserTestChooseOpponentPopup;
  type.Name("UserTestChooseOpponentPopup").Base<Popup>();
  ui::SkinParts<&Self::emblem, &Self::opponents>(type);
}

void UserTestChooseOpponentPopup::OnStart() {
  Popup::OnStart();
  emblem->SetSource(UserTestSettings::I().UserTeam().emblem);
  opponents->SetDataProvider(ui::MakeDataList(OfferOpponents(UserTestPlayerPrefsKeys::MatchIndex())));
}

void UserTestChooseOpponentPopup::OnStartInRuntime() {
  Popup::OnStartInRuntime();
  SafeSubscribe(*opponents, opponents->ItemClicked, {this, &UserTestChooseOpponentPopup::OnItemClicked});
}

// The card has made its team the opponent.
void UserTestChooseOpponentPopup::OnItemClicked(ui::ListItem&) {
  PlayAgainst(UserTestSettings::I().OpponentTeam());
  Close();
}

void UserTestChooseOpponentPopup::PlayAgainst(const TeamSetting& opponent) {
  constexpr int32_t AverageAiDifficulty = 4;
  const TeamSetting& home = UserTestSettings::I().UserTeam();
  match::ReplayHistory::I().activeReplay = nullptr;
  model::TraitsModel::Instance().SetDefaultValues(home.TeamOvr(), opponent.TeamOvr());
  for (int32_t i = 0; i < football::PlayersInTeam; ++i) {
    base::Deref(base::At(home.players, i)).index = i;
    base::Deref(base::At(opponent.players, i)).index = football::PlayersInTeam + i;
  }
  auto& clash = match::VodaRarezedaSettings::I();
  clash.homeTeam.players = home.players;
  clash.awayTeam.players = opponent.players;

  const auto data =
      MatchDataHelper::CreateDummyMatchData(MatchType::PlaySession, {}, AverageAiDifficulty, false, &home, &opponent);
  std::tie(data->highlightData, data->tutorialState) =
      MatchDataHelper::CreateHighlightData({.matchType = MatchType::PlaySession});
  base::Deref(TellmarApp::Instance()->OpenScene<FullMatchScreen>(true))
      .Initialize(std::make_shared<match::MatchModel>(data));
}

}  // namespace screens
