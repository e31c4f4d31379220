/*
 * Works out a curve's value at a time and edits its keys. Evaluate first brings a time past the
 * last key back into the curve by the loop mode, then finds the two keys around it by binary
 * search and interpolates between them. That search needs the keys sorted by time: AddKey and
 * MoveKey see to it, while SetKeys and the constructor take the keys as they come. Without weights
 * a segment is a Hermite curve; with them it is a Bezier curve in time as well as in value.
 */
#include "ui/motion/AnimationCurve.h"

#include <numbers>

#include "base/Describe.h"
#include "base/Exception.h"
#include "base/Text.h"

namespace ui {
namespace {

// The modes serve as bits: 1 is the weight in, 2 the weight out, and BothWeighted, 3, has both.
bool HasInWeight(const Keyframe& key) { return (int(key.weightedMode) & 1) != 0; }
bool HasOutWeight(const Keyframe& key) { return (int(key.weightedMode) & 2) != 0; }

// Moves a time by whole lengths into the range from begin up to, but without, end. With 1 to 2, a
// time of 2.5 becomes 1.5. The range must not be empty, as its length divides.
float Repeat(float time, float begin, float end) {
  const float length = end - begin;
  return time - length * std::floor((time - begin) / length);
}

// Repeats over twice the length and mirrors the second half. With 1 to 3, a time of 4 lies 1 past
// the end and so gives 2, and 5 is back at 1.
float PingPong(float time, float begin, float end) {
  const float length = end - begin;
  return length - std::abs(Repeat(time, begin, begin + 2 * length) - begin - length) + begin;
}

// The slopes m0 and m1 are per whole segment, not per second, so callers multiply them by its
// length first.
float Hermite(float t, float p0, float m0, float m1, float p1) {
  const float t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * p0 + (t3 - 2 * t2 + t) * m0 + (t3 - t2) * m1 + (3 * t2 - 2 * t3) * p1;
}

float Bezier(float t, float p0, float p1, float p2, float p3) {
  const float s = 1 - t;
  return s * s * s * p0 + 3 * t * s * s * p1 + 3 * t * t * s * p2 + t * t * t * p3;
}

// Where a curve's time axis, a Bezier through 0, w1, w2 and 1, is at the given part of the way. It only rises for
// weights up to 1, so halving finds it; heavier ones may fold it, and then one of the places is found.
float BezierExtractU(float x, float w1, float w2) {
  float low = 0, high = 1;
  // After 24 halvings the range is 2^-24 wide, about as fine as a float near 1 can tell apart.
  for (int i = 0; i < 24; ++i) {
    const float middle = (low + high) / 2;
    (Bezier(middle, 0, w1, w2, 1) < x ? low : high) = middle;
  }
  return (low + high) / 2;
}

float Interpolate(const Keyframe& left, const Keyframe& right, float time) {
  const float length = right.time - left.time;
  // This also keeps the division below from a length of 0, and infinite slopes out of the
  // formulas, where they could give NaN.
  if (length <= 0 || std::isinf(left.outTangent) || std::isinf(right.inTangent)) return left.value;
  const float part = (time - left.time) / length;
  // Slopes are per second, but the part runs from 0 to 1. A slope of 2 over a segment of 0.5
  // seconds rises by 1.
  const float out = length * left.outTangent, in = length * right.inTangent;
  // With both weights at a third, the Bezier's time axis is a straight line and its values are
  // those of this Hermite form, so the search for the place can be spared.
  if (!HasOutWeight(left) && !HasInWeight(right)) return Hermite(part, left.value, out, in, right.value);

  const float w1 = HasOutWeight(left) ? left.outWeight : Keyframe::DefaultWeight;
  const float w2 = HasInWeight(right) ? right.inWeight : Keyframe::DefaultWeight;
  // The weight in counts back from the right key, so its point on the time axis is at 1 - w2: a
  // third puts it at two thirds. The values of the two inner points lie on the slopes at those
  // same distances.
  return Bezier(BezierExtractU(part, w1, 1 - w2), left.value, left.value + out * w1, right.value - in * w2,
                right.value);
}

float Slope(const Keyframe& from, const Keyframe& to) {
  const float length = to.time - from.time;
  // Keys closer than this count as level, since dividing by such a small time would give a huge or
  // infinite slope.
  return std::abs(length) > AnimationCurve::TimeEpsilon ? (to.value - from.value) / length : 0;
}

AnimationCurve Between(float timeStart, float valueStart, float timeEnd, float valueEnd, float slope) {
  constexpr float Weight = Keyframe::DefaultWeight;
  const Keyframe start = {.time = timeStart, .value = valueStart, .inWeight = Weight, .outWeight = Weight};
  // Linear divides by the difference of these times, so at equal times its slope isn't finite. It
  // is dropped here before a key gets it.
  if (timeStart == timeEnd) return AnimationCurve({start});
  AnimationCurve curve({start, start});
  auto keys = curve.Keys();
  // Only the slopes that face each other matter between two keys; the outer ones stay 0.
  keys[0].outTangent = keys[1].inTangent = slope;
  keys[1].time = timeEnd;
  keys[1].value = valueEnd;
  curve.SetKeys(std::move(keys));
  return curve;
}

}  // namespace

void Describe(base::Description<Keyframe>& type) {
  type.Name("Keyframe").Field<&Keyframe::time>("Time").Field<&Keyframe::value>("Value");
  type.Field<&Keyframe::inTangent>("InTangent").Field<&Keyframe::outTangent>("OutTangent");
  type.Field<&Keyframe::weightedMode>("WeightedMode");
  type.Field<&Keyframe::inWeight>("InWeight").Field<&Keyframe::outWeight>("OutWeight");
}

void Describe(base::Description<AnimationCurve>& type) {
  type.Name("AnimationCurve").Property<&AnimationCurve::LoopMode, &AnimationCurve::SetLoopMode>("LoopMode");
  // The keys are stored in the order of the file, so it must list them by time.
  type.Property<&AnimationCurve::Keys, &AnimationCurve::SetKeys>("Keys");
}

AnimationCurve AnimationCurve::Linear(float timeStart, float valueStart, float timeEnd, float valueEnd) {
  return Between(timeStart, valueStart, timeEnd, valueEnd, (valueEnd - valueStart) / (timeEnd - timeStart));
}
AnimationCurve AnimationCurve::EaseInOut(float timeStart, float valueStart, float timeEnd, float valueEnd) {
  // Flat at both keys, the curve starts and ends slowly: from 0 to 1 it is at about 0.16 after a
  // quarter of the time, and at 0.5 after half.
  return Between(timeStart, valueStart, timeEnd, valueEnd, 0);
}
AnimationCurve AnimationCurve::Constant(float timeStart, float timeEnd, float value) {
  return EaseInOut(timeStart, value, timeEnd, value);
}

float AnimationCurve::WrapTime(float time) const {
  const float begin = StartTime(), end = EndTime();
  // A time before the first key passes unchanged, as Evaluate deals with it earlier. The end
  // itself does wrap: there, Loop is already back at the first key. Equal ends leave no length to
  // repeat.
  if (time < end || begin == end) return time;
  switch (loopMode) {
    case ui::LoopMode::Once: return begin;
    case ui::LoopMode::Loop: return Repeat(time, begin, end);
    // The way back takes as long as the way there. With keys from 1 to 3 it is over at 5, and from
    // then on the first value stays.
    case ui::LoopMode::PingPongOnce: return time > 2 * end - begin ? begin : PingPong(time, begin, end);
    case ui::LoopMode::PingPong: return PingPong(time, begin, end);
    default: return end;
  }
}

float AnimationCurve::Evaluate(float time) const {
  if (keys.empty()) return 0;
  if (time < StartTime()) return keys.front().value;
  const float wrapped = WrapTime(time);
  // The first key that is later than the time, so a key exactly at it becomes the left one of the
  // segment.
  const auto right =
      std::upper_bound(keys.begin(), keys.end(), wrapped, [](float t, const Keyframe& key) { return t < key.time; });
  if (right == keys.end()) return keys.back().value;
  // Keeps right[-1] below inside the keys.
  if (right == keys.begin()) return keys.front().value;
  const float value = Interpolate(right[-1], *right, wrapped);
  // Interpolate has already dealt with infinite slopes, so infinity has another cause here, such
  // as a key's value.
  if (std::isinf(value))
    throw base::Exception("Got infinity value when evaluating curve for time " + base::ToText(wrapped));
  return value;
}

int AnimationCurve::FindIndexOnOrAfter(float time) const {
  // With keys at 0, 1 and 2, a time of 1 gives 1, 1.5 gives 2, and 3 gives 3, which is no key.
  const auto found =
      std::lower_bound(keys.begin(), keys.end(), time, [](const Keyframe& key, float t) { return key.time < t; });
  return int(found - keys.begin());
}

int AnimationCurve::FindClosestIndex(float time) const {
  const int after = FindIndexOnOrAfter(time);
  if (after == 0) return keys.empty() ? -1 : 0;
  // The count has to be compared first, because past the last key there is no later one to measure
  // to.
  const bool isBeforeCloser =
      after == Count() || time - keys[size_t(after) - 1].time <= keys[size_t(after)].time - time;
  return isBeforeCloser ? after - 1 : after;
}

int AnimationCurve::AddKey(const Keyframe& key) {
  const int index = FindIndexOnOrAfter(key.time);
  // Only an exactly equal time is refused here; MoveKey is stricter and goes by TimeEpsilon.
  if (index < Count() && keys[size_t(index)].time == key.time) return -1;
  keys.insert(keys.begin() + index, key);
  return index;
}

int AnimationCurve::AddKeySmoothTangents(const Keyframe& key) {
  const int index = AddKey(key);
  if (index < 0) return -1;
  // The neighbours' slopes depend on the new key too, so their old ones are overwritten. At either
  // end this asks for a key that doesn't exist, which RecalculateSplineSlope ignores.
  for (int each = index - 1; each <= index + 1; ++each) RecalculateSplineSlope(each);
  return index;
}

bool AnimationCurve::IsTakenByOther(int index, float time) const {
  for (int i = 0; i < Count(); ++i)
    if (i != index && std::abs(keys[size_t(i)].time - time) <= TimeEpsilon) return true;
  return false;
}

int AnimationCurve::MoveKey(int index, const Keyframe& key) {
  // An index outside the keys throws here, before anything changes.
  Keyframe& old = keys.at(size_t(index));
  if (IsTakenByOther(index, key.time)) {
    const float time = old.time;
    old = key;
    old.time = time;
    return index;
  }
  // The key goes out before it is added again, so the index returned counts without its old place.
  // With keys at 0, 1 and 2, moving the first to 1.5 gives 1. AddKey can't refuse, since the check
  // above covers equal times.
  keys.erase(keys.begin() + index);
  return AddKey(key);
}

void AnimationCurve::RemoveKey(int index) {
  // Without keys the index isn't looked at.
  if (keys.empty()) return;
  if (index < 0 || index >= Count())
    throw base::IndexOutOfRangeException("Can't remove key " + std::to_string(index) + " when there are only " +
                                         std::to_string(Count()) + " keys");
  keys.erase(keys.begin() + index);
}

void AnimationCurve::RecalculateSplineSlope(int key, float bias) {
  if (key < 0 || key >= Count() || Count() < 2) return;
  auto* at = &keys[size_t(key)];
  const bool isFirst = key == 0, isLast = key == Count() - 1;
  // A key at either end has one neighbour, whose slope then serves for both sides.
  const float before = isFirst ? Slope(at[0], at[1]) : Slope(at[-1], at[0]);
  const float after = isLast ? before : Slope(at[0], at[1]);
  // A bias of 1 takes only the slope before, -1 only the one after, and 0 their mean. Slopes of 2
  // and 4 give 3, and with a bias of 0.5 they give 2.5.
  at->inTangent = at->outTangent = (1 + bias) / 2 * before + (1 - bias) / 2 * after;
  if (!isFirst) at->inWeight = Keyframe::DefaultWeight;
  if (!isLast) at->outWeight = Keyframe::DefaultWeight;
}

}  // namespace ui
