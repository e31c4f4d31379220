#include "screens/deals/SeasonalDealPopup.h"

#include <cmath>

#include "content/text/QvLocalization.h"
#include "model/analytics/TellmarAnalyticUtil.h"
#include "model/rewards/RewardWrappers.h"
#include "model/shop/ShopModel.h"
#include "screens/deals/SeasonalDealSteps.h"
#include "screens/kit/TooltipControl.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using model::ShopModel;
using FeaturedData = SeasonalDealStepFeaturedListItem::SeasonalDealStepFeaturedListItemData;
using OnlyGuaranteedData = SeasonalDealStepOnlyGuaranteedListItem::SeasonalDealStepOnlyGuaranteedListItemData;
using RewardsData = SeasonalDealStepRewardsListItem::SeasonalDealStepRewardsListItemData;
using ItemData = SeasonalDealStepListItem::SeasonalDealStepListItemData;

constexpr float InfoWidth = 864;             // design pixels: it fits into each window
constexpr float TooltipStays = 1;            // pixels that the list may move meanwhile
constexpr float SecondsBeforeScroll = 0.5f;  // to the next step

// The class of the data chooses the row.
base::Value ForRow(const ItemData& data) {
  const auto& step = *data.seasonalDealStep;
  if (!step.possibleRewards->rewards.empty()) return RewardsData{data};
  if (step.guaranteedRewards->rewards.size() == 1) return FeaturedData{data};
  return OnlyGuaranteedData{data};
}

}  // namespace

void SeasonalDealPopup::Describe(base::Description<SeasonalDealPopup>& type) {
  using Self = SeasonalDealPopup;
  type.Name("SeasonalDealPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::panelGroup, &Self::panelBackground, &Self::headerControl, &Self::headerLabel, &Self::titleLabel,
                &Self::descriptionLabel, &Self::playerCardControl2, &Self::playerCardControl1,
                &Self::playerCardControl0, &Self::headerInfoButton, &Self::stepsList>(type);
}

void SeasonalDealPopup::TestSeasonalDealPopup() {
  const auto deals = ShopModel::Instance().SeasonDeals();
  ui::Application* app = ui::Application::CurrentApp();
  if (app && !deals.empty()) app->Popups().Open<SeasonalDealPopup>(deals.front(), 0);
}

void SeasonalDealPopup::OnConstructed(const Deal& deal, int32_t index) {
  TellmarBlurFullscreenPopup::OnConstructed();
  seasonDeal = deal;
  dealIndex = index;
  const auto rows = ui::ListItemInstantiator::Get<SeasonalDealStepListItem>();
  rows->Map<OnlyGuaranteedData, SeasonalDealStepOnlyGuaranteedListItem>()
      .Map<RewardsData, SeasonalDealStepRewardsListItem>()
      .Map<FeaturedData, SeasonalDealStepFeaturedListItem>();
  stepsList->SetItemInstantiator(rows);
}

void SeasonalDealPopup::OnStartInRuntime() {
  TellmarBlurFullscreenPopup::OnStartInRuntime();
  SafeSubscribe(ShopModel::Instance().SeasonDealsUpdated, {this, &SeasonalDealPopup::OnSeasonDealsUpdated});
  SafeSubscribe(headerControl->BackButton().Click(), {this, &SeasonalDealPopup::Close});
  SafeSubscribe(headerInfoButton->Click(), {this, &SeasonalDealPopup::OnInfoClick});
  SafeSubscribe(Click(), [] { TooltipControl::HideAllTooltips(); });
  auto& steps = stepsList->ContentHolder();
  SafeSubscribe(steps, steps.PositionChanged(), {this, &SeasonalDealPopup::OnPositionChanged});
  lastPosition = steps.Y();
  RefreshView();
  stepsList->ScrollToSelected(ui::ScrollToSelectedKind::ScrollUntilCentered);
}

void SeasonalDealPopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  const auto deals = ShopModel::Instance().SeasonDeals();
  if (!seasonDeal && !deals.empty()) seasonDeal = deals.front();
  RefreshView();
}

void SeasonalDealPopup::OnDestroy() {
  TellmarBlurFullscreenPopup::OnDestroy();
  TooltipControl::DestroyAllTooltips();
}

void SeasonalDealPopup::RefreshView() {
  if (!seasonDeal) return;
  const SeasonalDealLook look(dealIndex);
  titleLabel->SetText(content::QvLocalization::Get(seasonDeal->titleKey));
  panelBackground->SetSource(look.background);
  headerLabel->SetColor(look.headerColor);
  headerInfoButton->SetVisible(!seasonDeal->featuredPlayers.empty());  // it tells where they are
  ShowFeaturedPlayers(*seasonDeal, *descriptionLabel, {playerCardControl0, playerCardControl1, playerCardControl2});

  const auto rows = std::make_shared<ui::DataList>();
  const auto& steps = seasonDeal->steps;
  int current = -1;
  bool isReached = true;  // the step before was bought
  for (size_t i = 0; i < steps.size(); ++i) {
    const ItemData data = {.seasonalDealId = seasonDeal->id,
                           .seasonalDealStep = steps[i],
                           .index = int32_t(i),
                           .isFirst = i == 0,
                           .isLast = i + 1 == steps.size(),
                           .isCurrent = isReached && steps[i]->CanPurchase(),
                           .onBoughtCallback = base::WhileAlive<>(std::weak_ptr<const void>(weak_from_this()),
                                                                  [this] { OnBoughtCallback(); })};
    if (data.isCurrent) current = int(i);
    rows->push_back(ForRow(data));
    isReached = steps[i]->purchases > 0;
  }
  stepsList->SetDataProvider(rows);
  stepsList->SetSelectedIndex(current);
  TrackStepsSeen();
}

void SeasonalDealPopup::TrackStepsSeen() {
  for (int i = 0; seasonDeal && i < int(seasonDeal->steps.size()); ++i) {
    const ui::ListItem* row = stepsList->GetListItem(i);
    if (!row || !row->IsLayoutingDone() || BoundsOf(*row).y >= Size().height) continue;
    const auto& step = *seasonDeal->steps[size_t(i)];
    if (trackedStepsIds.insert(step.stepId).second)
      model::TellmarAnalyticUtil::TrackSeasonDealOfferAction(step, "offer_seen_in_shop");
  }
}

void SeasonalDealPopup::OnPositionChanged() {
  const float position = stepsList->ContentHolder().Y();
  if (std::abs(position - lastPosition) > TooltipStays) TooltipControl::HideAllTooltips();
  lastPosition = position;
  TrackStepsSeen();
}

void SeasonalDealPopup::OnBoughtCallback() {
  StartTimer(SecondsBeforeScroll, [this] {
    const bool before = std::exchange(stepsList->AnimateScrollToSelected, true);
    stepsList->ScrollToSelected(ui::ScrollToSelectedKind::ScrollUntilCentered);
    stepsList->AnimateScrollToSelected = before;
  });
}

void SeasonalDealPopup::OnSeasonDealsUpdated() {
  const auto deals = ShopModel::Instance().SeasonDeals();
  const auto found =
      std::ranges::find(deals, seasonDeal ? seasonDeal->id : "", [](const auto& deal) { return deal->id; });
  if (found == deals.end()) return Close();
  seasonDeal = *found;
  RefreshView();
}

void SeasonalDealPopup::OnInfoClick(ui::EventArgument& argument) {
  if (!seasonDeal) return;
  argument.Consume();
  const float width = App()->Settings()->ConvertScaledPixelsToPixels(InfoWidth);
  auto* tooltip = TooltipControl::ShowTooltip(
      *headerInfoButton,
      content::QvLocalization::Get(seasonDeal->tooltipKey, seasonDeal->GuaranteedPlayerStepIndex() + 1),
      TooltipPositionType::Bottom, -width / 2, headerInfoButton->Size().height / 2, TooltipControl::ShortDuration(),
      SeasonalDealTooltip, width);
  if (tooltip) tooltip->SetBottomArrowHorizontalOffset(40);
}

}  // namespace screens
