#pragma once

#include "core/EventDispatcher.h"
#include "platform/scene/Component.h"

namespace core {

// A behaviour that raises events. Its end drops their subscriptions.
class SceneBehaviourEventDispatcher : public platform::Behaviour, public EventDispatcher {
 protected:
  void OnDestroyed() override { ClearEventDispatcher(); }
};

}  // namespace core
