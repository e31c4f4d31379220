/*
 * Makes the squad's screens and controls known to the type registry, and ties three kinds of model
 * data to the popups that show them. The models can thus ask for a popup by handing over data,
 * without knowing the screens. Each opener looks up the application when it is called, and drops
 * the request if there is none.
 */
#include "model/popups/PopupFor.h"
#include "model/shop/OffersModel.h"
#include "screens/squad/BetterSquadAvailablePopup.h"
#include "screens/squad/BoostSquadStaminaPopupV2.h"
#include "screens/squad/NotEnoughConditionBoostersPopup.h"
#include "screens/squad/SquadSubScreen.h"
#include "screens/squad/StaminaBoostControl.h"
#include "screens/squad/TeamNotReadyPopup.h"
#include "screens/squad/TeamUpgradedPopup.h"
#include "ui/tree/Application.h"

namespace screens {

void RegisterSquadTypes() {
  base::RegisterTypes<                  //
      BetterSquadAvailablePopup,        //
      BoostSquadStaminaPopupV2,         //
      NotEnoughConditionBoostersPopup,  //
      SquadInfoListItem,                //
      SquadSubScreen,                   //
      StaminaBoostControl,              //
      TeamNotReadyPopup,                //
      TeamUpgradedPopup>();
  // Only the callback that starts the match is passed on.
  model::SetPopupFor<BetterSquadAvailable>([](const BetterSquadAvailable& match) {
    if (ui::Application* app = ui::Application::CurrentApp())
      app->Popups().Open<BetterSquadAvailablePopup>(match.startMatch);
  });
  // Here the whole match goes along, since the popup also reports its type, round and stage.
  model::SetPopupFor<TeamNotReady>([](const TeamNotReady& match) {
    if (ui::Application* app = ui::Application::CurrentApp()) app->Popups().Open<TeamNotReadyPopup>(match);
  });
  model::SetPopupFor<model::TeamUpgradedPopupData>([](const model::TeamUpgradedPopupData& bought) {
    if (ui::Application* app = ui::Application::CurrentApp()) app->Popups().Open<TeamUpgradedPopup>(bought.offer);
  });
}

}  // namespace screens
