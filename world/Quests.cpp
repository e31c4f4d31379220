#include "world/Quests.h"

#include "wire/messages/Packs.h"
#include "wire/messages/Training.h"
#include "world/Packs.h"
#include "world/Rewards.h"

namespace Communication::world {

std::vector<std::shared_ptr<RewardContent>> RewardsOfDailyQuests() {
  return {XpCard(TrainingXp::TrainingXpType::General, TrainingXp::TrainingXpAmount::Xp200),
          SoftCurrency(MoneyOfDailyQuest), Sessions(TrainingSession::Type::Basic, DailyQuests.sessions)};
}

std::vector<std::shared_ptr<RewardContent>> RewardsOfWeeklyQuests(int32_t division) {
  return {Pack(PackInfo::PackType::ShopGold, division), Sessions(TrainingSession::Type::Basic, WeeklyQuests.sessions),
          HardCurrency(WeeklyQuests.tokens)};
}

}  // namespace Communication::world
