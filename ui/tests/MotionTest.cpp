#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/tests/TestWorld.h"
#include "ui/motion/Animation.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;

TEST(EasingFunctions, StartAtZeroAndEndAtOne) {
  for (const auto& function : EasingFunctions::AllFunctions()) {
    SCOPED_TRACE(function.name);
    for (const Easing& easing : {function.In(), function.Out(), function.InOut(), function.OutIn()}) {
      EXPECT_NEAR(easing(0), 0, 1e-4f);
      EXPECT_NEAR(easing(1), 1, 1e-4f);
      for (float t = 0; t < 1; t += 0.01f) EXPECT_NEAR(easing(t), easing(t + 0.01f), 0.2f);  // without jumps
    }
    EXPECT_NEAR(function.InAndBack()(0.5f), 1, 1e-4f);
    EXPECT_NEAR(function.InAndBack()(1), 0, 1e-4f);
  }
  EXPECT_FLOAT_EQ(EasingFunctions::Quadratic.Out()(0.5f), 0.75f);
}

TEST(EasingFunctions, HaveTheirShapes) {
  struct Case {
    Easing easing;
    float t, value;
  };
  const Case cases[] = {
      {EasingFunctions::Sine, 0.5f, 0.292893f},
      {EasingFunctions::Quintic, 0.5f, 0.03125f},
      {EasingFunctions::Expo, 0.5f, 0.03125f},
      {EasingFunctions::Elastic, 0.5f, -0.0625f},
      {EasingFunctions::Bounce, 0.5f, 0.234375f},
      {EasingFunctions::Back, 0.42f, -0.1f},
      {EasingFunctions::SquareRoot, 0.25f, 0.5f},
      {&EasingFunctions::NoNo, 0.4f, 2},
      {&EasingFunctions::NoNo, 0.8f, 0},
      {&EasingFunctions::RotateNoNo, 3, -1},
      {&EasingFunctions::BallisticCurve, 0.25f, 0.75f},
  };
  for (const Case& each : cases) EXPECT_NEAR(each.easing(each.t), each.value, 2e-3f) << &each - cases;
}

class AnimationTest : public ::testing::Test {
 protected:
  AnimationTest() {
    QvAnimator::Init();
    tween->duration = 1;
    tween->onProgress = [this](float value) { story.push_back(std::to_string(int(std::lround(value * 100)))); };
    tween->OnStart() += [this] { story.push_back("start"); };
    tween->OnFinish() += [this] { story.push_back("finish"); };
  }

  std::vector<std::string> Play(int frames) {  // of a quarter of a second
    for (int i = 0; i < frames; ++i) world.Frame(0.25f);
    return std::exchange(story, {});
  }

  core::TestWorld world;
  std::shared_ptr<Animation> tween = std::make_shared<Animation>();
  std::vector<std::string> story;
};

TEST_F(AnimationTest, RunsForwardsAndBackwards) {
  tween->Start();
  EXPECT_THAT(Play(6), ElementsAre("0", "start", "25", "50", "75", "100", "finish"));
  tween->Start(-2);
  EXPECT_THAT(Play(3), ElementsAre("100", "start", "50", "0", "finish"));
}

TEST_F(AnimationTest, WaitsRepeatsAndEndsOnTheWay) {
  tween->delay = 0.375f;
  tween->repeatCount = 1.5f;
  tween->Start(2);
  EXPECT_THAT(Play(6), ElementsAre("start", "25", "75", "25", "50", "finish"));
  EXPECT_EQ(tween->CurrentIterationCount(), 1);
  EXPECT_EQ(tween->State(), Animation::AnimationState::Stopped);
}

TEST_F(AnimationTest, HurriesWithAllOthersUntilNoneIsLeft) {
  tween->Start();
  QvAnimator::FinishAllAnimationsWithScale(4);
  EXPECT_THAT(Play(1), ElementsAre("0", "start", "100", "finish"));
  tween->Start();
  EXPECT_THAT(Play(1), ElementsAre("0", "start", "25"));
}

TEST_F(AnimationTest, GoesOnFromWhereItWasStopped) {
  tween->Start();
  Play(2);
  tween->Stop();
  EXPECT_THAT(Play(2), ElementsAre());
  tween->Play();
  tween->Play(-1);  // plays already
  EXPECT_THAT(Play(1), ElementsAre("75"));
  tween->Finish();
  EXPECT_THAT(Play(2), ElementsAre("100", "finish"));
}

TEST_F(AnimationTest, SurvivesItsCallbacks) {
  tween->onProgress = [this](float value) {
    if (value == 0.5f) tween = nullptr;  // the last that held it
    throw base::Exception("callback");
  };
  tween->Start();
  Play(6);
  const auto log = world.log.Take();
  ASSERT_EQ(log.size(), 5u);
  EXPECT_THAT(::testing::PrintToString(log), HasSubstr("Original caller: MotionTest.TestBody:"));
}

}  // namespace
}  // namespace ui
