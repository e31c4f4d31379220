/*
 * Makes ints and doubles from a 64-bit state that Next moves on by a fixed step, with one shared
 * generator per thread.
 */
#include "core/helpers/RandomUtil.h"

#include <random>

#include "base/Exception.h"

namespace core {

// SplitMix64: every seed is a good one.
uint64_t Random::Next() {
  uint64_t bits = state += 0x9E3779B97F4A7C15;
  bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
  bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
  return bits ^ bits >> 31;
}

int32_t Random::NextInt(int32_t minimum, int32_t maximum) {
  if (minimum > maximum) throw base::ArgumentOutOfRangeException("minimum");
  const uint64_t range = uint64_t(int64_t(maximum) - minimum);
  // The upper 32 bits of a draw are scaled by the range: 2^31 with a range of 10 gives 5.
  return int32_t(minimum + int64_t((Next() >> 32) * range >> 32));
}

double Random::NextDouble() { return double(Next() >> 11) * 0x1p-53; }

Random& RandomUtil::Shared() {
  thread_local Random random(uint64_t(std::random_device{}()) << 32 | std::random_device{}());
  return random;
}

}  // namespace core
