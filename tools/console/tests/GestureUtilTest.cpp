/*
 * Checks the circle gesture by posting touches on a circle to a host without a window, with a
 * frame run after each touch so that the gesture sees them one by one.
 */
#include "tools/console/GestureUtil.h"

#include <gtest/gtest.h>

#include <cmath>

#include "platform/hosts/HeadlessHost.h"

namespace tools {
namespace {

struct GestureUtilTest : testing::Test {
  // Whether the gesture was done at any moment. Turns may be a part of a circle.
  bool Draw(float turns, bool lifts) {
    bool isDone = false;
    const auto touch = [&](platform::TouchPhase phase, float turn) {
      const float angle = turn * 6.2831853f;
      platform::Input().Post(
          platform::InputState::TouchChange{0, phase, {500 + 300 * std::cos(angle), 900 + 300 * std::sin(angle)}});
      host.RunFrame();
      isDone |= gesture.IsCircleGestureDone();
    };
    if (!isDown) touch(platform::TouchPhase::Began, 0);
    // A step is a fiftieth of a circle, so 2.2 turns make about 110 moves, each in its own frame.
    for (float turn = 0; turn < turns; turn += 0.02f) touch(platform::TouchPhase::Moved, turn);
    isDown = !lifts;
    if (lifts) touch(platform::TouchPhase::Ended, turns);
    host.RunFrame();
    isDone |= gesture.IsCircleGestureDone();
    return isDone;
  }

  platform::HeadlessHost host;
  GestureUtil gesture{2};
  bool isDown = false;
};

TEST_F(GestureUtilTest, TakesTwoCirclesInOneStroke) {
  // These three strokes add up to 2.5 turns, yet none may count, as each is shorter than two.
  EXPECT_FALSE(Draw(1, true));
  EXPECT_FALSE(Draw(1, true)) << "lifting the finger begins anew";
  EXPECT_FALSE(Draw(0.5f, true));
  EXPECT_TRUE(Draw(2.2f, true));
}

}  // namespace
}  // namespace tools
