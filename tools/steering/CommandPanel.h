#pragma once

#include "tools/sandboxes/PanelBehaviour.h"
#include "tools/steering/DravelCustomCommandTestController.h"

namespace football {

// Writes the command of a footballer, and lists what he made of it.
class CommandPanel final : public PanelBehaviour {
 public:
  explicit CommandPanel(DravelCustomCommandTestController& controller) : controller(controller) {}

 private:
  void Draw() override;
  void DrawCommand();
  void DrawMore();

  DravelCustomCommandTestController& controller;
};

}  // namespace football
