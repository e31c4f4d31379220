#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace ui {

class Control;

// A visual state that a control shares with all its ancestors, such as being pressed. It remembers who got it: the
// control may be somewhere else, or gone, when the state ends.
class StateChain {
 public:
  explicit StateChain(uint64_t state) : state(state) {}

  void Enter(Control& control);
  // Leaves only what also holds `next`; without one, all.
  void LeaveFor(const Control* next);

 private:
  uint64_t state;
  std::vector<std::weak_ptr<Control>> controls;
};

}  // namespace ui
