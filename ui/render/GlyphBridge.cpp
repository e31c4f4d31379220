#include "ui/render/GlyphBridge.h"

#include <cmath>
#include <limits>

#include "base/Rounding.h"
#include "ui/controls/Image.h"
#include "ui/render/StructConversion.h"
#include "ui/render/ZandelInfrastructure.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

// As the vertices have it.
float AlphaOf(const Label& label) { return float(base::HalfToEven(label.Color().a * label.GlobalAlpha() * 255)) / 255; }

base::Color HighlightColorOf(const Label& label) {
  return ToColor(label.HighlightColor().AlphaMultiplied(label.GlobalAlpha()));
}

bool IsBlank(std::string_view text) { return text.find_first_not_of(" \t\r\n") == text.npos; }

}  // namespace

GlyphBridge::LabelData GlyphBridge::DataOf(const Label& label) {
  return {.color = label.Color(),
          .effectColor = label.EffectColor(),
          .fontStyle = label.FontStyle(),
          .fontSize = label.FontSize(),
          .maxLines = label.MaxLines(),
          .minAutoFontSize = label.MinAutoFontSize(),
          .maxAutoFontSize = label.MaxAutoFontSize(),
          .maxWidth = label.MaxWidth(),
          .lineSpacing = label.LineSpacing(),
          .currentToOriginalSizeRatio = label.App()->Settings()->CurrentToOriginalSizeRatio(),
          .textAlignment = label.TextAlignment(),
          .wordWrapping = label.WordWrapping(),
          .richTextEnabled = label.RichTextEnabled(),
          .truncate = label.Truncate(),
          .autoFontSize = label.AutoFontSize(),
          .showHighlight = label.ShowHighlight(),
          .textEffect = label.TextEffect(),
          .effectDistance = label.EffectDistance(),
          .clipId = label.ClipId(),
          .size = label.Size(),
          .highlightPaddings = label.HighlightPaddings()};
}

void GlyphBridge::Refresh() {
  ClippingBridge::Refresh();
  auto& label = static_cast<Label&>(*Control());
  if (IsBlank(label.Text())) return ClearWidgets();
  const LabelData data = DataOf(label);
  const bool isSame =
      previousAlpha >= 0 && previousText == label.Text() && previousFont == label.Font() && previousData == data;
  if (isSame) return RefreshTint(label);
  previousText = label.Text();
  previousFont = label.Font();
  previousData = data;
  previousAlpha = AlphaOf(label);
  LayOut(label);
}

// Only the alpha or the place changed.
void GlyphBridge::RefreshTint(Label& label) {
  const float alpha = AlphaOf(label);
  if (alpha != previousAlpha) {
    for (const auto& widget : widgets)
      if (widget->Control()) widget->ReplaceAlpha(previousAlpha, alpha);
    previousAlpha = alpha;
  }
  const bool hasHighlight = highlightWidget && highlightWidget->Control();
  if (hasHighlight && !(highlightWidget->Color() == HighlightColorOf(label)))
    highlightWidget->UpdateColor(HighlightColorOf(label));
  if (!label.Transform().IsChanged()) return;
  if (hasHighlight) highlightWidget->SetDirty(UiGeometryType::Vertices);
  for (const auto& widget : widgets)
    if (widget->Control()) widget->SetDirty(UiGeometryType::Vertices);
}

void GlyphBridge::LayOut(Label& label) {
  const TextMeasurer::Laid laid = infrastructure.Texts().GetTextInfo(label);
  if (label.ShowHighlight())
    RenderHighlight(label, laid);
  else if (highlightWidget && highlightWidget->Control())
    Release(*highlightWidget);

  size_t used = 0;
  for (const platform::TextMesh& mesh : laid.info.meshes) {
    if (mesh.vertexCount == 0) continue;
    if (used == widgets.size()) widgets.emplace_back();
    GlyphWidget& widget = GetWidget(widgets[used], int(used));
    ++used;
    ChangeMaterial(widget, Materials().GetPirrelCopy(mesh.material, label.ClipId()));
    widget.SetRenderData(mesh, laid.raised);
    const base::Color color = ToColor(label.Color());
    widget.SetColor({color.r, color.g, color.b, previousAlpha});
  }
  for (size_t i = used; i < widgets.size(); ++i)
    if (widgets[i]->Control()) Release(*widgets[i]);
}

// The boxes of several lines have a common edge where the text is aligned.
void GlyphBridge::RenderHighlight(Label& label, const TextMeasurer::Laid& laid) {
  constexpr float Largest = std::numeric_limits<float>::max();
  GlyphWidget& widget = GetWidget(highlightWidget, -1);
  ChangeMaterial(widget, Materials().Get(Image::WhitePicture, label.App()->Settings()->defaultShader, label.ClipId(),
                                         StencilOp::Keep));
  const auto& lines = laid.info.lines;
  const HorizontalAlignment alignment = AlignmentUtil::ToHorizontal(label.TextAlignment());
  float left = Largest, right = -Largest;
  for (const platform::LineInfo& line : lines) {
    if (lines.size() > 1 && alignment == HorizontalAlignment::Left) left = std::min(left, line.min.x);
    if (lines.size() > 1 && alignment == HorizontalAlignment::Right) right = std::max(right, line.max.x);
  }
  UiDimensionOffsets paddings = label.HighlightPaddings();
  paddings.RecalculateAll(label);

  highlightVertices.clear();
  for (const platform::LineInfo& line : lines) {
    const float x0 = std::min(left, line.min.x) - paddings.left.Pixels();
    const float x1 = std::max(right, line.max.x) + paddings.right.Pixels();
    const float y0 = -line.max.y - laid.raised - paddings.top.Pixels();
    const float y1 = -line.min.y - laid.raised + paddings.bottom.Pixels();
    highlightVertices.insert(highlightVertices.end(), {{x0, y0, 0}, {x1, y0, 0}, {x0, y1, 0}, {x1, y1, 0}});
  }
  widget.SetQuadsRenderData(highlightVertices, HighlightColorOf(label));
}

GlyphWidget& GlyphBridge::GetWidget(std::unique_ptr<GlyphWidget>& widget, int subSortingOrder) {
  if (!widget) {
    widget = std::make_unique<GlyphWidget>();
    widget->SetSubSortingOrder(subSortingOrder);
  }
  if (widget->Control() == Control()) return *widget;
  widget->Init(TheBatcher(), *Control());
  TheBatcher().Activate(*widget);
  return *widget;
}

void GlyphBridge::ClearWidgets() {
  previousAlpha = -1;
  if (highlightWidget && highlightWidget->Control()) Release(*highlightWidget);
  for (const auto& widget : widgets)
    if (widget->Control()) Release(*widget);
}

void GlyphBridge::OnSuspend() {
  ClippingBridge::OnSuspend();
  ClearWidgets();
  widgets.clear();  // or each spare bridge would keep room for the longest text that it has ever shown
}

}  // namespace ui
