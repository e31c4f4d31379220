/*
 * Switches all direct children of its node on or off together each time its key goes down.
 */
#include "tools/sandboxes/ToggleChildren.h"

#include "platform/input/Input.h"
#include "platform/scene/SceneNode.h"

namespace football {

void ToggleChildren::OnUpdate() {
  if (!platform::Input().HasKeyGoneDown(key)) return;
  active = !active;
  for (int i = 0; i < Node().ChildCount(); ++i) Node().Child(i).SetActive(active);
}

}  // namespace football
