#include "screens/shop/OfferShopBanner.h"

#include "model/shop/OffersModel.h"
#include "screens/shop/Payment.h"

namespace screens {

using model::OffersModel;
using model::StandardOfferInfo;

namespace {
constexpr const char* PictureToCome = "UI/Common/Backgrounds/Graphic_RectangleGradient.png";
}

void OfferShopBanner::Describe(base::Description<OfferShopBanner>& type) {
  using Self = OfferShopBanner;
  type.Name("OfferShopBanner").Base<ListItem>();
  ui::SkinParts<&Self::backImage, &Self::offerValueControl, &Self::offerTitleLabel, &Self::offerEndsLabel,
                &Self::priceLabel, &Self::playerCardRewardControl>(type);
}

void OfferShopBanner::OnStartInRuntime() {
  ListItem::OnStartInRuntime();
  StartRepeatingTimer(1, {this, &OfferShopBanner::RefreshTimeLeftLabel});
  RefreshTimeLeftLabel();
}

void OfferShopBanner::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(OffersModel::StandardOfferDemoData());
}

void OfferShopBanner::OnDataChanged() {
  ListItem::OnDataChanged();
  if (!Data()) return;
  const auto& offer = ui::GetData<StandardOfferInfo>(Data());
  const auto& rewards = offer.clientConfig.rewards;
  const bool isOnePlayer = rewards.size() == 1 && rewards[0].player;
  playerCardRewardControl->SetVisible(isOnePlayer);
  if (isOnePlayer) playerCardRewardControl->SetData(*rewards[0].player);

  backImage->SetSource(offer.ImagesDownloaded() ? offer.clientConfig.images.shopBackground.path : PictureToCome);
  offerTitleLabel->SetText(offer.Localization(OffersModel::OfferTitleBannerKey));
  const std::string& value = offer.Localization(OffersModel::OfferShopValueKey);
  offerValueControl->SetVisible(!value.empty());
  offerValueControl->ValueLabel().SetText(value);
  priceLabel->SetText(offer.inAppPurchase ? Payment::PriceOf(*offer.inAppPurchase) : "");
  RefreshTimeLeftLabel();
}

void OfferShopBanner::RefreshTimeLeftLabel() {
  const auto* offer = ui::FindData<StandardOfferInfo>(Data());
  if (!offer) return;
  offerEndsLabel->SetVisible(!offer->HasExpired());
  if (!offer->HasExpired()) offerEndsLabel->SetText(model::OfferInfoExtensions::GetOfferEndsInTimeString(*offer));
}

}  // namespace screens
