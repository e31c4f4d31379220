#pragma once

namespace startup {

// A box that turns on a green, to show that the game lives, and a UI without a screen above it.
void RegisterFirstScene();  // as "First"

}  // namespace startup
