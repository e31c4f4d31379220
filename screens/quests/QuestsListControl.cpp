#include "screens/quests/QuestsListControl.h"

#include <algorithm>
#include <cmath>

#include "core/HostraProxy.h"
#include "model/quests/QuestsModel.h"
#include "platform/frame/FrameTime.h"
#include "screens/kit/DataCopies.h"
#include "screens/kit/TooltipControl.h"
#include "screens/kit/Tween.h"
#include "screens/packs/FlyingCurrency.h"
#include "screens/quests/FeaturedPlayersQuestListItem.h"
#include "screens/quests/QuestListItem.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using model::QuestListWrapper;

constexpr float SecondsBeforePoints = 0.4f, SecondsOfPoints = 0.8f;
constexpr float SecondsBeforeMove = 0.3f, SecondsOfLift = 0.2f, SecondsOfMove = 1;
constexpr float LargestScale = 1.2f;  // of the row that moves
constexpr float SecondsBeforeGlow = 0.6f;
constexpr int InFront = 999;

// Those of featured players first, and those that are claimed last.
std::shared_ptr<ui::DataList> RowsOf(const QuestListWrapper& quests) {
  auto entries = quests.entries;
  std::ranges::stable_partition(
      entries, [](const auto& entry) { return entry->IsFeaturedPlayerQuest() && !entry->IsClaimed(); });
  const auto rows = MakeDataCopies(entries);
  if (const auto& featured = quests.featuredPlayerQuestEntry)
    rows->insert(featured->isClaimed ? rows->end() : rows->begin(), base::Value(*featured));
  return rows;
}

const model::BasicQuestWrapper* QuestOf(const base::Value& row) {
  if (const auto* entry = ui::FindData<model::QuestEntryWrapper>(row)) return entry;
  return ui::FindData<model::FeaturedPlayerQuestEntryWrapper>(row);
}

// -1 where it isn't there.
int IndexOf(const ui::DataList& rows, const std::string& questId) {
  const auto found = std::ranges::find_if(rows, [&](const base::Value& row) { return QuestOf(row)->id == questId; });
  return found == rows.end() ? -1 : int(found - rows.begin());
}

}  // namespace

void QuestsListControl::Describe(base::Description<QuestsListControl>& type) {
  using Self = QuestsListControl;
  type.Name("QuestsListControl").Base<Control>();
  ui::SkinParts<&Self::questsProgressControl, &Self::questsList, &Self::noQuestsLabel>(type);
}

void QuestsListControl::OnConstructed() {
  Control::OnConstructed();
  const auto rows = ui::ListItemInstantiator::Get<QuestListItem>();
  rows->Map<model::FeaturedPlayerQuestEntryWrapper, FeaturedPlayersQuestListItem>();
  questsList->SetItemInstantiator(rows);
  questsList->UpdateSelectionOnItemClick = false;
  questsList->ItemClicked += {this, &QuestsListControl::OnRowClicked};
  questsList->ContentHolder().PositionChanged() += {this, &QuestsListControl::OnPositionChanged};
}

void QuestsListControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  if (const auto& quests = model::QuestsModel::Instance().QuestData(); quests && !questList)
    SetData(quests->weeklyQuests);
}

void QuestsListControl::OnDestroy() {
  Control::OnDestroy();
  claimAnimation.Stop();
}

void QuestsListControl::SetData(Quests quests) {
  questList = std::move(quests);
  if (!claimedRow) RefreshList();
}

void QuestsListControl::RefreshList() {
  questsProgressControl->SetData(questList);
  const auto rows = RowsOf(*questList);
  questsList->SetDataProvider(rows);
  noQuestsLabel->SetVisible(rows->empty());
  StartTimer(SecondsBeforeGlow, {this, &QuestsListControl::StartGlowAnimation});
}

void QuestsListControl::ShowQuest(const std::string& questId) {
  if (!questsList->DataProvider()) return;
  questsList->SetSelectedIndex(IndexOf(*questsList->DataProvider(), questId));
  questsList->ScrollToSelected(ui::ScrollToSelectedKind::ScrollUntilCentered);
}

// Tooltips don't move with what they explain.
void QuestsListControl::OnPositionChanged() {
  constexpr float Tolerance = 1;
  const float position = questsList->ContentHolder().Y();
  if (std::abs(std::exchange(lastPosition, position) - position) > Tolerance) TooltipControl::HideAllTooltips();
}

template <class Action>
void QuestsListControl::ForEachRow(Action action) {
  for (int i = 0; i < questsList->ItemCount(); ++i)
    if (auto* row = dynamic_cast<QuestRow*>(questsList->GetListItem(i))) action(*row);
}

void QuestsListControl::StartGlowAnimation() {
  if (claimedRow) return;
  questsProgressControl->StartGlowAnimation();
  ForEachRow([](QuestRow& row) { row.StartGlowAnimation(); });
}

void QuestsListControl::StopGlowAnimation() {
  questsProgressControl->StopGlowAnimation();
  ForEachRow([](QuestRow& row) { row.StopGlowAnimation(); });
}

// --- Claiming --------------------------------------------------------------------------------------------------------

void QuestsListControl::OnRowClicked(ui::ListItem& item) {
  auto& row = dynamic_cast<QuestRow&>(item);
  if (claimedRow || !row.Quest() || !row.Quest()->IsClaimable()) return;
  claimedRow = ui::Shared(&row);
  SetClickable(false);
  StopGlowAnimation();
  ClaimStarted();
  model::QuestsModel::Instance().ClaimQuest(
      row.Quest()->id, base::WhileAlive<const std::shared_ptr<const model::GainedRewardInfoWrapper>&>(
                           weak_from_this(), {this, &QuestsListControl::OnClaimedQuest}));
}

void QuestsListControl::OnClaimedQuest(const std::shared_ptr<const model::GainedRewardInfoWrapper>& reward) {
  if (IsDestroyed()) return;
  if (!reward) return FinishClaim();  // all is as it was
  gainedReward = reward;
  claimedRow->ChangeToClaimedState();
  claimAnimation = core::HostraProxy::StartFrameRoutine(DoClaimAnimation());
}

base::Routine QuestsListControl::DoClaimAnimation() {
  co_await claimedRow->ShowReward(*gainedReward);
  if (const int32_t points = claimedRow->PointsToFly(); points > 0) {
    co_await platform::RealSeconds(SecondsBeforePoints);
    App()->Popups().Open<FlyingCurrency>(CurrencyFlight{
        .start = FlyingCurrency::CenterOf(claimedRow->RewardGroup()),
        .target = questsProgressControl->GetProgressLineEndPosition(),
        .type = questList->isDaily ? FlyingCurrencyType::QuestDailyPoints : FlyingCurrencyType::QuestSeasonalPoints,
        .amount = points});
    co_await platform::RealSeconds(SecondsOfPoints);
    co_await questsProgressControl->DoProgressAnimation(questList->currentProgress);
  }
  co_await DoPositionUpdateAnimation();
  FinishClaim();
}

// Those below it come up by its height, while it goes to its new place in front of them.
base::Routine QuestsListControl::DoPositionUpdateAnimation() {
  const std::string& questId = claimedRow->Quest()->id;
  const int from = IndexOf(*questsList->DataProvider(), questId);
  const int to = std::min(IndexOf(*RowsOf(*questList), questId), questsList->ItemCount() - 1);
  if (from < 0 || to <= from) co_return;
  std::vector<std::pair<std::shared_ptr<ui::ListItem>, float>> followers;
  for (int i = from + 1; i <= to; ++i)
    followers.emplace_back(ui::Shared(questsList->GetListItem(i)), questsList->GetListItem(i)->Y());
  co_await platform::RealSeconds(SecondsBeforeMove);

  const float start = claimedRow->Y(), step = followers.front().second - start;
  const ui::ListItem& last = *followers.back().first;
  const float end = followers.back().second + last.Size().height - claimedRow->Size().height;
  claimedRow->SetZIndex(InFront);
  claimedRow->SetIsRenderSortingParent(false);  // whole, and not part by part with the others
  for (RealSteps lift(SecondsOfLift); lift.Next(); co_await base::NextFrame()) claimedRow->CoverOthers(lift.Progress());
  for (float time = 0; time < 1;) {
    time = std::min(time + platform::Time().UnscaledDelta() / SecondsOfMove, 1.0f);
    for (const auto& [row, y] : followers) row->SetY(y - step * SmoothStep(time));
    claimedRow->SetY(std::lerp(start, end, time));
    claimedRow->SetUniformScale(std::lerp(1.0f, LargestScale, 1 - std::abs(2 * time - 1)));
    co_await base::NextFrame();
  }
  for (RealSteps drop(SecondsOfLift); drop.Next(); co_await base::NextFrame())
    claimedRow->CoverOthers(1 - drop.Progress());
  claimedRow->SetZIndex(0);
  claimedRow->SetIsRenderSortingParent(true);
  claimedRow->SetY(start);  // all rows lie where they were, and get what they show now
  for (const auto& [row, y] : followers) row->SetY(y);
}

void QuestsListControl::FinishClaim() {
  claimedRow = nullptr;
  gainedReward = nullptr;
  RefreshList();
  SetClickable(true);
  ClaimFinished();
}

}  // namespace screens
