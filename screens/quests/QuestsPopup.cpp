#include "screens/quests/QuestsPopup.h"

#include "content/text/QvLocalization.h"
#include "model/packs/PackModel.h"
#include "model/quests/QuestsModel.h"
#include "screens/kit/TooltipControl.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

using model::PackModel;
using model::QuestsModel;

void QuestsPopup::Describe(base::Description<QuestsPopup>& type) {
  using Self = QuestsPopup;
  type.Name("QuestsPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::tabHolder, &Self::dailyQuestsList, &Self::weeklyQuestsList, &Self::headerControl,
                &Self::freePacksControl, &Self::goalsPackControl>(type);
}

void QuestsPopup::OnConstructed(bool forceOpenWeekly, std::string forceScrollToTask) {
  TellmarBlurFullscreenPopup::OnConstructed();
  forceOpenWeeklyTab = forceOpenWeekly;
  forceScrollToTaskId = std::move(forceScrollToTask);
  tabHolder->SetButtonList(
      {content::QvLocalization::Get("QuestsSubscreen_Daily"), content::QvLocalization::Get("QuestsSubscreen_Weekly")},
      false);
}

void QuestsPopup::OnStartInRuntime() {
  TellmarBlurFullscreenPopup::OnStartInRuntime();
  SafeSubscribe(tabHolder->SelectionChanged(), &TooltipControl::HideAllTooltips);
  SafeSubscribe(PackModel::Instance().ModelUpdated, {this, &QuestsPopup::RefreshPacks});
  SafeSubscribe(QuestsModel::Instance().ModelUpdated, {this, &QuestsPopup::OnQuestModelUpdated});
  for (const auto& list : {dailyQuestsList, weeklyQuestsList}) {
    list->ClaimStarted += {this, &QuestsPopup::StopGlowAnimation};
    list->ClaimFinished += {this, &QuestsPopup::StartGlowAnimation};
  }
  RefreshPacks();
  OnQuestModelUpdated();
  RefreshTabs();
}

void QuestsPopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  RefreshPacks();
  OnQuestModelUpdated();
}

void QuestsPopup::OnDestroy() {
  TellmarBlurFullscreenPopup::OnDestroy();
  TooltipControl::DestroyAllTooltips();
}

void QuestsPopup::RefreshPacks() {
  const auto& packs = PackModel::Instance().Data();
  if (!packs) return;
  freePacksControl->SetData(packs->freePacks);
  goalsPackControl->SetData(packs->goalPacks);
  StartGlowAnimation();
}

void QuestsPopup::StartGlowAnimation() {
  freePacksControl->StartGlowAnimation();
  goalsPackControl->StartGlowAnimation();
}

void QuestsPopup::StopGlowAnimation() {
  freePacksControl->StopGlowAnimation();
  goalsPackControl->StopGlowAnimation();
}

void QuestsPopup::OnQuestModelUpdated() {
  const auto& quests = QuestsModel::Instance().QuestData();
  if (!quests) return;
  const auto show = [this](int tab, int32_t count) {
    tabHolder->TabButton(tab).SetIndicator({count > 0 ? count : -1});
  };
  show(0, quests->ClaimableDailyItemsCount());
  show(1, quests->ClaimableWeeklyItemsCount());
  dailyQuestsList->SetData(quests->dailyQuests);
  weeklyQuestsList->SetData(quests->weeklyQuests);
}

void QuestsPopup::RefreshPopup(bool forceOpenWeekly, const std::string& forceScrollToTask) {
  forceOpenWeeklyTab = forceOpenWeekly;
  forceScrollToTaskId = forceScrollToTask;
  RefreshTabs();
}

// The tab of the quest that was asked for. In each tab, what can be claimed comes first.
void QuestsPopup::RefreshTabs() {
  const auto& quests = QuestsModel::Instance().QuestData();
  if (!quests) return;
  const bool canClaimWeeklyOnly = quests->ClaimableDailyItemsCount() == 0 && quests->ClaimableWeeklyItemsCount() > 0;
  const bool isAskedFor = !forceScrollToTaskId.empty();
  if (isAskedFor || canClaimWeeklyOnly) tabHolder->ShowAtOnce(isAskedFor ? int(forceOpenWeeklyTab) : 1);
  const auto daily = quests->ClaimableDailyQuest(), weekly = quests->ClaimableWeeklyQuest();
  if (daily) dailyQuestsList->ShowQuest(daily->id);
  if (weekly) weeklyQuestsList->ShowQuest(weekly->id);
  if (isAskedFor && !(forceOpenWeeklyTab ? weekly : daily))
    (forceOpenWeeklyTab ? weeklyQuestsList : dailyQuestsList)->ShowQuest(forceScrollToTaskId);
}

}  // namespace screens
