/*
 * Rounds floats to whole numbers and passes random draws on to RandomUtil.
 */
#include "core/helpers/QvMath.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "base/Rounding.h"
#include "core/helpers/RandomUtil.h"

namespace core {

int32_t QvMath::RoundToInt(float value) {
  // The limits are doubles because a float can't hold 2147483647 exactly; clamping to them keeps
  // the cast in range.
  constexpr double Lowest = std::numeric_limits<int32_t>::min(), Highest = std::numeric_limits<int32_t>::max();
  if (std::isnan(value)) return 0;
  return int32_t(std::clamp(base::HalfToEven(double(value)), Lowest, Highest));
}

int32_t QvMath::Random(int32_t min, int32_t max) { return RandomUtil::GetRandomInt(min, max); }

}  // namespace core
