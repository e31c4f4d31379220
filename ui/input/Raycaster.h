#pragma once

#include <vector>

#include "ui/layout/UiBounds.h"

namespace ui {

class Application;
class Control;

// Finds what lies under a point.
class Raycaster {
 public:
  explicit Raycaster(Application& application) : application(application) {}
  Raycaster(const Raycaster&) = delete;
  Raycaster& operator=(const Raycaster&) = delete;

  // The topmost control that can be touched there, or the application; none for a destroyed one. What is hidden or not
  // clickable lets touches through with all it holds, and what is cut off by a clipping control takes none.
  Control* Cast(UiVector3 position);

 private:
  struct ClipRect {
    UiBounds bounds;
    int hierarchyDepth;
  };

  Application& application;
  std::vector<ClipRect> clips;  // keeps its memory
};

}  // namespace ui
