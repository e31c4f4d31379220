#pragma once

#include "model/squad/PlayerDataWrapper.h"
#include "ui/controls/Button.h"
#include "ui/lists/ListControl.h"

namespace screens {

// Raises the highest rating that training can give a player, for training sessions. Who has too few of them is led to
// the shop.
class IncreaseMaxQltControl : public ui::Control {
 public:
  static void Describe(base::Description<IncreaseMaxQltControl>& type);

  void SetData(const model::PlayerDataWrapper& player);

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;

 private:
  void OnBuyMoreItemsClicked();
  void OnReturnFromShop();
  void OnExtendMaxQltClicked();
  void ShowNewSessions();

  std::shared_ptr<ui::Label> currentMaxQltLabel, nextMaxQltLabel;
  std::shared_ptr<ui::ListControl> trainingSessions;
  std::shared_ptr<ui::Button> buyMoreItemsButton, extendMaxQltButton;
  std::string playerId;
  bool isInShop = false;
  std::shared_ptr<const model::NextMaxOvrInfoWrapper> nextStep;  // none: there is nothing to raise
};

}  // namespace screens
