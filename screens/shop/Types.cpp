/*
 * Registers the shop's controls and popups with the type system, along with a command that opens a
 * test offer.
 */
#include "core/commands/Commands.h"
#include "screens/shop/OfferPopup.h"
#include "screens/shop/OfferShopBanner.h"
#include "screens/shop/ShopConfirmPopup.h"
#include "screens/shop/ShopPopup.h"

namespace screens {

void RegisterShopTypes() {
  // A type that has a Describe of its own in this folder belongs in this list.
  base::RegisterTypes<              //
      OfferPopup,                   //
      OfferShopBanner,              //
      OfferValueControl,            //
      ShopConfirmPopup,             //
      ShopOfferRenderer,            //
      ShopPopup,                    //
      ShopSeparator,                //
      ShopSubScreen,                //
      StandardOfferRewardRenderer,  //
      StandardOfferRewardRendererSmall>();
  core::RegisterCommands("OfferPopup", {{"TestOfferPopup", &OfferPopup::TestOfferPopup, {"isUpgrade"}}});
}

}  // namespace screens
