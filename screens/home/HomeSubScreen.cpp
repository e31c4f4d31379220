#include "screens/home/HomeSubScreen.h"

#include <charconv>

#include "match/flow/MatchStarter.h"
#include "model/buffs/WeeklyBuffsModel.h"
#include "model/competitions/TripleCrownModel.h"
#include "model/mails/SurveyModel.h"
#include "model/packs/PackModel.h"
#include "model/popups/PopupFor.h"
#include "model/squad/SquadModel.h"
#include "model/squad/SquadTracking.h"
#include "model/state/UserStateModel.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/tutorials/TutorialModel.h"
#include "model/user/UserModel.h"
#include "screens/cups/CLModePopup.h"
#include "screens/cups/CupModePopup.h"
#include "screens/home/NewSeasonInfoPopup.h"
#include "screens/home/StadiumMatchLimitReachedPopup.h"
#include "screens/home/SurveyPopup.h"
#include "screens/league/LeagueModePopup.h"
#include "screens/popups/DownloadAssetBundlesPopup.h"
#include "screens/profile/TeamInfoPopup.h"
#include "screens/results/CompetitionEndPopup.h"
#include "screens/results/TripleCrownResultPopup.h"
#include "screens/shop/HomeOffers.h"
#include "screens/teams/CompetitionMatch.h"
#include "screens/tutorials/HomeSubScreenTutorialAddon.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using Communication::MatchType;
using model::TutorialModel;

constexpr int32_t PlayPressedEvent = 4;

// New users go on with their lessons meanwhile.
void AwaitDownloads() {
  if (!TutorialModel::Instance().IsEverythingFinished()) return;
  if (model::UserStateModel::Instance().AssetBundleDownloader().AllAssetsDownloaded()) return;
  base::Deref(ui::Application::CurrentApp()).Popups().Open<DownloadAssetBundlesPopup>();
}

}  // namespace

void HomeSubScreen::Describe(base::Description<HomeSubScreen>& type) {
  using Self = HomeSubScreen;
  type.Name("HomeSubScreen").Base<UiSubScreen>();
  ui::SkinParts<&Self::homeScreenTeamInfoAndTrophyRoadControl, &Self::homeCompetitionPreviewLargeControl,
                &Self::homeStadiumSmallControl, &Self::bottomGroup, &Self::sponsorHomeScreenBadge>(type);
}

void HomeSubScreen::OnStart() {
  UiSubScreen::OnStart();
  if (model::UserModel::Instance().Data()) RefreshControls();
}

void HomeSubScreen::OnStartInRuntime() {
  UiSubScreen::OnStartInRuntime();
  const auto refreshAt = [this](auto& event) { SafeSubscribe(event, {this, &HomeSubScreen::RefreshControls}); };
  refreshAt(model::TrophyRoadModel::Instance().ModelUpdated);
  refreshAt(TutorialModel::Instance().ModelUpdated);
  refreshAt(model::UserModel::Instance().ModelUpdated);
  refreshAt(model::SquadModel::Instance().ModelUpdated);
  refreshAt(model::TripleCrownModel::Instance().ModelUpdated);
  refreshAt(model::LeagueModel::Instance().ModelUpdated);
  refreshAt(model::CupModel::Instance().ModelUpdated);
  refreshAt(model::ChampionsLeagueModel::Instance().ModelUpdated);
  refreshAt(model::LeagueModel::Instance().OnRoundFinished);
  refreshAt(model::CupModel::Instance().OnRoundFinished);
  refreshAt(model::ChampionsLeagueModel::Instance().OnRoundFinished);
  SafeSubscribe(model::SurveyModel::Instance().ModelUpdated, &SurveyPopup::QueueAll);
  QueueGreetings();
  AwaitDownloads();
  SafeSubscribe(TutorialModel::AllInitialTutorialStepsFinished, &AwaitDownloads);
  HomeOffers::Start(*this);
  AddComponentOnce<HomeSubScreenTutorialAddon>()->SetUp(*homeStadiumSmallControl,
                                                        *homeScreenTeamInfoAndTrophyRoadControl);
  SafeSubscribe(homeStadiumSmallControl->PlayClicked, &HomeSubScreen::OnPlayButtonClicked);
  SafeSubscribe(homeCompetitionPreviewLargeControl->OnCompetitionClicked, {this, &HomeSubScreen::OnCompetitionClicked});
}

void HomeSubScreen::QueueGreetings() {
  SurveyPopup::QueueAll();
  auto& buffs = model::WeeklyBuffsModel::Instance();
  if (!buffs.FirstLoginInSeason()) return;
  buffs.MarkSeasonAsSeen();
  NewSeasonInfoPopup::Queue();
}

int32_t HomeSubScreen::SeasonOfClub(std::string_view leagueId) {
  const std::string_view number = leagueId.substr(leagueId.rfind('-') + 1);
  int32_t season = 1;
  std::from_chars(number.data(), number.data() + number.size(), season);
  return season;
}

void HomeSubScreen::RefreshControls() {
  const auto& user = model::UserModel::Instance().Data();
  if (!user) return;  // he is logging out
  const auto& league = model::LeagueModel::Instance();
  homeScreenTeamInfoAndTrophyRoadControl->RefreshData();
  homeStadiumSmallControl->SetStadium(model::TrophyRoadModel::Instance().CurrentStadiumLevel());
  homeCompetitionPreviewLargeControl->SetInfo(
      CompetitionPreviewData::FromLeague(league),
      CompetitionPreviewData::FromCup(model::CupModel::Instance().CupData().get()),
      CompetitionPreviewData::FromChampionsLeague(model::ChampionsLeagueModel::Instance().CLData().get(), user->userId),
      SeasonOfClub(league.Id()), league.ExpiringTime());
  sponsorHomeScreenBadge->SetVisibleAndIncludeInLayout(TutorialModel::Instance().IsEverythingFinished());
  homeCompetitionPreviewLargeControl->TripleCrownTimerGroup().SetVisible(league.IsSeasonActive());
  CompetitionEndPopup::QueueAll();
  TripleCrownResultPopup::Queue();
}

void HomeSubScreen::OnCompetitionClicked(MatchType competitionType) {
  const auto cup = model::CupModel::Instance().CupData();
  const auto cl = model::ChampionsLeagueModel::Instance().CLData();
  ui::ControlHolder& popups = App()->Popups();
  if (competitionType == MatchType::League && model::LeagueModel::Instance().IsSeasonActive())
    popups.Open<LeagueModePopup>();
  if (competitionType == MatchType::Cup && cup && cup->IsParticipating()) popups.Open<CupModePopup>();
  if (competitionType == MatchType::ChampionsLeague && cl && cl->IsParticipating()) popups.Open<CLModePopup>();
}

void HomeSubScreen::OnPlayButtonClicked() {
  if (!model::SquadModel::Instance().IsSquadReady())
    return model::OpenPopupFor(TeamNotReady{MatchType::Stadium, "", "", &HomeSubScreen::OnPlayButtonClicked});
  model::TrackPlayPressed(PlayPressedEvent);
  PlayWithBestSquad([] {
    if (model::PackModel::Instance().NumberOfMatchesWithPackRemaining() > 0) return NameTeamAndStartMatch();
    base::Deref(ui::Application::CurrentApp())
        .Popups()
        .Open<StadiumMatchLimitReachedPopup>(&HomeSubScreen::NameTeamAndStartMatch);
  });
}

void HomeSubScreen::NameTeamAndStartMatch() { TeamInfoPopup::NameFirst(&HomeSubScreen::StartMatch); }

void HomeSubScreen::StartMatch() {
  const auto& tutorials = TutorialModel::Instance();
  const bool hasLessons = !tutorials.IsFinished(model::TutorialType::TrophyRoad);
  const int32_t lesson = !tutorials.IsFinished(model::TutorialType::FirstTutorialMatch)    ? 0
                         : !tutorials.IsFinished(model::TutorialType::SecondTutorialMatch) ? 1
                                                                                           : 2;
  match::MatchStarter::StartMatch({.matchType = hasLessons ? MatchType::Tutorial : MatchType::Stadium,
                                   .matchLevel = model::TrophyRoadModel::Instance().CurrentStadiumLevel()},
                                  lesson);
}

}  // namespace screens
