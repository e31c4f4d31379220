#pragma once

#include "screens/kit/TabHolder.h"
#include "screens/popups/FullscreenPopup.h"
#include "ui/overlays/PopupController.h"

namespace screens {

// The base of a competition's popup: pages with tabs, below the competition's header. It covers the main screen's
// navigation.
class GameModePopup : public FullscreenPopup, public ui::IGameModePopup {
 public:
  static void Describe(base::Description<GameModePopup>& type);

  TabHolder& Tabs() const { return *tabHolder; }

 protected:
  void OnStartInRuntime() override;
  void OnDestroy() override;

  // For a question that got no answer. Until one comes, the pages stay hidden.
  void AskAgainSoon(base::Callback<void()> ask);

 private:
  bool isAskingAgain = false;
  std::shared_ptr<TabHolder> tabHolder;
};

}  // namespace screens
