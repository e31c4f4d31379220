/*
 * Turns labels into settings for the platform's text layout and reads sizes, cursor places and
 * laid out text back from it. The settings begin in CommonSettings. Plain measuring adds only a
 * width limit, while drawing and cursor work also need the box from SetBox, whose result says how
 * far the text must move up again. There is one layout for all labels, so a result that refers to
 * it has to be used before the next call. Its y points up and the label's down, hence the changes
 * of sign.
 */
#include "ui/render/TextMeasurer.h"

#include <algorithm>
#include <cmath>

#include "base/Checked.h"
#include "ui/controls/Label.h"
#include "ui/render/ResourceResolver.h"
#include "ui/render/StructConversion.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

constexpr float LineHeight = 1.34f;               // the least height of the box, in sizes of the font
constexpr const char* ZeroWidthSpace = "\u200B";  // gives an empty last line something to stand on

// A label outside an application falls back to the shared settings.
UiSettings& SettingsOf(const Label& label) { return label.App() ? *label.App()->Settings() : UiSettings::Instance(); }

platform::TextSettings CommonSettings(const Label& label) {
  platform::TextSettings settings;
  settings.font = label.Font().empty() ? nullptr : platform::Font::Find(ResourceResolver::GetShortPath(label.Font()));
  settings.style = label.FontStyle();
  settings.size = SettingsOf(label).ConvertScaledPixelsToPixels(float(label.FontSize()));
  settings.alignment = ToGlyphTextAlignment(label.TextAlignment());
  settings.wordWrapping = label.WordWrapping();
  settings.richText = label.RichTextEnabled();
  settings.lineSpacing = label.LineSpacing();
  // With zero or less the layout keeps its own default, so there is no limit from the label.
  if (label.MaxLines() > 0) settings.maxVisibleLines = label.MaxLines();
  return settings;
}

// The label's box, but at least as high as a line: what doesn't fit would be cut off otherwise.
float SetBox(platform::TextSettings& settings, const Label& label, float minHeight) {
  // A width or height that isn't calculated yet is replaced by the maximum width and the
  // application's height, or by 0 without an application.
  settings.width = label.Width().CalculatedValue().value_or(label.MaxWidth());
  const float height = label.Height().CalculatedValue().value_or(label.App() ? label.App()->Size().height : 0);
  settings.height = std::max(height, minHeight);
  // Half of the added height for each step of vertical alignment. With a height of 20 and a least
  // height of 30, the 10 added give 5 for a vertical value of 1 and 10 for 2. A box that was high
  // enough gives 0.
  return (settings.height - height) * 0.5f * float(AlignmentUtil::ToVertical(label.TextAlignment()));
}

// The distance means different things: for a shadow it is an offset, with y turned upwards, for an
// outline x is the width and y the dilation of the face. An outline with (2, -0.5) is clamped to a
// width of 1 and a dilation of -0.5.
platform::TextEffects EffectsOf(const Label& label) {
  const UiVector2 distance = label.EffectDistance();
  const float x = std::clamp(distance.x, -1.0f, 1.0f), y = std::clamp(distance.y, -1.0f, 1.0f);
  const base::Color color = ToColor(label.EffectColor());
  if (label.TextEffect() == TextEffect::Shadow)
    return {.hasUnderlay = true, .underlayOffset = {x, -y}, .underlayColor = color};
  if (label.TextEffect() == TextEffect::Outline)
    return {.faceDilation = y, .hasOutline = true, .outlineWidth = std::max(x, 0.0f), .outlineColor = color};
  return {};
}

// Changes only texts that end with a newline; "a" is copied as it is.
std::string WithLastLine(std::string_view text) {
  std::string whole(text);
  if (text.ends_with('\n')) whole += ZeroWidthSpace;
  return whole;
}

}  // namespace

base::Vector2 TextMeasurer::PreferredSize(const Label& label, std::string_view text) {
  // A width in the unit TextSize is passed over here, so the maximum width limits the lines, as it
  // does when nothing is calculated.
  const auto width = label.Width().Unit() == UiUnit::TextSize ? std::nullopt : label.Width().CalculatedValue();
  return layout.PreferredSize(text, CommonSettings(label), width.value_or(label.MaxWidth()));
}

// No text given means the label's own, but a given empty text counts as empty and is 0 wide
// without any layout.
float TextMeasurer::GetTextWidth(const Label& label, std::optional<std::string_view> text) {
  const std::string_view measured = text.value_or(label.Text());
  return measured.empty() ? 0 : PreferredSize(label, measured).x;
}

float TextMeasurer::GetTextHeight(const Label& label, std::optional<std::string_view> text) {
  const std::string_view measured = text.value_or(label.Text());
  // An empty text is as high as a line with a bar in it, so the height doesn't drop to 0. The
  // temporary string lives until the call has returned.
  return PreferredSize(label, measured.empty() ? "|" : WithLastLine(measured)).y;
}

TextMeasurer::Drawn TextMeasurer::GetSettings(const Label& label) const {
  const UiSettings& screen = SettingsOf(label);
  platform::TextSettings settings = CommonSettings(label);
  // With automatic size the font size isn't settled yet, so no least height is derived from it.
  // Otherwise a font of 20 pixels needs a box of at least 26.8.
  const float raised = SetBox(settings, label, label.AutoFontSize() ? 0 : settings.size * LineHeight);
  settings.color = ToColor(label.Color().AlphaMultiplied(label.GlobalAlpha()));
  settings.overflow = label.Truncate() ? platform::TextOverflow::Truncate : platform::TextOverflow::Overflow;
  settings.effects = EffectsOf(label);
  settings.autoSize = label.AutoFontSize();
  settings.minSize = screen.ConvertScaledPixelsToPixels(float(label.MinAutoFontSize()));
  settings.maxSize = screen.ConvertScaledPixelsToPixels(float(label.MaxAutoFontSize()));
  return {std::move(settings), raised};
}

TextMeasurer::Laid TextMeasurer::GetTextInfo(Label& label) {
  const auto [settings, raised] = GetSettings(label);
  const platform::TextInfo& info = layout.Lay(WithLastLine(label.Text()), settings);
  // The layout works in pixels and the label in scaled pixels, so the size found is converted
  // back.
  if (label.AutoFontSize()) label.SetActualFontSize(SettingsOf(label).ConvertPixelsToScaledPixels(info.size));
  return {info, raised};
}

// The added space gives the place behind the last character an entry of its own: "ab" has three,
// and the cursor index 2 is valid.
TextMeasurer::Laid TextMeasurer::LayForCursor(const Label& label) {
  platform::TextSettings settings = CommonSettings(label);
  const float raised = SetBox(settings, label, settings.size * LineHeight);
  return {layout.Lay(label.Text() + ZeroWidthSpace, settings), raised};
}

UiBounds TextMeasurer::GetCursorBounds(const Label& label, int cursorIndex) {
  constexpr float CursorWidth = 1;
  const auto [info, raised] = LayForCursor(label);
  const platform::CharacterInfo& next = base::At(info.characters, cursorIndex);
  const auto* previous = cursorIndex > 0 ? &base::At(info.characters, cursorIndex - 1) : nullptr;
  const bool startsLine = !previous || previous->character == '\n';
  // Where a line wraps without a newline, the cursor stays at the end of the upper line, so the
  // previous character decides the line. After a newline or at the start the next one does.
  const platform::LineInfo& line = base::At(info.lines, startsLine ? next.lineNumber : previous->lineNumber);
  float x = next.origin;
  if (!startsLine)
    x = next.lineNumber == previous->lineNumber ? (previous->topRight.x + next.topLeft.x) / 2 : previous->xAdvance;
  // With an ascender of 10, a descender of -2 and 3 raised, the top is at -13 and the height
  // 12.96.
  return UiBounds::At(std::floor(x), -line.ascender - raised, CursorWidth, (line.ascender - line.descender) * 1.08f);
}

int TextMeasurer::GetCursorIndex(const Label& label, UiVector2 positionInLabel) {
  if (label.Text().empty()) return 0;
  const auto [info, raised] = LayForCursor(label);
  // Asks the layout about the text laid last, so LayForCursor has to come right before. The y is
  // the inverse of the one in GetCursorBounds.
  const int index = layout.CaretIndexAt({positionInLabel.x, -positionInLabel.y - raised});
  // The last entry is the added space, which is the end of the text.
  return std::min(index, int(info.characters.size()) - 1);
}

}  // namespace ui
