#pragma once

#include <span>
#include <string_view>

namespace football {

// A scene in which developers try out one thing. `developer list` names all of them, `developer NAME` starts one.
struct Sandbox {
  std::string_view name;
  std::string_view purpose;
  void (*load)();  // its scene, in a running game
  bool showsOverlays = true;
};

// The table in Sandboxes.cpp.
std::span<const Sandbox> AllSandboxes();

}  // namespace football
