#pragma once

#include <cmath>
#include <cstdint>
#include <limits>

// The ways in which the game rounds. Prices, clocks, layouts and the match each have their own, so the way is always
// named; a bare std::round says nothing about who relies on it.
namespace base {

inline double HalfToEven(double value) { return std::nearbyint(value); }
inline double HalfAwayFromZero(double value) { return std::round(value); }
inline float HalfToEven(float value) { return std::nearbyint(value); }
inline float HalfAwayFromZero(float value) { return std::round(value); }

// Cuts the fraction off. What no integer can hold, infinities and NaN included, gives the lowest one.
template <class Integer = int32_t>
Integer Truncate(double value) {
  constexpr double Limit = -double(std::numeric_limits<Integer>::min());
  if (!(value > -Limit - 1 && value < Limit)) return std::numeric_limits<Integer>::min();
  return Integer(value);
}

template <class Integer = int32_t>
Integer ToNearestEven(double value) {
  return Truncate<Integer>(HalfToEven(value));
}

template <class Integer = int32_t>
Integer ToNearestAway(double value) {
  return Truncate<Integer>(HalfAwayFromZero(value));
}

template <class Integer = int32_t>
Integer RoundUp(double value) {
  return Truncate<Integer>(std::ceil(value));
}

template <class Integer = int32_t>
Integer RoundDown(double value) {
  return Truncate<Integer>(std::floor(value));
}

}  // namespace base
