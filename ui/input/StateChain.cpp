/*
 * Gives a state to a control and its ancestors and takes it away again: Enter adds to the
 * remembered list, LeaveFor trims it.
 */
#include "ui/input/StateChain.h"

#include <algorithm>

#include "ui/tree/ControlUtil.h"

namespace ui {

void StateChain::Enter(Control& control) {
  for (Control* each = &control; each; each = each->Parent()) {
    const bool isNew = std::none_of(controls.begin(), controls.end(),
                                    [each](const auto& present) { return present.lock().get() == each; });
    // Entering twice keeps a single entry for each control, though the state is added again.
    if (isNew) controls.push_back(Weak(each));
    each->AddState(state);
  }
}

void StateChain::LeaveFor(const Control* next) {
  const auto before = std::exchange(controls, {});
  // What stays is appended anew, so the list keeps its order.
  for (const auto& each : before) {
    const auto control = each.lock();
    if (!control || control->IsDestroyed()) continue;
    if (control.get() == next || ControlUtil::IsDescendant(next, control.get()))
      controls.push_back(each);
    else
      control->RemoveState(state);
  }
}

}  // namespace ui
