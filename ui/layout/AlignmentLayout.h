#pragma once

#include "ui/layout/Layouts.h"

namespace ui {

// Places each child by the distances in its AlignmentItemSettings: one side pins it, both stretch it, none centres it.
// Sizes that are not given fill the bounds. Margins have no effect.
class AlignmentLayout : public ISingleItemLayout {
 public:
  std::string_view Name() const override { return "AlignmentLayout"; }
  void RepositionSingle(ILayoutItem& item, const UiBounds& bounds) const override;
};

// Fits children that give exactly one side, as an aspect ratio, into the bounds. All others are aligned.
class AspectRatioLayout : public ILayout {
 public:
  std::string_view Name() const override { return "AspectRatioLayout"; }
  const ControlContainerSettings* DefaultContainerSettings() const override;
  void Reposition(std::span<ILayoutItem* const> children, const ControlContainerSettings* settings,
                  const UiBounds& innerBounds) const override;
};

}  // namespace ui
