/*
 * Builds a mesh from the given arrays and shows it on a new scene node with a plain diffuse
 * material.
 */
#include "core/scene/MeshGenerationUtil.h"

#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"

namespace core {

platform::SceneNode& MeshGenerationUtil::DebugGeometry(std::span<const base::Vector3> vertices,
                                                       std::span<const int32_t> triangles,
                                                       std::span<const base::Vector2> uvs,
                                                       std::span<const base::Color> colors) {
  auto mesh = std::make_shared<platform::Mesh>();
  mesh->SetVertices(vertices);
  // Uvs and colours are passed on even when they are empty, as they are by default.
  mesh->SetUvs(0, uvs);
  mesh->SetColors(colors);
  mesh->SetTriangles(triangles);
  // Each call leaves another node in the scene; removing it is up to the caller.
  platform::SceneNode& node = platform::Scenes().Create("DebugGeometryGO");
  node.AddComponent<platform::MeshRenderer>(std::move(mesh),
                                            std::make_shared<platform::Material>(platform::Shader::Find("Diffuse")));
  return node;
}

}  // namespace core
