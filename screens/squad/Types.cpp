#include "model/popups/PopupFor.h"
#include "screens/squad/BoostSquadStaminaPopupV2.h"
#include "screens/squad/SquadSubScreen.h"
#include "screens/squad/StaminaBoostControl.h"
#include "screens/squad/TeamNotReadyPopup.h"
#include "ui/tree/Application.h"

namespace screens {

void RegisterSquadTypes() {
  base::RegisterTypes<           //
      BoostSquadStaminaPopupV2,  //
      SquadInfoListItem,         //
      SquadSubScreen,            //
      StaminaBoostControl,       //
      TeamNotReadyPopup>();
  model::SetPopupFor<TeamNotReady>([](const TeamNotReady& match) {
    if (ui::Application* app = ui::Application::CurrentApp()) app->Popups().Open<TeamNotReadyPopup>(match);
  });
}

}  // namespace screens
