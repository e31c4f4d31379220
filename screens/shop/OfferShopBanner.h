#pragma once

#include "screens/cards/RewardCards.h"
#include "screens/shop/OfferValueControl.h"

namespace screens {

// A special offer as the shop shows it: wide, with its own picture and the time that is left. Its data is a
// model::StandardOfferInfo.
class OfferShopBanner : public ui::ListItem {
 public:
  static void Describe(base::Description<OfferShopBanner>& type);

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void RefreshTimeLeftLabel();

  std::shared_ptr<ui::Image> backImage;
  std::shared_ptr<OfferValueControl> offerValueControl;
  std::shared_ptr<ui::Label> offerTitleLabel, offerEndsLabel, priceLabel;
  std::shared_ptr<PlayerCardRewardControl> playerCardRewardControl;
};

}  // namespace screens
