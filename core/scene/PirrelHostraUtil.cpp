#include "core/scene/PirrelHostraUtil.h"

#include "platform/scene/Scenes.h"

namespace core {

platform::SceneNode& PirrelHostraUtil::CreateUiSceneNode(std::string name, platform::SceneNode* parent) {
  platform::SceneNode& node = platform::Scenes().Create(std::move(name));
  node.SetLayer(UiLayer);
  if (parent) node.SetParent(parent);
  if (SanitizeUiSceneNode) SanitizeUiSceneNode(node);
  return node;
}

platform::Camera& PirrelHostraUtil::CreateUiCamera(std::string name, bool usePerspective) {
  auto& camera = CreateUiSceneNode(std::move(name)).AddComponent<platform::Camera>();
  camera.depth = 50;
  camera.cullingMask = platform::LayerMask(UiLayer);
  camera.isOrthographic = !usePerspective;
  camera.orthographicSize = float(camera.PixelHeight()) / 2;
  camera.nearClipPlane = 1;
  camera.farClipPlane = 1000;
  return camera;
}

}  // namespace core
