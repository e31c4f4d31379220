#include "screens/road/TrophyRoadRewardListItemBase.h"

#include <cmath>
#include <numbers>

#include "screens/kit/Tween.h"
#include "services/analytics/QvAnalytics.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

constexpr ui::UiColor DarkBlue = ui::UiColor::FromRgb(0x30144C);
constexpr ui::UiColor ClaimColor = ui::UiColor::FromRgb(0xFDFF00);
constexpr ui::UiColor RegularColor = ui::UiColor::FromRgb(0x30CCFF);
constexpr ui::UiColor LightPurple = ui::UiColor::FromRgb(0x8EA9E0);

constexpr float CardDistance = 300;      // of its middle from the road
constexpr float NextRewardOffset = -64;  // above the place where the user's fans may stand
constexpr float ClaimedAlpha = 0.75f;
constexpr int32_t ButtonClickEvent = 5005;

void Place(ui::Control& control, float horizontalCenter, float verticalCenter = 0) {
  const auto place = std::make_shared<ui::AlignmentItemSettings>();
  place->SetVerticalCenter(ui::ScaledPixels(verticalCenter));
  place->SetHorizontalCenter(ui::ScaledPixels(horizontalCenter));
  control.SetItemSettings(place);
}

}  // namespace

void TrophyRoadRewardListItemBase::Describe(base::Description<TrophyRoadRewardListItemBase>& type) {
  using Self = TrophyRoadRewardListItemBase;
  type.Name("TrophyRoadRewardListItemBase").Base<TrophyRoadListItem>();
  ui::SkinParts<&Self::progressBarGroup, &Self::stageGroup, &Self::rewardGroup, &Self::maxProgressForeground,
                &Self::progressForeground, &Self::lineStart, &Self::lineBody, &Self::background, &Self::rewardImage,
                &Self::nextRewardLabel, &Self::fansLabel, &Self::claimedLabel, &Self::claimNowLabel,
                &Self::rewardHeader, &Self::rewardSubheader>(type);
}

void TrophyRoadRewardListItemBase::OnConstructed() {
  TrophyRoadListItem::OnConstructed();
  SafeSubscribe(stageGroup->Click(), {this, &TrophyRoadRewardListItemBase::OnClaimButtonClicked});
}

float TrophyRoadRewardListItemBase::ProgressHeight() const {
  const auto* row = Milestone();
  const float start = row && row->isFirst ? 0 : row && row->isLast ? Size().height / 2 : 0;
  return start + progressForeground->Size().height;
}

void TrophyRoadRewardListItemBase::OnDataChanged() {
  TrophyRoadListItem::OnDataChanged();
  const auto* row = Milestone();
  if (!row) return;
  const bool isClaimable = row->dataState == StateType::Claimable, isClaimed = row->dataState == StateType::Claimed;
  const ui::UiColor textColor = isClaimable ? DarkBlue : LightPurple;
  background->SetSource(isClaimable ? "UI/TrophyRoad/Graphic_RewardPanel_Highlight.png"
                                    : "UI/TrophyRoad/Graphic_RewardPanel.png");
  fansLabel->SetText(FansText(row->milestone->Fans(), 100));
  fansLabel->SetColor(textColor);
  fansLabel->SetVisible(!isClaimed);
  claimedLabel->SetVisible(isClaimed);
  claimNowLabel->SetVisibleAndIncludeInLayout(isClaimable);
  rewardHeader->SetColor(isClaimable ? DarkBlue : ui::UiColor::White);
  rewardSubheader->SetColor(isClaimed ? ui::UiColor::White : textColor);
  rewardSubheader->SetVisibleAndIncludeInLayout(!isClaimable);
  rewardGroup->SetAlpha(isClaimed ? ClaimedAlpha : 1);
  ShowReward(*row);
  PlaceParts(row->isRight);
  ShowLine(*row);
}

void TrophyRoadRewardListItemBase::PlaceParts(bool isRight) {
  const float side = isRight ? 1 : -1;
  Place(*stageGroup, side * CardDistance);
  Place(*lineBody, side * CardDistance / 2);
  Place(*nextRewardLabel, -side * CardDistance, NextRewardOffset);
}

void TrophyRoadRewardListItemBase::ShowLine(const TrophyRoadListItemData& row) {
  const auto bar = std::make_shared<ui::AlignmentItemSettings>();
  bar->SetTop(ui::Percents(row.isFirst ? 50 : 0));
  bar->SetBottom(ui::Percents(row.isLast ? 50 : 0));
  bar->SetHorizontalCenter(0);
  progressBarGroup->SetItemSettings(bar);
  progressForeground->SetHeight(ui::Percents(100 * row.completed));
  maxProgressForeground->SetHeight(ui::Percents(100 * row.historyCompleted));

  const ui::UiColor color = row.isNextToBeClaimed                   ? ui::UiColor::White
                            : row.dataState == StateType::Claimable ? ClaimColor
                                                                    : RegularColor;
  const bool isMarked = row.isNextToBeClaimed || row.dataState == StateType::Claimable;
  lineBody->SetColor(color);
  lineStart->SetColor(color);
  lineStart->SetVisible(row.dataState != StateType::Claimed);
  const ui::ScaledPixels diamond(isMarked ? 50 : 25);
  lineStart->Resize(diamond, diamond);
  nextRewardLabel->SetVisible(row.isNextToBeClaimed);
}

// One claim for all taps, until there is an answer.
void TrophyRoadRewardListItemBase::OnClaimButtonClicked() {
  const auto* row = Milestone();
  if (!row || isClaiming || !AnswersTaps()) return;
  services::QvAnalytics::Track(services::AnalyticsEvent(ButtonClickEvent)
                                   .Add("screen_name", "trophy_road")
                                   .Add("button_name", "trophy_road_reward_item"));
  if (row->dataState != StateType::Claimable) return ExplainReward(*row);
  isClaiming = true;
  model::TrophyRoadModel::Instance().ClaimMilestone(
      row->milestone->Fans(), OpensReward(),
      base::WhileAlive<bool>(weak_from_this(), {this, &TrophyRoadRewardListItemBase::OnClaimed}));
}

// What opens in a popup is celebrated there.
void TrophyRoadRewardListItemBase::OnClaimed(bool isSuccess) {
  isClaiming = false;
  if (IsDestroyed() || !isSuccess || OpensReward()) return;
  constexpr float Seconds = 0.4f, Growth = 0.2f;
  AutoDispose(Tween(0, 1, Seconds, [card = stageGroup](float progress) {
    card->SetUniformScale(1 + Growth * std::sin(std::numbers::pi_v<float> * progress));
  }));
}

}  // namespace screens
