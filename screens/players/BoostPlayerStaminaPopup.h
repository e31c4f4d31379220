#pragma once

#include "screens/cards/PlayerCardControl.h"
#include "screens/players/BoostStaminaControl.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"

namespace screens {

// Rests a player at once, from wherever a tired one shows.
//
//   app->Popups().Open<BoostPlayerStaminaPopup>(player);
class BoostPlayerStaminaPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<BoostPlayerStaminaPopup>& type);

 protected:
  void OnConstructed(const std::shared_ptr<model::PlayerDataWrapper>& player = nullptr);
  void OnStartInIsolationMode() override;

 private:
  void ShowPlayer(const std::shared_ptr<model::PlayerDataWrapper>& player);

  std::shared_ptr<PlayerCardControl> playerCard;
  std::shared_ptr<BoostStaminaControl> boostStaminaControl;
};

}  // namespace screens
