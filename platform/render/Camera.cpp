/*
 * Turns a camera's settings and its node's place into matrices, converts points between world and
 * screen, and draws the scene. GetView gathers the matrices for Render, which collects drawings
 * from the active renderers and passes them to the graphics. DrawCameras does this for all cameras
 * of the scene in one frame, and TakePicture draws such a frame and reads it back. The helpers
 * share one camera space, in which z is the distance ahead.
 */
#include "platform/render/Camera.h"

#include "platform/Console.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Gizmos.h"
#include "platform/frame/Engine.h"
#include "platform/render/Renderer.h"

namespace platform {
namespace {

// A camera moves and turns with its node; that the node is scaled does not change what it sees.
base::Matrix4 CameraToWorld(const SceneNode& node) {
  return base::Matrix4::Transform(node.Position(), node.Rotation());
}

}  // namespace

// The viewport is in shares of the target, so a width of 0.5 on a screen of 720 gives 360 pixels.
base::Rect Camera::PixelRect() const {
  const auto width = float(targetTexture ? targetTexture->Width() : Screen().Width());
  const auto height = float(targetTexture ? targetTexture->Height() : Screen().Height());
  return {viewport.x * width, viewport.y * height, viewport.width * width, viewport.height * height};
}

float Camera::Aspect() const {
  const base::Rect pixels = PixelRect();
  // A positive aspect overrules the pixels' own. A height of 0, as an empty viewport gives, counts
  // as 1 to keep the division finite.
  return aspect > 0 ? aspect : pixels.width / std::max(pixels.height, 1.0f);
}

base::Matrix4 Camera::Projection() const {
  if (!isOrthographic) return base::Matrix4::Perspective(fieldOfView, Aspect(), nearClipPlane, farClipPlane);
  // The size is half the height: 640 with an aspect of 0.5625 sees 360 to either side.
  const float height = orthographicSize, width = height * Aspect();
  return base::Matrix4::Orthographic(-width, width, -height, height, nearClipPlane, farClipPlane);
}

base::Vector3 Camera::WorldToViewportPoint(base::Vector3 point) const {
  const base::Vector3 seen = CameraToWorld(Node()).Inverse().Point(point);
  const base::Vector4 clip = Projection().Project(seen);
  // Brings -1 to 1 into 0 to 1. The z is the distance ahead of the camera, not the projected
  // depth, so that ScreenToWorldPoint can take it back.
  return {(clip.x / clip.w + 1) / 2, (clip.y / clip.w + 1) / 2, seen.z};
}

base::Vector3 Camera::WorldToScreenPoint(base::Vector3 point) const {
  const base::Vector3 share = WorldToViewportPoint(point);
  const base::Rect pixels = PixelRect();
  return {pixels.x + share.x * pixels.width, pixels.y + share.y * pixels.height, share.z};
}

base::Vector3 Camera::ScreenToWorldPoint(base::Vector3 point) const {
  const base::Rect pixels = PixelRect();
  const float x = (point.x - pixels.x) / pixels.width, y = (point.y - pixels.y) / pixels.height;
  const auto corners = FrustumCorners(point.z);
  // Corner 0 is the bottom left and corner 2 the top right. Unclamped, so points outside the
  // camera's rectangle work too.
  const base::Vector3 seen = {base::LerpUnclamped(corners[0].x, corners[2].x, x),
                              base::LerpUnclamped(corners[0].y, corners[2].y, y), point.z};
  return CameraToWorld(Node()).Point(seen);
}

base::Ray Camera::ScreenPointToRay(base::Vector2 point) const {
  const base::Vector3 start = ScreenToWorldPoint({point.x, point.y, nearClipPlane});
  // Two points one unit apart in depth give the direction for both projections: parallel rays when
  // orthographic, spreading ones in perspective. The ray starts on the near plane, so hit
  // distances count from there.
  const base::Vector3 beyond = ScreenToWorldPoint({point.x, point.y, nearClipPlane + 1});
  return {start, (beyond - start).Normalized()};
}

std::array<base::Vector3, 4> Camera::FrustumCorners(float distance) const {
  // Half the height seen at this distance: 90 degrees at distance 2 gives 2. An orthographic view
  // is equally large everywhere.
  const float y = isOrthographic ? orthographicSize : distance * std::tan(fieldOfView * base::DegreesToRadians / 2);
  const float x = y * Aspect();
  return {{{-x, -y, distance}, {-x, y, distance}, {x, y, distance}, {x, -y, distance}}};
}

View Camera::GetView() const {
  return {.worldToCamera = CameraToWorld(Node()).Inverse(),
          .projection = Projection(),
          .pixels = PixelRect(),
          .clear = clearFlags,
          .background = backgroundColor,
          .target = targetTexture};
}

void Camera::Render() {
  const View view = GetView();
  std::vector<Drawing> drawings;
  const std::vector<Renderer*> renderers(Renderer::Active().begin(),
                                         Renderer::Active().end());  // handlers may end some
  for (Renderer* renderer : renderers) {
    // Asked only when its turn comes, since WillBeDrawn of an earlier renderer may have switched
    // this one off.
    if (!renderer->IsActive() || !(cullingMask & LayerMask(renderer->Node().Layer()))) continue;
    renderer->WillBeDrawn(*this);
    renderer->AddDrawings(view, drawings);
  }
  // Must live until Draw returns, because the drawings point to these materials without owning
  // them.
  const std::vector<std::unique_ptr<Material>> replacements = ReplaceShaders(drawings);
  // Added after the replacement, so gizmos keep their own materials.
  if (cullingMask & LayerMask(0)) DebugGizmos().AddDrawings(view, drawings);
  Graphics::Current().Draw(view, drawings);
}

// The materials that take the place of the drawings' own. What is not replaced is not drawn.
std::vector<std::unique_ptr<Material>> Camera::ReplaceShaders(std::vector<Drawing>& drawings) const {
  std::vector<std::unique_ptr<Material>> replacements;
  if (!replacementShader) return replacements;
  // Unless transparent ones are replaced too, only shaders that write depth stay. Drawings without
  // a material go as well, which the loop below relies on.
  std::erase_if(drawings, [&](const Drawing& drawing) {
    const auto* shader = drawing.material ? drawing.material->GetShader().get() : nullptr;
    return !shader || (!replacesTransparent && shader->depth != Shader::Depth::Write);
  });
  for (Drawing& drawing : drawings) {
    // Each material has its own allocation, so the pointers in the drawings hold while the vector
    // grows.
    auto& material = *replacements.emplace_back(std::make_unique<Material>(replacementShader));
    material.CopyProperties(*drawing.material);
    drawing.material = &material;
  }
  return replacements;
}

// Many ask in each frame, so the last answer holds as long as it can.
Camera* Camera::Main() {
  static base::Handle<Camera> main;
  const auto isMain = [](const Camera& camera) { return camera.IsActive() && camera.Node().Tag() == "MainCamera"; };
  // The remembered camera is checked each time; once it is inactive or has lost its tag, the
  // search starts again and takes the first match.
  if (main && isMain(*main)) return main.Get();
  for (Camera* camera : Scenes().All<Camera>()) {
    if (!isMain(*camera)) continue;
    main = camera;
    return camera;
  }
  return nullptr;
}

void DrawCameras() {
  Graphics& graphics = Graphics::Current();
  graphics.Resize(Screen().Width(), Screen().Height());
  graphics.BeginFrame();
  std::vector<Camera*> cameras = Scenes().All<Camera>();
  // Cameras with a greater depth draw later, over the others; equal ones keep the scene's order.
  std::ranges::stable_sort(cameras, {}, &Camera::depth);
  for (Camera* camera : cameras) Guard([&] { camera->Render(); });
  DebugGui().Render();
}

Picture TakePicture() {
  Graphics& graphics = Graphics::Current();
  // Comes before the drawing, as the screenshot reads what this frame leaves.
  graphics.UseRealDevice();
  DrawCameras();
  return graphics.Screenshot();
}

}  // namespace platform
