#pragma once

#include <emmintrin.h>

#include "football/match/PlayerId.h"
#include "football/match/Vectors.h"

namespace football {

// Where the 22 stand on the ground, side by side, so that four of them are measured at once.
//
//   for (uint32_t near = crowd.NearAfter(player, 1); near != 0; near &= near - 1) Meet(player, std::countr_zero(near));
class Crowd {
 public:
  explicit Crowd(const PerPlayer<Vector3>& positions) {
    for (size_t i = 0; i < PlayersInMatch; ++i) {
      x[i] = positions[i].x;
      z[i] = positions[i].z;
    }
  }

  // A bit for each player with a higher number who is no further from this one.
  uint32_t NearAfter(size_t player, float distance) const {
    const __m128 ownX = _mm_set1_ps(x[player]), ownZ = _mm_set1_ps(z[player]);
    const __m128 limit = _mm_set1_ps(distance * distance);
    uint32_t near = 0;
    for (size_t i = (player + 1) & ~size_t(3); i < PlayersInMatch; i += 4) {
      const __m128 offsetX = _mm_load_ps(&x[i]) - ownX, offsetZ = _mm_load_ps(&z[i]) - ownZ;
      const __m128 isNear = _mm_cmple_ps(offsetX * offsetX + offsetZ * offsetZ, limit);
      near |= uint32_t(_mm_movemask_ps(isNear)) << i;
    }
    return near & (~uint32_t(0) << (player + 1)) & ((uint32_t(1) << PlayersInMatch) - 1);
  }

 private:
  static constexpr size_t Places = (PlayersInMatch + 3) / 4 * 4;

  alignas(16) std::array<float, Places> x = {};
  alignas(16) std::array<float, Places> z = {};
};

}  // namespace football
