/*
 * Makes the types of the play-test screens known to the type registry in one call. Each entry is a
 * type that describes itself there, the popups and controls as well as the plain data of list
 * items. The code holds no state.
 */
#include "screens/usertests/LanguageDropDown.h"
#include "screens/usertests/OpponentTeam.h"
#include "screens/usertests/PitchControl.h"
#include "screens/usertests/UserTestFeedbackPopup.h"
#include "screens/usertests/UserTestPopups.h"
#include "screens/usertests/VeskUserTestScreen.h"

namespace screens {

void RegisterUsertestsTypes() {
  // The controls and the item data are described in two ways, by a static member or, as for
  // PlayerListItemData, by a free function, yet both go into the same list. PitchControlData has
  // no description and so isn't in it.
  base::RegisterTypes<ComingSoonPage,               //
                      FeedbackControl,              //
                      FeedbackRatingItem,           //
                      FeedbackRatingItemData,       //
                      LanguageDropDown,             //
                      LanguageDropDownItem,         //
                      LanguageTopDropDownItem,      //
                      OpponentTeam,                 //
                      OpponentTeamData,             //
                      PitchControl,                 //
                      PlayerListItem,               //
                      PlayerListItemData,           //
                      UserTestChooseOpponentPopup,  //
                      UserTestComingSoonPopup,      //
                      UserTestFeedbackPopup,        //
                      UserTestNamePopup,            //
                      VeskUserTestScreen,           //
                      WelcomePopup>();
}

}  // namespace screens
