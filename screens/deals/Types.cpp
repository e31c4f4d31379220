#include "core/commands/Commands.h"
#include "screens/deals/BuySeasonDealConfirmationPopup.h"
#include "screens/deals/SeasonalDealOpeningPopup.h"
#include "screens/deals/SeasonalDealOpeningRewardListItem.h"
#include "screens/deals/SeasonalDealPopup.h"
#include "screens/deals/SeasonalDealSteps.h"
#include "screens/deals/ShopSponsorHighlightPopup.h"
#include "screens/deals/SponsorHomeScreenBadge.h"
#include "screens/deals/SponsorSignPopup.h"

namespace screens {

void RegisterDealsTypes() {
  base::RegisterTypes<                             //
      BuySeasonDealConfirmationPopup,              //
      SeasonalDealOpeningPopup,                    //
      SeasonalDealOpeningRewardListItem,           //
      SeasonalDealPanel,                           //
      SeasonalDealPanelsList,                      //
      SeasonalDealPopup,                           //
      SeasonalDealStepFeaturedListItem,            //
      SeasonalDealStepFeaturedRewardItemRenderer,  //
      SeasonalDealStepListItem,                    //
      SeasonalDealStepOnlyGuaranteedListItem,      //
      SeasonalDealStepPurchasedListItem,           //
      SeasonalDealStepRewardItemRenderer,          //
      SeasonalDealStepRewardsListItem,             //
      ShopSponsorHighlightPopup,                   //
      SponsorDayRewardRenderer,                    //
      SponsorHomeScreenBadge,                      //
      SponsorShopControl,                          //
      SponsorSignItemRenderer,                     //
      SponsorSignPopup>();
  core::RegisterCommands("SeasonalDealPopup", {{"TestSeasonalDealPopup", &SeasonalDealPopup::TestSeasonalDealPopup}});
  core::RegisterCommands(
      "SeasonalDealOpeningPopup",
      {{"TestSeasonalDealOpeningPopup", &SeasonalDealOpeningPopup::TestSeasonalDealOpeningPopup, {"isFeatured"}}});
}

}  // namespace screens
