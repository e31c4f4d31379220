#include "football/match/FootballMath.h"

#include <emmintrin.h>

#include <bit>

#include "base/Exception.h"
#include "football/match/StateFields.h"

namespace football {

// All in double precision, where errors are far below the last bit of the single precision that they are rounded to.
// Sine and cosine are series of the same form, so one instruction works out a term of both.
SineCosine SinCos(float radians) {
  constexpr double QuarterTurn = 1.5707963267948966;
  constexpr double RoundingBias = 0x1.8p52;  // adding it drops the fraction
  if (!(std::abs(radians) < 1e5f)) return {float(std::sin(double(radians))), float(std::cos(double(radians)))};

  const double quarters = (radians * (1 / QuarterTurn) + RoundingBias) - RoundingBias;
  const double x = radians - quarters * QuarterTurn;  // within an eighth of a turn
  const __m128d xx = _mm_set1_pd(x * x);
  const auto both = [](double ofSine, double ofCosine) { return _mm_set_pd(ofCosine, ofSine); };
  __m128d series = both(-1. / 39916800, -1. / 3628800) + xx * both(0, 1. / 479001600);
  series = both(1. / 362880, 1. / 40320) + xx * series;
  series = both(-1. / 5040, -1. / 720) + xx * series;
  series = both(1. / 120, 1. / 24) + xx * series;
  series = both(-1. / 6, -1. / 2) + xx * series;
  series = both(x, 1) * (both(1, 1) + xx * series);

  // Each quarter turn makes the cosine of the sine, and the negative sine of the cosine.
  constexpr uint64_t NegativeSine = uint64_t(1) << 31, NegativeCosine = uint64_t(1) << 63;
  static constexpr uint64_t Signs[] = {0, NegativeCosine, NegativeSine | NegativeCosine, NegativeSine};
  const auto bits = uint64_t(_mm_cvtsi128_si64(_mm_castps_si128(_mm_cvtpd_ps(series))));
  const uint32_t quadrant = uint32_t(int32_t(quarters)) & 3;
  return std::bit_cast<SineCosine>(std::rotl(bits, quadrant & 1 ? 32 : 0) ^ Signs[quadrant]);
}

// The angle in the first eighth of a turn is that of a near sixteenth, and a small rest whose series is short.
float Atan2(float y, float x) {
  constexpr double HalfTurn = 3.141592653589793;
  constexpr int32_t Steps = 16;
  static constexpr auto Arcs = [] {
    std::array<double, Steps + 1> arcs = {};
    for (size_t i = 0; i < arcs.size(); ++i) arcs[i] = std::atan(double(i) / Steps);
    return arcs;
  }();
  const float size = std::abs(x) + std::abs(y);
  if (!(size > 1e-30f && size < 1e30f)) return float(std::atan2(double(y), double(x)));

  const float shorter = std::min(std::abs(x), std::abs(y)), longer = std::max(std::abs(x), std::abs(y));
  const auto step = int32_t(shorter / longer * Steps + 0.5f);
  const double tangent = double(step) / Steps;
  const double rest = (double(shorter) - tangent * double(longer)) / (double(longer) + tangent * double(shorter));
  const double rr = rest * rest;
  double angle = Arcs[size_t(step)] +
                 rest * (1 + rr * (-1. / 3 + rr * (1. / 5 + rr * (-1. / 7 + rr * (1. / 9 - rr * (1. / 11))))));
  if (std::abs(y) >= std::abs(x)) angle = HalfTurn / 2 - angle;
  if (std::signbit(x)) angle = HalfTurn - angle;
  return std::copysign(float(angle), y);
}

Vector3 GetNormalized(Vector3 v, Vector3 defaultValue) {
  const float squaredLength = v.SquaredLength();
  return squaredLength > base::MinSquaredLength ? v * (1 / std::sqrt(squaredLength)) : defaultValue;
}

Vector3 GetNormalizedMax(Vector3 v, float length) { return v.Length() > length ? GetNormalized(v) * length : v; }

Vector3 GetRotated2D(Vector3 v, float radians) {
  const auto [sine, cosine] = SinCos(radians);
  return {cosine * v.x - sine * v.z, 0, sine * v.x + cosine * v.z};
}

Vector3 GetRotated2DDegrees(Vector3 v, float degrees) { return GetRotated2D(v, degrees * base::DegreesToRadians); }

float GetAngle2D(Vector3 v, Vector3 test) { return -Atan2(v.x * test.z - v.z * test.x, v.z * test.z + v.x * test.x); }

float GetAngle(Vector3 a, Vector3 b) { return Atan2(base::Cross(a, b).Length(), Dot(a, b)) * base::RadiansToDegrees; }

Vector3 GetClamped2D(Vector3 v, Vector3 p, Vector3 q) {
  const auto sign = [](float value) { return (value > 0) - (value < 0); };
  const float whole = GetAngle2D(q, p);
  const float toP = GetAngle2D(v, p);
  const float toQ = GetAngle2D(v, q);
  if (sign(toP) == sign(whole) && sign(toQ) != sign(whole)) return v;
  return std::abs(toP) < std::abs(toQ) ? p : q;
}

Vector3 EnforceMaximumDeviation(Vector3 v, Vector3 deviant, float maxDeviation) {
  const Vector3 offset = deviant - v;
  if (!(offset.SquaredLength() > maxDeviation * maxDeviation)) return v;
  return v + GetNormalized(offset) * (offset.Length() - maxDeviation);
}

bool IsInRange(float value, float min, float max) { return Range(min, max).IsInRangeInclusive(value); }

void Range::VisitFields(StateFields& fields) { fields("MinValue", minValue)("MaxValue", maxValue); }

namespace GFUtil {

Vector3 RotatePointAroundPivot(Vector3 point, Vector3 pivot, Vector3 eulerDegrees) {
  return pivot + Quaternion::Euler(eulerDegrees) * (point - pivot);
}

float ConvertDirectionToOrientation(Vector3 direction) {
  return Atan2(direction.x, direction.z) * base::RadiansToDegrees;
}

float ConvertDirectionToOrientation(Vector3 from, Vector3 to) { return ConvertDirectionToOrientation(to - from); }

Vector3 ConvertOrientationToDirection(float orientation) {
  const auto [sine, cosine] = SinCos(orientation * base::DegreesToRadians);
  return {sine, 0, cosine};
}

bool IsLocalDirectionSidestep(float direction) { return std::abs(std::abs(direction) - 90) < 0.01f; }
bool IsLocalDirectionBack(float direction) { return std::abs(std::abs(direction) - 180) < 0.01f; }

float Curve(float source, float bias) {
  const float eased = 0.5f + Sin((source - 0.5f) * base::Pi) * 0.5f;
  return eased * bias + (1 - bias) * source;
}

float NormalizedClamp(float value, float min, float max) {
  const float clamped = value < max ? std::max(value, min) : max;
  return (clamped - min) / (max - min);
}

float ModulateIntoRange(float min, float max, float value) {
  const float step = max - min;
  while (value < min) value += step;
  while (value > max) value -= step;
  return value;
}

float RangeVelocity(float velocity) { return EnumToFloatVelocity(FloatToEnumVelocity(velocity)); }

SpeedCategory FloatToEnumVelocity(float velocity) {
  if (velocity >= GFConsts::runSprintSwitch) return SpeedCategory::Sprint;
  if (velocity >= GFConsts::dribbleRunSwitch) return SpeedCategory::Run;
  if (velocity >= GFConsts::idleDribbleSwitch) return SpeedCategory::Jog;
  return SpeedCategory::Stop;
}

float EnumToFloatVelocity(SpeedCategory category) {
  switch (category) {
    case SpeedCategory::Jog: return GFConsts::dribbleVelocity;
    case SpeedCategory::Run: return GFConsts::runVelocity;
    case SpeedCategory::Sprint: return GFConsts::sprintVelocity;
    default: return GFConsts::idleVelocity;
  }
}

bool NeedDefendingMovement(float mySide, Vector3 position, Vector3 target) {
  const float forward = (target.x - position.x) * -mySide;
  return (std::max(forward, 0.0f) - 0.5f) * 0.8f < std::abs(target.z - position.z);
}

MovementAngles CalculateMovementAngles(SpeedCategory speed, float movementDirectionAngle, float lookDirectionAngle,
                                       bool forceForward) {
  if (speed > SpeedCategory::Sprint) throw base::Exception("Unknown speed category");
  if (speed == SpeedCategory::Stop) return {.targetOrientation = lookDirectionAngle};

  const float delta = base::DeltaAngle(lookDirectionAngle, movementDirectionAngle);
  const float size = std::abs(delta);
  const float side = delta >= 0 ? 90 : -90;
  const bool isSlow = speed == SpeedCategory::Walk || speed == SpeedCategory::Jog;

  MovementAngles angles;
  if (speed != SpeedCategory::Sprint && size >= 145 && !forceForward)
    angles.directionAngleLocalRounded = 180;
  else if (isSlow && size >= 45 && !forceForward)
    angles.directionAngleLocalRounded = side;
  else if (!isSlow && (speed == SpeedCategory::Run ? size >= 45 : size > 45))
    angles.lookAtAngleLocal = -side;
  angles.targetOrientation = movementDirectionAngle - angles.directionAngleLocalRounded;
  return angles;
}

MovementAngles CalculateMovementAngles(SpeedCategory speed, Vector3 movementDirection, Vector3 lookDirection,
                                       bool forceForward) {
  return CalculateMovementAngles(speed, ConvertDirectionToOrientation(movementDirection),
                                 ConvertDirectionToOrientation(lookDirection), forceForward);
}

}  // namespace GFUtil

namespace GFConsts {

Range RangeWithHysteresis(SpeedCategory category) {
  constexpr float Lowest = std::numeric_limits<float>::lowest();
  constexpr float Highest = std::numeric_limits<float>::max();
  switch (category) {
    case SpeedCategory::Stop: return {Lowest, idleDribbleSwitch + hysteresis};
    case SpeedCategory::Jog: return {idleDribbleSwitch - hysteresis, dribbleRunSwitch + hysteresis};
    case SpeedCategory::Run: return {dribbleRunSwitch - hysteresis, runSprintSwitch + hysteresis};
    case SpeedCategory::Sprint: return {runSprintSwitch - hysteresis, Highest};
    default: throw base::KeyNotFoundException();
  }
}

float GetVelocity(float distance, float currentTime, float dynamicRoleMindset, bool isUrgent) {
  const bool holdsBack = currentTime < 5 && dynamicRoleMindset > 0.8f;
  const float factor = holdsBack ? distanceToVelocityMultiplier / 2 : distanceToVelocityMultiplier;
  const float velocity = distance * factor * (isUrgent ? 1.2f : 1.0f);
  return velocity < sprintVelocity ? std::max(velocity, 0.0f) : sprintVelocity;
}

}  // namespace GFConsts

}  // namespace football
