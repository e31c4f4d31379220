/*
 * Evaluates curves and builds the usual shapes of them. Evaluate first brings the time into the
 * range of the keys, then searches for the two keys around it and joins them with a cubic. The
 * search relies on keys in order of time; nothing here sorts them.
 */
#include "platform/curves/Curve.h"

#include <algorithm>
#include <cmath>

#include "base/Describe.h"
#include "base/math/Scalar.h"

namespace platform {
namespace {

// Two keys at the same time count as flat, which avoids a division by 0.
float Slope(const Curve::Key& from, const Curve::Key& to) {
  return to.time == from.time ? 0 : (to.value - from.value) / (to.time - from.time);
}

// The slopes are per second while t runs from 0 to 1, hence the factor `length`. From 0 at time 0
// to 10 at time 2, both slopes flat, time 0.5 gives t = 0.25 and 0.15625 * 10 = 1.5625.
float Between(const Curve::Key& from, const Curve::Key& to, float time) {
  // Has to come first: an infinite slope times 0 would give no number.
  if (std::isinf(from.outSlope) || std::isinf(to.inSlope)) return from.value;

  const float length = to.time - from.time;
  const float t = (time - from.time) / length;
  const float t2 = t * t;
  const float t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * from.value + (t3 - 2 * t2 + t) * from.outSlope * length +
         (3 * t2 - 2 * t3) * to.value + (t3 - t2) * to.inSlope * length;
}

// For keys from 0 to 2 and a time of 2.5, Clamp gives 2, Loop 0.5 and PingPong 1.5. Without any
// length there is nothing to repeat, so that always clamps.
float WrapInto(float time, float start, float length, Curve::Wrap wrap) {
  if (wrap == Curve::Wrap::Clamp || length <= 0) return std::clamp(time, start, start + length);
  if (wrap == Curve::Wrap::Loop) return start + base::Repeat(time - start, length);
  return start + length - std::abs(base::Repeat(time - start, 2 * length) - length);
}

}  // namespace

Curve Curve::Linear(float startTime, float startValue, float endTime, float endValue) {
  Curve curve{{{startTime, startValue}, {endTime, endValue}}};
  curve.keys[0].outSlope = curve.keys[1].inSlope = Slope(curve.keys[0], curve.keys[1]);
  return curve;
}

Curve Curve::EaseInOut(float startTime, float startValue, float endTime, float endValue) {
  // The slopes stay 0, so the curve leaves and arrives flat.
  return {{{startTime, startValue}, {endTime, endValue}}};
}

// Each slope is the mean of those to both neighbours; the first and last key have only one. Values
// 0, 2, 2 at times 0, 1, 2 get the slopes 2, 1, 0. A single key is compared with itself and gets
// 0.
Curve Curve::Smooth(std::vector<Key> keys) {
  for (size_t i = 0; i < keys.size(); ++i) {
    const float in = i > 0 ? Slope(keys[i - 1], keys[i]) : Slope(keys[i], keys[std::min(i + 1, keys.size() - 1)]);
    const float out = i + 1 < keys.size() ? Slope(keys[i], keys[i + 1]) : in;
    keys[i].inSlope = keys[i].outSlope = (in + out) / 2;
  }
  return {std::move(keys)};
}

float Curve::Evaluate(float time) const {
  if (keys.empty()) return 0;
  const float start = keys.front().time;
  const float end = keys.back().time;
  if (time < start) time = WrapInto(time, start, end - start, before);
  // Exactly at the last key nothing wraps, so a loop still gives the last value there.
  if (time > end) time = WrapInto(time, start, end - start, after);

  // Finds the first key later than `time`. Where several keys share a time, the last of them
  // counts from there on, which makes a jump, and Between never gets two keys without a distance.
  const auto next =
      std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& key) { return t < key.time; });
  if (next == keys.begin()) return keys.front().value;
  if (next == keys.end()) return keys.back().value;
  return Between(next[-1], *next, time);
}

float Curve::Duration() const { return keys.empty() ? 0 : keys.back().time - keys.front().time; }

void Describe(base::Description<Curve::Key>& type) {
  type.Name("CurveKey");
  type.Field<&Curve::Key::time>("time").Field<&Curve::Key::value>("value");
  type.Field<&Curve::Key::inSlope>("inSlope").Field<&Curve::Key::outSlope>("outSlope");
}

void Describe(base::Description<Curve>& type) {
  type.Name("Curve").Field<&Curve::keys>("keys").Field<&Curve::before>("before").Field<&Curve::after>("after");
}

}  // namespace platform
