#include "screens/quests/FeaturedPlayersQuestListItem.h"

#include "content/text/QvLocalization.h"
#include "model/quests/QuestsModel.h"
#include "model/rewards/RewardWrappers.h"
#include "model/squad/RiggedPlayerWrapper.h"
#include "screens/deals/SeasonalDealOpeningPopup.h"
#include "screens/kit/TooltipControl.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

constexpr float UsualHeight = 175, HeightWithPlayers = 255;

}  // namespace

void FeaturedPlayersQuestListItem::Describe(base::Description<FeaturedPlayersQuestListItem>& type) {
  using Self = FeaturedPlayersQuestListItem;
  type.Name("FeaturedPlayersQuestListItem").Base<QuestRow>();
  ui::SkinParts<&Self::playerCards, &Self::playerCardReward, &Self::infoButton>(type);
}

void FeaturedPlayersQuestListItem::OnConstructed() {
  QuestRow::OnConstructed();
  regularBackgroundSource = "UI/Quests/Graphic_TaskPanel_Featured.png";
  SafeSubscribe(rewardGroup->Click(), {this, &FeaturedPlayersQuestListItem::OnRewardGroupClicked});
}

void FeaturedPlayersQuestListItem::OnStartInIsolationMode() {
  QuestRow::OnStartInIsolationMode();
  const auto& quests = model::QuestsModel::Instance().QuestData();
  if (quests && quests->weeklyQuests->featuredPlayerQuestEntry && !Data())
    SetData(*quests->weeklyQuests->featuredPlayerQuestEntry);
}

void FeaturedPlayersQuestListItem::OnDataChanged() {
  QuestRow::OnDataChanged();
  const auto* quest = Quest();
  if (!quest) return;
  ShowDescription(content::QvLocalization::Get(quest->descriptionKey));
  playerCards->Show(*quest);

  const model::RiggedPlayerWrapper* reward = nullptr;
  if (quest->questReward)
    for (const auto& content : quest->questReward->rewards)
      if (!reward) reward = content->riggedPlayerReward.get();
  playerCardReward->SetVisible(reward != nullptr);
  if (reward) playerCardReward->SetData(*reward);
  ShowState(quest->isClaimed ? State::Claimed : quest->IsCompleted() ? State::Completed : State::InProgress);
}

void FeaturedPlayersQuestListItem::ShowState(State state) {
  QuestRow::ShowState(state);
  infoButton->SetVisible(state == State::InProgress);
  SetHeight(ui::ScaledPixels(state == State::InProgress ? HeightWithPlayers : UsualHeight));
}

base::Routine FeaturedPlayersQuestListItem::ShowReward(const model::GainedRewardInfoWrapper& reward) {
  if (reward.rewards.empty()) co_return;
  const auto shown = std::make_shared<model::GainedRewardInfoWrapper>(reward);
  App()->Popups().Open<SeasonalDealOpeningPopup>(shown, BeginPresentation());
  co_await EndOfPresentation();
}

void FeaturedPlayersQuestListItem::OnRewardGroupClicked(ui::EventArgument& click) {
  click.Consume();  // it isn't a claim
  const auto* quest = Quest();
  if (!quest) return;
  const float width = 0.7f * Size().width;
  auto* tooltip = TooltipControl::ShowTooltip(*infoButton, content::QvLocalization::Get(quest->tooltipKey),
                                              TooltipPositionType::Bottom, -width / 2, infoButton->Size().height / 2,
                                              TooltipControl::ShortDuration(), "QuestsPopup", width);
  if (tooltip) tooltip->SetBottomArrowHorizontalOffset(40);
}

}  // namespace screens
