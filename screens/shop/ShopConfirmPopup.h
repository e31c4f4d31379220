#pragma once

#include "model/shop/ShopModel.h"
#include "screens/packs/PackInfoBubblePopup.h"
#include "screens/popups/DrawerPopup.h"
#include "screens/shop/ShopOfferRenderer.h"

namespace screens {

// Asks whether the user wants to buy an offer, and shows what he gets for it. What he bought then opens or flies to its
// counter.
//
//   app->Popups().Open<ShopConfirmPopup>(offer, onBoosted);
//
// The callback runs when stamina boosters were bought.
class ShopConfirmPopup : public DrawerPopup, public ui::IDataControl {
 public:
  using Offer = std::shared_ptr<model::ShopOfferWrapper>;

  static void Describe(base::Description<ShopConfirmPopup>& type);

  base::Callback<void()> Callback;

  base::Value Data() const override { return offer; }
  void SetData(base::Value value) override;  // an Offer

 protected:
  void OnConstructed(const Offer& offerToConfirm = nullptr, base::Callback<void()> callback = {});
  void OnStartInIsolationMode() override;

 private:
  void Refresh();
  void OnBuyButtonClick();

  Offer offer;
  std::shared_ptr<ui::Label> descriptionLabel;
  std::shared_ptr<ShopOfferRenderer> shopOffer;
  std::shared_ptr<ui::ListControl> packInfoItems;
  std::shared_ptr<ui::Button> buyButton;
};

}  // namespace screens
