/*
 * Declares a drawer with two lists, each with a label that takes its place when nobody in it is on
 * offer.
 */
#pragma once

#include "model/squad/PlayerDataWrapper.h"
#include "screens/popups/AutoSizeDrawerPopup.h"
#include "ui/lists/ListControl.h"

namespace screens {

// Picks the player whom the user wants to sell.
class FastSellPlayerPopup : public AutoSizeDrawerPopup {
 public:
  static void Describe(base::Description<FastSellPlayerPopup>& type);

 protected:
  void OnConstructed();

 private:
  void Offer(const model::PlayerList& players, ui::ListControl& list, ui::Label& nobodyLabel);
  void OnPlayerCardClicked(ui::ListItem& item);

  std::shared_ptr<ui::Button> closeButton;
  std::shared_ptr<ui::ListControl> squadList, subsList;
  std::shared_ptr<ui::Label> noSquadPlayersLabel, noSubsPlayerLabel;
  // Shared by both lists and not reset, as the first choice also closes the drawer.
  bool isChosen = false;
};

}  // namespace screens
