#pragma once

#include <string>

namespace platform {

struct KeyEvent;

// The phone's keyboard for a text field. On a desktop the real keys write into it.
class ScreenKeyboard {
 public:
  struct Settings {
    std::string text;
    int type = 0;  // what it is for: 0 any text, 4 numbers, 7 addresses
    std::string placeholder;
    int maxLength = 0;  // in 16-bit units; 0 for any
  };

  explicit ScreenKeyboard(Settings settings);

  const std::string& Text() const { return settings.text; }
  void SetText(std::string text);

  bool IsActive() const { return isActive; }  // until Return is pressed, or another one opens
  void Close() { isActive = false; }

  void Process(const KeyEvent& event);

 private:
  Settings settings;
  bool isActive = true;
};

}  // namespace platform
