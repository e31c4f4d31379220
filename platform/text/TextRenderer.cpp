/*
 * Lays a text out when it is first needed after a change, and hands its meshes to the scene for
 * drawing. The setters just mark the layout as outdated; Info and AddDrawings go through Refresh
 * before they read it.
 */
#include "platform/text/TextRenderer.h"

#include "platform/scene/SceneNode.h"

namespace platform {

void CopyTo(Mesh& mesh, const TextMesh& glyphs) {
  std::vector<base::Color> colors;
  for (const Color32 color : glyphs.colors)
    colors.push_back({float(color.r) / 255, float(color.g) / 255, float(color.b) / 255, float(color.a) / 255});
  mesh.SetVertices(glyphs.vertices);
  mesh.SetTriangles(glyphs.triangles);
  mesh.SetUvs(0, glyphs.uvs);
  mesh.SetUvs(1, glyphs.uv2s);
  mesh.SetColors(colors);
}

TextRenderer::TextRenderer(std::string text, TextSettings settings)
    : text(std::move(text)), settings(std::move(settings)) {}

void TextRenderer::SetText(std::string value) {
  // Compared before the move, and joined with |= so that an equal text doesn't cancel a change
  // still waiting.
  isOutdated |= value != text;
  text = std::move(value);
}

void TextRenderer::SetSettings(TextSettings value) {
  settings = std::move(value);
  isOutdated = true;
}

const TextInfo& TextRenderer::Info() {
  Refresh();
  return layout.Info();
}

void TextRenderer::Refresh() {
  if (!isOutdated) return;
  isOutdated = false;
  const TextInfo& info = layout.Lay(text, settings);
  while (meshes.size() < info.meshes.size()) meshes.push_back(std::make_unique<Mesh>());
  // There may be more meshes than the text needs now, so the count comes from info.
  for (size_t i = 0; i < info.meshes.size(); ++i) CopyTo(*meshes[i], info.meshes[i]);
}

void TextRenderer::AddDrawings(const View& /*view*/, std::vector<Drawing>& drawings) {
  Refresh();
  const TextInfo& info = layout.Info();
  const base::Vector2 own = layout.Extent();
  const float width = std::isinf(settings.width) ? own.x : settings.width;
  const float height = std::isinf(settings.height) ? own.y : settings.height;
  // With the pivot in the middle, a box of 200 by 100 at 0.1 units moves by (-10, 5) and reaches
  // from there to (10, -5).
  const base::Matrix4 toNode =
      base::Matrix4::Transform({-pivot.x * width * unitsPerPixel, (1 - pivot.y) * height * unitsPerPixel, 0}, {},
                               {unitsPerPixel, unitsPerPixel, 1});
  for (size_t i = 0; i < info.meshes.size(); ++i)
    drawings.push_back({.mesh = meshes[i].get(),
                        .material = GetMaterial() ? GetMaterial().get() : info.meshes[i].material.get(),
                        .localToWorld = Node().World() * toNode,
                        .sortingOrder = sortingOrder,
                        .name = Node().Name()});
}

}  // namespace platform
