#include "screens/shop/OfferPopup.h"

#include "content/text/QvLocalization.h"
#include "model/analytics/TellmarAnalyticUtil.h"
#include "model/shop/OffersModel.h"
#include "screens/preview/Sample.h"
#include "services/store/StoreModel.h"
#include "ui/lists/LayoutLists.h"
#include "ui/overlays/PopupController.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using model::OffersModel;
using model::StandardClientConfig;
using model::TellmarAnalyticUtil;

bool CanBeBought(const model::OfferInfo& offer) {
  return !offer.IsBought() && !offer.HasExpired() && offer.HasAllInfo();
}

struct OfferPopupData : ui::PopupController::PopupData {
  explicit OfferPopupData(OfferPopup::Offer offer) : offer(std::move(offer)) {}
  void Show() override { OfferPopup::ShowNow(offer); }
  bool IsValid() const override { return CanBeBought(*offer); }

  const OfferPopup::Offer offer;
};

}  // namespace

void OfferPopup::Describe(base::Description<OfferPopup>& type) {
  using Self = OfferPopup;
  type.Name("OfferPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::offerTitleLabel, &Self::offerEndsLabel, &Self::offerBackground, &Self::standardOfferContentGroup,
                &Self::standarOfferContentList, &Self::onePlayerOfferContentGroup, &Self::playerCardRewardControl,
                &Self::offerValueControl, &Self::descriptionLabel, &Self::purchaseLimitLabel, &Self::buyButton>(type);
}

void OfferPopup::Show(const Offer& offer) {
  ui::PopupController::Instance().ShowPopup(std::make_shared<OfferPopupData>(offer));
}

void OfferPopup::ShowNow(const Offer& offer) {
  ui::Application* app = ui::Application::CurrentApp();
  if (!app || !CanBeBought(*offer)) return;
  app->Popups().Open<OfferPopup>(offer);
  TellmarAnalyticUtil::TrackOfferAction(*offer, "offer_popup_shown");
}

void OfferPopup::TestOfferPopup(bool isUpgrade) {
  Show(isUpgrade ? OffersModel::TeamUpgradeOffer() : OffersModel::StandardOfferDemoData());
}

void OfferPopup::OnConstructed(const Offer& offerToShow) {
  TellmarBlurFullscreenPopup::OnConstructed();
  offer = offerToShow;
  payment.Start();
  SafeSubscribe(buyButton->Click(), {this, &OfferPopup::OnBuyButtonClick});
}

void OfferPopup::OnStartInRuntime() {
  TellmarBlurFullscreenPopup::OnStartInRuntime();
  SafeSubscribe(OffersModel::Instance().OfferPurchased, {this, &OfferPopup::OnOfferPurchased});
  SafeSubscribe(OffersModel::Instance().OfferUpdated, {this, &OfferPopup::OnOffersUpdated});
  SafeSubscribe(services::StoreModel::I().PurchaseUpdated, {this, &OfferPopup::OnOffersUpdated});
  StartRepeatingTimer(1, {this, &OfferPopup::RefreshTimeLeftLabel});
  RefreshPopup();
  if (offer) offer->SetIsSeen(true);
}

void OfferPopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  if (!offer)
    offer = std::dynamic_pointer_cast<model::StandardOfferInfo>(Sample(OffersModel::Instance().AllActiveOffers()));
  if (!offer) offer = OffersModel::StandardOfferDemoData();
  RefreshPopup();
}

void OfferPopup::OnDestroy() {
  payment.End();
  TellmarBlurFullscreenPopup::OnDestroy();
}

// The same offer may promise something else in a new season, and what would bring nothing by now isn't sold any more.
void OfferPopup::OnOffersUpdated() {
  if (!offer) return;
  const auto offers = OffersModel::Instance().AllActiveOffers();
  const auto current = std::ranges::find(offers, offer->offerId, [](const auto& each) { return each->offerId; });
  if (current != offers.end())
    offer = std::dynamic_pointer_cast<model::StandardOfferInfo>(*current);
  else if (!payment.IsRunning())
    return Close();
  RefreshPopup();
}

void OfferPopup::RefreshPopup() {
  if (!offer) return;
  // Pictures of team upgrades show all that they give.
  std::vector<model::RewardItem> rewards;
  if (offer->clientConfig.viewType == StandardClientConfig::SIMPLE_VIEW_TYPE) rewards = offer->clientConfig.rewards;
  std::erase_if(rewards, [](const auto& reward) { return reward.teamOvr.has_value(); });
  const bool isOnePlayer = rewards.size() == 1 && rewards[0].player;
  onePlayerOfferContentGroup->SetVisible(isOnePlayer);
  standardOfferContentGroup->SetVisible(!rewards.empty());
  if (isOnePlayer) playerCardRewardControl->SetData(*rewards[0].player);
  standarOfferContentList->SetDataProvider(ui::MakeDataList(rewards));

  offerBackground->SetSource(offer->clientConfig.images.popupBackground.path);
  offerTitleLabel->SetText(offer->Localization(OffersModel::OfferTitlePopupKey));
  descriptionLabel->SetText(offer->Localization(OffersModel::OfferDescriptionPopupKey));
  purchaseLimitLabel->SetVisibleAndIncludeInLayout(offer->TotalPieces() > 0);
  purchaseLimitLabel->SetText(
      content::QvLocalization::Get("Offers_PurchaseLimitLabel", offer->TotalPiecesBought(), offer->TotalPieces()));
  if (offer->inAppPurchase) buyButton->SetText(Payment::PriceOf(*offer->inAppPurchase));
  const std::string& value = offer->Localization(OffersModel::OfferPopupValueKey);
  offerValueControl->SetVisible(!value.empty());
  offerValueControl->ValueLabel().SetText(value);
  RefreshTimeLeftLabel();
}

void OfferPopup::RefreshTimeLeftLabel() {
  if (!offer) return;
  offerEndsLabel->SetVisible(!offer->HasExpired());
  if (!offer->HasExpired()) offerEndsLabel->SetText(model::OfferInfoExtensions::GetOfferEndsInTimeString(*offer));
}

void OfferPopup::OnBuyButtonClick() {
  if (!offer) return;
  if (offer->HasExpired()) return Close();  // what it would bring now may be less than it says
  TellmarAnalyticUtil::TrackOfferAction(*offer, "offer_popup_purchase_pressed");
  payment.Buy(*offer);
}

void OfferPopup::OnOfferPurchased(const std::shared_ptr<model::DisplayOfferRewardInfo>& reward) {
  Close();
  reward->ShowReward();
}

}  // namespace screens
