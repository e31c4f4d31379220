#pragma once

#include "screens/home/HeaderControl.h"
#include "screens/kit/TabHolder.h"
#include "screens/packs/PackPanels.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "screens/quests/QuestsListControl.h"

namespace screens {

// The quests of the day and of the week, below the packs that come by and by.
//
//   app->Popups().Open<QuestsPopup>();
//   app->Popups().Open<QuestsPopup>(true, questId);  // of the week; shows that quest, unless another can be claimed
class QuestsPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<QuestsPopup>& type);

  void RefreshPopup(bool forceOpenWeekly, const std::string& forceScrollToTask);  // as if it was opened so

  screens::HeaderControl& HeaderControl() const { return *headerControl; }

 protected:
  void OnConstructed(bool forceOpenWeekly = false, std::string forceScrollToTask = {});
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDestroy() override;

 private:
  void RefreshPacks();
  void OnQuestModelUpdated();
  void RefreshTabs();
  void StartGlowAnimation();
  void StopGlowAnimation();

  std::shared_ptr<TabHolder> tabHolder;
  std::shared_ptr<QuestsListControl> dailyQuestsList, weeklyQuestsList;
  std::shared_ptr<screens::HeaderControl> headerControl;
  std::shared_ptr<FreePacksControl> freePacksControl;
  std::shared_ptr<GoalsPackControl> goalsPackControl;
  bool forceOpenWeeklyTab = false;
  std::string forceScrollToTaskId;
};

}  // namespace screens
