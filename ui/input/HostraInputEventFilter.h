#pragma once

#include <array>
#include <map>
#include <memory>

#include "ui/input/InputEventFilter.h"
#include "ui/layout/UiVector.h"

namespace platform {
class ScreenKeyboard;
}

namespace ui {

class Infrastructure;
class InputEventProcessor;
class ITextInputControl;

// Hands on what the platform's input says of this frame. While there are fingers on the screen, the mouse doesn't
// count. Of the mouse's buttons one at a time is handed on: one that is pressed meanwhile waits for the first to go up.
class HostraInputEventFilter : public InputEventFilter {
 public:
  explicit HostraInputEventFilter(Infrastructure& infrastructure) : infrastructure(infrastructure) {}

  void EnqueueKeyboardEvent(KeyboardInputEventType type, KeyboardFlags flags, KeyCode code,
                            char32_t character) override;
  void Process() override;

 private:
  struct Finger {
    UiVector2 position;
    bool isThere = false;  // still, in this frame
  };

  InputEventProcessor& Processor() const;
  void OpenTouchKeyboard(ITextInputControl& textInput);
  void ProcessTouchKeyboard();
  void ProcessEditingCommands();
  bool ProcessTouches();  // whether there was a finger, in this frame or the last one
  void ProcessMouse(KeyboardFlags flags);
  void ProcessKeys();

  Infrastructure& infrastructure;
  std::map<int, Finger> fingers;
  std::array<bool, 3> downButtons = {};
  int activeButton = -1;
  UiVector2 lastMousePosition;
  std::shared_ptr<platform::ScreenKeyboard> touchKeyboard;
  std::string lastText;
};

}  // namespace ui
