#pragma once

#include "base/math/Scalar.h"

namespace football {

// How selectors of clips compare angles, all in degrees.
constexpr float TurnTolerance = 23;  // half of the step between two turning clips

inline float Difference(float a, float b) { return std::abs(base::DeltaAngle(b, a)); }
inline bool OnSameSide(float a, float b) { return (a <= 0 && b <= 0) || (a >= 0 && b >= 0); }

}  // namespace football
