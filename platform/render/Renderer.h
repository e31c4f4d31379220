#pragma once

#include <memory>
#include <span>
#include <vector>

#include "base/Event.h"
#include "platform/render/Graphics.h"
#include "platform/render/Material.h"
#include "platform/render/Mesh.h"
#include "platform/scene/Component.h"

namespace platform {

class Camera;

// A part of a scene node that cameras see. Those that see the node's layer draw it while it is active.
class Renderer : public Component {
 public:
  // The lower one is drawn first. UI, 3D objects and texts share these numbers.
  int32_t sortingOrder = 0;

  const std::shared_ptr<Material>& GetMaterial() const { return material; }  // shared with whoever else holds it
  void SetMaterial(std::shared_ptr<Material> value);
  Material& OwnMaterial();  // a copy that no other renderer has, made when it is first asked for

  // Raised for each camera that is about to draw it: the moment to turn towards that camera.
  base::Event<const Camera&> WillBeDrawn;

  // Gives what is to be drawn for a view. The drawings point to what the renderer holds.
  virtual void AddDrawings(const View& view, std::vector<Drawing>& drawings) = 0;

  // All active ones, in the order in which they became active.
  static std::span<Renderer* const> Active();

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  std::shared_ptr<Material> material;
  bool isOwn = false;
};

// Draws a mesh where its node is.
class MeshRenderer : public Renderer {
 public:
  MeshRenderer() = default;
  MeshRenderer(std::shared_ptr<Mesh> mesh, std::shared_ptr<Material> material);

  std::shared_ptr<Mesh> mesh;

  // For a mesh with bones: where each of them is, either by nodes or by matrices into this node's space.
  std::vector<base::Handle<SceneNode>> boneNodes;
  std::vector<base::Matrix4> bones;

  void AddDrawings(const View& view, std::vector<Drawing>& drawings) override;

 private:
  std::vector<base::Matrix4> worldBones;
};

// An upright picture in the scene, around its node's position.
class SpriteRenderer : public Renderer {
 public:
  // Without a size it is as many units wide as the picture has hundreds of pixels.
  explicit SpriteRenderer(std::shared_ptr<Texture> picture = nullptr, base::Vector2 size = {});

  base::Color Color() const { return color; }
  void SetColor(base::Color value);
  void SetPicture(std::shared_ptr<Texture> picture, base::Vector2 size = {});

  void AddDrawings(const View& view, std::vector<Drawing>& drawings) override;

 private:
  Mesh mesh;
  base::Color color;
};

}  // namespace platform
