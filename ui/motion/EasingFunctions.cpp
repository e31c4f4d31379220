/*
 * Supplies the curves that turn a movement's progress into how far it has come. An EasingFunction
 * stores one form, in, and Out, InOut and OutIn compute theirs from it by mirroring it and halving
 * the time. AndBack wraps an easing so that it returns to its start. NoNo, RotateNoNo and
 * BallisticCurve are plain functions with ranges of their own.
 */
#include "ui/motion/EasingFunctions.h"

#include <array>
#include <cmath>
#include <numbers>

namespace ui {
namespace {

constexpr double Pi = std::numbers::pi;

float Sine(float t) { return float(1 - std::cos(double(t) * Pi / 2)); }
bool IsAtAnEnd(float t) { return t < 0.0001f || t > 0.9999f; }
// The power alone would give about 0.001 at 0, so near the ends t itself is returned.
float Expo(float t) { return IsAtAnEnd(t) ? t : std::pow(2.0f, 10 * (t - 1)); }

// A sine under a growing power of two: it swings below 0 on the way, to -0.0625 at 0.5, and still
// lands on 1.
float Elastic(float t) {
  if (IsAtAnEnd(t)) return t;
  return float(-std::pow(2.0, 8.0 * (t - 1)) * std::sin((30.0 * (t - 1) - 7.5) * Pi / 15));
}

// Four parabolas describe the bounces in reversed time, and 1 minus their height turns the landing
// into a start. At t 0.5 the second arc gives about 0.766, so the result is about 0.234.
float Bounce(float t) {
  const float u = 1 - t;
  const auto arc = [u](float middle, float height) { return 7.5625f * (u - middle) * (u - middle) + height; };
  if (u < 0.363636f) return 1 - arc(0, 0);
  if (u < 0.727272f) return 1 - arc(0.545454f, 0.75f);
  if (u < 0.90909f) return 1 - arc(0.818181f, 0.9375f);
  return 1 - arc(0.9545454f, 0.984375f);
}

}  // namespace

constinit const EasingFunction EasingFunctions::Linear = {"Linear", [](float t) { return t; }};
// A plain Sine would name the member itself here, so ui:: picks the function above.
constinit const EasingFunction EasingFunctions::Sine = {"Sine", ui::Sine};
constinit const EasingFunction EasingFunctions::Quadratic = {"Quadratic", [](float t) { return t * t; }};
constinit const EasingFunction EasingFunctions::SquareRoot = {"SquareRoot", [](float t) { return std::sqrt(t); }};
constinit const EasingFunction EasingFunctions::Cubic = {"Cubic", [](float t) { return t * t * t; }};
constinit const EasingFunction EasingFunctions::Quartic = {"Quartic", [](float t) { return t * t * t * t; }};
constinit const EasingFunction EasingFunctions::Quintic = {"Quintic", [](float t) { return t * t * t * t * t; }};
constinit const EasingFunction EasingFunctions::Expo = {"Expo", ui::Expo};
constinit const EasingFunction EasingFunctions::Elastic = {"Elastic", ui::Elastic};
constinit const EasingFunction EasingFunctions::Bounce = {"Bounce", ui::Bounce};
// Draws back before it goes: about -0.088 at 0.5, then 1 at 1.
constinit const EasingFunction EasingFunctions::Back = {"Back",
                                                        [](float t) { return t * t * (2.70158f * t - 1.70158f); }};

std::span<const EasingFunction> EasingFunctions::AllFunctions() {
  static const std::array All = {Linear, Sine, Quadratic, Cubic, Quartic, Quintic, Expo, Elastic, Bounce, Back};
  return All;
}

// Captures the pointer rather than this, so that the Easing may outlive its EasingFunction.
// Quadratic at 0.25 gives 1 - 0.75 * 0.75 = 0.4375.
Easing EasingFunction::Out() const {
  return [in = in](float t) { return 1 - in(1 - t); };
}

// Quadratic at 0.75 takes the second branch: (1 - 0.25 + 1) / 2 = 0.875.
Easing EasingFunction::InOut() const {
  return [in = in](float t) { return t < 0.5f ? in(2 * t) / 2 : (1 - in(2 - 2 * t) + 1) / 2; };
}

Easing EasingFunction::OutIn() const {
  return [in = in](float t) { return t < 0.5f ? (1 - in(1 - 2 * t)) / 2 : (in(2 * t - 1) + 1) / 2; };
}

// At 1 this asks for easing(0), so the result ends at 0 and not at 1.
Easing EasingFunction::AndBack(Easing easing) {
  return [easing = std::move(easing)](float t) { return easing(t < 0.5f ? 2 * t : 2 - 2 * t); };
}

// The peak of 2 comes at t 0.4 and the 0 at 0.8; from there u starts again and reaches 0.5 at t 1,
// which gives 1.
float EasingFunctions::NoNo(float t) {
  float u = 2.5f * t;
  if (u > 2) u -= 2;
  return u > 1 ? 2 * (2 - u) : 2 * u;
}

float EasingFunctions::RotateNoNo(float t) { return t < 1 ? t : t < 3 ? 2 - t : t - 4; }

float EasingFunctions::BallisticCurve(float t) {
  const float u = 2 * t - 1;
  return 1 - u * u;
}

}  // namespace ui
