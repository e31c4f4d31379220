#pragma once

#include <memory>
#include <string>

#include "platform/hosts/Host.h"

namespace platform {

struct WindowSettings {
  std::string title;
  int width = 0;  // in pixels; 0 for an upright window that fits the display
  int height = 0;
  int notch = 0;  // pixels at its top that count as covered by a camera
};

// Opens a window that the game is drawn into, and gives the game what the user does. Throws where there is no display.
std::unique_ptr<Host> OpenWindow(const WindowSettings& settings);

}  // namespace platform
