#pragma once

#include <memory>
#include <vector>

#include "wire/messages/Training.h"
#include "world/Calendar.h"

namespace Communication::world {

// The lineup also trains while the user is away.
constexpr int32_t XpOfIdleMinute = 2;
constexpr int64_t FirstIdleGain = 30 * Minute;     // earlier there is nothing to claim
constexpr int64_t LongestIdleTraining = 8 * Hour;  // until he comes

// In percent of what a player is worth then. Whoever has learned enough is cheaper than a better one from the market.
constexpr int64_t CostsOfRise = 20;

// What each rating takes, in training and money.
std::vector<std::shared_ptr<TrainingRequirement>> TrainingRequirements();

}  // namespace Communication::world
