#pragma once

#include "platform/debug/DebugGui.h"
#include "platform/scene/Component.h"

namespace football {

// A part of a scene that draws panels while it is active.
class PanelBehaviour : public platform::Behaviour {
 protected:
  virtual void Draw() = 0;

 private:
  void OnEnabled() override { platform::DebugGui().Drawing += {this, &PanelBehaviour::Draw}; }
  void OnDisabled() override { platform::DebugGui().Drawing -= {this, &PanelBehaviour::Draw}; }
};

}  // namespace football
