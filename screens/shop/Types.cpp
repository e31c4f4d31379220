#include "screens/shop/OfferPopup.h"
#include "screens/shop/OfferShopBanner.h"
#include "screens/shop/ShopConfirmPopup.h"
#include "screens/shop/ShopPopup.h"

namespace screens {

void RegisterShopTypes() {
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
}

}  // namespace screens
