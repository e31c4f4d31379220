#pragma once

#include "platform/scene/Component.h"

namespace core {

// Does nothing: for nodes that need some behaviour to be found by.
class HostraScript : public platform::Behaviour {};

}  // namespace core
