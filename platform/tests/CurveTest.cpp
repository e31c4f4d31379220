#include "platform/curves/Curve.h"

#include <gtest/gtest.h>

#include <limits>

#include "platform/curves/Gradient.h"

namespace platform {
namespace {

TEST(Curve, RunsThroughItsKeysInTheirSlopes) {
  const float infinite = std::numeric_limits<float>::infinity();
  const Curve ease = Curve::EaseInOut(0, 0, 2, 10);
  const Curve steps = {{{0, 1, 0, infinite}, {1, 5, infinite, 0}}};
  const Curve overshoot = {{{0, 0, 0, 4}, {1, 0, 0, 0}}};
  const Curve smooth = Curve::Smooth({{0, 0}, {1, 1}, {2, 0}});
  struct Case {
    Curve curve;
    float time, value;
  } cases[] = {
      {{}, 3, 0},
      {Curve::Constant(7), -1, 7},
      {Curve::Linear(1, 10, 3, 20), 1.5f, 12.5f},
      {ease, 0.5f, 1.5625f},  // 10 (3 t² - 2 t³)
      {ease, -9, 0},
      {ease, 9, 10},
      {steps, 0.999f, 1},
      {steps, 1, 5},
      {overshoot, 0.5f, 0.5f},  // 4 (t³ - 2 t² + t)
      {smooth, 1, 1},
      {smooth, 0.5f, 0.625f},
  };
  for (const auto& [curve, time, value] : cases) EXPECT_FLOAT_EQ(curve.Evaluate(time), value) << "at " << time;
}

TEST(Curve, GoesOnBeyondItsEndsAsItsWrapSays) {
  Curve curve = Curve::Linear(1, 0, 3, 20);
  curve.before = Curve::Wrap::PingPong;
  curve.after = Curve::Wrap::Loop;
  for (const auto& [time, value] :
       std::vector<std::pair<float, float>>{{3, 20}, {3.5f, 5}, {5.5f, 5}, {0.5f, 5}, {-1, 20}, {-1.5f, 15}, {-3, 0}})
    EXPECT_FLOAT_EQ(curve.Evaluate(time), value) << "at " << time;
}

TEST(Gradient, MixesColoursAndOpacityBetweenTheirOwnKeys) {
  const base::Color red = {1, 0, 0, 0.3f};
  const base::Color blue = {0, 0, 1, 0.3f};
  Gradient gradient{.colors = {{red, 0.2f}, {blue, 0.6f}}, .alphas = {{0, 0}, {1, 1}}};
  EXPECT_EQ(gradient.Evaluate(0), (base::Color{1, 0, 0, 0}));
  EXPECT_EQ(gradient.Evaluate(0.5f).a, 0.5f);
  EXPECT_FLOAT_EQ(gradient.Evaluate(0.5f).b, 0.75f);
  EXPECT_EQ(gradient.Evaluate(2), (base::Color{0, 0, 1, 1}));
  EXPECT_EQ(Gradient().Evaluate(0.5f), (base::Color{1, 1, 1, 1}));

  gradient.mode = Gradient::Mode::Fixed;
  EXPECT_EQ(gradient.Evaluate(0.3f), (base::Color{0, 0, 1, 1}));
}

}  // namespace
}  // namespace platform
