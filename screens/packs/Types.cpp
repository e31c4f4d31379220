#include "screens/packs/CurrencyRewardControl.h"
#include "screens/packs/CurrencyRewardItem.h"
#include "screens/packs/PackRewardItem.h"

namespace screens {

void RegisterPacksTypes() {
  base::RegisterTypes<        //
      CurrencyRewardControl,  //
      CurrencyRewardItem,     //
      PackRewardItem>();
}

}  // namespace screens
