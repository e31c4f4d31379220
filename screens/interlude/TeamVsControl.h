#pragma once

#include "base/Routine.h"
#include "model/user/UserDataWrapper.h"
#include "screens/teams/TeamEmblem.h"
#include "ui/controls/Label.h"

namespace screens {

// A club of which nothing is known until an opponent is found: its names run through all letters meanwhile.
//
//   card->StartLoadingStateAnimation();
//   card->SetData(opponent);
class TeamVsControl : public ui::DataControl {
 public:
  static void Describe(base::Description<TeamVsControl>& type);

  void StartLoadingStateAnimation();
  void StopLoadingStateAnimation() { loadingStateFrameRoutine.Stop(); }

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;
  void OnDestroy() override;

 private:
  void ShowNobody();
  base::Routine LoadingStateFrameRoutine();

  std::shared_ptr<ui::Label> teamNameLabel, userNameLabel, teamOvrLabel;
  std::shared_ptr<ui::Image> teamOvrImage;
  std::shared_ptr<TeamEmblem> teamEmblem;
  base::Routine loadingStateFrameRoutine;
};

}  // namespace screens
