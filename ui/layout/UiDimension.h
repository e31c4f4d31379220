#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "base/Describe.h"
#include "ui/layout/Orientation.h"

namespace ui {

class ILayoutItem;

enum class UiUnit : uint8_t {
  // Without a calculation of their own: they carry their pixels.
  NotSet,
  Pixels,
  Relative,  // a share of the space that fixed sizes leave in a row or column
  AutoSize,  // what the children need
  // Calculated for an item.
  ScaledPixels,  // grow with the screen: design pixels
  Millimeters,
  Percents,     // of the parent's inner size
  AspectRatio,  // times the item's other side
  TextSize,     // what a label's text needs
};
constexpr bool IsCalculated(UiUnit unit) { return unit >= UiUnit::ScaledPixels; }

// A length as it was written, with its unit. Whatever can't be known from the number alone is calculated for an item:
//
//   control.SetWidth(ScaledPixels(120));
//   control.SetHeight(Percents(50));
//   control.SetX(12);  // plain numbers are pixels
//
// It may carry the pixels that a layout last calculated; they take no part in comparisons.
class UiDimension {
 public:
  constexpr UiDimension() = default;  // not set: the layout decides
  constexpr UiDimension(float pixels) : originalValue(pixels), unit(UiUnit::Pixels), calculatedValue(pixels) {}
  constexpr UiDimension(float value, UiUnit unit) : originalValue(value), unit(unit) {
    if (unit == UiUnit::Pixels) calculatedValue = value;
  }

  constexpr bool IsSet() const { return unit != UiUnit::NotSet; }
  constexpr float OriginalValue() const { return originalValue; }
  constexpr UiUnit Unit() const { return unit; }

  constexpr std::optional<float> CalculatedValue() const { return calculatedValue; }
  void SetCalculatedValue(std::optional<float> pixels) { calculatedValue = pixels; }
  constexpr float Pixels() const { return calculatedValue.value_or(0); }  // 0 before the layout

  constexpr UiDimension WithOriginalValue(float value) const { return {value, unit}; }
  UiDimension ClearCachedData() const;  // only units that can calculate it again

  float CalculateHorizontal(const ILayoutItem& item) const { return Calculate(item, Orientation::Horizontal); }
  float CalculateVertical(const ILayoutItem& item) const { return Calculate(item, Orientation::Vertical); }
  float Calculate(const ILayoutItem& item, Orientation orientation) const {
    return IsCalculated(unit) ? CalculateUnit(item, orientation) : Pixels();
  }
  std::optional<float> TryCalculateHorizontal(const ILayoutItem& item) const;
  std::optional<float> TryCalculateVertical(const ILayoutItem& item) const;

  // For editors, which know a length by the name of its property ("marginTop", "gap") and change it in pixels:
  //   const float reference = UiDimension::GetReferenceValue(old.Unit(), "width", item);
  //   control.SetWidth(old.Recalculate(newPixels, reference));  // still in its own unit
  float CalculateForProperty(const ILayoutItem& item, std::string_view propertyName) const;
  static float GetReferenceValue(UiUnit unit, std::string_view propertyName, const ILayoutItem* item);
  UiDimension Recalculate(const UiDimension& newValue, float referenceValue) const;

  bool Approximately(const UiDimension& other) const;
  friend constexpr bool operator==(const UiDimension& a, const UiDimension& b) {
    return a.unit == b.unit && a.originalValue == b.originalValue;
  }

 private:
  float CalculateUnit(const ILayoutItem& item, Orientation orientation) const;

  float originalValue = 0;
  UiUnit unit = UiUnit::NotSet;
  std::optional<float> calculatedValue;
};

struct ScaledPixels {
  float value;

  constexpr explicit ScaledPixels(float value) : value(value) {}
  static ScaledPixels FromPixels(float pixels);
  constexpr operator UiDimension() const { return {value, UiUnit::ScaledPixels}; }
};

struct Millimeters {
  float value;

  constexpr explicit Millimeters(float value) : value(value) {}
  static Millimeters FromPixels(float pixels);
  constexpr operator UiDimension() const { return {value, UiUnit::Millimeters}; }
};

struct Percents {
  float value;  // 100 is all of it

  constexpr explicit Percents(float value) : value(value) {}
  static constexpr Percents FromNormalized(float part) { return Percents(part * 100); }
  static constexpr Percents FromPixels(float pixels, float referenceValue) {
    return Percents(pixels * 100 / referenceValue);
  }
  constexpr float Normalized() const { return value * 0.01f; }
  constexpr operator UiDimension() const { return {value, UiUnit::Percents}; }
};

struct Relative {
  float value;

  constexpr explicit Relative(float value) : value(value) {}
  constexpr operator UiDimension() const { return {value, UiUnit::Relative}; }
};

struct AspectRatio {
  float value;

  constexpr explicit AspectRatio(float value) : value(value) {}
  static constexpr AspectRatio FromPixels(float pixels, float referenceValue) {
    return AspectRatio(pixels / referenceValue);
  }
  constexpr operator UiDimension() const { return {value, UiUnit::AspectRatio}; }
};

struct TextSize {
  static constexpr float WidthFactor = 2.44f;  // scaled pixels beside the text
  constexpr operator UiDimension() const { return {0, UiUnit::TextSize}; }
};

struct AutoSize {
  constexpr operator UiDimension() const { return {0, UiUnit::AutoSize}; }
};

constexpr bool IsRelative(const UiDimension& dimension) { return dimension.Unit() == UiUnit::Relative; }
constexpr bool IsAuto(const UiDimension& dimension) { return dimension.Unit() == UiUnit::AutoSize; }

constexpr UiDimension Or(const UiDimension& dimension, const UiDimension& defaultValue) {
  return dimension.IsSet() ? dimension : defaultValue;
}
constexpr UiDimension OrDefault(const UiDimension& dimension) { return Or(dimension, 0); }

std::string ToText(const UiDimension& dimension);

}  // namespace ui
