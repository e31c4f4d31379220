#pragma once

#include <string>

#include "base/Callback.h"
#include "platform/render/Camera.h"
#include "platform/scene/SceneNode.h"

namespace core {

// What the UI has in the scene lies on a layer of its own, which its camera alone sees.
struct PirrelHostraUtil {
  static constexpr int UiLayer = 23;

  inline static base::Callback<void(platform::SceneNode&)> SanitizeUiSceneNode;  // sees each new node, if there is one

  static platform::SceneNode& CreateUiSceneNode(std::string name, platform::SceneNode* parent = nullptr);

  // Without perspective it sees as many units as the screen has pixels.
  static platform::Camera& CreateUiCamera(std::string name, bool usePerspective);

  // Hangs a node below a camera so that one unit in it is a pixel of the camera's picture, from its top left corner.
  static void PlaceBefore(platform::Camera& camera, platform::SceneNode& node);
};

}  // namespace core
