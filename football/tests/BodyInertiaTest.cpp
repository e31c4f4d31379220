#include "football/views/BodyInertia.h"

#include <gtest/gtest.h>

#include "football/match/FootballMath.h"
#include "football/match/Time.h"

namespace football {
namespace {

// He runs at one speed, then at another one from a tick to the next.
TEST(BodyInertia, ChangesItsWayAsFastAsLegsCan) {
  struct Case {
    Vector3 before, after;  // m/s
    float timeToTouch;
    float most;  // m/s, by which his speed changes in a tick
  };
  const Case cases[] = {
      {{5, 0, 0}, {5, 0, 0}, -1, 0.001f},  // steadily on
      {{0, 0, 0}, {4, 0, 0}, -1, 1.4f},    // off at once
      {{5, 0, 0}, {0, 0, 0}, -1, 1.8f},    // stopped dead
      {{3, 0, 0}, {0, 0, 3}, 0.25f, 1.8f}  // with a ball to touch soon
  };
  for (const Case& c : cases) {
    BodyInertia inertia;
    DravelTransform place;
    Vector3 shown, speed = c.before;
    for (int32_t tick = 0; tick < 90; ++tick) {
      const bool isAfter = tick >= 20;
      const float passed = float(tick - 20) * TickDuration;
      const bool touches = isAfter && c.timeToTouch >= passed;
      place.position += (isAfter ? c.after : c.before) * TickDuration;
      const DravelTransform offset = inertia.Follow(place, {.timeToTouch = touches ? c.timeToTouch - passed : -1});
      const Vector3 now = place.position + offset.position;
      if (tick > 1) {
        EXPECT_LT(Distance((now - shown) / TickDuration, speed), c.most) << c.after.x << " at " << tick;
      }
      if (tick > 0) speed = (now - shown) / TickDuration;
      shown = now;
      const bool isTouch = touches && c.timeToTouch - passed < TickDuration;
      EXPECT_LT(offset.position.Length(), isTouch || tick > 80 ? 0.02f : 0.4f) << c.after.x << " at " << tick;
    }
  }
}

TEST(BodyInertia, KeepsTwoWhoStopBeforeEachOtherApart) {
  constexpr float Between = 0.4f, Speed = 5;
  BodyInertia left, right;
  for (int32_t tick = 0; tick < 90; ++tick) {
    const float away = Between / 2 + Speed * TickDuration * float(std::max(20 - tick, 0));
    const Vector3 leftPlace = {-away, 0, 0}, rightPlace = {away, 0, 0};
    const Vector3 leftShown = leftPlace + left.Follow({leftPlace}, {.others = {&rightPlace, 1}}).position;
    const Vector3 rightShown = rightPlace + right.Follow({rightPlace}, {.others = {&leftPlace, 1}}).position;
    EXPECT_GT(rightShown.x - leftShown.x, 0.33f) << tick;
  }
}

// He is held back for a moment, as if by a push.
TEST(BodyInertia, NeverCatchesUpFasterThanAManRuns) {
  BodyInertia inertia;
  DravelTransform place;
  float shown = 0;
  for (int32_t tick = 0; tick < 90; ++tick) {
    place.position.x += (tick >= 20 && tick < 24 ? 3 : 9) * TickDuration;
    const float now = place.position.x + inertia.Follow(place, {}).position.x;
    if (tick > 0) {
      EXPECT_LT((now - shown) / TickDuration, 9.6f) << tick;
    }
    shown = now;
  }
}

// To be in time he is moved over the ball and beyond it, and plays it when it has caught up.
TEST(BodyInertia, KeepsTheBallBeforeWhoeverRunsUpToKickIt) {
  constexpr float Kick = 1;  // seconds
  BodyInertia inertia;
  for (float time = 0; time < Kick; time += TickDuration) {
    const float player = time < 0.6f ? 8.5f * time : 5.1f + 4.5f * (time - 0.6f), ball = 0.8f + 6.5f * time;
    const float timeToTouch = time < 0.6f ? -1 : Kick - time;
    const Vector3 offset =
        inertia.Follow({{player, 0, 0}}, {.timeToTouch = timeToTouch, .ballToKick = Vector3{ball, 0, 0}}).position;
    if (time > 0.2f) {
      EXPECT_GT(ball - player - offset.x, 0.3f) << time;
    }
  }
}

TEST(BodyInertia, IsAtOnceWhereSomebodyWasPut) {
  BodyInertia inertia;
  for (float x = 0; x < 1; x += 0.1f) inertia.Follow({{x, 0, 0}}, {});
  EXPECT_EQ(inertia.Follow({{30, 0, 5}}, {}).position, Vector3());
}

}  // namespace
}  // namespace football
