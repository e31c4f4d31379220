#pragma once

#include <array>
#include <memory>
#include <vector>

#include "base/math/Ray.h"
#include "platform/physics/Raycast.h"
#include "platform/render/Graphics.h"
#include "platform/render/Material.h"
#include "platform/render/Texture.h"
#include "platform/scene/Component.h"

namespace platform {

// Sees the scene from its node, along the node's forward axis.
// Points on the screen are in pixels from its bottom left; their z is the distance in front of the camera.
class Camera : public Component {
 public:
  int32_t depth = 0;  // the lower camera draws first
  uint32_t cullingMask = AllLayers;
  ClearFlags clearFlags = ClearFlags::Skybox;
  base::Color backgroundColor = {0.19f, 0.3f, 0.47f, 1};

  bool isOrthographic = false;
  float orthographicSize = 5;  // half the height that it sees
  float fieldOfView = 60;      // from the bottom to the top, in degrees
  float nearClipPlane = 0.3f;
  float farClipPlane = 1000;
  float aspect = 0;  // 0: that of its rectangle

  base::Rect viewport = {0, 0, 1, 1};            // as shares of the screen or the target, from the bottom left
  std::shared_ptr<RenderTexture> targetTexture;  // none: the screen

  // Draws everything with this shader, for developers who look into a scene; opaque objects only unless told otherwise.
  std::shared_ptr<const Shader> replacementShader;
  bool replacesTransparent = false;

  base::Rect PixelRect() const;
  int32_t PixelHeight() const { return int32_t(PixelRect().height); }

  base::Vector3 WorldToScreenPoint(base::Vector3 point) const;
  base::Vector3 ScreenToWorldPoint(base::Vector3 point) const;
  base::Vector3 WorldToViewportPoint(base::Vector3 point) const;  // x and y from 0 to 1 in its rectangle
  base::Ray ScreenPointToRay(base::Vector2 point) const;

  // What it sees at a distance, in its own space: bottom left, top left, top right, bottom right.
  std::array<base::Vector3, 4> FrustumCorners(float distance) const;

  View GetView() const;
  // Draws what it sees now, whether it is enabled or not.
  void Render();

  // The first enabled one whose node has the tag "MainCamera"; null where there is none.
  static Camera* Main();

 private:
  std::vector<std::unique_ptr<Material>> ReplaceShaders(std::vector<Drawing>& drawings) const;
  base::Matrix4 Projection() const;
  float Aspect() const;
};

// Draws what all active cameras see, as the host does in each frame.
void DrawCameras();

// The screen's picture, whatever the device was until now.
Picture TakePicture();

}  // namespace platform
