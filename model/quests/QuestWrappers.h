#pragma once

#include "base/DateTime.h"
#include "wire/messages/Quests.h"

// What the client makes of the quests' records.
namespace model {

struct RewardContentWrapper;
struct RiggedPlayerWrapper;

struct QuestWrapper {
  explicit QuestWrapper(const Communication::Quest& quest);

  int32_t target;
  int32_t currentProgress;
  bool isClaimed;
  bool isMatchQuest;  // its progress shows after the match
  std::string descriptionKey;
  std::string additionalDescriptionParameter;

  bool IsCompleted() const { return currentProgress == target; }
  bool IsClaimable() const { return !isClaimed && IsCompleted(); }
  float CurrentProgressNormalized() const;
  std::string Description() const;  // in the user's language
};

struct QuestRewardWrapper {
  QuestRewardWrapper(const Communication::QuestReward& reward, bool isDaily);

  std::vector<std::shared_ptr<const RewardContentWrapper>> rewards;
  int32_t progressPoints;
  bool isDaily;
};

// Anything on the list that can be claimed.
struct BasicQuestWrapper {
  virtual ~BasicQuestWrapper() = default;
  virtual bool IsClaimable() const = 0;

  std::string id;
  std::shared_ptr<const QuestRewardWrapper> questReward;  // null without one

 protected:
  BasicQuestWrapper() = default;
};

struct QuestEntryWrapper : BasicQuestWrapper {
  QuestEntryWrapper(const Communication::QuestEntry& entry, base::DateTime expiresAt, bool isDailyQuest);

  std::shared_ptr<const QuestWrapper> quest;
  bool isDailyQuest;
  base::DateTime expiresAt;

  bool IsClaimed() const { return quest->isClaimed; }
  bool IsClaimable() const override { return quest->IsClaimable(); }
  bool IsFeaturedPlayerQuest() const;  // its reward is a featured player
};

// Is completed when the user has all of its players.
struct FeaturedPlayerQuestEntryWrapper : BasicQuestWrapper {
  using Players = std::vector<std::shared_ptr<const RiggedPlayerWrapper>>;

  explicit FeaturedPlayerQuestEntryWrapper(const Communication::FeaturedPlayerQuestEntry& entry);

  Players players;
  Players collectedPlayers;
  std::string tooltipKey;
  bool isClaimed;
  std::string descriptionKey;

  bool IsCompleted() const;
  bool IsClaimable() const override { return !isClaimed && IsCompleted(); }
};

// A reward for so many points of a list.
struct QuestProgressMilestoneWrapper {
  int32_t points;
  std::shared_ptr<const RewardContentWrapper> reward;  // null without one
  bool isClaimed;
  bool isCompleted;
  bool isNextToComplete;

  bool IsClaimable() const { return isCompleted && !isClaimed; }
};

// The quests of a day or a week.
struct QuestListWrapper {
  using EntryPtr = std::shared_ptr<const QuestEntryWrapper>;
  using MilestonePtr = std::shared_ptr<const QuestProgressMilestoneWrapper>;

  QuestListWrapper(const Communication::QuestList& list, bool isDaily);

  std::vector<EntryPtr> entries;  // those that are claimed at the end
  base::DateTime expiresAt;
  std::vector<MilestonePtr> milestones;
  int32_t currentProgress;                                                          // in points
  std::shared_ptr<const FeaturedPlayerQuestEntryWrapper> featuredPlayerQuestEntry;  // or null
  bool isDaily;

  int32_t TargetProgress() const;  // 0 without milestones
  float CurrentProgressNormalized() const;
  int32_t ClaimableQuestsCount() const;
  int32_t ClaimableMilestonesCount() const;
  bool HasClaimableMilestone() const { return ClaimableMilestonesCount() > 0; }
  bool HasClaimedAllMilestones() const;
  MilestonePtr FirstClaimableMilestone() const;             // or null
  EntryPtr Find(const std::string& questId) const;          // or null
  int32_t GetQuestIndex(const std::string& questId) const;  // where it stands among the rows on the screen
};

struct QuestDataWrapper {
  using QuestPtr = std::shared_ptr<const BasicQuestWrapper>;

  explicit QuestDataWrapper(const Communication::QuestData& quests);

  std::shared_ptr<const QuestListWrapper> dailyQuests;
  std::shared_ptr<const QuestListWrapper> weeklyQuests;
  std::vector<std::shared_ptr<const QuestEntryWrapper>> highlightedQuests;  // that aren't completed

  int32_t ClaimableQuestsCount() const;
  int32_t ClaimableDailyItemsCount() const;  // quests and milestones
  int32_t ClaimableWeeklyItemsCount() const;
  int32_t ClaimableMilestonesCount() const;
  // The first one, or null.
  QuestPtr ClaimableDailyQuest() const;
  QuestPtr ClaimableWeeklyQuest() const;
  QuestPtr ClaimableQuest() const;
};

}  // namespace model
