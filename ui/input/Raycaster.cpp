#include "ui/input/Raycaster.h"

#include "core/QvLog.h"
#include "ui/tree/Application.h"

namespace ui {

Control* Raycaster::Cast(UiVector3 position) {
  if (application.IsDestroyed()) {
    core::QvLog::Error("Asked to do raycasting on destroyed App " + application.ToString());
    return nullptr;
  }
  Control* hit = &application;
  clips.assign(1, {application.BoundsOnScreen(), application.HierarchyDepth()});
  const auto& controls = application.SortedControls();
  const auto skipSubtree = [&controls](size_t root) {
    size_t next = root + 1;
    while (next < controls.size() && controls[next]->HierarchyDepth() > controls[root]->HierarchyDepth()) ++next;
    return next;
  };

  for (size_t i = 1; i < controls.size();) {
    Control& control = *controls[i];
    if (control.IsDestroyed() || !control.GloballyClickable() || !control.GloballyVisible()) {
      i = skipSubtree(i);
      continue;
    }
    while (clips.size() > 1 && clips.back().hierarchyDepth >= control.HierarchyDepth()) clips.pop_back();
    if (control.HasClipping()) {
      clips.push_back({control.BoundsOnScreen().Intersection(clips.back().bounds), control.HierarchyDepth()});
      if (!clips.back().bounds.Contains(position)) {
        i = skipSubtree(i);
        continue;
      }
    }
    if (control.CanReceiveRaycast() && clips.back().bounds.Contains(position) &&
        control.BoundsOnScreen().Contains(position))
      hit = &control;
    ++i;
  }
  return hit;
}

}  // namespace ui
