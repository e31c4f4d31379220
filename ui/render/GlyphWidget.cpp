#include "ui/render/GlyphWidget.h"

#include <algorithm>

#include "ui/render/GeometryParts.h"
#include "ui/render/StructConversion.h"

namespace ui {

void GlyphWidget::SetRenderData(const platform::TextMesh& mesh, float raised) {
  const auto count = size_t(mesh.vertexCount);
  const size_t oldCount = vertices.size();
  const auto copy = [](const auto& from, size_t amount, auto& to, auto convert) {
    to.resize(amount);
    std::transform(from.begin(), from.begin() + int(amount), to.begin(), convert);
  };
  copy(mesh.vertices, count, vertices, [&](base::Vector3 at) { return UiVector3{at.x, -at.y - raised, at.z}; });
  copy(mesh.triangles, count / 4 * 6, triangles, [](int32_t index) { return index; });
  const auto toUv = [](base::Vector2 uv) { return ToUiVector2(uv); };
  copy(mesh.uvs, count, uvs, toUv);
  copy(mesh.uv2s, count, uvs2, toUv);
  copy(mesh.colors, count, colors, [](platform::Color32 color) {
    return base::Color{float(color.r) / 255, float(color.g) / 255, float(color.b) / 255, float(color.a) / 255};
  });
  MeasureBounds();
  SetDirty(GeometryToUse());
  if (oldCount != count) InvalidateDrawCall();
}

void GlyphWidget::MeasureBounds() {
  UiBoundsCalculator measured;
  for (const UiVector3& vertex : vertices) measured.Include(vertex);
  bounds = measured.ToUiBounds();
}

void GlyphWidget::SetQuadsRenderData(std::span<const UiVector3> corners, base::Color color) {
  const bool isAsMany = vertices.size() == corners.size();
  SetGeometryToUse(UiGeometryType::Default);
  vertices.assign(corners.begin(), corners.end());
  MeasureBounds();
  UpdateColor(color);
  SetDirty(UiGeometryType::Vertices | UiGeometryType::Colors);
  if (isAsMany) return;

  triangles.clear();
  uvs.clear();
  for (int32_t first = 0; first < int32_t(corners.size()); first += 4) {
    for (const int32_t corner : {0, 1, 2, 3, 2, 1}) triangles.push_back(first + corner);
    uvs.insert(uvs.end(), GeometryParts::UVsSprite.begin(), GeometryParts::UVsSprite.end());
  }
  SetDirty(UiGeometryType::Default);
  InvalidateDrawCall();
}

void GlyphWidget::ReplaceAlpha(float oldAlpha, float newAlpha) {
  for (base::Color& color : colors)
    if (color.a == oldAlpha) color.a = newAlpha;
  SetDirty(UiGeometryType::Colors);
  const base::Color own = Color();
  SetColor({own.r, own.g, own.b, newAlpha});
}

void GlyphWidget::UpdateColor(base::Color color) {
  colors.assign(vertices.size(), color);
  SetDirty(UiGeometryType::Colors);
  SetColor(color);
}

}  // namespace ui
