#include "match/input/FingerGestures.h"

#include <gtest/gtest.h>

#include "platform/hosts/HeadlessHost.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"

namespace match {
namespace {

using platform::TouchPhase;

// What becomes of touches: "tap", "drag" for anything else that went up, and "lost" for what nobody has lifted.
struct FingerGesturesTest : testing::Test {
  FingerGesturesTest() {
    gestures.OnFingerDown += [this](const Finger& finger) { lastDown = finger.position; };
    gestures.OnFingerUpdate += [this](const Finger& finger) {
      if (!finger.IsWhereItBegan()) gestures.Take(finger);
    };
    gestures.OnFingerUp += [this](const Finger& finger) {
      told += finger.isCancelled ? "lost " : finger.IsTap() ? "tap " : "drag ";
      if (gestures.HasTaken(finger)) told += "taken ";
    };
    host.SetFrameSeconds(0.02f);
  }

  void Touch(int finger, TouchPhase phase, base::Vector2 place) {
    platform::Input().Post(platform::InputState::TouchChange{finger, phase, place});
    host.RunFor(0.04f);
  }

  platform::HeadlessHost host;
  FingerGestures& gestures = platform::Scenes().Create("Fingers").AddComponent<FingerGestures>();
  std::string told;
  Vector2 lastDown;
};

TEST_F(FingerGesturesTest, TellATapFromADragAndFromAFingerThatRests) {
  Touch(0, TouchPhase::Began, {500, 100});
  EXPECT_EQ(lastDown, (Vector2{500, 1820})) << "from the bottom";
  Touch(0, TouchPhase::Ended, {505, 100});
  Touch(0, TouchPhase::Began, {500, 100});
  Touch(0, TouchPhase::Ended, {500, 400});
  Touch(0, TouchPhase::Began, {500, 100});
  host.RunFor(0.3f);
  Touch(0, TouchPhase::Ended, {500, 100});
  EXPECT_EQ(told, "tap drag taken drag ");
}

TEST_F(FingerGesturesTest, BelongToTheFirstFingerThatPullsUntilItIsGone) {
  for (const int way : {0, 1, 2}) {
    SCOPED_TRACE(way);
    told.clear();
    for (const int finger : {0, 1}) Touch(finger, TouchPhase::Began, {500, 100});
    for (const int finger : {1, 0}) Touch(finger, TouchPhase::Moved, {500, 400});
    EXPECT_TRUE(gestures.IsAnyTaken());
    if (way == 1) platform::Frames().SetFocused(false);
    if (way == 2) {  // something lies over the game
      const base::Callback<void()> take = [] { platform::Input().TakePointer(); };
      platform::Frames().EarlyUpdate += take;
      host.RunFrame();
      platform::Frames().EarlyUpdate -= take;
    }
    platform::Frames().SetFocused(true);
    for (const int finger : {0, 1}) Touch(finger, TouchPhase::Ended, {500, 400});
    EXPECT_EQ(told, way == 0 ? "drag drag taken " : "lost lost taken ");
    EXPECT_FALSE(gestures.IsAnyTaken());
  }
}

}  // namespace
}  // namespace match
