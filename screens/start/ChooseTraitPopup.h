#pragma once

#include "match/clash/ClashData.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/lists/ListControl.h"
#include "ui/overlays/DropDown.h"

namespace screens {

// Changes a player of the teams that play the start menu's matches: his place and what he can do. All at once, and for
// as long as the game runs.
class ChooseTraitPopup : public TellmarBlurFullscreenPopup {
 public:
  using Player = std::shared_ptr<match::VodaRarezeda::PlayerData>;

  static void Describe(base::Description<ChooseTraitPopup>& type);

  void SetData(Player player);

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;

 private:
  void ShowMatchStats();
  void OnRoleChanged();

  std::shared_ptr<ui::ListControl> newStatsList, oldStatsList;  // of the card clash, and on the pitch
  std::shared_ptr<ui::Label> oldStatsLabel;
  std::shared_ptr<ui::DropDown> roleDropDown;
  Player data;
};

}  // namespace screens
