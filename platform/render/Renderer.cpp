#include "platform/render/Renderer.h"

#include "base/Checked.h"
#include "platform/render/Texture.h"
#include "platform/scene/SceneNode.h"

namespace platform {
namespace {

std::vector<Renderer*>& ActiveRenderers() {
  static std::vector<Renderer*> renderers;
  return renderers;
}

}  // namespace

std::span<Renderer* const> Renderer::Active() { return ActiveRenderers(); }
void Renderer::OnEnabled() { ActiveRenderers().push_back(this); }
void Renderer::OnDisabled() { std::erase(ActiveRenderers(), this); }

void Renderer::SetMaterial(std::shared_ptr<Material> value) {
  material = std::move(value);
  isOwn = false;
}

Material& Renderer::OwnMaterial() {
  if (!isOwn) material = std::make_shared<Material>(base::Deref(material));
  isOwn = true;
  return *material;
}

MeshRenderer::MeshRenderer(std::shared_ptr<Mesh> mesh, std::shared_ptr<Material> material) : mesh(std::move(mesh)) {
  SetMaterial(std::move(material));
}

void MeshRenderer::AddDrawings(const View& /*view*/, std::vector<Drawing>& drawings) {
  worldBones.clear();
  for (const base::Matrix4& bone : bones) worldBones.push_back(Node().World() * bone);
  for (const auto& bone : boneNodes) worldBones.push_back(bone ? bone->World() : Node().World());
  drawings.push_back({.mesh = mesh.get(),
                      .material = GetMaterial().get(),
                      .localToWorld = Node().World(),
                      .sortingOrder = sortingOrder,
                      .bones = worldBones,
                      .name = Node().Name()});
}

SpriteRenderer::SpriteRenderer(std::shared_ptr<Texture> picture, base::Vector2 size) {
  SetMaterial(std::make_shared<Material>(Shader::Find("Unlit/UnlitTransparentColor")));
  SetPicture(std::move(picture), size);
}

void SpriteRenderer::SetColor(base::Color value) {
  color = value;
  const base::Color corners[] = {color, color, color, color};
  mesh.SetColors(corners);
}

void SpriteRenderer::SetPicture(std::shared_ptr<Texture> picture, base::Vector2 size) {
  constexpr float PixelsPerUnit = 100;
  if (size == base::Vector2() && picture)
    size = base::Vector2{float(picture->Width()), float(picture->Height())} / PixelsPerUnit;
  const float x = size.x / 2, y = size.y / 2;
  const base::Vector3 vertices[] = {{-x, -y, 0}, {x, -y, 0}, {-x, y, 0}, {x, y, 0}};
  const base::Vector2 uvs[] = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
  const int32_t triangles[] = {0, 2, 1, 2, 3, 1};
  mesh.SetVertices(vertices);
  mesh.SetUvs(0, uvs);
  mesh.SetTriangles(triangles);
  SetColor(color);
  OwnMaterial().SetMainTexture(std::move(picture));
}

void SpriteRenderer::AddDrawings(const View& /*view*/, std::vector<Drawing>& drawings) {
  drawings.push_back({.mesh = &mesh,
                      .material = GetMaterial().get(),
                      .localToWorld = Node().World(),
                      .sortingOrder = sortingOrder,
                      .name = Node().Name()});
}

}  // namespace platform
