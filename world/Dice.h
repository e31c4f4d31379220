#pragma once

#include <cstdint>

namespace Communication::world {

// Chance that always falls the same way: 0 to sides - 1.
int32_t Dice(int32_t sides, int64_t a, int64_t b = 0, int64_t c = 0);

}  // namespace Communication::world
