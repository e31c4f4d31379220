#include "model/popups/PopupFor.h"
#include "screens/app/TellmarApp.h"
#include "screens/match/BallActionControl.h"
#include "screens/match/BotController.h"
#include "screens/match/ChanceDifficultyControl.h"
#include "screens/match/DefendingController.h"
#include "screens/match/FullMatchScreen.h"
#include "screens/match/GoalkeeperControllers.h"
#include "screens/match/IntentFeedbackManager.h"
#include "screens/match/MatchHUD.h"
#include "screens/match/MatchTestScreen.h"
#include "screens/match/MatchTimer.h"
#include "screens/match/MatchToastMessage.h"
#include "screens/match/MatchTopControl.h"
#include "screens/match/MatchUiController.h"
#include "screens/match/MatchVfxControl.h"
#include "screens/match/MatchVsPopup.h"
#include "screens/match/MovementController.h"
#include "screens/match/PassingController.h"
#include "screens/match/PenaltyShootoutControl.h"
#include "screens/match/PlayerCardIndicator.h"
#include "screens/match/PlayerIndicatorController.h"
#include "screens/match/PlayerIndicatorRenderer.h"
#include "screens/match/ShootingController.h"
#include "screens/match/ShotPowerBar.h"
#include "screens/match/TackleIndicatorRenderer.h"
#include "screens/match/ThinkingDotsControl.h"
#include "screens/match/UserInputManager.h"
#include "screens/match/VeskMatchScreen.h"
#include "screens/quests/QuestsToastController.h"

namespace screens {

void RegisterMatchTypes() {
  base::RegisterTypes<BallActionControl,                            //
                      BotController,                                //
                      ChanceDifficultyControl,                      //
                      DefendingController,                          //
                      FullMatchScreen,                              //
                      GoalkeeperJoystickPredictionInputController,  //
                      GoalkeeperJoystickReactionInputController,    //
                      InputController,                              //
                      IntentFeedbackManager,                        //
                      MatchHUD,                                     //
                      MatchTestScreen,                              //
                      MatchTimer,                                   //
                      MatchToastMessage,                            //
                      MatchTopControl,                              //
                      MatchUiController,                            //
                      MatchVfxControl,                              //
                      MatchVsPopup,                                 //
                      MovementController,                           //
                      PassingController,                            //
                      PenaltyShootoutControl,                       //
                      PlayerCardIndicator,                          //
                      PlayerIndicatorController,                    //
                      PlayerIndicatorRenderer,                      //
                      ShootingController,                           //
                      ShotPowerBar,                                 //
                      TackleIndicatorRenderer,                      //
                      ThinkingDotsControl,                          //
                      UserInputManager,                             //
                      VeskMatchScreen>();
  model::SetPopupFor<match::MatchVersusData>([](const match::MatchVersusData& data) {
    TellmarApp& app = base::Deref(TellmarApp::Instance());
    app.QuestsToastController().StopAllToasts();
    ui::ControlHolder& popups = app.Popups();
    if (data.ClosesOtherPopups()) popups.CloseAll();
    popups.Open<MatchVsPopup>(data);
  });
}

}  // namespace screens
