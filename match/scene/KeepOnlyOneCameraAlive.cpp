#include "match/scene/KeepOnlyOneCameraAlive.h"

#include "platform/scene/SceneNode.h"

namespace match {

void KeepOnlyOneCameraAlive::OnCreated() {
  if (instance) return Node().Destroy();
  instance = this;
  Node().KeepAcrossLoads();
}

}  // namespace match
