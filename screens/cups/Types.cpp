#include "model/popups/PopupFor.h"
#include "screens/cups/AllRewardsPopups.h"
#include "screens/cups/CLMatchStartingPopup.h"
#include "screens/cups/CLModePopup.h"
#include "screens/cups/ChLeagueListItem.h"
#include "screens/cups/ClLeaderboardUpdatePopup.h"
#include "screens/cups/CupModePopup.h"
#include "screens/cups/KnockoutProgressedPopup.h"
#include "ui/tree/Application.h"

namespace screens {

void RegisterCupsTypes() {
  base::RegisterTypes<CLAllRewardsPopup>();
  base::RegisterTypes<CLGroupsControl>();
  base::RegisterTypes<CLKnockoutControl>();
  base::RegisterTypes<CLMatchStartingPopup>();
  base::RegisterTypes<CLModePopup>();
  base::RegisterTypes<CLNextMatchControl>();
  base::RegisterTypes<ChLeagueListItem>();
  base::RegisterTypes<ClLeaderboardUpdatePopup>();
  base::RegisterTypes<CupAllRewardsPopup>();
  base::RegisterTypes<CupKnockoutControl>();
  base::RegisterTypes<CupModePopup>();
  base::RegisterTypes<CupNextMatchControl>();
  base::RegisterTypes<KnockoutControl>();
  base::RegisterTypes<KnockoutEndControl>();
  base::RegisterTypes<KnockoutMatchScoreRenderer>();
  base::RegisterTypes<KnockoutProgressedPopup>();
  base::RegisterTypes<KnockoutRoundList>();
  base::RegisterTypes<KnockoutTie>();
  base::RegisterTypes<KnockoutTieTeam>();
  model::SetPopupFor<model::CLMatchStartingPopupData>([](const model::CLMatchStartingPopupData& match) {
    base::Deref(ui::Application::CurrentApp()).Popups().Open<CLMatchStartingPopup>(match.matchTime);
  });
}

}  // namespace screens
