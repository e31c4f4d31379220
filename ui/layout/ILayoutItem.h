#pragma once

#include <optional>

#include "ui/layout/Alignment.h"
#include "ui/layout/UiBounds.h"
#include "ui/layout/UiDimensionOffsets.h"

namespace ui {

class ControlItemSettings;
class ILayout;
class UiSettings;

// What layouts and lengths see of a control. Layouts write through MoveTo, ApplySize and SetCalculatedMargins only.
class ILayoutItem {
 public:
  virtual ~ILayoutItem() = default;

  virtual UiBounds UiScreenBounds() const = 0;  // of the whole UI
  virtual ILayoutItem* Parent() const = 0;
  virtual ControlItemSettings* ItemSettings() const = 0;
  virtual const ILayout& Layout() const = 0;  // its own, which places its children
  virtual const UiDimension& ExplicitWidth() const = 0;
  virtual const UiDimension& ExplicitHeight() const = 0;
  virtual const UiDimensionOffsets& Margins() const = 0;
  virtual UiBounds InnerBounds() const = 0;  // where its children go, in its own space
  virtual UiBounds Bounds() const = 0;       // in its parent's space
  virtual ParentLayoutOverrideType OverrideParentLayout() const = 0;

  virtual void MoveTo(float x, float y) = 0;
  virtual void GlobalMoveTo(float x, float y) = 0;
  virtual void ApplySize(float width, float height) = 0;  // the calculated size, in pixels
  virtual void SetCalculatedMargins(float top, float bottom, float left, float right) = 0;

  virtual const UiSettings& ScreenSettings() const = 0;
  virtual std::string ToString() const { return {}; }  // for reports
  // Of labels: what their text takes, in pixels.
  virtual std::optional<UiSize> TextExtent() const { return std::nullopt; }
};

inline bool ShouldOverrideLayout(const ILayoutItem& item) {
  return item.OverrideParentLayout() != ParentLayoutOverrideType::DoNotOverride;
}

}  // namespace ui
