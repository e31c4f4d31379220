#include "screens/deals/BuySeasonDealConfirmationPopup.h"

#include "content/text/QvLocalization.h"
#include "core/QvTime.h"
#include "model/analytics/TellmarAnalyticUtil.h"
#include "model/buffs/WeeklyBuffsModel.h"
#include "model/rewards/RewardWrappers.h"
#include "model/shop/ShopModel.h"
#include "model/wallet/Currencies.h"
#include "model/wallet/WalletModel.h"
#include "screens/deals/SeasonalDealOpeningPopup.h"
#include "screens/deals/SeasonalDealRewardItems.h"
#include "screens/kit/SpinnerControl.h"
#include "screens/popups/Afford.h"
#include "ui/tree/Application.h"

namespace screens {

using Communication::CurrencyType;
using model::TellmarAnalyticUtil;

void BuySeasonDealConfirmationPopup::Describe(base::Description<BuySeasonDealConfirmationPopup>& type) {
  using Self = BuySeasonDealConfirmationPopup;
  type.Name("BuySeasonDealConfirmationPopup").Base<AutoSizeDrawerPopup>();
  ui::SkinParts<&Self::titleLabel, &Self::guaranteedGroup, &Self::guaranteedList, &Self::splitImage,
                &Self::possibleGroup, &Self::possibleList, &Self::buyButton>(type);
}

void BuySeasonDealConfirmationPopup::OnConstructed(const Step& stepToBuy, const std::string& dealId,
                                                   int32_t offerNumber, base::Callback<void()> onBought) {
  AutoSizeDrawerPopup::OnConstructed();
  onBoughtCallback = std::move(onBought);
  if (stepToBuy) ShowStep(stepToBuy, dealId, offerNumber);
}

void BuySeasonDealConfirmationPopup::OnStartInRuntime() {
  AutoSizeDrawerPopup::OnStartInRuntime();
  SafeSubscribe(buyButton->Click(), {this, &BuySeasonDealConfirmationPopup::OnBuyClicked});
  seasonEnd = model::WeeklyBuffsModel::Instance().SeasonEndsAt();
  SafeSubscribe(model::ShopModel::Instance().SeasonDealsUpdated,
                {this, &BuySeasonDealConfirmationPopup::OnSeasonDealsUpdated});
}

void BuySeasonDealConfirmationPopup::OnSeasonDealsUpdated() {
  if (seasonEnd != model::WeeklyBuffsModel::Instance().SeasonEndsAt()) DoCloseAnimation();
}

void BuySeasonDealConfirmationPopup::OnStartInIsolationMode() {
  AutoSizeDrawerPopup::OnStartInIsolationMode();
  const auto deals = model::ShopModel::Instance().SeasonDeals();
  if (!deals.empty()) ShowStep(deals.back()->steps.back(), deals.back()->id, int32_t(deals.back()->steps.size()));
}

void BuySeasonDealConfirmationPopup::ShowStep(const Step& stepToBuy, const std::string& dealId, int32_t offerNumber) {
  step = stepToBuy;
  seasonDealId = dealId;
  titleLabel->SetText(content::QvLocalization::Get("BuySeasonDealConfirmationPopup_Buy", offerNumber));
  const auto& guaranteed = step->guaranteedRewards->rewards;
  const auto& possible = step->possibleRewards->rewards;
  guaranteedGroup->SetVisibleAndIncludeInLayout(!guaranteed.empty());
  guaranteedList->SetDataProvider(ui::MakeDataList(guaranteed));
  possibleGroup->SetVisibleAndIncludeInLayout(!possible.empty());
  splitImage->SetVisibleAndIncludeInLayout(!possible.empty());
  possibleList->SetDataProvider(ui::MakeDataList(possible));
  buyButton->SetText("<size=70%><sprite=1></size> " +
                     model::CurrencyTypeExtensions::ToFormattedCurrency(step->tokensPrice));
  TellmarAnalyticUtil::TrackSeasonDealOfferAction(*step, "offer_popup_shown");
}

void BuySeasonDealConfirmationPopup::OnBuyClicked() {
  if (!step) return;
  if (core::QvTime::UtcNow() >= seasonEnd) return DoCloseAnimation();  // seconds before the server tells of the next
  TellmarAnalyticUtil::TrackSeasonDealOfferAction(*step, "offer_popup_purchase_pressed");
  if (!CanPay(CurrencyType::Hard, step->tokensPrice)) return;
  // The drawer may have closed with its season when the answer comes; what was bought opens all the same.
  const model::ShopModel::OnStepBought onAnswer = [this, self = ui::Weak<Control>(this),
                                                   onBought = onBoughtCallback](const auto& reward) {
    if (!reward) return;
    const auto show = [reward, onBought] {
      if (ui::Application* app = ui::Application::CurrentApp())
        app->Popups().Open<SeasonalDealOpeningPopup>(reward, onBought);
    };
    const auto alive = self.lock();
    if (!alive || alive->IsDestroyed()) return show();
    showRewards = show;
    DoCloseAnimation();
  };
  model::ShopModel::Instance().BuySeasonDealStep(seasonDealId, step->stepId, SpinnerControl::Until(onAnswer));
}

void BuySeasonDealConfirmationPopup::OnClosingFinished() {
  AutoSizeDrawerPopup::OnClosingFinished();
  if (showRewards) showRewards();
}

}  // namespace screens
