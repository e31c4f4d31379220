#pragma once

#include "ui/events/Events.h"
#include "ui/tree/Component.h"

namespace ui {

// Keeps the keyboard's focus inside its control, such as a popup: Tab goes round among what can have it there, but for
// other regions inside. When the region ends, the one below gets the focus back where it was.
class FocusRegionAddon : public Addon {
 public:
  static void Describe(base::Description<FocusRegionAddon>& type) { type.Name("FocusRegionAddon").Base<Addon>(); }

  // The one that has the focus, or will have it when the region is active again.
  ui::Control* FocusedControl() const;
  void SetFocusedControl(ui::Control* value) { focusedControl = Weak(value); }

  void Focus() { FocusImpl(0); }
  void FocusNext() { FocusImpl(1); }
  void FocusPrevious() { FocusImpl(-1); }

 protected:
  void OnEntityInitialized() override;
  void OnDestroy() override;

 private:
  void OnKeyDown(EventArgument& argument);
  void FocusImpl(int offset);

  std::weak_ptr<ui::Control> focusedControl;
};

}  // namespace ui
