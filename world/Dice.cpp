/*
 * Mixes the values one after another, so their order matters, and takes the remainder by sides,
 * which must be above 0.
 */
#include "world/Dice.h"

namespace Communication::world {

int32_t Dice(int32_t sides, int64_t a, int64_t b, int64_t c) {
  uint64_t mixed = 0;
  for (const int64_t value : {a, b, c}) {
    mixed = (mixed ^ uint64_t(value)) * 0x9E37'79B9'7F4A'7C15;
    mixed ^= mixed >> 29;
  }
  return int32_t(mixed % uint64_t(sides));
}

}  // namespace Communication::world
