#include "model/popups/PopupFor.h"
#include "screens/packs/CurrencyRewardItem.h"
#include "screens/packs/EmptyPackBubblePopup.h"
#include "screens/packs/FlyingCurrency.h"
#include "screens/packs/PackInfoBubblePopup.h"
#include "screens/packs/PackOpeningPopup.h"
#include "screens/packs/PackPanels.h"
#include "screens/packs/PackRewardItem.h"
#include "ui/tree/Application.h"

namespace screens {

void RegisterPacksTypes() {
  base::RegisterTypes<               //
      CurrencyRewardControl,         //
      CurrencyRewardItem,            //
      EmptyPackBubblePopup,          //
      FlyingCurrency,                //
      FreePacksControl,              //
      GoalsPackControl,              //
      PackInfoBubblePopup,           //
      PackInfoItemRenderer,          //
      PackOpeningPlayerInfoControl,  //
      PackOpeningPopup,              //
      PackPanel,                     //
      PackRewardItem,                //
      PackRewardItemRenderer,        //
      PackRewardItemRendererSmall>();
  model::SetPopupFor<model::PackOpening>([](const model::PackOpening& opening) {
    if (ui::Application* app = ui::Application::CurrentApp())
      app->Popups().Open<PackOpeningPopup>(opening.data, opening.onClose);
  });
}

}  // namespace screens
