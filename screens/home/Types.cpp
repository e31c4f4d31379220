/*
 * Registers the controls, popups and data types of the home screen in a single function, with one
 * call for each type.
 */
#include "screens/home/HomeSubScreen.h"
#include "screens/home/LeagueHomeControl.h"
#include "screens/home/MainScreen.h"
#include "screens/home/MenuTransition.h"
#include "screens/home/NewSeasonInfoPopup.h"
#include "screens/home/StadiumMatchLimitReachedPopup.h"
#include "screens/home/SurveyPopup.h"

namespace screens {

// The list is kept by hand, in alphabetical order: a new type that is to be registered with these
// needs its own line.
void RegisterHomeTypes() {
  base::RegisterTypes<HeaderControl>();
  base::RegisterTypes<HomeCompetitionControl>();
  base::RegisterTypes<HomeCompetitionPreviewLargeControl>();
  base::RegisterTypes<HomeCompetitionSlider>();
  base::RegisterTypes<HomeScreenTeamInfoAndTrophyRoadControl>();
  base::RegisterTypes<HomeStadiumSmallControl>();
  base::RegisterTypes<HomeSubScreen>();
  base::RegisterTypes<IndicatorControl>();
  base::RegisterTypes<IndicatorData>();
  base::RegisterTypes<LeagueHomeControl>();
  base::RegisterTypes<MainScreen>();
  base::RegisterTypes<MenuTransition>();
  base::RegisterTypes<NavigationBar>();
  base::RegisterTypes<NavigationItem>();
  // Data structs stand here beside the controls. This one is described by a free function next to
  // it instead of a static member.
  base::RegisterTypes<NavigationItemData>();
  base::RegisterTypes<NewSeasonInfoPopup>();
  base::RegisterTypes<PlayerIndicatorCount>();
  base::RegisterTypes<PlayerIndicatorCountRenderer>();
  base::RegisterTypes<ResourceControl>();
  base::RegisterTypes<StadiumMatchLimitReachedPopup>();
  base::RegisterTypes<SurveyPopup>();
}

}  // namespace screens
