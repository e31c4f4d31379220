#include "screens/cards/Indicators.h"
#include "screens/cards/PlayerCardControl.h"
#include "screens/cards/PlayerDetailControl.h"
#include "screens/cards/PlayerPicture.h"
#include "screens/cards/PlayerRows.h"
#include "screens/cards/RewardCards.h"

namespace screens {

void RegisterCardsTypes() {
  base::RegisterTypes<             //
      BuffedPlayerVfx,             //
      IndexIndicatorListItem,      //
      NationalityIndicator,        //
      OvrIndicator,                //
      PlayerAdditionalInfo,        //
      PlayerCardControl,           //
      PlayerCardRewardControl,     //
      PlayerDetailControl,         //
      PlayerIconListItem,          //
      PlayerInfoControl,           //
      PlayerInfoWideRenderer,      //
      PlayerInfoWideRendererData,  //
      PlayerLabelWithIcon,         //
      PlayerPicture,               //
      RandomPlayerCardControl,     //
      SpecificPlayerXpCardControl>();
}

}  // namespace screens
