#include "ui/motion/AnimationCurve.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/Exception.h"

namespace ui {
namespace {

constexpr float Infinity = std::numeric_limits<float>::infinity();

AnimationCurve Ramp(LoopMode mode) {
  auto curve = AnimationCurve::Linear(0, 0, 1, 10);
  curve.SetLoopMode(mode);
  return curve;
}

std::vector<float> Times(const AnimationCurve& curve) {
  std::vector<float> times;
  for (const auto& key : curve.Keys()) times.push_back(key.time);
  return times;
}

TEST(AnimationCurve, GoesOnAsItsLoopModeSays) {
  struct Case {
    LoopMode mode;
    float time, value;
  };
  using enum LoopMode;
  for (const Case& each : {Case{ClampForever, 3, 10},
                           {Once, 1.25f, 0},
                           {Loop, 1.25f, 2.5f},
                           {Loop, 7.5f, 5},
                           {PingPong, 1.25f, 7.5f},
                           {PingPong, 2.25f, 2.5f},
                           {PingPongOnce, 1.25f, 7.5f},
                           {PingPongOnce, 2.5f, 0}}) {
    EXPECT_NEAR(Ramp(each.mode).Evaluate(each.time), each.value, 1e-4f) << int(each.mode) << " at " << each.time;
    EXPECT_EQ(Ramp(each.mode).Evaluate(-1), 0);
  }
  EXPECT_EQ(AnimationCurve().Evaluate(5), 0);
  EXPECT_EQ(AnimationCurve({{.time = 1, .value = 3}}).Evaluate(5), 3);
}

TEST(AnimationCurve, FollowsSlopesWeightsAndSteps) {
  auto curve = AnimationCurve::EaseInOut(0, 0, 2, 8);
  EXPECT_FLOAT_EQ(curve.Evaluate(0.5f), 1.25f);

  // Weights of a third are what curves without them have.
  auto keys = curve.Keys();
  keys[0].outTangent = 6;
  const float plain = AnimationCurve(keys).Evaluate(0.7f);
  keys[0].weightedMode = WeightedMode::OutWeighted;
  EXPECT_NEAR(AnimationCurve(keys).Evaluate(0.7f), plain, 1e-4f);
  keys[0].outWeight = 0.9f;
  EXPECT_GT(AnimationCurve(keys).Evaluate(0.7f), plain + 0.1f);

  keys[0].outTangent = Infinity;
  EXPECT_EQ(AnimationCurve(keys).Evaluate(1.99f), 0);
  EXPECT_EQ(AnimationCurve(keys).Evaluate(2), 8);
}

TEST(AnimationCurve, KeepsItsKeysInOrderWhileTheyAreEdited) {
  using ::testing::ElementsAre;
  AnimationCurve curve = AnimationCurve::Linear(0, 0, 1, 10);
  EXPECT_EQ(curve.AddKeySmoothTangents({.time = 0.5f, .value = 10}), 1);
  EXPECT_FLOAT_EQ(curve.Keys()[1].inTangent, 10);  // between a slope of 20 and one of 0
  EXPECT_EQ(curve.AddKey({.time = 0.5f}), -1);
  EXPECT_EQ(curve.MoveKey(0, {.time = 0.75f}), 1);
  EXPECT_THAT(Times(curve), ElementsAre(0.5f, 0.75f, 1));
  EXPECT_EQ(curve.MoveKey(0, {.time = 1, .value = 4}), 0);  // taken: only the value changes
  EXPECT_THAT(Times(curve), ElementsAre(0.5f, 0.75f, 1));
  EXPECT_EQ(curve.Keys()[0].value, 4);
  EXPECT_EQ(curve.FindClosestIndex(0.6f), 0);
  curve.RemoveKey(1);
  try {
    curve.RemoveKey(2);
    ADD_FAILURE();
  } catch (const base::IndexOutOfRangeException& error) {
    EXPECT_EQ(error.Message(), "Can't remove key 2 when there are only 2 keys");
  }
}

}  // namespace
}  // namespace ui
