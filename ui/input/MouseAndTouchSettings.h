#pragma once

#include <memory>

#include "base/DateTime.h"
#include "ui/layout/UiVector.h"

namespace ui {

class MouseAndTouchSettings {
 public:
  virtual ~MouseAndTouchSettings() = default;

  // Start-up installs it before the first application. None installs the defaults.
  static void Init(std::shared_ptr<MouseAndTouchSettings> instance);
  static MouseAndTouchSettings& I();

  UiVector2 dragThreshold = {10, 10};     // pixels that a press must move, on each axis, to become a drag
  UiVector2 mouseScrollSpeed = {20, 20};  // scaled pixels for each notch of the wheel
  base::TimeSpan longPressDuration = base::TimeSpan::FromSeconds(0.5);
};

// The game's. Its threshold fits the screen that UiSettings has when it is made.
class MouseAndTouchSettingsWq : public MouseAndTouchSettings {
 public:
  MouseAndTouchSettingsWq();
};

}  // namespace ui
