#pragma once

#include <emmintrin.h>

#include <array>
#include <bit>
#include <limits>
#include <optional>

#include "football/match/PlayerId.h"
#include "football/match/Vectors.h"

namespace football {

// How far the eleven of a team are from a point. Everybody asks for those around him in each tick, so four are measured
// and compared at once.
//
//   TeamDistances distances(ball, positions);
//   distances.Exclude(0);
//   while (const auto player = distances.TakeNearest()) Visit(*player);
class TeamDistances {
 public:
  TeamDistances(Vector3 point, const Vector3* team) {
    const __m128 fromX = _mm_set1_ps(point.x), fromY = _mm_set1_ps(point.y), fromZ = _mm_set1_ps(point.z);
    for (const size_t first : {0, 4, 7}) {  // the last four share one with those before them
      const float* const four = &team[first].x;
      const __m128 x0y0z0x1 = _mm_loadu_ps(four);
      const __m128 y1z1x2y2 = _mm_loadu_ps(four + 4);
      const __m128 z2x3y3z3 = _mm_loadu_ps(four + 8);
      const __m128 y0z0y1z1 = _mm_shuffle_ps(x0y0z0x1, y1z1x2y2, _MM_SHUFFLE(1, 0, 2, 1));
      const __m128 x2y2x3y3 = _mm_shuffle_ps(y1z1x2y2, z2x3y3z3, _MM_SHUFFLE(2, 1, 3, 2));
      const __m128 x = _mm_shuffle_ps(x0y0z0x1, x2y2x3y3, _MM_SHUFFLE(2, 0, 3, 0)) - fromX;
      const __m128 y = _mm_shuffle_ps(y0z0y1z1, x2y2x3y3, _MM_SHUFFLE(3, 1, 2, 0)) - fromY;
      const __m128 z = _mm_shuffle_ps(y0z0y1z1, z2x3y3z3, _MM_SHUFFLE(3, 0, 3, 1)) - fromZ;
      _mm_storeu_ps(&distances[first], _mm_sqrt_ps(x * x + y * y + z * z));
    }
    distances[PlayersInTeam] = Excluded;
  }

  void Exclude(size_t player) { distances[player] = Excluded; }

  // The nearest who is left, of equally near ones the first; he isn't left any more then. None once there is nobody.
  std::optional<size_t> TakeNearest() {
    const __m128 a = _mm_load_ps(&distances[0]), b = _mm_load_ps(&distances[4]), c = _mm_load_ps(&distances[8]);
    __m128 least = _mm_min_ps(_mm_min_ps(a, b), c);
    least = _mm_min_ps(least, _mm_shuffle_ps(least, least, _MM_SHUFFLE(1, 0, 3, 2)));
    least = _mm_min_ps(least, _mm_shuffle_ps(least, least, _MM_SHUFFLE(2, 3, 0, 1)));
    const int equal = _mm_movemask_ps(_mm_cmpeq_ps(a, least)) | _mm_movemask_ps(_mm_cmpeq_ps(b, least)) << 4 |
                      _mm_movemask_ps(_mm_cmpeq_ps(c, least)) << 8;
    const auto player = size_t(std::countr_zero(uint32_t(equal)));
    if (player >= PlayersInTeam || distances[player] == Excluded) return std::nullopt;
    distances[player] = Excluded;
    return player;
  }

 private:
  static constexpr float Excluded = std::numeric_limits<float>::infinity();

  alignas(16) std::array<float, PlayersInTeam + 1> distances;
};

}  // namespace football
