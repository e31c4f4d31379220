#pragma once

namespace startup {

// Developers' commands of classes in rooms that make no types known by name.
void RegisterRoomCommands();

}  // namespace startup
