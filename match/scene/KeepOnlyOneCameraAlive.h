#pragma once

#include "platform/scene/Component.h"

namespace match {

// For the node of a camera that lies in several scenes and is to outlive them: the first one stays, and those of later
// scenes go at once.
class KeepOnlyOneCameraAlive final : public platform::Behaviour {
 public:
  static KeepOnlyOneCameraAlive* I() { return instance.Get(); }

 private:
  void OnCreated() override;

  inline static base::Handle<KeepOnlyOneCameraAlive> instance;  // none again when it is destroyed
};

}  // namespace match
