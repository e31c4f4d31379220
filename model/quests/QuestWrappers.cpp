#include "model/quests/QuestWrappers.h"

#include <algorithm>

#include "base/Checked.h"
#include "content/text/QvLocalization.h"
#include "core/helpers/ListExtensions.h"
#include "model/rewards/RewardWrappers.h"
#include "model/squad/RiggedPlayerWrapper.h"

namespace model {
namespace {

using content::QvLocalization;

std::vector<std::shared_ptr<const RewardContentWrapper>> Wrap(const std::shared_ptr<Communication::RewardInfo>& info) {
  std::vector<std::shared_ptr<const RewardContentWrapper>> rewards;
  if (info)
    for (const auto& content : info->contents) rewards.push_back(std::make_shared<RewardContentWrapper>(*content));
  return rewards;
}

RiggedPlayers Wrap(const std::vector<std::shared_ptr<Communication::RiggedPlayer>>& players) {
  RiggedPlayers wrappers;
  for (const auto& player : players) wrappers.push_back(std::make_shared<RiggedPlayerWrapper>(*player));
  return wrappers;
}

template <class Elements>
int32_t CountClaimable(const Elements& elements) {
  return int32_t(std::ranges::count_if(elements, [](const auto& element) { return element->IsClaimable(); }));
}

template <class Element>
std::shared_ptr<const Element> FirstClaimable(const std::vector<std::shared_ptr<const Element>>& elements) {
  return core::Find(elements, [](const auto& element) { return element->IsClaimable(); });
}

}  // namespace

QuestWrapper::QuestWrapper(const Communication::Quest& quest)
    : target(quest.target),
      currentProgress(quest.currentProgress),
      isClaimed(quest.claimed),
      isMatchQuest(quest.isMatchQuest),
      descriptionKey(quest.descriptionKey),
      additionalDescriptionParameter(quest.additionalDescriptionParameter) {}

float QuestWrapper::CurrentProgressNormalized() const { return target ? float(currentProgress) / float(target) : 1; }

std::string QuestWrapper::Description() const {
  const std::string& parameter = additionalDescriptionParameter;
  if (target == 1)
    return parameter.empty() ? QvLocalization::Get(descriptionKey) : QvLocalization::Get(descriptionKey, parameter);
  return parameter.empty() ? QvLocalization::Get(descriptionKey, target)
                           : QvLocalization::Get(descriptionKey, target, parameter);
}

QuestRewardWrapper::QuestRewardWrapper(const Communication::QuestReward& reward, bool isDaily)
    : rewards(Wrap(reward.reward)), progressPoints(reward.progressPoints), isDaily(isDaily) {}

QuestEntryWrapper::QuestEntryWrapper(const Communication::QuestEntry& entry, base::DateTime expiresAt,
                                     bool isDailyQuest)
    : quest(std::make_shared<QuestWrapper>(base::Deref(entry.quest))),
      isDailyQuest(isDailyQuest),
      expiresAt(expiresAt) {
  id = entry.id;
  if (entry.reward) questReward = std::make_shared<QuestRewardWrapper>(*entry.reward, isDailyQuest);
}

bool QuestEntryWrapper::IsFeaturedPlayerQuest() const {
  if (!questReward || questReward->rewards.size() != 1) return false;
  const RewardContentWrapper& reward = *questReward->rewards.front();
  return reward.rewardType == RewardContentWrapper::Type::RiggedPlayer && reward.riggedPlayerReward &&
         reward.riggedPlayerReward->featuredPlayerType != Communication::FeaturedPlayerType::None;
}

FeaturedPlayerQuestEntryWrapper::FeaturedPlayerQuestEntryWrapper(const Communication::FeaturedPlayerQuestEntry& entry)
    : players(Wrap(entry.players)),
      collectedPlayers(Wrap(entry.collectedPlayers)),
      tooltipKey(entry.tooltipKey),
      isClaimed(entry.claimed),
      descriptionKey(entry.descriptionKey) {
  id = entry.id;
  if (entry.reward) questReward = std::make_shared<QuestRewardWrapper>(*entry.reward, false);
}

bool FeaturedPlayerQuestEntryWrapper::IsCompleted() const {
  return std::ranges::all_of(players, [this](const auto& player) {
    return std::ranges::any_of(collectedPlayers, [&](const auto& collected) { return collected->IsEqual(*player); });
  });
}

QuestListWrapper::QuestListWrapper(const Communication::QuestList& list, bool isDaily)
    : expiresAt(base::DateTime::FromUnixMilliseconds(list.expiresAt)),
      currentProgress(list.currentProgress),
      isDaily(isDaily) {
  for (const auto& entry : list.entries)
    entries.push_back(std::make_shared<QuestEntryWrapper>(*entry, expiresAt, isDaily));
  std::ranges::stable_partition(entries, [](const auto& entry) { return !entry->IsClaimed(); });

  const auto next = std::ranges::find_if(list.milestones,
                                         [this](const auto& milestone) { return milestone->points > currentProgress; });
  for (const auto& milestone : list.milestones) {
    const auto rewards = Wrap(milestone->reward);
    milestones.push_back(std::make_shared<QuestProgressMilestoneWrapper>(QuestProgressMilestoneWrapper{
        .points = milestone->points,
        .reward = rewards.empty() ? nullptr : rewards.front(),
        .isClaimed = milestone->claimed,
        .isCompleted = currentProgress >= milestone->points,
        .isNextToComplete = next != list.milestones.end() && (*next)->points == milestone->points,
    }));
  }
  if (list.featuredPlayerQuestEntry)
    featuredPlayerQuestEntry = std::make_shared<FeaturedPlayerQuestEntryWrapper>(*list.featuredPlayerQuestEntry);
}

int32_t QuestListWrapper::TargetProgress() const { return milestones.empty() ? 0 : milestones.back()->points; }

float QuestListWrapper::CurrentProgressNormalized() const {
  return TargetProgress() ? float(currentProgress) / float(TargetProgress()) : 1;
}

int32_t QuestListWrapper::ClaimableQuestsCount() const {
  return CountClaimable(entries) + (featuredPlayerQuestEntry && featuredPlayerQuestEntry->IsClaimable());
}

int32_t QuestListWrapper::ClaimableMilestonesCount() const { return CountClaimable(milestones); }

bool QuestListWrapper::HasClaimedAllMilestones() const {
  return std::ranges::all_of(milestones, &QuestProgressMilestoneWrapper::isClaimed);
}

QuestListWrapper::MilestonePtr QuestListWrapper::FirstClaimableMilestone() const { return FirstClaimable(milestones); }

QuestListWrapper::EntryPtr QuestListWrapper::Find(const std::string& questId) const {
  const auto found = std::ranges::find(entries, questId, &QuestEntryWrapper::id);
  return found == entries.end() ? nullptr : *found;
}

// That of the featured players stands first, and once it is claimed last.
int32_t QuestListWrapper::GetQuestIndex(const std::string& questId) const {
  const bool isFeaturedFirst = featuredPlayerQuestEntry && !featuredPlayerQuestEntry->isClaimed;
  const auto found = std::ranges::find(entries, questId, &QuestEntryWrapper::id);
  if (found == entries.end() && isFeaturedFirst) return 0;
  return int32_t(found - entries.begin()) + isFeaturedFirst;
}

QuestDataWrapper::QuestDataWrapper(const Communication::QuestData& quests)
    : dailyQuests(std::make_shared<QuestListWrapper>(base::Deref(quests.daily), true)),
      weeklyQuests(std::make_shared<QuestListWrapper>(base::Deref(quests.weekly), false)) {
  for (const auto& list : {dailyQuests, weeklyQuests})
    std::ranges::copy_if(list->entries, std::back_inserter(highlightedQuests),
                         [](const auto& entry) { return !entry->quest->IsCompleted(); });
}

int32_t QuestDataWrapper::ClaimableQuestsCount() const {
  return dailyQuests->ClaimableQuestsCount() + weeklyQuests->ClaimableQuestsCount();
}
int32_t QuestDataWrapper::ClaimableDailyItemsCount() const {
  return dailyQuests->ClaimableQuestsCount() + dailyQuests->ClaimableMilestonesCount();
}
int32_t QuestDataWrapper::ClaimableWeeklyItemsCount() const {
  return weeklyQuests->ClaimableQuestsCount() + weeklyQuests->ClaimableMilestonesCount();
}
int32_t QuestDataWrapper::ClaimableMilestonesCount() const {
  return dailyQuests->ClaimableMilestonesCount() + weeklyQuests->ClaimableMilestonesCount();
}

QuestDataWrapper::QuestPtr QuestDataWrapper::ClaimableDailyQuest() const {
  return FirstClaimable(dailyQuests->entries);
}

QuestDataWrapper::QuestPtr QuestDataWrapper::ClaimableWeeklyQuest() const {
  const auto& featured = weeklyQuests->featuredPlayerQuestEntry;
  if (featured && featured->IsClaimable()) return featured;
  return FirstClaimable(weeklyQuests->entries);
}

QuestDataWrapper::QuestPtr QuestDataWrapper::ClaimableQuest() const {
  const QuestPtr daily = ClaimableDailyQuest();
  return daily ? daily : ClaimableWeeklyQuest();
}

}  // namespace model
