#pragma once

#include <string>
#include <vector>

#include "base/math/Vector.h"
#include "platform/input/KeyCode.h"

namespace platform {
class HeadlessHost;
}
namespace ui {
class Control;
}

// What somebody who holds the phone sees and does.
namespace startup {

// The topmost popup, or the tab or screen without one: the name of its class.
std::string ShownPage();

struct Target {
  const ui::Control* control;
  base::Vector2 middle;
  std::string name;  // of its class, and its id or its place in a list
};
// All that takes taps, save for backgrounds. Something may lie over it.
std::vector<Target> TargetsOnScreen();

base::Vector2 MiddleOf(const ui::Control& control);
const ui::Control* ControlAt(base::Vector2 point);  // which takes a tap there
bool IsReached(const ui::Control& control);         // by a tap on its middle

void Tap(platform::HeadlessHost& host, base::Vector2 point);
void PressKey(platform::HeadlessHost& host, platform::KeyCode key);

}  // namespace startup
