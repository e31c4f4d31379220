#pragma once

#include <algorithm>

namespace football {

class StateFields;

// An interval of numbers. Both bounds belong to it unless a question says otherwise; NaN lies in none.
struct Range {
  float minValue = 0;
  float maxValue = 0;

  constexpr Range() = default;
  constexpr Range(float a, float b) : minValue(b < a ? b : a), maxValue(b < a ? a : b) {}

  constexpr float Mid() const { return (minValue + maxValue) * 0.5f; }
  constexpr bool IsInRangeInclusive(float value) const { return minValue <= value && value <= maxValue; }
  constexpr bool IsInRangeExclusive(float value) const { return minValue < value && value < maxValue; }
  constexpr int CheckValueInclusive(float value) const { return value < minValue ? -1 : value > maxValue ? 1 : 0; }
  // 0 inside, and outside the distance to the nearer bound as a negative number.
  constexpr float Distance(float value) const {
    return value < minValue ? value - minValue : value > maxValue ? maxValue - value : 0;
  }

  // Files may hold the bounds the wrong way round.
  constexpr bool IsValid() const { return minValue <= maxValue; }
  constexpr void Validate() {
    if (maxValue < minValue) std::swap(minValue, maxValue);
  }

  constexpr Range MirroredClone() const { return {-maxValue, -minValue}; }

  void VisitFields(StateFields& fields);

  friend constexpr auto operator<=>(const Range&, const Range&) = default;
};

}  // namespace football
