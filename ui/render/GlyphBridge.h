#pragma once

#include <memory>
#include <string>
#include <vector>

#include "ui/controls/Label.h"
#include "ui/render/GlyphWidget.h"
#include "ui/render/TextMeasurer.h"
#include "ui/render/ZandelBridge.h"

namespace ui {

// Draws a label by one widget for each material of its glyphs, and one for the boxes behind its lines. It lays the text
// out anew only when something changed that the layout depends on.
class GlyphBridge : public ClippingBridge {
 public:
  using ClippingBridge::ClippingBridge;
  void Refresh() override;

 protected:
  void OnSuspend() override;

 private:
  // What the layout depends on, beside the text and the font.
  struct LabelData {
    UiColor color, effectColor;
    FontStyle fontStyle;
    int fontSize, maxLines, minAutoFontSize, maxAutoFontSize;
    float maxWidth, lineSpacing, currentToOriginalSizeRatio;
    Alignment textAlignment;
    bool wordWrapping, richTextEnabled, truncate, autoFontSize, showHighlight;
    TextEffect textEffect;
    UiVector2 effectDistance;
    uint32_t clipId;
    UiSize size;
    UiDimensionOffsets highlightPaddings;
    friend bool operator==(const LabelData&, const LabelData&) = default;
  };
  static LabelData DataOf(const Label& label);

  void LayOut(Label& label);
  void RefreshTint(Label& label);
  void RenderHighlight(Label& label, const TextMeasurer::Laid& laid);
  GlyphWidget& GetWidget(std::unique_ptr<GlyphWidget>& widget, int subSortingOrder);
  void ClearWidgets();

  std::vector<std::unique_ptr<GlyphWidget>> widgets;  // those without a control wait for their next use
  std::unique_ptr<GlyphWidget> highlightWidget;
  std::vector<UiVector3> highlightVertices;

  std::string previousText, previousFont;
  LabelData previousData;
  float previousAlpha = -1;  // none yet
};

}  // namespace ui
