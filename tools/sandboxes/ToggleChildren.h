#pragma once

#include "platform/input/KeyCode.h"
#include "platform/scene/Component.h"

namespace football {

// Hides all that lies directly below its node, and shows it again, at the press of a key.
class ToggleChildren final : public platform::Behaviour {
 public:
  platform::KeyCode key = platform::KeyCode::F;

 private:
  void OnUpdate() override;

  bool active = true;
};

}  // namespace football
