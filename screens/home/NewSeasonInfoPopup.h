#pragma once

#include "screens/cards/PlayerCardControl.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"

namespace screens {

// Welcomes the user to a new season: whose players it makes stronger, and which ones it features.
class NewSeasonInfoPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<NewSeasonInfoPopup>& type);

  static void Queue();  // until the user is free

 protected:
  void OnStart() override;

 private:
  void ShowBuff();

  std::shared_ptr<ui::Label> buffDescription, countryLabel;
  std::shared_ptr<ui::Image> flagImage;
  std::shared_ptr<ui::HorizontalGroup> secondRow;
  std::shared_ptr<PlayerCardControl> playerCard0, playerCard1, playerCard2, playerCard3, playerCard4, playerCard5;
};

}  // namespace screens
