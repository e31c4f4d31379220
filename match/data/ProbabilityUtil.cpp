/*
 * Draws an index by weight, taking weights off a random point in their total until it falls within
 * one.
 */
#include "match/data/ProbabilityUtil.h"

#include <numeric>

#include "core/helpers/RandomUtil.h"

namespace match {

int32_t ProbabilityUtil::RoleDice(std::span<const float> probabilities) {
  const float total = std::accumulate(probabilities.begin(), probabilities.end(), 0.f);
  float drawn = core::RandomUtil::GetRandomFloat(0, total);
  int32_t last = -1;
  for (size_t i = 0; i < probabilities.size(); ++i) {
    if (probabilities[i] <= 0) continue;
    // With weights 2, 0, 3 and 2.5 drawn, index 0 leaves 0.5, index 1 is skipped and index 2 is
    // returned.
    if (drawn <= probabilities[i]) return int32_t(i);
    drawn -= probabilities[i];
    last = int32_t(i);  // rounding can leave a crumb behind the last weight
  }
  return last;
}

}  // namespace match
