#include "core/commands/Commands.h"
#include "screens/tutorials/ChallengeTargetRenderer.h"
#include "screens/tutorials/HomeSubScreenTutorialAddon.h"
#include "screens/tutorials/LessonAddon.h"
#include "screens/tutorials/SquadTutorialAddon.h"
#include "screens/tutorials/TrainingPopupTutorialAddon.h"
#include "screens/tutorials/TransferCenterTutorialAddon.h"
#include "screens/tutorials/TrophyRoadTutorialAddon.h"
#include "screens/tutorials/TutorialDialog.h"
#include "screens/tutorials/TutorialDirector.h"
#include "screens/tutorials/TutorialErrorMessage.h"
#include "screens/tutorials/TutorialFullScreenPopup.h"
#include "screens/tutorials/TutorialGoalkeeperPopup.h"
#include "screens/tutorials/TutorialHandController.h"
#include "screens/tutorials/TutorialInfoPopups.h"
#include "screens/tutorials/TutorialIntroOutroPopup.h"
#include "screens/tutorials/TutorialMatchLoadingPopup.h"
#include "screens/tutorials/TutorialMatchPopup.h"
#include "screens/tutorials/TutorialPopup.h"
#include "screens/tutorials/TutorialPopupMessage.h"
#include "screens/tutorials/TutorialProgressDialog.h"
#include "screens/tutorials/TutorialQuest.h"

namespace screens {

void RegisterTutorialsTypes() {
  base::RegisterTypes<ChallengeTargetRenderer::ChallengeTargetRendererData>();
  base::RegisterTypes<ChallengeTargetRenderer>();
  base::RegisterTypes<HomeSubScreenTutorialAddon>();
  base::RegisterTypes<LessonAddon>();
  base::RegisterTypes<SquadTutorialAddon>();
  base::RegisterTypes<TrainingPopupTutorialAddon>();
  base::RegisterTypes<TransferCenterTutorialAddon>();
  base::RegisterTypes<TrophyRoadTutorialAddon>();
  base::RegisterTypes<TutorialDialog>();
  base::RegisterTypes<TutorialDirector>();
  base::RegisterTypes<TutorialErrorMessage>();
  base::RegisterTypes<TutorialFullScreenPopup>();
  base::RegisterTypes<TutorialGoalkeeperPopup>();
  base::RegisterTypes<TutorialHandController>();
  base::RegisterTypes<TutorialInfoPopup>();
  base::RegisterTypes<TutorialIntroOutroPopup>();
  base::RegisterTypes<TutorialMatchLoadingPopup>();
  base::RegisterTypes<TutorialMatchPopup>();
  base::RegisterTypes<TutorialPopup>();
  base::RegisterTypes<TutorialPopupMessage>();
  base::RegisterTypes<TutorialProgressDialog>();
  base::RegisterTypes<TutorialQuest>();
  base::RegisterTypes<TutorialSwitchPlayerPopup>();
  base::RegisterTypes<TutorialTackleChancePopup>();
  core::RegisterCommands("TutorialPopup", {{"TestTutorial", &TutorialPopup::TestTutorial}});
}

}  // namespace screens
