#pragma once

namespace football {

// A footballer with a ball whom a developer steers.
void LoadSteeringSandbox();

// One who carries out a command from a panel.
void LoadCommandSandbox();

}  // namespace football
