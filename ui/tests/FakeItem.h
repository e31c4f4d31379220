#pragma once

#include <memory>
#include <vector>

#include "ui/layout/ControlSettings.h"
#include "ui/layout/Layouts.h"
#include "ui/tests/Printing.h"
#include "ui/tree/UiSettings.h"

namespace ui::testing {

// A child or container that is nothing but its lengths.
class FakeItem : public ILayoutItem {
 public:
  FakeItem() = default;
  FakeItem(UiDimension width, UiDimension height, UiDimensionOffsets margins = {})
      : width(width), height(height), margins(margins) {}

  ILayoutItem* parent = nullptr;
  UiDimension width, height;
  UiDimensionOffsets margins;
  std::shared_ptr<ControlItemSettings> settings;
  ParentLayoutOverrideType overrideType = ParentLayoutOverrideType::DoNotOverride;
  const ILayout* layout = Layouts::Alignment;
  UiBounds bounds, innerBounds;
  std::optional<UiSize> text;

  ILayoutItem* Parent() const override { return parent; }
  ControlItemSettings* ItemSettings() const override { return settings.get(); }
  const ILayout& Layout() const override { return *layout; }
  const UiDimension& ExplicitWidth() const override { return width; }
  const UiDimension& ExplicitHeight() const override { return height; }
  const UiDimensionOffsets& Margins() const override { return margins; }
  UiBounds InnerBounds() const override { return innerBounds; }
  UiBounds Bounds() const override { return bounds; }
  UiBounds UiScreenBounds() const override { return {}; }
  ParentLayoutOverrideType OverrideParentLayout() const override { return overrideType; }
  const UiSettings& ScreenSettings() const override { return UiSettings::Instance(); }
  std::optional<UiSize> TextExtent() const override { return text; }
  void MoveTo(float x, float y) override { bounds.SetPosition({x, y}); }
  void GlobalMoveTo(float x, float y) override { MoveTo(x, y); }
  void ApplySize(float newWidth, float newHeight) override { bounds.SetSize({newWidth, newHeight}); }
  void SetCalculatedMargins(float, float, float, float) override {}
};

}  // namespace ui::testing
