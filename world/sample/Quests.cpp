/*
 * Builds the account's daily and weekly quest lists out of short tables of tasks. A task names its
 * kind by key and brings its own progress and reward, while target, match flag and points are
 * looked up in the rules of the game world. The weekly list then gets one more entry, for featured
 * players, which is filled from the stars.
 */
#include <algorithm>
#include <string_view>

#include "wire/messages/Quests.h"
#include "wire/messages/Training.h"
#include "world/Calendar.h"
#include "world/Packs.h"
#include "world/Quests.h"
#include "world/Rewards.h"
#include "world/Stars.h"
#include "world/sample/Sections.h"

namespace Communication::sample {
namespace {

using namespace world;
using Xp = TrainingXp::TrainingXpType;
using XpAmount = TrainingXp::TrainingXpAmount;

struct Task {
  const char* id;
  const char* key;
  int32_t progress;
  std::shared_ptr<RewardContent> reward;
};

std::shared_ptr<QuestList> List(const std::vector<Task>& tasks, int64_t expiresAt, bool isDaily) {
  const int32_t pointsOfEach = (isDaily ? DailyQuests : WeeklyQuests).points;
  const auto list = New<QuestList>({.expiresAt = expiresAt});
  for (const Task& task : tasks) {
    // The string_view makes this compare characters; two plain char pointers would be compared by
    // address.
    const auto isKind = [&](const QuestKind& kind) { return std::string_view(kind.key) == task.key; };
    // The key has to be that of an entry in QuestKinds, as the result is dereferenced directly.
    const QuestKind& kind = *std::ranges::find_if(QuestKinds, isKind);
    const int32_t target = isDaily ? kind.daily : kind.weekly;
    list->entries.push_back(New<QuestEntry>({
        .id = task.id,
        .quest = New<Quest>({.descriptionKey = task.key,
                             .additionalDescriptionParameter = std::to_string(target),
                             .target = target,
                             .currentProgress = task.progress,
                             .isMatchQuest = kind.isOfMatches}),
        .reward = New<QuestReward>({.reward = Rewards({task.reward}), .progressPoints = pointsOfEach}),
    }));
  }
  // Milestones lie at one, two and three times the points of a quest, so three tasks together
  // reach the last. With 10 points each they would be at 10, 20 and 30, and pay as much hard
  // currency.
  for (int32_t step = 1; step <= 3; ++step)
    list->milestones.push_back(New<QuestProgressMilestone>(
        {.points = step * pointsOfEach, .reward = Rewards({HardCurrency(step * pointsOfEach)})}));
  return list;
}

}  // namespace

std::shared_ptr<QuestData> Quests(int64_t now) {
  const auto quests = New<QuestData>({
      .daily = List({{"daily-1", "Quest_PlayMatches", 1, XpCard(Xp::General, XpAmount::Xp200)},
                     {"daily-2", "Quest_ScoreGoals", 2, Sessions(TrainingSession::Type::Basic, 2)},
                     {"daily-3", "Quest_TrainPlayers", 2, SoftCurrency(2'500)}},
                    EndOfRound(CurrentRound, now), true),
      .weekly = List({{"weekly-1", "Quest_WinMatches", 4, SomePlayer(70)},
                      {"weekly-2", "Quest_OpenPacks", 3, Sessions(TrainingSession::Type::Basic, WeeklyQuests.sessions)},
                      {"weekly-3", "Quest_ScoreFromTheBox", 5, Pack(PackInfo::PackType::ShopGold, 2)}},
                     EndOfRound(RoundsOfASeason - 1, now), false),
  });
  auto stars = Stars();
  // Copied before pop_back removes it: this star is the reward and not one of the players to
  // collect. At least two others must remain, since stars[1] is read below.
  const auto last = stars.back();
  stars.pop_back();
  quests->weekly->featuredPlayerQuestEntry = New<FeaturedPlayerQuestEntry>({
      .id = "weekly-featured",
      .players = stars,
      .collectedPlayers = {stars[1]},
      .reward = New<QuestReward>({.reward = Rewards({Signing(last)}), .progressPoints = WeeklyQuests.points}),
      .tooltipKey = "Quest_FeaturedPlayers_Tooltip",
      .descriptionKey = "Quest_FeaturedPlayers",
  });
  return quests;
}

}  // namespace Communication::sample
