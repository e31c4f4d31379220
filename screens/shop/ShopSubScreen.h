#pragma once

#include "base/Routine.h"
#include "model/shop/ShopModel.h"
#include "screens/deals/SeasonalDealPanels.h"
#include "screens/deals/SponsorShopControl.h"
#include "screens/shop/Payment.h"
#include "screens/shop/ShopSeparator.h"
#include "ui/lists/ListControl.h"
#include "ui/lists/ScrollView.h"
#include "ui/tree/SceneHolder.h"

namespace model {
class DisplayOfferRewardInfo;
}

namespace screens {

enum class ShopSubScreenType : int32_t { Quick = 1, Full = 2 };
constexpr auto EnumNames(ShopSubScreenType) {
  return std::to_array<base::EnumName<ShopSubScreenType>>(
      {{ShopSubScreenType::Quick, "Quick"}, {ShopSubScreenType::Full, "Full"}});
}

// The shop: everything that costs tokens, money or real money, section by section. The quick form lies in a ShopPopup
// and has no sponsors.
class ShopSubScreen : public ui::UiSubScreen {
 public:
  static void Describe(base::Description<ShopSubScreen>& type);

  ShopSubScreenType Type = ShopSubScreenType::Full;  // as it is when it starts

  // They scroll once everything has its place.
  void ScrollToOffer(const std::shared_ptr<model::OfferInfo>& offer);
  void ScrollToCurrencyOffers(Communication::CurrencyType currency);
  void ScrollToTrainingSessionOffers();

  void ShowSponsorHighlightIfNeeded();  // once for each user

 protected:
  void OnStart() override;
  void OnStartInRuntime() override;
  void OnDestroy() override;

 private:
  using OffersOnSale = std::vector<std::shared_ptr<model::StandardOfferInfo>>;

  void OnModelUpdated();
  void OnFrame();  // shows what has changed, once it may
  void OnInAppPurchasesUpdated(const services::PurchaseArgs& purchase);
  void ShowGoods();
  void ShowTokenOffers();
  void FetchImages();
  void ShowSpecialOffers(const OffersOnSale& offers);
  bool ShowsPastOffer() const;  // one that nobody can buy any more
  std::vector<ui::UiBounds> SectionsOnScreen() const;
  void KeepTapsFromWhatMoved(const std::vector<ui::UiBounds>& sectionsBefore);
  void TrackOffersSeen();
  void ScrollTo(base::Callback<ui::Control*()> findTarget);
  base::Routine Travel(base::Callback<ui::Control*()> findTarget);

  void OnShopOfferClicked(ui::ListItem& item);
  void OnSpecialOfferClicked(const std::shared_ptr<model::StandardOfferInfo>& offer);
  void OnOfferPurchased(const std::shared_ptr<model::DisplayOfferRewardInfo>& reward);

  std::shared_ptr<ui::ScrollView> scrollView;
  std::shared_ptr<ui::Group> sponsorOfferGroup, specialOffersGroup, packOffersGroup, trainingSessionOffersGroup,
      trainingOffersGroup, moneyOffersGroup, tokenOffersGroup, staminaOffersGroup;
  std::shared_ptr<ShopSeparator> packsShopSeparator;
  std::shared_ptr<SponsorShopControl> sponsorShopControl;
  std::shared_ptr<SeasonalDealPanelsList> seasonalDealPanelsList;
  std::shared_ptr<ui::ListControl> specialOffers, packOffers, trainingSessionOffers, trainingExpOffers, moneyOffers,
      tokenOffers, staminaOffers;

  Payment payment{*this};
  model::ShopModel::Offers sessionsOnSale;    // stay while it is open: a purchase would change the row under the finger
  std::set<int32_t> offersTracked;            // that the user has seen here
  bool ignoreRewardsOnOfferBought = false;    // the offer's popup shows them
  bool hasChanged = false;                    // since it was shown
  bool areOffersWaiting = false;              // for the user to come back to their place
  base::Routine journey;                      // to a place where he shall begin
  std::shared_ptr<core::ITimer> pauseOfTaps;  // on what has just moved
};

}  // namespace screens
