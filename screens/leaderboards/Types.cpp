#include "screens/leaderboards/LeaderboardSeparatorRenderer.h"
#include "screens/leaderboards/LegendsLeaderboardSubScreen.h"

namespace screens {

void RegisterLeaderboardsTypes() {
  base::RegisterTypes<LeaderboardControl>();
  base::RegisterTypes<LeaderboardHeaderRenderer>();
  base::RegisterTypes<LeaderboardRankRenderer>();
  base::RegisterTypes<LeaderboardSeparatorRenderer>();
  base::RegisterTypes<LegendsLeaderboardSubScreen>();
}

}  // namespace screens
