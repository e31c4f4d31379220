#pragma once

#include "ui/layout/Layouts.h"

namespace ui {

// The settings of one row or column, with the defaults filled in.
struct LineSettings {
  UiDimension cellWidth, cellHeight, gap;
  bool overrideChildrenSize = false;
  Alignment alignment = Alignment::MiddleLeft;

  const UiDimension& WidthOf(const ILayoutItem& item) const;
  const UiDimension& HeightOf(const ILayoutItem& item) const;
};

// What the children of a line take along one axis: in pixels, and in shares of the space that is left.
struct LineExtent {
  float absolute = 0, max = 0;
  float relative = 0, maxRelative = 0;

  void Add(const UiDimension& size, float pixels, float margins, int count);
  float RelativeSize(float total) const;  // pixels of one share; 0 when nothing is left
};

struct FirstPassInfo {
  LineExtent horizontal, vertical;
  int count = 0;

  void Add(const UiDimension& width, const UiDimension& height, const ILayoutItem& item, int times);
  void AddGap(const UiDimension& gap, const ILayoutItem& item, Orientation along);
  LineExtent& operator[](Orientation axis) { return axis == Orientation::Horizontal ? horizontal : vertical; }
};

// Stacks children in a row or in a column. Relative sizes share what the fixed ones leave; the grid lays out its lines
// with it as well.
class LinearLayout : public ILayout {
 public:
  constexpr explicit LinearLayout(Orientation along) : along(along) {}

  std::string_view Name() const override;
  const ControlContainerSettings* DefaultContainerSettings() const override;
  void Reposition(std::span<ILayoutItem* const> children, const ControlContainerSettings* settings,
                  const UiBounds& innerBounds) const override;

  // The two passes. Children that override the layout are placed on their own and don't count.
  static FirstPassInfo CalculateFirstPass(std::span<ILayoutItem* const> children, const LineSettings& settings);
  void Place(std::span<ILayoutItem* const> children, const LineSettings& settings, const UiBounds& bounds,
             FirstPassInfo total) const;

 private:
  Orientation along;
};

// With relative sizes, which only a layout can work out.
float CalculateH(const UiDimension& dimension, const ILayoutItem& item, float relativeSizePerUnit);
float CalculateV(const UiDimension& dimension, const ILayoutItem& item, float relativeSizePerUnit);

}  // namespace ui
