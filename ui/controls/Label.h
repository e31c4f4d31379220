#pragma once

#include "ui/controls/DataControl.h"
#include "ui/controls/TextStyle.h"
#include "ui/controls/VisualControl.h"

namespace ui {

// A text, which is also its data. Sizes are in scaled pixels. It keeps its measured size until something changes that
// it depends on.
class Label : public VisualControl, public IDataControl {
 public:
  // Keys that say: the code sets the text.
  static constexpr std::string_view LocalizedFromCodeKey = "-", LocalizedFromCodeAndValidatedKey = "#";

  static void Describe(base::Description<Label>& type);

  const std::string& Text() const { return text; }
  void SetText(std::string value) { ChangeText(text, std::move(value)); }
  // Each sets the text to that of the key in the language of that moment. The method comes first where there is one,
  // unless it has no text to give.
  const std::string& Key() const { return key; }
  void SetKey(std::string value);
  using Localizer = base::Callback<std::optional<std::string>()>;
  const Localizer& LocalizationMethod() const { return localizationMethod; }
  void SetLocalizationMethod(Localizer value);
  static bool ShouldIgnoreKey(std::string_view key) {
    return key == LocalizedFromCodeKey || key == LocalizedFromCodeAndValidatedKey;
  }

  base::Value Data() const override { return text; }
  void SetData(base::Value value) override { SetText(value ? value.As<std::string>() : ""); }

  // Fonts and colours that belong together. A name without a style changes nothing of how the text looks.
  std::string TextStyleName() const;
  void SetTextStyleName(std::string_view value);
  const std::shared_ptr<const ui::TextStyle>& TextStyle() const { return textStyle; }
  void SetTextStyle(std::shared_ptr<const ui::TextStyle> value);
  void TextStyleInvalidate();  // takes everything from the style anew
  ui::TextStyle CreateTextStyleBasedOnCurrentSettings() const;

  const std::string& Font() const { return font; }  // the path of its asset
  void SetFont(std::string value) { ChangeText(font, std::move(value)); }
  int FontSize() const { return fontSize; }
  void SetFontSize(int value) { ChangeText(fontSize, value); }
  ui::FontStyle FontStyle() const { return fontStyle; }
  void SetFontStyle(ui::FontStyle value) { ChangeText(fontStyle, value); }
  float LineSpacing() const { return lineSpacing; }
  void SetLineSpacing(float value) { ChangeText(lineSpacing, value); }
  int MaxLines() const { return maxLines; }  // 0: any number
  void SetMaxLines(int value) { ChangeText(maxLines, value); }
  float MaxWidth() const { return maxWidth; }  // in pixels, for a label as wide as its text
  void SetMaxWidth(float value) { ChangeText(maxWidth, value); }
  bool WordWrapping() const { return wordWrapping; }
  void SetWordWrapping(bool value) { ChangeText(wordWrapping, value); }
  bool RichTextEnabled() const { return richTextEnabled; }
  void SetRichTextEnabled(bool value) { ChangeText(richTextEnabled, value); }
  bool Truncate() const { return truncate; }  // what doesn't fit is cut off
  void SetTruncate(bool value) { ChangeText(truncate, value); }

  // The largest size between the two with which the text fits.
  bool AutoFontSize() const { return autoFontSize; }
  void SetAutoFontSize(bool value);
  int MinAutoFontSize() const { return minAutoFontSize; }
  void SetMinAutoFontSize(int value) { ChangeText(minAutoFontSize, value); }
  int MaxAutoFontSize() const { return maxAutoFontSize; }
  void SetMaxAutoFontSize(int value) { ChangeText(maxAutoFontSize, value); }
  float ActualFontSize() const { return actualFontSize; }  // the one that was found when it was drawn
  void SetActualFontSize(float value) { actualFontSize = value; }

  Alignment TextAlignment() const { return textAlignment; }
  void SetTextAlignment(Alignment value) { Change(textAlignment, value); }
  ui::TextEffect TextEffect() const { return textEffect; }
  void SetTextEffect(ui::TextEffect value) { Change(textEffect, value); }
  UiColor EffectColor() const { return effectColor; }
  void SetEffectColor(UiColor value) { Change(effectColor, value); }
  UiVector2 EffectDistance() const { return effectDistance; }  // of the shadow; x is also the outline's width
  void SetEffectDistance(UiVector2 value) { Change(effectDistance, value); }

  // A box behind each line.
  bool ShowHighlight() const { return showHighlight; }
  void SetShowHighlight(bool value) { Change(showHighlight, value); }
  UiColor HighlightColor() const { return highlightColor; }
  void SetHighlightColor(UiColor value) { Change(highlightColor, value); }
  const UiDimensionOffsets& HighlightPaddings() const { return highlightPaddings; }
  void SetHighlightPaddings(const UiDimensionOffsets& value) { Change(highlightPaddings, value); }

  // In pixels; -1 until it belongs to an application.
  float TextWidth() const;
  float TextHeight() const;
  std::optional<UiSize> TextExtent() const override { return UiSize{TextWidth(), TextHeight()}; }
  void TextSizeInvalidate();

 protected:
  Label();
  void CreateHierarchy() override;
  void OnSizeChanged() override;

 private:
  template <class T>
  void ChangeText(T& stored, std::type_identity_t<T> value) {
    if (Change(stored, std::move(value))) TextSizeInvalidate();
  }

  void Localize();

  std::string text, key, font;
  Localizer localizationMethod;
  std::shared_ptr<const ui::TextStyle> textStyle;
  int fontSize = 0, maxLines = 0;
  ui::FontStyle fontStyle = ui::FontStyle::Normal;
  float lineSpacing = 0, maxWidth = 9999;
  bool wordWrapping = false, richTextEnabled = false, truncate = true, autoFontSize = false, showHighlight = false;
  int minAutoFontSize = 0, maxAutoFontSize = 0;
  float actualFontSize = 0;
  Alignment textAlignment = Alignment::MiddleLeft;
  ui::TextEffect textEffect = ui::TextEffect::None;
  UiColor effectColor = UiColor::Black, highlightColor = UiColor::Black;
  UiVector2 effectDistance = {1, 1};
  UiDimensionOffsets highlightPaddings;
  void ForgetSizeOfOtherScreen() const;
  mutable float cachedTextWidth = -1, cachedTextHeight = -1;
  mutable float measuredAtRatio = 0;  // of scaled pixels
};

}  // namespace ui
