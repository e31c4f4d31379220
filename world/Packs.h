#pragma once

#include <memory>

#include "wire/messages/Packs.h"
#include "wire/messages/Rewards.h"

namespace Communication::world {

// A pack with what it promises: how many players, how good, how much money and training.
std::shared_ptr<RewardContent> Pack(PackInfo::PackType type, int32_t level);
std::shared_ptr<RewardContent> PackAsPrize(PackInfo::PackType type, int32_t level = 1);  // of a season's end

// The packs that come by themselves and for goals, as a new user has them.
std::shared_ptr<PackModelData> Packs(int64_t now);

}  // namespace Communication::world
