/*
 * Keeps a text, its look and its measured size in step. Whatever can alter the size goes through
 * ChangeText, which ends in TextSizeInvalidate; the next call of TextWidth or TextHeight then
 * measures anew through the application. The text is set directly or fetched by Localize from the
 * method or the key. A style is copied into the label's own fields, which can be changed one by
 * one afterwards.
 */
#include "ui/controls/Label.h"

#include "content/text/QvLocalization.h"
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
  type.Property<&Label::Key, &Label::SetKey>("Key");
  type.Property<&Label::TextStyleName, &Label::SetTextStyleName>("TextStyleName");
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
  // These defaults go in before the base's step, so they can't overwrite anything that is set
  // during it.
  font = FontSettings::Instance().defaultFont;
  fontSize = FontSettings::Instance().defaultFontSize;
  SetColor(UiColor::Black);
  VisualControl::CreateHierarchy();
}

void Label::SetKey(std::string value) {
  if (key == value) return;
  key = std::move(value);
  // An empty key, "-" and "#" leave the present text alone.
  if (!key.empty() && !ShouldIgnoreKey(key)) Localize();
}

void Label::SetLocalizationMethod(Localizer value) {
  if (localizationMethod == value) return;
  localizationMethod = std::move(value);
  Localize();
}

void Label::Localize() {
  // Only nullopt passes the turn to the key; an empty string from the method counts as a text and
  // is shown. With neither a text nor a usable key, the old text stays.
  auto localized = localizationMethod ? localizationMethod() : std::nullopt;
  if (!localized && (key.empty() || ShouldIgnoreKey(key))) return;
  SetText(localized ? std::move(*localized) : content::QvLocalization::Get(key));
}

std::string Label::TextStyleName() const {
  return textStyle && !textStyle->name.empty() ? textStyle->name : std::string(ui::TextStyle::NoneStyle);
}

void Label::SetTextStyleName(std::string_view value) {
  // Lets go of the style but keeps the font, size and colours that it brought.
  if (value == ui::TextStyle::NoneStyle)
    textStyle = nullptr;
  else if (!textStyle || textStyle->name != value)
    SetTextStyle(TextStyles::Find(value));
}

void Label::SetTextStyle(std::shared_ptr<const ui::TextStyle> value) {
  // Compares pointers, not contents: an equal style in another object is applied anew.
  if (textStyle == value) return;
  textStyle = std::move(value);
  if (textStyle) TextStyleInvalidate();
}

void Label::TextStyleInvalidate() {
  // Needs a style, which SetTextStyle makes sure of. The local pointer keeps it alive through all
  // the setters, even if one of them leads to textStyle being replaced.
  const auto style = textStyle;
  SetFont(style->font);
  SetFontSize(style->fontSize);
  SetFontStyle(style->fontStyle);
  SetColor(style->fontColor);
  SetTextEffect(style->textEffect);
  SetEffectColor(style->effectColor);
  SetEffectDistance(style->effectDistance);
}

TextStyle Label::CreateTextStyleBasedOnCurrentSettings() const {
  // The name remains that of the style even where single values have been changed since it was
  // applied.
  return {.name = TextStyleName(),
          .font = font,
          .fontSize = fontSize,
          .fontStyle = fontStyle,
          .fontColor = Color(),
          .textEffect = textEffect,
          .effectColor = effectColor,
          .effectDistance = effectDistance};
}

void Label::SetAutoFontSize(bool value) {
  // Without a maximum, the font size of this moment becomes it: at size 24 a maximum of 0 turns
  // into 24, and a later SetFontSize doesn't move it. Set first, so that it is in place when
  // ChangeText invalidates the size.
  if (value && !autoFontSize && maxAutoFontSize == 0) maxAutoFontSize = fontSize;
  ChangeText(autoFontSize, value);
}

void Label::ForgetSizeOfOtherScreen() const {
  // Measured sizes are in pixels and hold for one ratio only: going from 1 to 1.5 drops both. 0
  // stands for no application, so joining one drops them as well.
  const float ratio = App() ? App()->Settings()->CurrentToOriginalSizeRatio() : 0;
  if (measuredAtRatio == ratio) return;
  measuredAtRatio = ratio;
  cachedTextWidth = cachedTextHeight = -1;
}

float Label::TextWidth() const {
  ForgetSizeOfOtherScreen();
  // Negative means not measured yet. Without an application it stays so, and a later call tries
  // again.
  if (cachedTextWidth < 0 && App()) cachedTextWidth = App()->Infrastructure()->GetTextWidth(*this);
  return cachedTextWidth;
}

float Label::TextHeight() const {
  ForgetSizeOfOtherScreen();
  if (cachedTextHeight < 0 && App()) cachedTextHeight = App()->Infrastructure()->GetTextHeight(*this);
  return cachedTextHeight;
}

void Label::TextSizeInvalidate() {
  cachedTextWidth = cachedTextHeight = -1;
  // The cache is cleared before this, so that a layout that asks for the size gets a fresh one. A
  // label of fixed size moves no neighbours and is only drawn again.
  if (FollowsText(*this)) RepositionSiblings();
  Invalidate();
}

// The height of a wrapped text depends on the width that it just got.
void Label::OnSizeChanged() {
  VisualControl::OnSizeChanged();
  // Drops the measured width too, and repositions the siblings, since FollowsText holds here.
  if (Height().Unit() == UiUnit::TextSize) TextSizeInvalidate();
}

}  // namespace ui
