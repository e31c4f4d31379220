#include "core/commands/Commands.h"
#include "screens/quests/FeaturedPlayersQuestListItem.h"
#include "screens/quests/QuestListItem.h"
#include "screens/quests/QuestMilestoneRenderer.h"
#include "screens/quests/QuestsHomeControl.h"
#include "screens/quests/QuestsHomeListItem.h"
#include "screens/quests/QuestsPopup.h"
#include "screens/quests/QuestsToastController.h"

namespace screens {

void RegisterQuestsTypes() {
  base::RegisterTypes<FeaturedPlayerCards>();
  base::RegisterTypes<FeaturedPlayersQuestListItem>();
  base::RegisterTypes<QuestListItem>();
  base::RegisterTypes<QuestMilestoneRenderer>();
  base::RegisterTypes<QuestRewardControl>();
  base::RegisterTypes<QuestRow>();
  base::RegisterTypes<QuestToastControl>();
  base::RegisterTypes<QuestsHomeControl>();
  base::RegisterTypes<QuestsHomeListItem>();
  base::RegisterTypes<QuestsListControl>();
  base::RegisterTypes<QuestsPopup>();
  base::RegisterTypes<QuestsProgressControl>();
  base::RegisterTypes<QuestsToastController>();
  core::RegisterCommands("QuestsToastController",
                         {{"TestQuestToast", &QuestsToastController::TestQuestToast, {"showMultiple"}}});
}

}  // namespace screens
