/*
 * Puts a ShopSubScreen and a header into a popup; the scroll methods go straight to the sub
 * screen, which looks for its target some frames later, so they can be called right after opening.
 */
#pragma once

#include "screens/home/HeaderControl.h"
#include "screens/shop/ShopSubScreen.h"
#include "ui/overlays/Popup.h"

namespace screens {

// The shop over whatever is open; the back button leads there again.
//
//   app->Popups().Open<ShopPopup>(onClosed)->ScrollToTrainingSessionOffers();
class ShopPopup : public ui::Popup {
 public:
  static void Describe(base::Description<ShopPopup>& type);

  static void OpenShopPopup();

  void ScrollToOffer(const std::shared_ptr<model::OfferInfo>& offer) { shopSubScreen->ScrollToOffer(offer); }
  void ScrollToCurrencyOffers(Communication::CurrencyType currency) { shopSubScreen->ScrollToCurrencyOffers(currency); }
  void ScrollToTrainingSessionOffers() { shopSubScreen->ScrollToTrainingSessionOffers(); }

 protected:
  // The callback may be left out; it is kept until OnDestroy.
  void OnConstructed(base::Callback<void()> callback = {});
  void OnDestroy() override;

 private:
  std::shared_ptr<HeaderControl> headerControl;
  std::shared_ptr<ShopSubScreen> shopSubScreen;
  base::Callback<void()> onCloseCallback;
};

}  // namespace screens
