#pragma once

#include "ui/controls/Button.h"

namespace ui {

// A button that stays pressed until it is clicked again.
class ToggleButton : public Button {
 public:
  static void Describe(base::Description<ToggleButton>& type);

  bool Checked() const { return isChecked; }
  void SetChecked(bool value);
  void SetCheckedSilently(bool value);
  void Toggle() { SetChecked(!isChecked); }

  core::QvDelegate<> CheckedChanged{"CheckedChanged"};

 protected:
  void CreateParts() {}
  void OnConstructed();

 private:
  bool isChecked = false;
};

}  // namespace ui
