#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

#include "wire/messages/Rewards.h"

namespace Communication::world {

struct QuestKind {
  const char* key;  // of its text, by which AdvanceQuests names it too
  int32_t daily, weekly;
  bool isOfMatches;
};
constexpr std::array QuestKinds = std::to_array<QuestKind>({{"Quest_PlayMatches", 3, 15, true},
                                                            {"Quest_WinMatches", 2, 10, true},
                                                            {"Quest_ScoreGoals", 5, 25, true},
                                                            {"Quest_ScoreFromTheBox", 3, 12, true},
                                                            {"Quest_TrainPlayers", 2, 10, false},
                                                            {"Quest_OpenPacks", 1, 8, false}});
constexpr size_t QuestsOfList = 3;

// What each quest and each milestone of a list brings; later milestones bring more.
struct QuestPrizes {
  int32_t points;
  int32_t sessions;  // of training, which raise a player's maximum
  int64_t tokens;
};
constexpr QuestPrizes DailyQuests = {.points = 10, .sessions = 2, .tokens = 5};
constexpr QuestPrizes WeeklyQuests = {.points = 50, .sessions = 10, .tokens = 20};
constexpr int64_t MoneyOfDailyQuest = 2'500;

// One for each quest of a list. Packs get better with the user's division.
std::vector<std::shared_ptr<RewardContent>> RewardsOfDailyQuests();
std::vector<std::shared_ptr<RewardContent>> RewardsOfWeeklyQuests(int32_t division);

}  // namespace Communication::world
