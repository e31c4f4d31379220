#pragma once

namespace startup {

// A box that turns on a green, to show that the game lives.
void RegisterFirstScene();  // as "First"

}  // namespace startup
