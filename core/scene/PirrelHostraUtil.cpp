/*
 * Makes the nodes and the camera of the UI on their shared layer, and fits nodes to a camera's
 * picture. The camera is itself made as a UI node, so it passes through the same hook.
 */
#include "core/scene/PirrelHostraUtil.h"

#include <algorithm>

#include "platform/scene/Scenes.h"

namespace core {

platform::SceneNode& PirrelHostraUtil::CreateUiSceneNode(std::string name, platform::SceneNode* parent) {
  platform::SceneNode& node = platform::Scenes().Create(std::move(name));
  node.SetLayer(UiLayer);
  if (parent) node.SetParent(parent);
  // Runs last, so that the hook sees the node with its layer and parent set.
  if (SanitizeUiSceneNode) SanitizeUiSceneNode(node);
  return node;
}

platform::Camera& PirrelHostraUtil::CreateUiCamera(std::string name, bool usePerspective) {
  auto& camera = CreateUiSceneNode(std::move(name)).AddComponent<platform::Camera>();
  camera.depth = 50;
  camera.cullingMask = platform::LayerMask(UiLayer);
  camera.isOrthographic = !usePerspective;
  // Half the height: 1080 pixels give 540, so 1080 units are visible.
  camera.orthographicSize = float(camera.PixelHeight()) / 2;
  camera.nearClipPlane = 1;
  camera.farClipPlane = 1000;
  return camera;
}

void PirrelHostraUtil::PlaceBefore(platform::Camera& camera, platform::SceneNode& node) {
  node.SetParent(&camera.Node(), platform::SceneNode::Keep::Local);
  const auto corners = camera.FrustumCorners((camera.nearClipPlane + camera.farClipPlane) / 2);
  // Units per pixel at that depth: a view 10 units high on 1000 pixels gives 0.01. The max keeps a
  // height of 0 from dividing.
  const float scale = (corners[1].y - corners[0].y) / float(std::max(camera.PixelHeight(), 1));
  node.SetLocalPosition(corners[1]);
  node.SetLocalScale({scale, scale, scale});
}

}  // namespace core
