#include "screens/league/LeagueListDivider.h"
#include "screens/league/LeagueModePopup.h"

namespace screens {

void RegisterLeagueTypes() {
  base::RegisterTypes<LeagueListDivider>();
  base::RegisterTypes<LeagueListDivider::LeagueListDividerData>();
  base::RegisterTypes<LeagueListItem>();
  base::RegisterTypes<LeagueModePopup>();
  base::RegisterTypes<LeagueNextMatchControl>();
  base::RegisterTypes<LeagueScheduleControl>();
  base::RegisterTypes<LeagueTableControl>();
}

}  // namespace screens
