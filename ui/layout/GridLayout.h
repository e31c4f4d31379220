#pragma once

#include "ui/layout/Layouts.h"

namespace ui {

// Lines of cells: rows from top to bottom, or columns from left to right. Each line is laid out like a row or column
// of its own, with the cell as the children's default size and the whole inner bounds, moved on by a line, around it.
// In a container that is as large as its lines, only the line itself is around it.
class GridLayout : public ILayout {
 public:
  std::string_view Name() const override { return "GridLayout"; }
  const ControlContainerSettings* DefaultContainerSettings() const override;
  // Throws when it should count the cells of a line whose size is relative.
  void Reposition(std::span<ILayoutItem* const> children, const ControlContainerSettings* settings,
                  const UiBounds& innerBounds) const override;
};

}  // namespace ui
