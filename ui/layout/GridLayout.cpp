/*
 * Fills a container with lines of cells and leaves the placing inside each line to LinearLayout.
 * Reposition sets up a packer for one call, which works out the cell and gap sizes from the
 * settings, the bounds and the number of children. Children are then collected until a line is
 * full or an item asks for a break; that line is laid out, the offset moves on and the collecting
 * starts again. A last call has to lay out the line that is still open.
 */
#include "ui/layout/GridLayout.h"

#include <cmath>

#include "base/Exception.h"
#include "base/Rounding.h"
#include "ui/layout/LinearLayout.h"
#include "ui/layout/PackerLayoutItem.h"
#include "ui/layout/ScratchItems.h"

namespace ui {
namespace {

// Calculates two lengths of which one may be a ratio of the other.
void CalculatePair(UiDimension& width, UiDimension& height, const ILayoutItem& item, float unitH, float unitV) {
  // The side that isn't the ratio has to be known first: with a width of ratio 2 and a height of
  // 50 pixels, the height is calculated and the width becomes 100.
  if (width.Unit() == UiUnit::AspectRatio) {
    height.SetCalculatedValue(CalculateV(height, item, unitV));
    width.SetCalculatedValue(width.OriginalValue() * height.Pixels());
    return;
  }
  width.SetCalculatedValue(CalculateH(width, item, unitH));
  const bool isRatio = height.Unit() == UiUnit::AspectRatio;
  height.SetCalculatedValue(isRatio ? height.OriginalValue() * width.Pixels() : CalculateV(height, item, unitV));
}

// Fills line after line.
class GridPacker {
 public:
  GridPacker(const GridContainerSettings& settings, const UiBounds& bounds, ILayoutItem* container, int childrenCount)
      : bounds(bounds),
        isRows(settings.Orientation() == Orientation::Vertical),
        isSizedByLines(container && IsAuto(isRows ? container->ExplicitHeight() : container->ExplicitWidth())),
        cells{.cellWidth = settings.CellWidth(),
              .cellHeight = settings.CellHeight(),
              .overrideChildrenSize = settings.OverrideChildrenSize(),
              .alignment = settings.Alignment()},
        horizontalGap(OrDefault(settings.HorizontalGap())),
        verticalGap(OrDefault(settings.VerticalGap())) {
    cell.parent = container;
    cell.explicitWidth = cells.cellWidth;
    cell.explicitHeight = cells.cellHeight;
    // Relative lengths count as 0 in this round, since their unit depends on the cells per line,
    // and counting those needs the pixels of the fixed lengths. CalculateGridSize repeats the
    // calculation with the real units.
    Calculate(0, 0);
    cellsPerLine = settings.CellsPerLine() > 0 ? settings.CellsPerLine() : CountCellsThatFit();
    CalculateGridSize(childrenCount);
  }

  void Add(ILayoutItem& item) {
    line.items.push_back(&item);
    if (int(line.items.size()) == cellsPerLine) LayoutLine();
  }

  void LayoutLine() {
    // A break right after a full line, or before the first child, must not leave a blank line.
    if (line.items.empty()) return;
    UiBounds lineBounds = bounds;
    (isRows ? lineBounds.y : lineBounds.x) += offset;
    const FirstPassInfo total = LinearLayout::CalculateFirstPass(line.items, cells);
    if (isSizedByLines) {
      // The line gets the size of its largest fixed child, margins included, or that of the cell
      // when there is none, so children are aligned against each other and not in the whole
      // bounds.
      const LineExtent& across = isRows ? total.vertical : total.horizontal;
      const float cellSize = isRows ? cells.cellHeight.Pixels() : cells.cellWidth.Pixels();
      (isRows ? lineBounds.height : lineBounds.width) = across.max == 0 ? cellSize : across.max;
    }
    LinearLayout(isRows ? Orientation::Horizontal : Orientation::Vertical).Place(line.items, cells, lineBounds, total);

    if (isRows)
      offset += (total.vertical.max == 0 ? cells.cellHeight.Pixels() : total.vertical.max) + verticalGap.Pixels();
    else
      offset += total.horizontal.max + horizontalGap.Pixels();
    line.items.clear();
  }

 private:
  void Calculate(float unitH, float unitV) {
    CalculatePair(cells.cellWidth, cells.cellHeight, cell, unitH, unitV);
    cell.explicitWidth = cells.cellWidth;
    cell.explicitHeight = cells.cellHeight;
    CalculatePair(horizontalGap, verticalGap, cell, unitH, unitV);
    cells.gap = isRows ? horizontalGap : verticalGap;
  }

  int CountCellsThatFit() const {
    const UiDimension& size = isRows ? cells.cellWidth : cells.cellHeight;
    if (IsRelative(size))
      throw base::InvalidOperationException("Cannot use relative size with CellsPerLine set to 0." +
                                            (cell.parent ? cell.parent->ToString() : std::string()));
    const float space = isRows ? bounds.width : bounds.height;
    const float gap = IsRelative(cells.gap) ? 0 : cells.gap.Pixels();
    // A line of n cells has n - 1 gaps, so one gap is added to the space: 320 pixels with cells of
    // 100 and gaps of 10 give 330 / 110 = 3. A cell larger than the space still gets a line.
    return std::max(1, base::RoundDown((space + gap) / (gap + size.Pixels())));
  }

  // Shares of the whole grid, not of a line, decide what relative cells and gaps measure.
  void CalculateGridSize(int childrenCount) {
    // Rounded up for the line that is only partly filled: 7 children at 3 per line make 3 lines.
    const int lines = base::RoundUp(float(childrenCount) / float(cellsPerLine));
    FirstPassInfo across, down;
    across.Add(cells.cellWidth, cells.cellHeight, cell, isRows ? cellsPerLine : lines);
    across.AddGap(horizontalGap, cell, Orientation::Horizontal);
    down.Add(cells.cellWidth, cells.cellHeight, cell, isRows ? lines : cellsPerLine);
    down.AddGap(verticalGap, cell, Orientation::Vertical);
    // With 320 pixels, 3 columns of Relative(1) and gaps of 10 pixels, one share is (320 - 20) / 3
    // = 100.
    Calculate(across.horizontal.RelativeSize(bounds.width), down.vertical.RelativeSize(bounds.height));
    // The size of the block is known in advance only when children can't bring their own sizes;
    // otherwise the first line starts at the edge of the bounds.
    if (cells.overrideChildrenSize) offset = OffsetOfBlock(lines);
  }

  float OffsetOfBlock(int lines) const {
    using namespace AlignmentUtil;
    if (isRows)
      return CalculateYOffset(ToVertical(cells.alignment), bounds.height,
                              verticalGap.Pixels() * float(lines - 1) + cells.cellHeight.Pixels() * float(lines));
    return CalculateXOffset(ToHorizontal(cells.alignment), bounds.width,
                            horizontalGap.Pixels() * float(lines - 1) + cells.cellWidth.Pixels() * float(lines));
  }

  const UiBounds bounds;
  // Has to stay before isSizedByLines, whose initializer reads it.
  const bool isRows;
  const bool isSizedByLines;  // the container has no space but its lines, in which they could be aligned
  LineSettings cells;         // with the gap inside a line
  UiDimension horizontalGap, verticalGap;
  PackerLayoutItem cell;
  int cellsPerLine = 1;
  float offset = 0;  // of the next line
  ScratchItems line;
};

}  // namespace

const ControlContainerSettings* GridLayout::DefaultContainerSettings() const {
  static const GridContainerSettings Default(Alignment::MiddleLeft);
  return &Default;
}

void GridLayout::Reposition(std::span<ILayoutItem* const> children, const ControlContainerSettings* settings,
                            const UiBounds& innerBounds) const {
  if (children.empty()) return;
  const auto* own = dynamic_cast<const GridContainerSettings*>(settings);
  // Children with a layout of their own take no cell, so they mustn't add to the number of lines.
  const auto taking =
      std::count_if(children.begin(), children.end(), [](auto* item) { return !ShouldOverrideLayout(*item); });
  GridPacker packer(own ? *own : static_cast<const GridContainerSettings&>(*DefaultContainerSettings()), innerBounds,
                    children.front()->Parent(), int(taking));

  for (ILayoutItem* child : children) {
    if (LayoutSpecialIfNeeded(*this, *child, innerBounds)) continue;
    const auto* item = dynamic_cast<const GridItemSettings*>(child->ItemSettings());
    if (item && item->IsStartOfLine()) packer.LayoutLine();
    packer.Add(*child);
    if (item && item->IsEndOfLine()) packer.LayoutLine();
  }
  packer.LayoutLine();
}

}  // namespace ui
