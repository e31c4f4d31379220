#include "match/input/FingerGestures.h"

#include "base/Checked.h"
#include "platform/frame/FrameTime.h"
#include "platform/input/Input.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"

namespace match {
namespace {

Vector2 FromBottom(Vector2 position) { return {position.x, float(platform::Screen().Height()) - position.y}; }

}  // namespace

bool IsSamePlace(Vector2 a, Vector2 b) {
  constexpr float ShareOfHeight = 0.03f;
  return (a - b).Length() < ShareOfHeight * float(platform::Screen().Height());
}

float Finger::Age() const { return float(platform::Time().UnscaledNow() - downTime); }

bool Finger::IsWhereItBegan() const { return IsSamePlace(position, startPosition); }

base::Ray Finger::Ray() const { return base::Deref(platform::Camera::Main()).ScreenPointToRay(position); }

void FingerGestures::OnUpdate() {
  const std::span<const platform::Touch> touches = platform::Input().Touches();
  for (const platform::Touch& touch : touches) {
    const Vector2 position = FromBottom(touch.position);
    if (touch.phase == platform::TouchPhase::Began) {
      Finger finger = {.id = touch.fingerId,
                       .position = position,
                       .startPosition = position,
                       .downTime = platform::Time().UnscaledNow()};
      OnFingerDown.Dispatch(finger);
      fingers.push_back(finger);
    }
    const auto held = std::ranges::find(fingers, touch.fingerId, &Finger::id);
    if (held == fingers.end()) continue;
    held->movement = position - held->position;
    held->position = position;
    held->isCancelled = touch.phase == platform::TouchPhase::Cancelled;
    held->isUp = held->isCancelled || touch.phase == platform::TouchPhase::Ended;
    const Finger finger = *held;  // a handler may end the match
    if (finger.isUp) fingers.erase(held);
    OnFingerUpdate.Dispatch(finger);
    if (finger.isUp) Lift(finger);
  }
  CancelAllBut(touches);  // what lies over the whole game has taken the others
}

void FingerGestures::OnChangedFocus(bool hasFocus) {
  if (!hasFocus) CancelAllBut({});
}

void FingerGestures::CancelAllBut(std::span<const platform::Touch> touches) {
  const auto isThere = [&](const Finger& finger) {
    return std::ranges::count(touches, finger.id, &platform::Touch::fingerId) > 0;
  };
  const auto gone = std::stable_partition(fingers.begin(), fingers.end(), isThere);
  const std::vector<Finger> cancelled(gone, fingers.end());
  fingers.erase(gone, fingers.end());
  for (Finger finger : cancelled) {
    finger.isUp = finger.isCancelled = true;
    Lift(finger);
  }
}

void FingerGestures::Lift(const Finger& finger) {
  OnFingerUp.Dispatch(finger);
  if (HasTaken(finger)) EndGesture();
}

bool FingerGestures::Take(const Finger& finger) {
  if (!taken) taken = finger.id;
  return HasTaken(finger);
}

}  // namespace match
