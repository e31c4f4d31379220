#pragma once

#include "model/squad/PlayerDataWrapper.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/lists/ScrollList.h"

namespace screens {

// What the players have learned while the user was away. They have it already; it only shows.
class IdleTrainingPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<IdleTrainingPopup>& type);

 protected:
  void OnConstructed(const model::PlayerList& idleTrainedPlayers = {});
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<ui::ScrollList> updatedPlayers;
};

}  // namespace screens
