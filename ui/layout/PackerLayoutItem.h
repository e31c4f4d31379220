/*
 * Plays the part of a child while the grid works out the size of its cells and gaps. It answers
 * what a length may ask of its item, such as parent, sizes and settings, and throws for placing
 * and the rest.
 */
#pragma once

#include "base/Exception.h"
#include "ui/layout/ILayoutItem.h"
#include "ui/tree/UiSettings.h"

namespace ui {

// An item that is in no tree: lengths are calculated for it as for a child of `parent`.
class PackerLayoutItem : public ILayoutItem {
 public:
  // Not owned. May be null, as for a grid whose children have no parent.
  ILayoutItem* parent = nullptr;
  UiDimension explicitWidth, explicitHeight;

  ILayoutItem* Parent() const override { return parent; }
  const UiDimension& ExplicitWidth() const override { return explicitWidth; }
  const UiDimension& ExplicitHeight() const override { return explicitHeight; }
  const UiDimensionOffsets& Margins() const override { return margins; }
  const UiSettings& ScreenSettings() const override {
    // The global settings step in when there is no parent to ask.
    return parent ? parent->ScreenSettings() : UiSettings::Instance();
  }

  // A cell has no place in a tree, so code that treats it like a real child fails at once instead
  // of working with made-up values.
  UiBounds UiScreenBounds() const override { throw base::NotImplementedException(); }
  ControlItemSettings* ItemSettings() const override { throw base::NotImplementedException(); }
  const ILayout& Layout() const override { throw base::NotImplementedException(); }
  UiBounds InnerBounds() const override { throw base::NotImplementedException(); }
  UiBounds Bounds() const override { throw base::NotImplementedException(); }
  ParentLayoutOverrideType OverrideParentLayout() const override { throw base::NotImplementedException(); }
  void MoveTo(float, float) override { throw base::NotImplementedException(); }
  void GlobalMoveTo(float, float) override { throw base::NotImplementedException(); }
  void ApplySize(float, float) override { throw base::NotImplementedException(); }
  void SetCalculatedMargins(float, float, float, float) override { throw base::NotImplementedException(); }

 private:
  UiDimensionOffsets margins;
};

}  // namespace ui
