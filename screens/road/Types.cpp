#include "screens/road/TrophyRoadPopup.h"
#include "screens/road/TrophyRoadProgressControl.h"
#include "screens/road/TrophyRoadRewardRows.h"
#include "screens/road/TrophyRoadStadiumListItem.h"
#include "screens/road/TrophyRoadStadiumRewardsPopup.h"

namespace screens {

void RegisterRoadTypes() {
  base::RegisterTypes<TrophyRoadCurrencyRewardListItem>();
  base::RegisterTypes<TrophyRoadListItem>();
  base::RegisterTypes<TrophyRoadPopup>();
  base::RegisterTypes<TrophyRoadProgressControl>();
  base::RegisterTypes<TrophyRoadRewardListItem>();
  base::RegisterTypes<TrophyRoadRewardListItemBase>();
  base::RegisterTypes<TrophyRoadRewardNewFeatureListItem>();
  base::RegisterTypes<TrophyRoadStadiumListItem>();
  base::RegisterTypes<TrophyRoadStadiumRewardsPopup>();
}

}  // namespace screens
