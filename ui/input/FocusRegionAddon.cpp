#include "ui/input/FocusRegionAddon.h"

#include <algorithm>

#include "ui/tree/Application.h"
#include "ui/tree/ControlUtil.h"

namespace ui {

ui::Control* FocusRegionAddon::FocusedControl() const {
  ui::Control* control = focusedControl.lock().get();
  return control && !control->IsDestroyed() ? control : nullptr;
}

void FocusRegionAddon::OnEntityInitialized() {
  Addon::OnEntityInitialized();
  SafeSubscribe(Control()->KeyDown(), {this, &FocusRegionAddon::OnKeyDown});
  if (Application* app = Control()->App())
    app->InputEventProcessor().ActivateFocusRegion(*this);  // last: who gets the focus may close all of it
}

void FocusRegionAddon::OnDestroy() {
  if (Application* app = Control() ? Control()->App() : nullptr; app && !app->IsDestroyed())
    app->InputEventProcessor().DeactivateFocusRegion(*this);
  Addon::OnDestroy();
}

void FocusRegionAddon::OnKeyDown(EventArgument& argument) {
  const auto& key = KeyboardEvents::Down.GetContext(argument);
  if (key.keyCode != KeyCode::Tab) return;
  FocusImpl(IsSet(key.keyFlags, KeyboardFlags::Shift) ? -1 : 1);
  argument.Consume();
}

void FocusRegionAddon::FocusImpl(int offset) {
  Application* const app = Control()->App();
  if (!app) return;  // it has left the tree
  ui::Control* current = FocusedControl();
  if (offset == 0 && current && current->Focus()) return;
  std::vector<ui::Control*> candidates;
  ControlUtil::FilterSubtree(
      *Control(), candidates, [](const ui::Control& control) { return !control.CanReceiveFocus(); },
      [](const ui::Control& control) { return control.HasComponent<FocusRegionAddon>(); });

  ui::Control* chosen = nullptr;
  if (const int count = int(candidates.size()); count > 0) {
    const auto found = std::find(candidates.begin(), candidates.end(), current);
    const bool isThere = found != candidates.end();
    const int from = isThere ? int(found - candidates.begin()) : offset > 0 ? -1 : 0;
    const bool isLost = current && !isThere;  // it can't have the focus any more
    chosen = candidates[size_t(isLost ? 0 : ((from + offset) % count + count) % count)];
  }
  if (chosen) focusedControl = Weak(chosen);  // a region that is hidden gives it back later
  app->InputEventProcessor().SetFocusedControl(chosen);
}

}  // namespace ui
