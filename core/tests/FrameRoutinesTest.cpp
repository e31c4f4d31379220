#include "core/FrameRoutines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/tests/TestWorld.h"
#include "platform/curves/Curve.h"

namespace core {
namespace {

using testing::ElementsAre;

struct FrameRoutinesTest : testing::Test {
  FrameRoutinesTest() { world.Frame(0.125f); }

  std::vector<float> Run(base::Routine routine, float frame = 0.125f) {
    seen.clear();
    HostraProxy::StartFrameRoutine(routine);
    for (int i = 0; routine.IsRunning() && i < 99; ++i) world.Frame(frame);
    return seen;
  }
  base::Routine Count(int steps) {
    for (int i = 1; i <= steps; ++i) {
      seen.push_back(float(i));
      co_await base::NextFrame();
    }
  }

  TestWorld world;
  std::vector<float> seen;
  const base::Callback<void(float)> see = [this](float value) { seen.push_back(value); };
};

TEST_F(FrameRoutinesTest, AnimatesFromTheStartToTheVeryEnd) {
  EXPECT_THAT(Run(AnimationFrameRoutine(see, 0.5f)), ElementsAre(0, 0.25f, 0.5f, 0.75f, 1));
  EXPECT_THAT(Run(AnimationFrameRoutine(see, 0.3f, [](float t) { return 2 * t; }), 0.25f).back(), 2);
  EXPECT_THAT(Run(AnimationFrameRoutine(see, 0)), ElementsAre(1));
  EXPECT_THAT(Run(AnimationFrameRoutine(see, platform::Curve::Linear(0, 10, 0.25f, 20))), ElementsAre(10, 15, 20));

  platform::Time().SetScale(0.5f);
  world.Frame(0.125f);
  EXPECT_EQ(Run(AnimationFrameRoutine(see, 0.5f)).size(), 9u);
  EXPECT_EQ(Run(AnimationFrameRoutine(see, 0.5f, nullptr, true)).size(), 5u);
}

TEST_F(FrameRoutinesTest, GivesUpAfterATime) {
  const auto timeout = [this] { seen.push_back(-1); };
  EXPECT_THAT(Run(OrTimeout(Count(2), 1, timeout)), ElementsAre(1, 2));
  EXPECT_THAT(Run(OrTimeout(Count(9), 0.25f, timeout)), ElementsAre(1, 2, -1));
  EXPECT_THAT(Run(OrTimeout(Count(9), 0, timeout)), ElementsAre(-1));
}

TEST_F(FrameRoutinesTest, WaitsForTimeAndForOthers) {
  FrameRoutineSemaphore semaphore;
  const auto waiter = [](auto& see, FrameRoutineSemaphore semaphore) -> base::Routine {
    co_await Wait(0.25f);
    see(1);
    co_await semaphore.WaitFor(2);
    see(2);
  };
  const auto routine = HostraProxy::StartFrameRoutine(waiter(see, semaphore));
  world.Frame(0.125f);
  EXPECT_THAT(seen, ElementsAre());
  world.Frame(0.125f);
  EXPECT_THAT(seen, ElementsAre(1));
  semaphore.Notify();
  world.Frame();
  EXPECT_TRUE(routine.IsRunning());
  semaphore.Notify();
  world.Frame();
  EXPECT_THAT(seen, ElementsAre(1, 2));
}

}  // namespace
}  // namespace core
