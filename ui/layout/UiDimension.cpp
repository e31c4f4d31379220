/*
 * Turns a length with a unit into pixels for one item, and pixels from an editor back into a unit.
 * Calculate comes here only for units that need an item; depending on the unit, the answer rests
 * on the screen settings, the parent's inner bounds, the item's other side or its text. Results
 * are returned and not stored, so callers keep them with SetCalculatedValue. Calculations that
 * rest on sizes from an earlier layout raise the shared flag wasOldSizeUsed. For editors,
 * GetReferenceValue supplies the divisor that Recalculate needs.
 */
#include "ui/layout/UiDimension.h"

#include "base/Text.h"
#include "base/math/Scalar.h"
#include "ui/layout/ILayoutItem.h"
#include "ui/layout/Layouts.h"
#include "ui/layout/OldSizes.h"
#include "ui/tree/UiSettings.h"

namespace ui {
namespace {

constexpr float SizeWithoutReference = 100;  // of texts that aren't there, and of two sides that ask for each other

float CalculatePercents(float value, const ILayoutItem& item, Orientation orientation) {
  const ILayoutItem* parent = item.Parent();
  // 50 percent of an inner width of 300 are 150 pixels; without a parent there is nothing to take
  // a share of, and the result is 0.
  return parent ? value * 0.01f * parent->InnerBounds().Size()[orientation] : 0;
}

float CalculateAspectRatio(float value, const ILayoutItem& item, Orientation orientation) {
  const bool isWidth = orientation == Orientation::Horizontal;
  const UiDimension& other = isWidth ? item.ExplicitHeight() : item.ExplicitWidth();
  // Two sides that are ratios of each other would call each other forever, so this ends with a
  // fixed size.
  if (other.Unit() == UiUnit::AspectRatio) return SizeWithoutReference;
  // An unset, relative or automatic side only carries the pixels of an earlier layout. The flag is
  // combined with its old value so that an earlier true isn't lost.
  wasOldSizeUsed |= !IsCalculated(other.Unit()) && other.Unit() != UiUnit::Pixels;
  // The other side is calculated along its own direction: a width of 0.5 beside a height of 80
  // pixels gives 40.
  return value * other.Calculate(item, isWidth ? Orientation::Vertical : Orientation::Horizontal);
}

float CalculateTextSize(const ILayoutItem& item, Orientation orientation) {
  const auto text = item.TextExtent();
  wasOldSizeUsed = true;  // which says where it wraps
  if (!text) return SizeWithoutReference;
  if (orientation != Orientation::Horizontal) return text->height;
  // Only the width gets the extra space, converted from scaled pixels for this item's screen.
  return text->width + item.ScreenSettings().ConvertScaledPixelsToPixels(TextSize::WidthFactor);
}

// Changes ASCII letters only and doesn't depend on the locale, which is enough for matching
// property names.
std::string ToLower(std::string_view text) {
  std::string lower(text);
  for (char& letter : lower)
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  return lower;
}

bool ContainsAny(std::string_view text, std::initializer_list<std::string_view> words) {
  return std::any_of(words.begin(), words.end(), [&](auto word) { return text.find(word) != text.npos; });
}

// The side that a percentage of the named property refers to, or none.
const UiDimension* PercentReference(std::string_view name, const ILayoutItem& item) {
  // Gaps lie inside the item, so they refer to its own side, the one along which its layout runs.
  // Other layouts give a plain gap no direction, hence no reference.
  if (name == "gap") {
    if (&item.Layout() == Layouts::Horizontal) return &item.ExplicitWidth();
    if (&item.Layout() == Layouts::Vertical) return &item.ExplicitHeight();
    return nullptr;
  }
  if (name == "horizontalgap") return &item.ExplicitWidth();
  if (name == "verticalgap") return &item.ExplicitHeight();

  // From here on the property concerns the item's place in its parent: "margintop" contains "top"
  // and refers to the parent's height.
  const ILayoutItem* parent = item.Parent();
  if (!parent) return nullptr;
  if (ContainsAny(name, {"width"})) return &parent->ExplicitWidth();
  if (ContainsAny(name, {"height"})) return &parent->ExplicitHeight();
  if (ContainsAny(name, {"left", "right"}) || name == "horizontalcenter") return &parent->ExplicitWidth();
  if (ContainsAny(name, {"top", "bottom"}) || name == "verticalcenter") return &parent->ExplicitHeight();
  return nullptr;
}

std::string_view NameOf(UiUnit unit) {
  // Indexed by the value of UiUnit, so the names must keep the order of the enum.
  constexpr std::string_view Names[] = {"null",        "Single",   "Relative",    "AutoSize", "ScaledPixels",
                                        "Millimeters", "Percents", "AspectRatio", "TextSize"};
  return Names[size_t(unit)];
}

}  // namespace

UiDimension UiDimension::ClearCachedData() const {
  UiDimension cleared = *this;
  // Pixels, relative and automatic lengths keep their value: Calculate could only hand it back,
  // not find it again.
  if (IsCalculated(unit)) cleared.calculatedValue.reset();
  return cleared;
}

float UiDimension::CalculateUnit(const ILayoutItem& item, Orientation orientation) const {
  switch (unit) {
    case UiUnit::ScaledPixels: return item.ScreenSettings().ConvertScaledPixelsToPixels(originalValue);
    case UiUnit::Millimeters: return item.ScreenSettings().ConvertMillimetersToPixels(originalValue);
    case UiUnit::Percents: return CalculatePercents(originalValue, item, orientation);
    case UiUnit::AspectRatio: return CalculateAspectRatio(originalValue, item, orientation);
    case UiUnit::TextSize: return CalculateTextSize(item, orientation);
    // Units without a calculation give the pixels they carry, or 0.
    default: return Pixels();
  }
}

// Keeps "not set" apart from a length of 0, so that the caller can choose its own default.
std::optional<float> UiDimension::TryCalculateHorizontal(const ILayoutItem& item) const {
  return IsSet() ? std::optional(CalculateHorizontal(item)) : std::nullopt;
}

std::optional<float> UiDimension::TryCalculateVertical(const ILayoutItem& item) const {
  return IsSet() ? std::optional(CalculateVertical(item)) : std::nullopt;
}

float UiDimension::CalculateForProperty(const ILayoutItem& item, std::string_view propertyName) const {
  if (propertyName.empty()) return 0;
  const std::string name = ToLower(propertyName);
  // Names without a vertical word count as horizontal; a plain gap follows the item's layout.
  bool isVertical = ContainsAny(name, {"height", "top", "bottom", "vertical"}) ||
                    (name == "gap" && &item.Layout() == Layouts::Vertical);
  if (unit == UiUnit::AspectRatio) isVertical = !isVertical;  // a left margin of 0.1 is a tenth of the item's own width
  return Calculate(item, isVertical ? Orientation::Vertical : Orientation::Horizontal);
}

float UiDimension::GetReferenceValue(UiUnit unit, std::string_view propertyName, const ILayoutItem* item) {
  // 1 is the neutral divisor, also used below when the reference has no calculated pixels yet.
  if (propertyName.empty() || !item) return 1;
  const std::string name = ToLower(propertyName);
  const UiDimension* reference = nullptr;
  // A ratio refers to the opposite side of the same item: for a width, that is the height.
  if (unit == UiUnit::AspectRatio && name == "width") reference = &item->ExplicitHeight();
  if (unit == UiUnit::AspectRatio && name == "height") reference = &item->ExplicitWidth();
  if (unit == UiUnit::Percents) reference = PercentReference(name, *item);
  return reference ? reference->CalculatedValue().value_or(1) : 1;
}

UiDimension UiDimension::Recalculate(const UiDimension& newValue, float referenceValue) const {
  // The old length stays if the new one carries no pixels to convert.
  if (!newValue.calculatedValue) return *this;
  // Nothing to convert, so the new number is taken over as written.
  if (newValue.unit == unit) return newValue;
  const float pixels = *newValue.calculatedValue;
  switch (unit) {
    case UiUnit::Pixels: return pixels;
    // An unset length has no unit to preserve and becomes scaled pixels.
    case UiUnit::NotSet:
    case UiUnit::ScaledPixels: return ui::ScaledPixels::FromPixels(pixels);
    case UiUnit::Millimeters: return ui::Millimeters::FromPixels(pixels);
    // With a reference of 240, 60 pixels become 25 percent here, or a ratio of 0.25 in the next
    // case.
    case UiUnit::Percents: return ui::Percents::FromPixels(pixels, referenceValue);
    case UiUnit::AspectRatio: return ui::AspectRatio::FromPixels(pixels, referenceValue);
    // Relative, automatic and text sizes can't be derived from pixels and a reference, so the edit
    // leaves them unchanged.
    default: return *this;
  }
}

// The units must be the same: 0 pixels and 0 percent are not approximately equal.
bool UiDimension::Approximately(const UiDimension& other) const {
  return unit == other.unit && base::Approximately(originalValue, other.originalValue);
}

// No item is at hand, so the shared UiSettings convert, not the item's screen settings that
// CalculateUnit uses.
ScaledPixels ScaledPixels::FromPixels(float pixels) {
  return ScaledPixels(UiSettings::Instance().ConvertPixelsToScaledPixels(pixels));
}

Millimeters Millimeters::FromPixels(float pixels) {
  return Millimeters(UiSettings::Instance().ConvertPixelsToMillimeters(pixels));
}

// Meant to show both the written and the calculated number; a plain 12 ends in "IsSet:True
// OriginalType:Single".
std::string ToText(const UiDimension& dimension) {
  const auto calculated = dimension.CalculatedValue();
  return "CalculatedValue:" + (calculated ? base::ToText(*calculated) : "null") +
         " OriginalValue:" + base::ToText(dimension.OriginalValue()) +
         " IsSet:" + (dimension.IsSet() ? "True" : "False") + " OriginalType:" + std::string(NameOf(dimension.Unit()));
}

}  // namespace ui
