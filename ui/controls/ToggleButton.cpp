/*
 * Gives a button a checked state that clicks flip, and mirrors it into the visual state that the
 * skin rule below matches.
 */
#include "ui/controls/ToggleButton.h"

#include "ui/skins/ClassParts.h"

namespace ui {

void ToggleButton::Describe(base::Description<ToggleButton>& type) {
  type.Name("ToggleButton").Base<Button>().Property<&ToggleButton::Checked, &ToggleButton::SetChecked>("Checked");
  PartsBy<&ToggleButton::CreateParts>(
      type, {{"ToggleButton:checked #background", {{"Color", UiColor::FromBytes(32, 32, 32)}}}});
}

void ToggleButton::OnConstructed() {
  Button::OnConstructed();
  Click() += {this, &ToggleButton::Toggle};
}

void ToggleButton::SetChecked(bool value) {
  // Without this, setting the same value again would announce a change. Listeners already see the
  // new state when they are called.
  if (isChecked == value) return;
  SetCheckedSilently(value);
  CheckedChanged.Dispatch();
}

void ToggleButton::SetCheckedSilently(bool value) {
  isChecked = value;
  SetState(VState::Checked, value);
}

}  // namespace ui
