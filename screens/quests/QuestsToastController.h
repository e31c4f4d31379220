#pragma once

#include "screens/quests/QuestToastControl.h"

namespace screens {

// Slides a toast in from above for each quest that has moved: a small stack, of which only the front one plays. The
// application has one, which lies over all popups.
//
// During a match it tells only of quests that matches move, once the chance is over; of the others at its end.
class QuestsToastController : public ui::Control {
 public:
  using UpdatedQuests = std::vector<model::QuestsModel::UpdatedQuestData>;

  static void Describe(base::Description<QuestsToastController>& type);

  void AddQuestsForShowing(const UpdatedQuests& updatedQuests);
  void ShowWaitingForMatchEndQuests();
  void StopAllToasts();  // also those that wait: a match begins
  // For what a match or a season has brought, whose titles stand there: toasts wait for the home tab.
  static void MakeRoom();

  static void TestQuestToast(bool showMultiple);  // for developers: as if the user's quests had just been completed

 protected:
  void OnConstructed();
  void OnStartInRuntime() override;
  void OnDestroy() override;

 private:
  void OnLoginFinish();
  void OnQuestModelUpdated();
  void AddQuestsInQueue(const UpdatedQuests& quests, float delay);
  void StartToasts(float delay, bool waitForHome = false);
  base::Routine ShowQuestToasts(float delay, bool waitForHome);
  base::Routine Move(float seconds, bool isEntrance);  // in, or all of them one place to the front
  void PlaceToasts(float moved, float newEntrance);

  std::shared_ptr<ui::Group> holderGroup;
  std::vector<std::shared_ptr<QuestToastControl>> toasts;  // the front one first
  UpdatedQuests waitingForMatchEndQuests;
  base::Routine showFrameRoutine;
  float entrance = 0;  // of all of them: from 0, above the screen, to 1
};

}  // namespace screens
