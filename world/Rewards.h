#pragma once

#include <memory>
#include <vector>

#include "wire/messages/Packs.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Training.h"
#include "wire/messages/Users.h"

namespace Communication::world {

// What packs, offers, quests and milestones bring.
std::shared_ptr<RewardContent> SoftCurrency(int64_t amount);
std::shared_ptr<RewardContent> HardCurrency(int64_t amount);
std::shared_ptr<RewardContent> StaminaBoosters(int64_t amount);
std::shared_ptr<RewardContent> XpCard(TrainingXp::TrainingXpType type, TrainingXp::TrainingXpAmount amount);
std::shared_ptr<RewardContent> Sessions(TrainingSession::Type type, int32_t amount, int32_t nationality = 0);
std::shared_ptr<RewardContent> SomePlayer(int32_t fromOvr);
std::shared_ptr<RewardContent> Signing(std::shared_ptr<RiggedPlayer> player);
std::shared_ptr<RewardContent> Feature(NewFeatureType feature);
std::shared_ptr<RewardInfo> Rewards(std::vector<std::shared_ptr<RewardContent>> contents);

}  // namespace Communication::world
