#pragma once

#include <cstdint>
#include <type_traits>
#include <utility>

namespace core {

// Arithmetic that takes any input: bounds in either order, numbers that are none, results that no integer holds.
class QvMath {
 public:
  static float Clamp01(float value) { return Clamp(value, 0.0f, 1.0f); }

  // NaN gives the lower bound.
  template <class Number>
  static constexpr Number Clamp(Number value, std::type_identity_t<Number> min, std::type_identity_t<Number> max) {
    if (min > max) std::swap(min, max);
    if (!(value > min)) return min;
    return value > max ? max : value;
  }

  // Halves go to the even neighbour. NaN gives 0, and what is too large the nearest limit.
  static int32_t RoundToInt(float value);

  // From `min` to `max` - 1.
  static int32_t Random(int32_t min, int32_t max);
};

}  // namespace core
