#include "match/input/FingerGestures.h"

#include <gtest/gtest.h>

#include "platform/hosts/HeadlessHost.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"

namespace match {
namespace {

using platform::TouchPhase;

// What becomes of touches: "2" for a double tap, "drag" for anything else that went up.
struct FingerGesturesTest : testing::Test {
  FingerGesturesTest() {
    FingerGestures& gestures = platform::Scenes().Create("Fingers").AddComponent<FingerGestures>();
    gestures.OnFingerExpired += [this](const Finger& finger) {
      expired += finger.isTap ? std::to_string(finger.tapCount) : "drag";
      expired += " ";
    };
    gestures.OnFingerDown += [this](const Finger& finger) { lastDown = finger.position; };
    host.SetFrameSeconds(0.02f);
  }

  void Touch(base::Vector2 from, base::Vector2 to, float seconds) {
    platform::Input().Post(platform::InputState::TouchChange{0, TouchPhase::Began, from});
    host.RunFor(seconds);
    platform::Input().Post(platform::InputState::TouchChange{0, TouchPhase::Ended, to});
    host.RunFor(0.04f);
  }

  platform::HeadlessHost host;
  std::string expired;
  Vector2 lastDown;
};

TEST_F(FingerGesturesTest, CountsTapsThatFollowEachOtherAtOnePlace) {
  Touch({500, 100}, {505, 100}, 0.06f);
  EXPECT_EQ(lastDown, (Vector2{500, 1820})) << "from the bottom";
  EXPECT_EQ(expired, "") << "another one may follow";
  Touch({510, 104}, {510, 104}, 0.06f);
  host.RunFor(0.4f);
  EXPECT_EQ(expired, "2 ");

  Touch({500, 100}, {500, 100}, 0.06f);
  Touch({900, 900}, {900, 900}, 0.06f);  // elsewhere
  host.RunFor(0.4f);
  Touch({500, 100}, {500, 400}, 0.06f);
  Touch({500, 100}, {500, 100}, 0.5f);  // too long for a tap
  host.RunFor(0.4f);
  EXPECT_EQ(expired, "2 1 1 drag drag ");
}

}  // namespace
}  // namespace match
