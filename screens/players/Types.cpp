#include "screens/players/BoostPlayerStaminaPopup.h"
#include "screens/players/BoostStaminaControl.h"
#include "screens/players/BuffInfoPopup.h"
#include "screens/players/IdleTrainingControl.h"
#include "screens/players/IdleTrainingPopup.h"
#include "screens/players/PlayerModifierListItem.h"
#include "screens/players/PlayerPopup.h"
#include "screens/players/PlayerStaminaControl.h"
#include "screens/players/PlayerStatRenderer.h"
#include "screens/players/TrainingSessionListItem.h"

namespace screens {

void RegisterPlayersTypes() {
  base::RegisterTypes<            //
      BoostPlayerStaminaPopup,    //
      BoostStaminaControl,        //
      BoostStaminaOfferListItem,  //
      BuffInfoPopup,              //
      BuffInfoRenderer,           //
      ComparePlayerControl,       //
      IdleTrainingControl,        //
      IdleTrainingPopup,          //
      IncreaseMaxQltControl,      //
      MaxQualityTooltipControl,   //
      PlayerModifierListItem,     //
      PlayerPopup,                //
      PlayerStaminaControl,       //
      PlayerStatRenderer,         //
      StatCompareListItem,        //
      TaskRequirementPicker,      //
      TrainingSessionListItem,    //
      TrainingXpCardControl>();
}

}  // namespace screens
