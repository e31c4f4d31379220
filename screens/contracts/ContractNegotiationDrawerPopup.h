#pragma once

#include "model/contracts/ContractWrappers.h"
#include "screens/contracts/OfferSlider.h"
#include "screens/popups/DrawerPopup.h"

namespace screens {

// The user's counter-offer: for how many matches, and for how much money.
class ContractNegotiationDrawerPopup : public DrawerPopup {
 public:
  using Offer = model::ContractNegotiationOfferWrapper;

  static void Describe(base::Description<ContractNegotiationDrawerPopup>& type);

 protected:
  void OnConstructed();
  // Begins with the user's last offer, or with the player's where there is none. The callback gets an offer that the
  // user can pay, at most once.
  void OnConstructed(const model::NegotiationPriceInfoWrapper& limits, const std::shared_ptr<const Offer>& userOffer,
                     const std::shared_ptr<const Offer>& playerOffer, base::Callback<void(const Offer&)> onSuggest);
  void OnStartInIsolationMode() override;

 private:
  void ShowOffers(const model::NegotiationPriceInfoWrapper& limits, const Offer& start, const Offer& demand);
  void ShowMatches();
  void ShowMoney();
  void OnCheckboxClicked();
  void OnSuggestButtonClicked();

  std::shared_ptr<ui::Label> currentOfferLabel;
  std::shared_ptr<OfferSlider> matchesSlider, moneySlider;
  std::shared_ptr<ui::Group> checkbox;
  std::shared_ptr<ui::Image> checkedImage;
  std::shared_ptr<ui::Button> suggestButton;
  base::Callback<void(const Offer&)> onSuggest;
};

}  // namespace screens
