#pragma once

namespace ui {

// An addon that draws something for its control.
class IVisualAddon {
 public:
  virtual ~IVisualAddon() = default;
};

}  // namespace ui
