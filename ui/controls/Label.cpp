#include "ui/controls/Label.h"

#include "ui/tree/Application.h"
#include "ui/tree/FontSettings.h"

namespace ui {
namespace {

bool FollowsText(const Label& label) {
  return label.Width().Unit() == UiUnit::TextSize || label.Height().Unit() == UiUnit::TextSize;
}

}  // namespace

void Label::Describe(base::Description<Label>& type) {
  type.Name("Label").Base<VisualControl>();
  type.Property<&Label::Text, &Label::SetText>("Text");
  type.Property<&Label::Font, &Label::SetFont>("Font");
  type.Property<&Label::FontSize, &Label::SetFontSize>("FontSize");
  type.Property<&Label::FontStyle, &Label::SetFontStyle>("FontStyle");
  type.Property<&Label::LineSpacing, &Label::SetLineSpacing>("LineSpacing");
  type.Property<&Label::MaxLines, &Label::SetMaxLines>("MaxLines");
  type.Property<&Label::MaxWidth, &Label::SetMaxWidth>("MaxWidth");
  type.Property<&Label::WordWrapping, &Label::SetWordWrapping>("WordWrapping");
  type.Property<&Label::RichTextEnabled, &Label::SetRichTextEnabled>("RichTextEnabled");
  type.Property<&Label::Truncate, &Label::SetTruncate>("Truncate");
  type.Property<&Label::AutoFontSize, &Label::SetAutoFontSize>("AutoFontSize");
  type.Property<&Label::MinAutoFontSize, &Label::SetMinAutoFontSize>("MinAutoFontSize");
  type.Property<&Label::MaxAutoFontSize, &Label::SetMaxAutoFontSize>("MaxAutoFontSize");
  type.Property<&Label::TextAlignment, &Label::SetTextAlignment>("TextAlignment");
  type.Property<&Label::TextEffect, &Label::SetTextEffect>("TextEffect");
  type.Property<&Label::EffectColor, &Label::SetEffectColor>("EffectColor");
  type.Property<&Label::EffectDistance, &Label::SetEffectDistance>("EffectDistance");
  type.Property<&Label::ShowHighlight, &Label::SetShowHighlight>("ShowHighlight");
  type.Property<&Label::HighlightColor, &Label::SetHighlightColor>("HighlightColor");
  type.Property<&Label::HighlightPaddings, &Label::SetHighlightPaddings>("HighlightPaddings");
}

Label::Label() = default;

void Label::CreateHierarchy() {
  font = FontSettings::Instance().defaultFont;
  fontSize = FontSettings::Instance().defaultFontSize;
  SetColor(UiColor::Black);
  VisualControl::CreateHierarchy();
}

void Label::SetAutoFontSize(bool value) {
  if (value && !autoFontSize && maxAutoFontSize == 0) maxAutoFontSize = fontSize;
  ChangeText(autoFontSize, value);
}

float Label::TextWidth() const {
  if (cachedTextWidth < 0 && App()) cachedTextWidth = App()->Infrastructure()->GetTextWidth(*this);
  return cachedTextWidth;
}

float Label::TextHeight() const {
  if (cachedTextHeight < 0 && App()) cachedTextHeight = App()->Infrastructure()->GetTextHeight(*this);
  return cachedTextHeight;
}

void Label::TextSizeInvalidate() {
  cachedTextWidth = cachedTextHeight = -1;
  if (FollowsText(*this)) RepositionSiblings();
  Invalidate();
}

// The height of a wrapped text depends on the width that it just got.
void Label::OnSizeChanged() {
  VisualControl::OnSizeChanged();
  if (Height().Unit() == UiUnit::TextSize) TextSizeInvalidate();
}

}  // namespace ui
