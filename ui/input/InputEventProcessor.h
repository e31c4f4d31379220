#pragma once

#include <memory>

namespace ui {

class Application;
class Control;

// Turns pointer and keyboard input into events of one application's controls.
class InputEventProcessor {
 public:
  explicit InputEventProcessor(Application& application) : application(application) {}
  InputEventProcessor(const InputEventProcessor&) = delete;
  InputEventProcessor& operator=(const InputEventProcessor&) = delete;

  Control* FocusedControl() const;
  void SetFocusedControl(Control* value);  // none: no control has the focus

 private:
  Application& application;
  std::weak_ptr<Control> focusedControl;
};

}  // namespace ui
