#include "match/scene/MarkShapes.h"

#include "base/math/Scalar.h"
#include "platform/scene/Scenes.h"

namespace match {

Vector3 On(Plane plane, float radius, float angle) {
  const float a = radius * std::cos(angle), b = radius * std::sin(angle);
  switch (plane) {
    case Plane::Ground: return {a, 0, b};
    case Plane::Goal: return {0, a, b};
    case Plane::Upright: break;
  }
  return {a, b, 0};
}

void AddRing(MeshBuilder& mesh, Plane plane, float inner, float outer, base::Color color) {
  constexpr int32_t Sides = 40;
  for (int32_t i = 0; i < Sides; ++i) {
    const auto at = [&](int32_t side, float radius) {
      const float angle = float(side) * 2 * base::Pi / Sides;
      return MeshBuilder::Vertex{.position = On(plane, radius, angle),
                                 .color = color,
                                 .uv = {0.5f + radius * std::cos(angle), 0.5f + radius * std::sin(angle)}};
    };
    mesh.Quad(at(i, inner), at(i + 1, inner), at(i, outer), at(i + 1, outer));
  }
}

platform::MeshRenderer& AddMark(platform::SceneNode& node, const MeshBuilder& mesh,
                                std::shared_ptr<platform::Material> material) {
  if (!material) material = std::make_shared<platform::Material>(platform::Shader::Find("Unlit/UnlitTransparentColor"));
  auto& renderer = node.AddComponent<platform::MeshRenderer>(mesh.Build("Mark"), std::move(material));
  renderer.sortingOrder = MarkOrder;
  return renderer;
}

platform::SceneNode& AddRingNode(std::string name, platform::SceneNode& parent, Plane plane, float inner,
                                 base::Color color, std::shared_ptr<platform::Material> material) {
  platform::SceneNode& node = platform::Scenes().Create(std::move(name), &parent);
  MeshBuilder mesh;
  AddRing(mesh, plane, inner, 0.5f, color);
  AddMark(node, mesh, std::move(material));
  return node;
}

}  // namespace match
