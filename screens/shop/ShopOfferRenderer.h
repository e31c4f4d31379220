#pragma once

#include "communication/settings/TokenOffer.h"
#include "model/shop/ShopModel.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// The card of something that the shop sells. Its data is a model::ShopOfferWrapper, for the game's own currencies, or a
// communication::TokenOffer, for real money. The better the offer, the further back in its list and the richer its
// picture.
class ShopOfferRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<ShopOfferRenderer>& type);

  bool HidePrice = false;  // as it is when the card starts

 protected:
  void OnStart() override;
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  using OfferType = model::ShopOfferWrapper::OfferType;

  void ShowLayout(OfferType type);
  void ShowTokens(const communication::TokenOffer& offer);
  void ShowOffer(model::ShopOfferWrapper& offer);
  void ShowPack(const model::ShopOfferWrapper& offer);
  void ShowAmount(const std::string& picture, const std::string& icon, const std::string& amount);

  std::shared_ptr<ui::Image> background, currencyImage, currencyIcon, packImage;
  std::shared_ptr<ui::Group> content, currencyGroup, contractItem, packGroup, badgeGroup, bestValueGroup, priceGroup;
  std::shared_ptr<ui::Label> currencyAmountLabel, contractTotalMatches, contractAmont, titleLabel, packMinOvr,
      badgeLabel, bestValueLabel, priceLabel;
};

}  // namespace screens
