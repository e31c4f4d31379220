#pragma once

#include <vector>

#include "base/EnumNames.h"

namespace base {
template <class Class>
class Description;
}

namespace ui {

// Which tangents have a weight of their own. The others have a third.
enum class WeightedMode : int32_t { NotWeighted, InWeighted, OutWeighted, BothWeighted };
// What a curve gives after its last key. Before its first key it always has the first one's value.
enum class LoopMode : int32_t { ClampForever, Once, Loop, PingPongOnce, PingPong };

// A point of a curve, the slopes with which the curve reaches and leaves it, and how far those slopes reach, as parts
// of the time to the next key. A segment with an infinite slope holds the value of its first key.
struct Keyframe {
  static constexpr float DefaultWeight = 1.0f / 3;

  float time = 0, value = 0;
  float inTangent = 0, outTangent = 0;
  ui::WeightedMode weightedMode = ui::WeightedMode::NotWeighted;
  float inWeight = 0, outWeight = 0;

  friend bool operator==(const Keyframe&, const Keyframe&) = default;
};

// A value over the seconds of an animation, as designers draw it in the files of animations.
class AnimationCurve {
 public:
  static constexpr float TimeEpsilon = 0.00001f;

  AnimationCurve() = default;
  explicit AnimationCurve(std::vector<Keyframe> keys) : keys(std::move(keys)) {}

  // Between two keys; at equal times there is only the first.
  static AnimationCurve Linear(float timeStart, float valueStart, float timeEnd, float valueEnd);
  static AnimationCurve EaseInOut(float timeStart, float valueStart, float timeEnd, float valueEnd);
  static AnimationCurve Constant(float timeStart, float timeEnd, float value);

  float Evaluate(float time) const;  // 0 without keys

  ui::LoopMode LoopMode() const { return loopMode; }
  void SetLoopMode(ui::LoopMode value) { loopMode = value; }
  const std::vector<Keyframe>& Keys() const { return keys; }
  void SetKeys(std::vector<Keyframe> value) { keys = std::move(value); }  // by time
  int Count() const { return int(keys.size()); }
  float StartTime() const { return keys.empty() ? 0 : keys.front().time; }
  float EndTime() const { return keys.empty() ? 0 : keys.back().time; }
  float TotalTime() const { return EndTime() - StartTime(); }

  // Editing keeps the keys sorted. Each gives the key's index.
  int AddKey(const Keyframe& key);                // -1, and no change, where there is one at that time
  int AddKeySmoothTangents(const Keyframe& key);  // with slopes that lead smoothly through it and its neighbours
  int MoveKey(int index, const Keyframe& key);    // it keeps its time where another key is in the way
  void RemoveKey(int index);                      // throws outside the keys
  void RecalculateSplineSlope(int key, float bias = 0);

  int FindIndexOnOrAfter(float time) const;  // the count when there is none
  int FindClosestIndex(float time) const;    // the earlier of two; -1 without keys

 private:
  float WrapTime(float time) const;
  bool IsTakenByOther(int index, float time) const;

  std::vector<Keyframe> keys;
  ui::LoopMode loopMode = ui::LoopMode::ClampForever;
};

constexpr auto EnumNames(WeightedMode) {
  using enum WeightedMode;
  return std::to_array<base::EnumName<WeightedMode>>({{NotWeighted, "NotWeighted"},
                                                      {InWeighted, "InWeighted"},
                                                      {OutWeighted, "OutWeighted"},
                                                      {BothWeighted, "BothWeighted"}});
}
constexpr auto EnumNames(LoopMode) {
  using enum LoopMode;
  return std::to_array<base::EnumName<LoopMode>>({{ClampForever, "ClampForever"},
                                                  {Once, "Once"},
                                                  {Loop, "Loop"},
                                                  {PingPongOnce, "PingPongOnce"},
                                                  {PingPong, "PingPong"}});
}
void Describe(base::Description<Keyframe>& type);
void Describe(base::Description<AnimationCurve>& type);

}  // namespace ui
