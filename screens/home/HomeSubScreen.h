#pragma once

#include "screens/deals/SponsorHomeScreenBadge.h"
#include "screens/home/HomeCompetitionPreviewLargeControl.h"
#include "screens/home/HomeScreenTeamInfoAndTrophyRoadControl.h"
#include "screens/home/HomeStadiumSmallControl.h"
#include "ui/tree/SceneHolder.h"

namespace screens {

// The home tab: the club, the competitions of the season, and the next match.
class HomeSubScreen : public ui::UiSubScreen {
 public:
  static void Describe(base::Description<HomeSubScreen>& type);

  static void StartMatch();  // in the stadium, or the next lesson

  // The number of the club's season, with which the id of its league ends; 1 for an id without one.
  static int32_t SeasonOfClub(std::string_view leagueId);

 protected:
  void OnStart() override;
  void OnStartInRuntime() override;

 private:
  static void QueueGreetings();
  void RefreshControls();
  static void OnPlayButtonClicked();
  static void NameTeamAndStartMatch();  // asks for the names first, where there are none
  void OnCompetitionClicked(Communication::MatchType competitionType);

  std::shared_ptr<HomeScreenTeamInfoAndTrophyRoadControl> homeScreenTeamInfoAndTrophyRoadControl;
  std::shared_ptr<HomeCompetitionPreviewLargeControl> homeCompetitionPreviewLargeControl;
  std::shared_ptr<HomeStadiumSmallControl> homeStadiumSmallControl;
  std::shared_ptr<ui::Group> bottomGroup;
  std::shared_ptr<SponsorHomeScreenBadge> sponsorHomeScreenBadge;
};

}  // namespace screens
