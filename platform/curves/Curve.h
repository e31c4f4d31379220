#pragma once

#include <array>
#include <vector>

#include "base/EnumNames.h"

namespace base {
template <class Class>
class Description;
}

namespace platform {

// A value over time, as designers draw it: keys, joined by cubic curves that leave and reach each key in its slopes.
struct Curve {
  enum class Wrap { Clamp, Loop, PingPong };  // what goes on before the first key and after the last

  struct Key {
    float time = 0;
    float value = 0;
    float inSlope = 0;   // value a second, as it arrives
    float outSlope = 0;  // as it leaves; an infinite slope on either side holds the earlier key's value until the later
  };

  std::vector<Key> keys;  // by time
  Wrap before = Wrap::Clamp;
  Wrap after = Wrap::Clamp;

  static Curve Constant(float value) { return {{{0, value}}}; }
  static Curve Linear(float startTime, float startValue, float endTime, float endValue);
  static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue);
  // Through all points, with the slopes that make it smooth.
  static Curve Smooth(std::vector<Key> points);

  float Evaluate(float time) const;  // 0 without keys
  float Duration() const;            // from the first key to the last
};

constexpr auto EnumNames(Curve::Wrap) {
  return std::to_array<base::EnumName<Curve::Wrap>>(
      {{Curve::Wrap::Clamp, "Clamp"}, {Curve::Wrap::Loop, "Loop"}, {Curve::Wrap::PingPong, "PingPong"}});
}
void Describe(base::Description<Curve::Key>& type);
void Describe(base::Description<Curve>& type);

}  // namespace platform
