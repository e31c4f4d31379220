/*
 * Computes the position and size of items inside given bounds and hands them over with MoveTo and
 * ApplySize. AlignmentLayout solves each axis with Align, and the order of the axes matters when
 * one size depends on the other. AspectRatioLayout sends children with a lone aspect ratio to Fit,
 * which takes the largest size of that shape inside the margins, and leaves the rest to the shared
 * alignment layout.
 */
#include "ui/layout/AlignmentLayout.h"

namespace ui {
namespace {

struct Side {
  float position = 0, size = 0;
};

// One axis of the placement. `other` is the size across it, on which aspect ratios depend.
Side Align(const ILayoutItem& item, Orientation axis, float start, float space, std::optional<float> before,
           std::optional<float> after, const UiDimension& center, float other) {
  const UiDimension& wanted = axis == Orientation::Horizontal ? item.ExplicitWidth() : item.ExplicitHeight();
  // The fallback: an item without a size of its own fills the axis.
  float size = space;
  // Two distances win over any explicit size. In a space of 200, distances of 20 and 30 leave a
  // size of 150.
  if (before && after)
    size -= *before + *after;
  else if (wanted.Unit() == UiUnit::AspectRatio)
    size = other * wanted.OriginalValue();
  else if (wanted.IsSet())
    size = wanted.Calculate(item, axis);

  if (before) return {start + *before, size};
  const float free = space - size;
  // With a space of 200, a size of 50 and a distance of 30 to the far edge, the item starts at 150
  // - 30 = 120.
  if (after) return {start + free - *after, size};
  // The centre offset counts only when neither side is pinned.
  return {start + free * 0.5f + (center.IsSet() ? center.Calculate(item, axis) : 0), size};
}

void Fit(ILayoutItem& item, const UiBounds& bounds, float heightPerWidth, Alignment alignment) {
  const UiDimensionOffsets& margins = item.Margins();
  const float top = margins.top.CalculateVertical(item), bottom = margins.bottom.CalculateVertical(item);
  const float left = margins.left.CalculateHorizontal(item), right = margins.right.CalculateHorizontal(item);
  item.SetCalculatedMargins(top, bottom, left, right);

  const UiSize area = {bounds.width - (left + right), bounds.height - (top + bottom)};
  // The height limits the size if the full width would need more than there is. An area of 200 by
  // 100 with a ratio of 1 gives 100 by 100, and centring then moves it 50 to the right.
  const bool isFlat = area.height < heightPerWidth * area.width;
  const UiSize size =
      isFlat ? UiSize{area.height / heightPerWidth, area.height} : UiSize{area.width, heightPerWidth * area.width};
  const UiVector2 offset = AlignmentUtil::CalculatePosition(area, size, alignment);
  item.MoveTo(bounds.x + left + offset.x, bounds.y + top + offset.y);
  item.ApplySize(size.width, size.height);
}

}  // namespace

void AlignmentLayout::RepositionSingle(ILayoutItem& item, const UiBounds& bounds) const {
  if (LayoutSpecialIfNeeded(*this, item, bounds)) return;
  // Shared by all items without alignment settings, so calculated values are written only to an
  // item's own.
  static const AlignmentItemSettings NothingSet;
  auto* own = dynamic_cast<AlignmentItemSettings*>(item.ItemSettings());
  const AlignmentItemSettings& settings = own ? *own : NothingSet;

  const auto left = settings.Left().TryCalculateHorizontal(item), right = settings.Right().TryCalculateHorizontal(item);
  const auto top = settings.Top().TryCalculateVertical(item), bottom = settings.Bottom().TryCalculateVertical(item);
  if (own) own->UpdateCalculatedValues(left, right, top, bottom);

  const auto alignX = [&](float height) {
    return Align(item, Orientation::Horizontal, bounds.x, bounds.width, left, right, settings.HorizontalCenter(),
                 height);
  };
  const auto alignY = [&](float width) {
    return Align(item, Orientation::Vertical, bounds.y, bounds.height, top, bottom, settings.VerticalCenter(), width);
  };
  Side x, y;
  // A width that follows from the height needs the height first: in bounds of 300 by 100, a ratio
  // of 2 gives a width of 200. With left and right both set, the width is already fixed and the
  // usual order holds.
  if (!(left && right) && item.ExplicitWidth().Unit() == UiUnit::AspectRatio) {
    // The width of the bounds stands in for the unknown width, which matters only if the height is
    // an aspect ratio too.
    y = alignY(bounds.width);
    x = alignX(y.size);
  } else {
    // The height passed here has no effect, since in this branch the width is pinned on both sides
    // or isn't an aspect ratio.
    x = alignX(bounds.height);
    y = alignY(x.size);
  }
  item.MoveTo(x.position, y.position);
  item.ApplySize(x.size, y.size);
}

const ControlContainerSettings* AspectRatioLayout::DefaultContainerSettings() const {
  static const AspectRatioContainerSettings Default;
  return &Default;
}

void AspectRatioLayout::Reposition(std::span<ILayoutItem* const> children, const ControlContainerSettings* settings,
                                   const UiBounds& innerBounds) const {
  // Null and settings of another type both end as null here, and then the children are centred.
  const auto* own = dynamic_cast<const AspectRatioContainerSettings*>(settings);
  const Alignment alignment = own ? own->Alignment() : Alignment::MiddleCenter;
  for (ILayoutItem* child : children) {
    const UiDimension& width = child->ExplicitWidth();
    const UiDimension& height = child->ExplicitHeight();
    // Fit wants height per width, while a width's ratio is width per height, hence the reciprocal:
    // 2 becomes 0.5.
    if (width.Unit() == UiUnit::AspectRatio && !height.IsSet())
      Fit(*child, innerBounds, 1 / width.OriginalValue(), alignment);
    else if (height.Unit() == UiUnit::AspectRatio && !width.IsSet())
      Fit(*child, innerBounds, height.OriginalValue(), alignment);
    else
      Layouts::Alignment->RepositionSingle(*child, innerBounds);
  }
}

}  // namespace ui
