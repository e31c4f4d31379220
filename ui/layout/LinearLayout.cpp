/*
 * Stacks children in a row or a column in two passes. The first adds up the fixed pixels and the
 * relative shares of the children on both axes. The second turns the space that is left into the
 * pixels of one share, aligns the line, then moves and sizes the children one after another.
 * Totals are handed over by value, so the gaps that the second pass adds don't reach the caller's
 * copy.
 */
#include "ui/layout/LinearLayout.h"

#include "base/math/Scalar.h"

namespace ui {
namespace {

bool IsAspectRatio(const UiDimension& dimension) { return dimension.Unit() == UiUnit::AspectRatio; }

// An aspect ratio takes the other side as it turns out here, not as it was asked for.
UiSize SizeOf(const ILayoutItem& item, const LineSettings& settings, float horizontalUnit, float verticalUnit) {
  const UiDimension& width = settings.WidthOf(item);
  const UiDimension& height = settings.HeightOf(item);
  // The height has to come first: a ratio of 2 at a height of 40 pixels gives 80 by 40.
  if (IsAspectRatio(width)) {
    const float pixels = CalculateV(height, item, verticalUnit);
    return {width.OriginalValue() * pixels, pixels};
  }
  const float pixels = CalculateH(width, item, horizontalUnit);
  return {pixels, IsAspectRatio(height) ? height.OriginalValue() * pixels : CalculateV(height, item, verticalUnit)};
}

// Alignments count row by row through a field of three by three, so the result is 0, 1 or 2 for
// start, middle and end. Half of it is the part of the free space that goes before the content.
// Value 5 gives 2 horizontally and 1 vertically.
float AlignmentPart(Alignment alignment, Orientation axis) {
  return float(axis == Orientation::Horizontal ? int(alignment) % 3 : int(alignment) / 3);
}

LineSettings Resolve(const LinearContainerSettings& settings) {
  return {settings.CellWidth(), settings.CellHeight(), settings.Gap(), settings.OverrideChildrenSize(),
          settings.Alignment()};
}

}  // namespace

float CalculateH(const UiDimension& dimension, const ILayoutItem& item, float relativeSizePerUnit) {
  return IsRelative(dimension) ? dimension.OriginalValue() * relativeSizePerUnit : dimension.CalculateHorizontal(item);
}

float CalculateV(const UiDimension& dimension, const ILayoutItem& item, float relativeSizePerUnit) {
  return IsRelative(dimension) ? dimension.OriginalValue() * relativeSizePerUnit : dimension.CalculateVertical(item);
}

// Returns a reference into the settings or the item, so both have to outlive its use.
const UiDimension& LineSettings::WidthOf(const ILayoutItem& item) const {
  const UiDimension& width = item.ExplicitWidth();
  return overrideChildrenSize || !width.IsSet() ? cellWidth : width;
}

const UiDimension& LineSettings::HeightOf(const ILayoutItem& item) const {
  const UiDimension& height = item.ExplicitHeight();
  return overrideChildrenSize || !height.IsSet() ? cellHeight : height;
}

void LineExtent::Add(const UiDimension& size, float pixels, float margins, int count) {
  // The pixels of a relative size aren't known yet, so it leaves max alone, though its margins
  // still go into absolute. Three fixed sizes of 100 with margins of 10 add 330 and raise max to
  // 110.
  if (IsRelative(size)) {
    relative += size.OriginalValue() * float(count);
    maxRelative = std::max(maxRelative, size.OriginalValue());
  } else {
    absolute += pixels * float(count);
    max = std::max(max, margins + pixels);
  }
  absolute += margins * float(count);
}

float LineExtent::RelativeSize(float total) const {
  // Without shares there is nothing to divide by. 400 pixels with 100 taken and 3 shares give 100
  // per share; an overfull line gives 0 rather than a negative size.
  if (base::Approximately(relative, 0)) return 0;
  const float size = (total - absolute) / relative;
  return size < 0 || base::Approximately(size, 0) ? 0 : size;
}

void FirstPassInfo::Add(const UiDimension& width, const UiDimension& height, const ILayoutItem& item, int times) {
  const UiDimensionOffsets& margins = item.Margins();
  horizontal.Add(width, IsRelative(width) ? 0 : width.CalculateHorizontal(item),
                 margins.left.CalculateHorizontal(item) + margins.right.CalculateHorizontal(item), times);
  vertical.Add(height, IsRelative(height) ? 0 : height.CalculateVertical(item),
               margins.top.CalculateVertical(item) + margins.bottom.CalculateVertical(item), times);
  count += times;
}

void FirstPassInfo::AddGap(const UiDimension& gap, const ILayoutItem& item, Orientation along) {
  // Needs the final count, so it comes after the last Add: n items have n - 1 gaps.
  if (count < 2) return;
  LineExtent& extent = (*this)[along];
  if (IsRelative(gap))
    extent.relative += gap.OriginalValue() * float(count - 1);
  else
    extent.absolute += gap.Calculate(item, along) * float(count - 1);
}

std::string_view LinearLayout::Name() const {
  return along == Orientation::Horizontal ? "HorizontalLayout" : "VerticalLayout";
}

const ControlContainerSettings* LinearLayout::DefaultContainerSettings() const {
  // Children without sizes of their own get equal shares along the line and its full size across.
  static const LinearContainerSettings Row(Alignment::MiddleLeft, Relative(1), Percents(100));
  static const LinearContainerSettings Column(Alignment::TopCenter, Percents(100), Relative(1));
  return along == Orientation::Horizontal ? &Row : &Column;
}

void LinearLayout::Reposition(std::span<ILayoutItem* const> children, const ControlContainerSettings* settings,
                              const UiBounds& innerBounds) const {
  // Settings that are null or of another kind give way to the defaults.
  const auto* own = dynamic_cast<const LinearContainerSettings*>(settings);
  const LineSettings line =
      Resolve(own ? *own : static_cast<const LinearContainerSettings&>(*DefaultContainerSettings()));
  Place(children, line, innerBounds, CalculateFirstPass(children, line));
}

FirstPassInfo LinearLayout::CalculateFirstPass(std::span<ILayoutItem* const> children, const LineSettings& settings) {
  FirstPassInfo total;
  for (const ILayoutItem* child : children)
    if (!ShouldOverrideLayout(*child)) total.Add(settings.WidthOf(*child), settings.HeightOf(*child), *child, 1);
  return total;
}

void LinearLayout::Place(std::span<ILayoutItem* const> children, const LineSettings& settings, const UiBounds& bounds,
                         FirstPassInfo total) const {
  if (children.empty()) return;
  const bool isRow = along == Orientation::Horizontal;
  const Orientation across = isRow ? Orientation::Vertical : Orientation::Horizontal;
  const UiDimension gap = OrDefault(settings.gap);
  total.AddGap(gap, *children.front(), along);

  // Across the line each child has the whole space; shares are measured against the largest.
  total[across].absolute = 0;
  // Heights of Relative(1) and Relative(2) in a row 100 pixels high give a unit of 50, so they
  // become 50 and 100.
  total[across].relative = total[across].maxRelative;
  const float unitH = total.horizontal.RelativeSize(bounds.width);
  const float unitV = total.vertical.RelativeSize(bounds.height);

  float gapPixels = 0;
  if (total.count > 1)
    gapPixels = isRow ? CalculateH(gap, *children.front(), unitH) : CalculateV(gap, *children.front(), unitV);

  const float lineSize = total[across].max;
  const float alignAcross = 0.5f * AlignmentPart(settings.alignment, across);
  UiVector2 next = bounds.Position();
  next[across] += (bounds.Size()[across] - lineSize) * alignAcross;
  const bool leavesSpace = (isRow ? unitH : unitV) == 0 && total[along].absolute < bounds.Size()[along];
  // Shares use up the free space, so alignment along the line matters without them: 200 of 300
  // pixels, centred, start 50 in. With 400 of 300 the start lies 50 before the bounds.
  if (base::Approximately(total[along].relative, 0) || leavesSpace)  // otherwise the line is full
    next[along] += (bounds.Size()[along] - total[along].absolute) * 0.5f * AlignmentPart(settings.alignment, along);

  for (ILayoutItem* child : children) {
    // An overriding child neither moves the next one on nor takes a gap.
    if (LayoutSpecialIfNeeded(*this, *child, bounds)) continue;
    const UiSize size = SizeOf(*child, settings, unitH, unitV);
    const UiDimensionOffsets& margins = child->Margins();
    const float top = CalculateV(margins.top, *child, unitV), bottom = CalculateV(margins.bottom, *child, unitV);
    const float left = CalculateH(margins.left, *child, unitH), right = CalculateH(margins.right, *child, unitH);
    child->SetCalculatedMargins(top, bottom, left, right);

    const UiVector2 outerSize = {size.width + left + right, size.height + top + bottom};
    UiVector2 position = next + UiVector2{left, top};
    // Together with the shift of the whole line this aligns the child in the bounds: centred in
    // 100, a line of 60 and a child of 40 give 20 + 10 = 30, half of 100 - 40.
    position[across] += (lineSize - outerSize[across]) * alignAcross;
    child->MoveTo(position.x, position.y);
    child->ApplySize(size.width, size.height);
    next[along] += gapPixels + outerSize[along];
  }
}

}  // namespace ui
