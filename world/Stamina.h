#pragma once

#include <cstdint>

// How players tire and rest, in percent. What a rest costs stands in Prices.h.
namespace Communication::world {

constexpr int32_t FullStamina = 100;
constexpr int32_t StaminaOfMatch = 10;  // an evening's matches, before an eleven has to rest
constexpr int32_t StaminaOfHour = 10;   // that comes back by itself
constexpr int32_t StaminaOfBooster = 25;
constexpr int32_t StaminaToPlay = 20;

}  // namespace Communication::world
