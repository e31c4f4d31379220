#include "screens/quests/QuestsHomeControl.h"

#include "content/text/QvLocalization.h"
#include "model/packs/PackModel.h"
#include "model/quests/QuestsModel.h"
#include "model/tutorials/TutorialModel.h"
#include "screens/kit/Countdown.h"
#include "screens/kit/DataCopies.h"
#include "screens/packs/PackPanels.h"
#include "screens/quests/QuestsPopup.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {

using model::PackModel;
using model::QuestsModel;
using model::TutorialModel;

void QuestsHomeControl::Describe(base::Description<QuestsHomeControl>& type) {
  using Self = QuestsHomeControl;
  type.Name("QuestsHomeControl").Base<TileCarousel>();
  ui::SkinParts<&Self::normalBackground, &Self::packImage, &Self::backPackImage, &Self::frontPackImage,
                &Self::lockedGroup, &Self::freePacksGroup, &Self::claimableGroup, &Self::finishedGroup,
                &Self::claimTitleLabel, &Self::finishedTitleLabel, &Self::timerLabel, &Self::questRewardControl>(type);
}

void QuestsHomeControl::OnConstructed() {
  TileCarousel::OnConstructed();
  SafeSubscribe(Click(), {this, &QuestsHomeControl::OnClick});
  StartRepeatingTimer(1, {this, &QuestsHomeControl::RefreshTimeLeft});
}

void QuestsHomeControl::OnStart() {
  TileCarousel::OnStart();
  SafeSubscribe(PackModel::Instance().ModelUpdated, {this, &QuestsHomeControl::RefreshContent});
  SafeSubscribe(QuestsModel::Instance().ModelUpdated, {this, &QuestsHomeControl::RefreshContent});
  SafeSubscribe(TutorialModel::Instance().ModelUpdated, {this, &QuestsHomeControl::RefreshContent});
  RefreshContent();
}

void QuestsHomeControl::RefreshContent() {
  const bool isOpen = TutorialModel::Instance().IsEverythingFinished();
  const auto& packs = PackModel::Instance().Data();
  const auto& quests = QuestsModel::Instance().QuestData();
  for (const auto& group : {lockedGroup, claimableGroup, finishedGroup}) group->SetVisible(false);
  scrollView->SetVisible(false);
  normalBackground->SetVisible(true);

  if (!isOpen) return lockedGroup->SetVisible(true);
  if (packs && packs->IsFreePackReady()) return ShowClaimableState(ClaimState::FreePack);
  if (packs && packs->IsGoalsPackReady()) return ShowClaimableState(ClaimState::GoalsPack);
  if (!quests) return;
  if (quests->ClaimableQuestsCount() > 0) return ShowClaimableState(ClaimState::QuestCompleted);
  if (quests->ClaimableMilestonesCount() > 0) return ShowClaimableState(ClaimState::MilestoneReached);
  if (QuestsModel::Instance().HasClaimedAllMilestones() || quests->highlightedQuests.empty()) {
    const bool hadNone = quests->dailyQuests->entries.empty() && quests->weeklyQuests->entries.empty();
    finishedTitleLabel->SetKey(hadNone ? "QuestsHomeControl_NoTasks" : "QuestProgressControl_TasksCompleted");
    finishedGroup->SetVisible(true);
    return RefreshTimeLeft();
  }
  scrollView->SetVisible(true);
  SetDataProvider(MakeDataCopies(quests->highlightedQuests));
}

void QuestsHomeControl::ShowClaimableState(ClaimState state) {
  struct Look {
    const char* key;
    const char* picture;
  };
  static constexpr Look looks[] = {{"QuestsHomeControl_FreePack", ""},
                                   {"QuestsHomeControl_GoalsPack", "UI/Global/Packs/Packs_Goals.png"},
                                   {"QuestsHomeControl_TaskCompleted", ""},
                                   {"QuestProgressControl_MilestoneReached", "UI/Quests/Pack_Tasks.png"}};
  const Look& look = looks[size_t(state)];
  claimableGroup->SetVisible(true);
  normalBackground->SetVisible(false);
  claimTitleLabel->SetKey(look.key);
  const auto quest =
      state == ClaimState::QuestCompleted ? QuestsModel::Instance().QuestData()->ClaimableQuest() : nullptr;
  const bool isFreePack = state == ClaimState::FreePack;
  freePacksGroup->SetVisibleAndIncludeInLayout(isFreePack);
  if (isFreePack) ShowFreePacks(*frontPackImage, *backPackImage, true);
  packImage->SetVisibleAndIncludeInLayout(!quest && !isFreePack);
  packImage->SetSource(look.picture);
  questRewardControl->SetVisibleAndIncludeInLayout(quest && quest->questReward);
  if (quest && quest->questReward) questRewardControl->SetData(quest->questReward, true);
}

void QuestsHomeControl::RefreshTimeLeft() {
  const auto& quests = QuestsModel::Instance().QuestData();
  if (!quests || !finishedGroup->Visible()) return;
  timerLabel->SetText(content::QvLocalization::Get("QuestProgressControl_NewTasksIn",
                                                   "<b>" + TimeLeft(quests->dailyQuests->expiresAt) + "</b>"));
}

void QuestsHomeControl::OnClick() { App()->Popups().Open<QuestsPopup>(); }

}  // namespace screens
