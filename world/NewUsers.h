#pragma once

#include <cstddef>
#include <cstdint>

#include "wire/messages/Training.h"

// What a new user owns.
namespace Communication::world {

constexpr int64_t FirstTokens = 50;
constexpr int64_t FirstMoney = 10'000;
constexpr int64_t FirstBoosters = 3;
constexpr auto FirstCards = TrainingXp::TrainingXpAmount::Xp500;  // one of each kind

constexpr size_t FirstPlayers = 18;
constexpr int32_t FirstRating = 50;     // of his players, on average
constexpr int32_t FirstContracts = 40;  // matches

}  // namespace Communication::world
