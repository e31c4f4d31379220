#include "screens/deals/SeasonalDealSteps.h"

#include "base/Text.h"
#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "model/analytics/TellmarAnalyticUtil.h"
#include "model/rewards/RewardWrappers.h"
#include "model/squad/RiggedPlayerWrapper.h"
#include "model/texts/Emojis.h"
#include "model/training/TrainingWrappers.h"
#include "screens/deals/BuySeasonDealConfirmationPopup.h"
#include "screens/kit/TooltipControl.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using content::QvLocalization;
using ItemData = SeasonalDealStepListItem::SeasonalDealStepListItemData;
using SessionType = Communication::TrainingSession_Type;

std::string NameOf(const model::TrainingSessionWrapper& sessions) {
  const std::string key =
      "SeasonalDealStepFeaturedListItem_TrainingSession_" + std::string(base::ToText(sessions.type));
  if (sessions.type != SessionType::Nationality) return QvLocalization::Get(key, sessions.amount);
  return QvLocalization::Get(key, QvLocalization::Get("country_" + std::to_string(sessions.nationality)),
                             sessions.nationality, sessions.amount);
}

std::string NameOf(const model::RiggedPlayerWrapper& player) {
  const std::string rarity = QvLocalization::Get("PlayerRarity_" + std::string(base::ToText(player.playerRarity)));
  return content::ToUpper(rarity) + ' ' + std::to_string(player.ovr) + ' ' + QvLocalization::Get("quality_short");
}

}  // namespace

// --- What all steps have ---------------------------------------------------------------------------------------------

void SeasonalDealStepListItem::Describe(base::Description<SeasonalDealStepListItem>& type) {
  using Self = SeasonalDealStepListItem;
  type.Name("SeasonalDealStepListItem").Base<ListItem>();
  type.Field<&Self::ActiveColor>("ActiveColor").Field<&Self::InactiveColor>("InactiveColor");
  ui::SkinParts<&Self::topLineImage, &Self::bottomLineImage, &Self::lockedGroup, &Self::currentGroup,
                &Self::purchasedGroup, &Self::mainGroup, &Self::rewardGroup, &Self::infoButton, &Self::lockedOverlay,
                &Self::infoLabel, &Self::offerTitleLabel, &Self::offerSubtitleLabel, &Self::priceLabel>(type);
}

const ItemData* SeasonalDealStepListItem::StepData() const {
  const auto* data = ui::FindData<ItemData>(Data());
  return data && data->seasonalDealStep ? data : nullptr;
}

void SeasonalDealStepListItem::OnStartInRuntime() {
  ListItem::OnStartInRuntime();
  SafeSubscribe(mainGroup->Click(), {this, &SeasonalDealStepListItem::OnMainGroupClick});
  SafeSubscribe(infoButton->Click(), [this](ui::EventArgument& argument) { OnInfoButtonClicked(argument); });
}

void SeasonalDealStepListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const ItemData* data = StepData();
  if (!data) return;
  const auto& step = *data->seasonalDealStep;
  const bool isBought = step.purchases > 0;
  topLineImage->SetVisible(!data->isFirst);
  topLineImage->SetColor(isBought || data->isCurrent ? ActiveColor : InactiveColor);
  bottomLineImage->SetVisible(!data->isLast);
  bottomLineImage->SetColor(isBought ? ActiveColor : InactiveColor);
  purchasedGroup->SetVisible(isBought && step.maxPurchases > 0);
  currentGroup->SetVisible(data->isCurrent);
  lockedGroup->SetVisible(data->IsLocked());
  lockedOverlay->SetVisible(!data->isCurrent);
  lockedOverlay->SetAlpha(isBought ? 0.3f : 0.7f);
  infoButton->SetVisible(false);
  infoButton->SetClickable(false);

  infoLabel->SetVisible(data->IsLocked());
  infoLabel->SetText(QvLocalization::Get("SeasonalDealStepListItem_InfoLabel", data->index));
  offerTitleLabel->SetText(QvLocalization::Get("SeasonalDealStepListItem_OfferTitleLabel", data->index + 1));
  offerSubtitleLabel->SetText(step.maxPurchases < 1 ? QvLocalization::Get("SeasonalDealStepListItem_UnlimitedLabel")
                                                    : QvLocalization::Get("SeasonalDealStepListItem_OfferSubtitleLabel",
                                                                          std::to_string(step.purchases) + '/' +
                                                                              std::to_string(step.maxPurchases)));
  priceLabel->SetText(step.CanPurchase()
                          ? model::Emojis::WithAmount(Communication::CurrencyType::Hard, step.tokensPrice, 60)
                          : QvLocalization::Get("SeasonalDealStepListItem_PurchasedLabel"));
}

void SeasonalDealStepListItem::OnMainGroupClick(ui::EventArgument& argument) {
  const ItemData* data = StepData();
  if (!data) return;
  argument.Consume();  // else the popup hides the tooltip
  const auto step = data->seasonalDealStep;
  if (data->IsLocked())
    TooltipControl::ShowTooltip(*infoLabel, QvLocalization::Get("SeasonalDealStepListItem_TooltipLocked", data->index),
                                TooltipPositionType::Top, 0, -infoLabel->Size().height / 2,
                                TooltipControl::ShortDuration(), SeasonalDealTooltip, 0.7f * Size().width);
  else if (step->CanPurchase())
    App()->Popups().Open<BuySeasonDealConfirmationPopup>(step, data->seasonalDealId, data->index + 1,
                                                         data->onBoughtCallback);
  model::TellmarAnalyticUtil::TrackSeasonDealOfferAction(*step, "offer_item_pressed_in_shop");
}

// --- A single reward -------------------------------------------------------------------------------------------------

void SeasonalDealStepFeaturedListItem::SeasonalDealStepFeaturedListItemData::Describe(
    base::Description<SeasonalDealStepFeaturedListItemData>& type) {
  type.Name("SeasonalDealStepFeaturedListItemData").Base<SeasonalDealStepListItemData>();
}

void SeasonalDealStepFeaturedListItem::Describe(base::Description<SeasonalDealStepFeaturedListItem>& type) {
  using Self = SeasonalDealStepFeaturedListItem;
  type.Name("SeasonalDealStepFeaturedListItem").Base<SeasonalDealStepListItem>();
  ui::SkinParts<&Self::titleLabel, &Self::descriptionLabel, &Self::rewardRenderer>(type);
}

void SeasonalDealStepFeaturedListItem::OnDataChanged() {
  SeasonalDealStepListItem::OnDataChanged();
  const ItemData* data = StepData();
  if (!data || data->seasonalDealStep->guaranteedRewards->rewards.empty()) return;
  const auto& reward = data->seasonalDealStep->guaranteedRewards->rewards.front();
  rewardRenderer->SetData(reward);

  const auto& sessions = reward->trainingSession;
  const auto& player = reward->riggedPlayerReward;
  titleLabel->SetKey(sessions ? "SeasonalDealStepFeaturedListItem_TrainingSession"
                     : player ? "SeasonalDealStepFeaturedListItem_FeaturedPlayer"
                              : "SeasonalDealStepFeaturedListItem_AmazingReward");
  descriptionLabel->SetVisibleAndIncludeInLayout(sessions || player);
  if (sessions || player) descriptionLabel->SetText(sessions ? NameOf(*sessions) : NameOf(*player));
}

// --- Several rewards -------------------------------------------------------------------------------------------------

void SeasonalDealStepOnlyGuaranteedListItem::SeasonalDealStepOnlyGuaranteedListItemData::Describe(
    base::Description<SeasonalDealStepOnlyGuaranteedListItemData>& type) {
  type.Name("SeasonalDealStepOnlyGuaranteedListItemData").Base<SeasonalDealStepListItemData>();
}

void SeasonalDealStepOnlyGuaranteedListItem::Describe(base::Description<SeasonalDealStepOnlyGuaranteedListItem>& type) {
  type.Name("SeasonalDealStepOnlyGuaranteedListItem").Base<SeasonalDealStepListItem>();
  ui::SkinParts<&SeasonalDealStepOnlyGuaranteedListItem::rewardsList>(type);
}

void SeasonalDealStepOnlyGuaranteedListItem::OnDataChanged() {
  SeasonalDealStepListItem::OnDataChanged();
  if (const ItemData* data = StepData())
    rewardsList->SetDataProvider(ui::MakeDataList(data->seasonalDealStep->guaranteedRewards->rewards));
}

void SeasonalDealStepRewardsListItem::SeasonalDealStepRewardsListItemData::Describe(
    base::Description<SeasonalDealStepRewardsListItemData>& type) {
  type.Name("SeasonalDealStepRewardsListItemData").Base<SeasonalDealStepListItemData>();
}

void SeasonalDealStepRewardsListItem::Describe(base::Description<SeasonalDealStepRewardsListItem>& type) {
  using Self = SeasonalDealStepRewardsListItem;
  type.Name("SeasonalDealStepRewardsListItem").Base<SeasonalDealStepListItem>();
  ui::SkinParts<&Self::rewardsList, &Self::oneRewardGroup, &Self::featuredItem, &Self::twoRewardsGroup,
                &Self::featuredItem0, &Self::featuredItem1, &Self::threeRewardsGroup, &Self::featuredItem00,
                &Self::featuredItem01, &Self::featuredItem02>(type);
}

void SeasonalDealStepRewardsListItem::OnDataChanged() {
  SeasonalDealStepListItem::OnDataChanged();
  const ItemData* data = StepData();
  if (!data) return;
  const auto& step = *data->seasonalDealStep;
  rewardsList->SetDataProvider(ui::MakeDataList(step.guaranteedRewards->rewards));

  const auto& possible = step.possibleRewards->rewards;
  oneRewardGroup->SetVisible(possible.size() == 1);
  twoRewardsGroup->SetVisible(possible.size() == 2);
  threeRewardsGroup->SetVisible(possible.size() >= 3);
  std::vector<std::shared_ptr<SeasonalDealStepFeaturedRewardItemRenderer>> cards = {featuredItem00, featuredItem01,
                                                                                    featuredItem02};
  if (possible.size() == 1) cards = {featuredItem};
  if (possible.size() == 2) cards = {featuredItem0, featuredItem1};
  for (size_t i = 0; i < std::min(cards.size(), possible.size()); ++i) cards[i]->SetData(possible[i]);

  const bool hasInfo = step.CanPurchase() && !step.tooltipKey.empty();
  InfoButton().SetVisible(hasInfo);
  InfoButton().SetClickable(hasInfo);
}

void SeasonalDealStepRewardsListItem::OnInfoButtonClicked(ui::EventArgument& argument) {
  const ItemData* data = StepData();
  if (!data) return;
  argument.Consume();
  const auto& step = *data->seasonalDealStep;
  const float width = 0.8f * Size().width;
  auto* tooltip = TooltipControl::ShowTooltip(InfoButton(), QvLocalization::Get(step.tooltipKey, step.rollsCount),
                                              TooltipPositionType::Top, -width / 2, -InfoButton().Size().height / 2,
                                              TooltipControl::ShortDuration(), SeasonalDealTooltip, width);
  if (tooltip) tooltip->SetTopArrowHorizontalOffset(40);
}

// --- A mark ----------------------------------------------------------------------------------------------------------

void SeasonalDealStepPurchasedListItem::Describe(base::Description<SeasonalDealStepPurchasedListItem>& type) {
  using Self = SeasonalDealStepPurchasedListItem;
  type.Name("SeasonalDealStepPurchasedListItem").Base<ListItem>();
  ui::SkinParts<&Self::purchasedImage, &Self::notPurchasedImage>(type);
}

void SeasonalDealStepPurchasedListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto* step = ui::FindData<model::SeasonDealStepWrapper>(Data());
  if (!step) return;
  purchasedImage->SetVisible(!step->CanPurchase());
  notPurchasedImage->SetVisible(step->CanPurchase());
}

}  // namespace screens
