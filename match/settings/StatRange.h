#pragma once

#include <algorithm>

#include "base/Describe.h"
#include "platform/curves/Curve.h"

namespace match {

// A tuning value that depends on how good a player is: the first one for the weakest, the second for the best. Which of
// the two is the greater number depends on what it means.
template <class Value>
struct StatRange {
  Value min = {};
  Value max = {};
  Value testValue = {};
};

// The statistic runs from 0 to 1.
inline float Lerp(const StatRange<float>& range, float normalizedStat) {
  return range.min + (range.max - range.min) * std::clamp(normalizedStat, 0.f, 1.f);
}

// Both curves at that value, and between them by the statistic.
inline float Lerp(const StatRange<platform::Curve>& range, float value, float normalizedStat) {
  return Lerp(StatRange<float>{range.min.Evaluate(value), range.max.Evaluate(value)}, normalizedStat);
}

template <class Value>
void Describe(base::Description<StatRange<Value>>& type) {
  type.Name("StatRange");
  type.template Field<&StatRange<Value>::min>("Min");
  type.template Field<&StatRange<Value>::max>("Max");
  type.template Field<&StatRange<Value>::testValue>("TestValue");
}

}  // namespace match
