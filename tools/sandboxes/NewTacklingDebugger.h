#pragma once

#include "platform/scene/Component.h"

namespace football {

// Shows how near opponents have to come to tackle the player on whose node it lies: standing in the inner ring, sliding
// in the outer one. It does so while he has the ball, or always.
class NewTacklingDebugger final : public platform::Behaviour {
 public:
  bool alwaysShow = false;

  bool ShowVisualizations() const;

 private:
  void OnLateUpdate() override;
};

}  // namespace football
