#include "screens/quests/QuestListItem.h"

#include "model/quests/QuestsModel.h"
#include "model/rewards/RewardWrappers.h"
#include "platform/frame/FrameTime.h"
#include "screens/home/MainScreen.h"
#include "screens/packs/FlyingCurrency.h"
#include "screens/preview/Sample.h"
#include "screens/quests/QuestsPopup.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/ControlUtil.h"

namespace screens {
namespace {

constexpr float SecondsOfFlight = 0.5f;

}  // namespace

void QuestListItem::Describe(base::Description<QuestListItem>& type) {
  using Self = QuestListItem;
  type.Name("QuestListItem").Base<QuestRow>();
  ui::SkinParts<&Self::progressLabel, &Self::progressImage, &Self::questRewardControl>(type);
}

void QuestListItem::OnStartInIsolationMode() {
  QuestRow::OnStartInIsolationMode();
  const auto& quests = model::QuestsModel::Instance().QuestData();
  if (!quests || Data()) return;
  if (const auto entry = Sample(quests->dailyQuests->entries)) SetData(*entry);
}

void QuestListItem::OnDataChanged() {
  QuestRow::OnDataChanged();
  const auto* entry = Quest();
  if (!entry) return;
  const model::QuestWrapper& quest = *entry->quest;
  const bool isFeatured = entry->IsFeaturedPlayerQuest();
  regularBackgroundSource = isFeatured ? "UI/Quests/Graphic_TaskPanel_Featured.png" : "UI/Quests/Graphic_TaskPanel.png";
  featuredLabel->SetVisibleAndIncludeInLayout(isFeatured);
  ShowDescription(quest.Description());
  progressImage->SetProgress(quest.CurrentProgressNormalized());
  progressLabel->SetText(std::to_string(quest.currentProgress) + "/" + std::to_string(quest.target));
  questRewardControl->SetVisible(entry->questReward != nullptr);
  if (entry->questReward) questRewardControl->SetData(entry->questReward, entry->IsClaimable());
  ShowState(entry->IsClaimed() ? State::Claimed : entry->IsClaimable() ? State::Completed : State::InProgress);
}

void QuestListItem::ShowState(State state) {
  QuestRow::ShowState(state);
  if (state == State::Claimed) questRewardControl->ChangeStateToClaimed();
}

int32_t QuestListItem::PointsToFly() const {
  const auto* entry = Quest();
  return entry && entry->questReward ? entry->questReward->progressPoints : 0;
}

base::Routine QuestListItem::ShowReward(const model::GainedRewardInfoWrapper& reward) {
  using enum model::GainedRewardContentWrapper::Type;
  if (reward.rewards.empty()) co_return;
  const model::GainedRewardContentWrapper& first = *reward.rewards.front();
  const auto* popup = ui::ControlUtil::FindParent<QuestsPopup>(this);
  switch (first.rewardType) {
    case TrainingXp:
    case ContractItem:
    case TrainingSession:
      if (const MainScreen* main = MainScreen::Instance()) {
        FlyingCurrency::Fly(FlyingCurrency::CenterOf(*questRewardControl),
                            main->GetCenterPositionOfNavigationItem("Squad"), *Quest());
        co_await platform::RealSeconds(SecondsOfFlight);
      }
      break;
    case Currency:
      if (!popup || !first.wallet) break;
      FlyingCurrency::Fly(*questRewardControl, *first.wallet, popup->HeaderControl());
      co_await platform::RealSeconds(SecondsOfFlight);
      break;
    case Player:
    case Pack: co_await OpenRewards(reward); break;
    default: break;
  }
}

}  // namespace screens
