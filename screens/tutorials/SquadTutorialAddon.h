/*
 * Declares a lesson in two parts, a swap and a training, whose private set-ups take their controls
 * from the arguments of the public SetUp. The controls to point at are kept as weak references
 * between calls.
 */
#pragma once

#include "screens/lineup/LineupListItem.h"
#include "screens/tutorials/LessonAddon.h"
#include "ui/lists/ScrollView.h"

namespace screens {

// On the squad's tab: how a substitute gets into the team, and which player can be trained.
class SquadTutorialAddon : public LessonAddon {
 public:
  static void Describe(base::Description<SquadTutorialAddon>& type);

  void SetUp(ui::ListControl& substitutesList, const LineupListItem& lineup, ui::ScrollView& scroll,
             ui::Control& subsButton);

 protected:
  void OnDestroyFinished() override;
  void OnOutOfReach() override;

 private:
  void SetUpSwap(const ui::ListControl& substitutesList, const LineupListItem& lineup, ui::Control& subsButton);
  void SetUpTraining(const LineupListItem& lineup);
  void PointAtSubstitute();
  void OnDragStarting();
  void PointAtWeakest();
  void OnDropped(ui::EventArgument& argument);
  void OnDroppedOnEmptySpace();
  void OnSquadItemReleased();
  void OnPlayerToTrainClicked();
  void OnPopupClosed(ui::EventArgument& argument);
  void PointAtHome(Step step);
  void LockScrolling(bool isLocked);

  // Weak, so that the lesson doesn't keep alive a scroll view or a player's item that the screen
  // has let go. Lock each one and test it before use.
  std::weak_ptr<ui::ScrollView> scrollView;
  std::weak_ptr<ui::Control> playerToSwapIn, weakest, playerToTrain;
  std::shared_ptr<core::ITimer> subTimer;
  bool hasLeft = false;  // without training
};

}  // namespace screens
