#pragma once

#include "platform/curves/Curve.h"

namespace core {

inline float StartTime(const platform::Curve& curve) { return curve.keys.empty() ? 0 : curve.keys.front().time; }
inline float EndTime(const platform::Curve& curve) { return curve.keys.empty() ? 0 : curve.keys.back().time; }

// The value at a part of the duration, from 0 at the first key to 1 at the last.
inline float EvaluatePercent(const platform::Curve& curve, float percent) {
  return curve.Evaluate(StartTime(curve) + percent * curve.Duration());
}

}  // namespace core
