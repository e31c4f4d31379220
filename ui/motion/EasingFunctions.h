#pragma once

#include <span>
#include <string_view>

#include "base/Callback.h"

namespace ui {

// From the progress of a movement, 0 to 1, to how far it has come: 0 at 0, and 1 at 1.
using Easing = base::Callback<float(float)>;

// A named curve. It starts slowly, or whatever its name says; the other forms are made from it.
struct EasingFunction {
  std::string_view name;
  float (*in)(float) = nullptr;

  operator Easing() const { return in; }
  Easing In() const { return in; }
  Easing Out() const;    // turned round: it ends as In begins
  Easing InOut() const;  // In, then Out, each in half the time
  Easing OutIn() const;

  static Easing AndBack(Easing easing);  // there in the first half, and back the same way
  Easing InAndBack() const { return AndBack(In()); }
  Easing OutAndBack() const { return AndBack(Out()); }
  Easing InOutAndBack() const { return AndBack(InOut()); }
  Easing OutInAndBack() const { return AndBack(OutIn()); }
};

struct EasingFunctions {
  static const EasingFunction Linear, Sine, Quadratic, SquareRoot, Cubic, Quartic, Quintic, Expo, Elastic, Bounce, Back;
  static std::span<const EasingFunction> AllFunctions();  // without SquareRoot

  static float NoNo(float t);            // shakes a head: up to 2, down to 0, and on to 1
  static float RotateNoNo(float t);      // 0, 1, -1, 0, while t goes from 0 to 4
  static float BallisticCurve(float t);  // up to 1 at half the time, and down again
};

}  // namespace ui
