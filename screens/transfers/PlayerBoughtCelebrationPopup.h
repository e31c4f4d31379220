/*
 * Declares the popup that follows a successful purchase. The overload with data runs the plain one
 * first, so the button is connected before the texts are filled in.
 */
#pragma once

#include "model/market/PlayerBoughtCelebrationPopupData.h"
#include "screens/cards/PlayerDetailControl.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"

namespace screens {

// A new player has joined the club. The button is the only way out.
class PlayerBoughtCelebrationPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<PlayerBoughtCelebrationPopup>& type);

 protected:
  void OnConstructed();
  void OnConstructed(const model::PlayerBoughtCelebrationPopupData& bought);
  void OnStartInIsolationMode() override;

 private:
  using Player = std::shared_ptr<model::TransferPlayerInfoWrapper>;

  void ShowAuctioned(const Player& player);
  // Takes localization keys, not finished texts. The message gets the player's name as its
  // argument, the title gets none.
  void ShowPlayer(const Player& player, const char* titleKey, const char* messageKey);

  std::shared_ptr<ui::Label> titleLabel, messageLabel;
  std::shared_ptr<PlayerDetailControl> playerDetailControl;
  std::shared_ptr<ui::Button> claimButton;
};

}  // namespace screens
