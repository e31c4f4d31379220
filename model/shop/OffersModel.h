#pragma once

#include "model/shop/OfferInfo.h"
#include "model/state/GameModel.h"
#include "wire/messages/Payments.h"

namespace services {
struct PurchaseArgs;
}

namespace model {

// What a bought offer gave, to be shown to the user once.
class DisplayOfferRewardInfo {
 public:
  DisplayOfferRewardInfo(std::shared_ptr<OfferInfo> offer, std::shared_ptr<Communication::GainedRewardInfo> reward);

  const std::string viewType;  // of StandardClientConfig
  const std::shared_ptr<Communication::GainedRewardInfo> reward;
  const std::shared_ptr<OfferInfo> offer;  // null where it was bought in an earlier run and isn't sold any more

  void ShowReward();  // nothing the second time
  bool IsShown() const { return isShown; }

 private:
  bool isShown = false;
};

// Opens when a bought offer has made the team stronger; the screens say what, by SetPopupFor<TeamUpgradedPopupData>.
struct TeamUpgradedPopupData {
  std::shared_ptr<const StandardOfferInfo> offer;
};

// Special offers, which are paid for with real money. They come and go as the server likes.
//
// A purchase ends in OfferPurchased, whose subscribers show the reward. One that was finished while nobody could show
// it, as after a restart, waits for ShowWaitingRewards.
class OffersModel : public GameModel<OffersModel> {
 public:
  using Offers = std::vector<std::shared_ptr<OfferInfo>>;
  using StandardOffersList = std::vector<std::shared_ptr<StandardOfferInfo>>;

  // Keys of an offer's own texts.
  static constexpr const char* OfferTitlePopupKey = "PopupTitle";
  static constexpr const char* OfferTitleBannerKey = "ShopTitle";
  static constexpr const char* OfferDescriptionPopupKey = "PopupDescription";
  static constexpr const char* OfferDescriptionBannerKey = "ShopDescription";
  static constexpr const char* OfferTitleHomeScreenKey = "HomeScreenTitle";
  static constexpr const char* OfferPopupValueKey = "PopupOfferValue";
  static constexpr const char* OfferShopValueKey = "ShopOfferValue";

  // Both stay subscribed when the user logs out.
  core::QvDelegate<> OfferUpdated{"OfferUpdated"};
  core::QvDelegate<const std::shared_ptr<DisplayOfferRewardInfo>&> OfferPurchased{"OfferPurchased"};

  Offers AllActiveOffers() const;  // that can be bought now, in the order in which to show them
  Offers AllActiveNotDownloadedOffers() const;
  Offers LatestActiveOffers() const;             // that were new in the last list
  StandardOffersList UnseenPopupOffers() const;  // that open by themselves, but for those seen within the last day
  StandardOffersList StandardHomeOffers() const { return ShownStandardOffers(&StandardOfferInfo::IsHomeScreen); }
  StandardOffersList StandardShopOffers() const { return ShownStandardOffers(&StandardOfferInfo::IsShop); }

  // The offer's next piece. The store's PurchaseUpdated tells how it ends.
  void Purchase(const OfferInfo& offerInfo);
  bool HasWaitingRewards() const { return !waitingRewards.empty(); }
  void ShowWaitingRewards();

  // Two offers to look at, for developers.
  static std::shared_ptr<StandardOfferInfo> StandardOfferDemoData();
  static std::shared_ptr<StandardOfferInfo> TeamUpgradeOffer();
  static void FillWithTestOffers();
  static void ClearTestOffers();

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;
  void Subscribe() override;
  void Unsubscribe() override;
  void Clear() override;

 private:
  bool ReadOffers(const std::string& json);
  void ProcessOffers();
  void OnOffersChanged();
  std::shared_ptr<OfferInfo> MarkAsBought(const std::string& dealItemId);  // null for a piece that isn't offered
  void OnPurchaseUpdated(const services::PurchaseArgs& purchaseArgs);
  void OnOffers(const std::shared_ptr<Communication::PaymentOffer>& offer);
  void OnOfferBought(const std::shared_ptr<Communication::PaymentRewards>& bought);
  StandardOffersList ShownStandardOffers(bool (StandardOfferInfo::*isShownThere)() const) const;

  StandardOffersList standardOffers;  // of the last list that came
  Offers allPromotions;               // of the last list that was matched with the store's
  std::map<std::string, std::shared_ptr<OfferInfo>> offersByDealId;
  int32_t nextOffersBatchIndex = 0;
  std::vector<std::shared_ptr<DisplayOfferRewardInfo>> waitingRewards;
  int64_t userId = 0;  // whose offers they are
};

}  // namespace model
