#include "tools/console/GestureUtil.h"

#include "platform/input/Input.h"
#include "platform/input/Screen.h"

namespace tools {
namespace {

constexpr float SmallestStep = 10;  // pixels
constexpr size_t FewestPoints = 10;

}  // namespace

void GestureUtil::Offer(base::Vector2 point) {
  if (stroke.empty() || Distance(point, stroke.back()) > SmallestStep) stroke.push_back(point);
}

void GestureUtil::GiveUp() {
  stroke.clear();
  circles = 0;
}

// In a window the left mouse button is a finger, too.
void GestureUtil::ReadPointer() {
  const auto touches = platform::Input().Touches();
  if (touches.size() != 1) return GiveUp();
  switch (touches.front().phase) {
    case platform::TouchPhase::Moved: return Offer(touches.front().position);
    case platform::TouchPhase::Ended:
    case platform::TouchPhase::Cancelled: return stroke.clear();
    default: return;
  }
}

bool GestureUtil::IsCircleGestureDone() {
  ReadPointer();
  if (stroke.size() < FewestPoints) return false;
  base::Vector2 sum, previous;
  float length = 0;
  for (size_t i = 0; i + 2 < stroke.size(); ++i) {
    const base::Vector2 step = stroke[i + 1] - stroke[i];
    sum = sum + step;
    length += step.Length();
    if (Dot(step, previous) < 0) {  // it turned back
      GiveUp();
      return false;
    }
    previous = step;
  }
  const float longEnough = float((platform::Screen().Width() + platform::Screen().Height()) / 4);
  if (length <= longEnough || sum.Length() >= longEnough * 0.5f) return false;
  stroke.clear();
  return ++circles >= numberOfCirclesToShow;
}

}  // namespace tools
