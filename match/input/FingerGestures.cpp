#include "match/input/FingerGestures.h"

#include "base/Checked.h"
#include "platform/frame/FrameTime.h"
#include "platform/input/Input.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"

namespace match {
namespace {

constexpr float TapSeconds = 0.25f;        // the longest tap, and the longest pause between two of them
constexpr float TapShareOfHeight = 0.03f;  // of the screen, by which the finger may move

bool IsNear(Vector2 a, Vector2 b) { return (a - b).Length() < TapShareOfHeight * float(platform::Screen().Height()); }

Vector2 FromBottom(Vector2 position) { return {position.x, float(platform::Screen().Height()) - position.y}; }

}  // namespace

bool Finger::IsWhereItBegan() const { return IsNear(position, startPosition); }

base::Ray Finger::Ray() const { return base::Deref(platform::Camera::Main()).ScreenPointToRay(position); }

void FingerGestures::OnUpdate() {
  const float delta = platform::Time().UnscaledDelta();
  for (Finger& finger : fingers) finger.age += delta;
  Expire();
  for (const platform::Touch& touch : platform::Input().Touches()) {
    const Vector2 position = FromBottom(touch.position);
    if (touch.phase == platform::TouchPhase::Began) Begin(touch.fingerId, position);
    const auto held = std::ranges::find_if(
        fingers, [&](const Finger& finger) { return finger.id == touch.fingerId && !finger.isUp; });
    if (held == fingers.end()) continue;
    held->movement = position - held->position;
    held->position = position;
    const bool ends = touch.phase == platform::TouchPhase::Ended || touch.phase == platform::TouchPhase::Cancelled;
    if (ends) Lift(*held, touch.phase == platform::TouchPhase::Cancelled);
    const Finger finger = *held;  // a handler may end the match
    OnFingerUpdate.Dispatch(finger);
    if (ends) OnFingerUp.Dispatch(finger);
  }
}

std::vector<Finger> FingerGestures::JustPressed() const {
  constexpr float RecentSeconds = 0.3f;
  std::vector<Finger> pressed;
  for (const Finger& finger : fingers)
    if (!finger.isUp && finger.age <= RecentSeconds) pressed.emplace_back(finger).position = finger.startPosition;
  return pressed;
}

void FingerGestures::Lift(Finger& finger, bool isCancelled) {
  finger.isUp = true;
  finger.isCancelled = isCancelled;
  finger.isTap = !isCancelled && finger.age <= TapSeconds && finger.IsWhereItBegan();
  finger.tapCount += finger.isTap;
  finger.age = 0;
}

void FingerGestures::OnChangedFocus(bool hasFocus) {
  if (hasFocus) return;
  std::vector<Finger> lifted;
  for (Finger& finger : fingers) {
    if (finger.isUp) continue;
    Lift(finger, true);
    lifted.push_back(finger);
  }
  for (const Finger& finger : lifted) OnFingerUp.Dispatch(finger);
}

// A second tap goes on with the finger of the first.
void FingerGestures::Begin(int32_t id, Vector2 position) {
  Finger finger = {.id = id, .position = position, .startPosition = position};
  const auto earlier = std::ranges::find_if(
      fingers, [&](const Finger& each) { return each.isUp && each.isTap && IsNear(each.position, position); });
  if (earlier != fingers.end()) {
    finger.tapCount = earlier->tapCount;
    fingers.erase(earlier);
  }
  fingers.push_back(finger);
  OnFingerDown.Dispatch(finger);
}

void FingerGestures::Expire() {
  const auto isOver = [](const Finger& finger) { return finger.isUp && finger.age > TapSeconds; };
  std::vector<Finger> over;
  std::ranges::copy_if(fingers, std::back_inserter(over), isOver);
  std::erase_if(fingers, isOver);
  for (const Finger& finger : over) OnFingerExpired.Dispatch(finger);
}

}  // namespace match
