#pragma once

namespace tools {

// Commands of developers' tools that need no game: they play and measure matches, and read what was collected.
void RegisterToolCommands();

}  // namespace tools
