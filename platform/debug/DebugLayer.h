#pragma once

#include "platform/debug/DebugGui.h"
#include "platform/debug/Gizmos.h"

namespace platform {

// What developers see over the game. The engine has one.
struct DebugLayer {
  Gizmos gizmos;
  DebugPanels panels;
};

}  // namespace platform
