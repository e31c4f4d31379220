#include "screens/league/LeagueListDivider.h"
#include "screens/league/LeagueTableControl.h"

namespace screens {

void RegisterLeagueTypes() {
  base::RegisterTypes<LeagueListDivider>();
  base::RegisterTypes<LeagueListDivider::LeagueListDividerData>();
  base::RegisterTypes<LeagueListItem>();
  base::RegisterTypes<LeagueTableControl>();
}

}  // namespace screens
