#include "screens/league/DivisionChangePopup.h"
#include "screens/league/LeaderboardUpdatePopup.h"
#include "screens/league/LeagueDivisionChangeRenderer.h"
#include "screens/league/LeagueDivisionRenderer.h"
#include "screens/league/LeagueDivisionsPopup.h"
#include "screens/league/LeagueListDivider.h"
#include "screens/league/LeagueModePopup.h"

namespace screens {

void RegisterLeagueTypes() {
  base::RegisterTypes<DivisionChangePopup>();
  base::RegisterTypes<LeaderboardUpdatePopup>();
  base::RegisterTypes<LeagueDivisionChangeRenderer>();
  base::RegisterTypes<LeagueDivisionRenderer>();
  base::RegisterTypes<LeagueDivisionsPopup>();
  base::RegisterTypes<LeagueListDivider>();
  base::RegisterTypes<LeagueListDivider::LeagueListDividerData>();
  base::RegisterTypes<LeagueListItem>();
  base::RegisterTypes<LeagueModePopup>();
  base::RegisterTypes<LeagueNextMatchControl>();
  base::RegisterTypes<LeagueScheduleControl>();
  base::RegisterTypes<LeagueTableControl>();
}

}  // namespace screens
