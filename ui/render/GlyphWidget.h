#pragma once

#include <vector>

#include "platform/text/TextLayout.h"
#include "ui/render/UiWidget.h"

namespace ui {

// The glyphs of a label that share a material, or the boxes behind its lines.
class GlyphWidget : public UiWidget {
 public:
  // Copies the glyphs, moved up by `raised` pixels.
  void SetRenderData(const platform::TextMesh& mesh, float raised);
  // Four corners for each box: top left, top right, bottom left, bottom right.
  void SetQuadsRenderData(std::span<const UiVector3> corners, base::Color color);

  void ReplaceAlpha(float oldAlpha, float newAlpha);  // letters with an alpha of their own keep it
  void UpdateColor(base::Color color);                // of all of it

 protected:
  void OnInit() override { SetGeometryToUse(UiGeometryType::Default | UiGeometryType::UV2); }
  UiBounds DrawnBounds() const override { return bounds; }
  std::span<const UiVector3> GetVertices() override { return vertices; }
  std::span<const int32_t> GetTriangles() override { return triangles; }
  std::span<const base::Color> GetColors() override { return colors; }
  std::span<const UiVector2> GetUvs() override { return uvs; }
  std::span<const UiVector2> GetUv2s() override { return uvs2; }

 private:
  void MeasureBounds();

  std::vector<UiVector3> vertices;
  std::vector<int32_t> triangles;
  std::vector<UiVector2> uvs, uvs2;
  std::vector<base::Color> colors;
  UiBounds bounds;
};

}  // namespace ui
