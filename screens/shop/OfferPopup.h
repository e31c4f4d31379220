#pragma once

#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "screens/shop/OfferValueControl.h"
#include "screens/shop/Payment.h"
#include "screens/shop/StandardOfferRewardRenderer.h"

namespace model {
class DisplayOfferRewardInfo;
}

namespace screens {

// One special offer over the whole screen, with all that it gives.
//
//   OfferPopup::Show(offer);          when nothing else is open
//   OfferPopup::ShowNow(offer);       over what is open
//
// An offer that can't be bought any more doesn't open.
class OfferPopup : public TellmarBlurFullscreenPopup {
 public:
  using Offer = std::shared_ptr<model::StandardOfferInfo>;

  static void Describe(base::Description<OfferPopup>& type);

  using DisplayableControl::Show;
  static void Show(const Offer& offer);
  static void ShowNow(const Offer& offer);
  static void TestOfferPopup(bool isUpgrade);  // for developers

 protected:
  void OnConstructed(const Offer& offerToShow = nullptr);
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDestroy() override;

 private:
  void OnOffersUpdated();
  void RefreshPopup();
  void RefreshTimeLeftLabel();
  void OnBuyButtonClick();
  void OnOfferPurchased(const std::shared_ptr<model::DisplayOfferRewardInfo>& reward);

  Offer offer;
  Payment payment{*this};
  std::shared_ptr<ui::Label> offerTitleLabel, offerEndsLabel, descriptionLabel, purchaseLimitLabel;
  std::shared_ptr<ui::Image> offerBackground;
  std::shared_ptr<ui::Group> standardOfferContentGroup, onePlayerOfferContentGroup;
  std::shared_ptr<ui::ListControl> standarOfferContentList;
  std::shared_ptr<PlayerCardRewardControl> playerCardRewardControl;
  std::shared_ptr<OfferValueControl> offerValueControl;
  std::shared_ptr<ui::Button> buyButton;
};

}  // namespace screens
