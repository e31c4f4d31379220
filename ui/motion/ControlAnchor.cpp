#include "ui/motion/ControlAnchor.h"

#include "ui/tree/ControlUtil.h"

namespace ui {
namespace {

constexpr UiDimension AtEdge = ScaledPixels(0);

std::shared_ptr<AlignmentItemSettings> HorizontalOf(const AlignmentItemSettings& all, HorizontalAlignment unset) {
  const auto part = std::make_shared<AlignmentItemSettings>();
  part->SetLeft(all.Left());
  part->SetHorizontalCenter(all.HorizontalCenter());
  part->SetRight(all.Right());
  if (all.Left().IsSet() || all.HorizontalCenter().IsSet() || all.Right().IsSet()) return part;
  unset == HorizontalAlignment::Center ? part->SetHorizontalCenter(AtEdge) : part->SetLeft(AtEdge);
  return part;
}

std::shared_ptr<AlignmentItemSettings> VerticalOf(const AlignmentItemSettings& all, VerticalAlignment unset) {
  const auto part = std::make_shared<AlignmentItemSettings>();
  part->SetTop(all.Top());
  part->SetVerticalCenter(all.VerticalCenter());
  part->SetBottom(all.Bottom());
  if (all.Top().IsSet() || all.VerticalCenter().IsSet() || all.Bottom().IsSet()) return part;
  unset == VerticalAlignment::Center ? part->SetVerticalCenter(AtEdge) : part->SetTop(AtEdge);
  return part;
}

}  // namespace

ControlAnchor::ControlAnchor(const Control& control, Alignment unset) : position(control.Position()) {
  if (!ControlUtil::IsInAlignmentLayout(&control)) return;
  if (control.ItemSettings()) original = control.ItemSettings()->Clone();
  const auto* own = dynamic_cast<const AlignmentItemSettings*>(original.get());
  const AlignmentItemSettings all = own ? *own : AlignmentItemSettings();
  horizontal = HorizontalOf(all, AlignmentUtil::ToHorizontal(unset));
  vertical = VerticalOf(all, AlignmentUtil::ToVertical(unset));
}

void ControlAnchor::Move(Control& control, Orientation axis, float offset) const {
  const bool isHorizontal = axis == Orientation::Horizontal;
  const UiVector2 by = isHorizontal ? UiVector2{offset, 0} : UiVector2{0, offset};
  if (horizontal && ControlUtil::IsInAlignmentLayout(&control))
    control.MoveInAlignmentLayout(isHorizontal ? *horizontal : *vertical, by);
  else if (isHorizontal)
    control.SetX(position.x + offset);
  else
    control.SetY(position.y + offset);
}

void ControlAnchor::Restore(Control& control, Orientation axis) const {
  axis == Orientation::Horizontal ? control.SetX(position.x) : control.SetY(position.y);
  if (horizontal && ControlUtil::IsInAlignmentLayout(&control))
    control.SetItemSettings(original ? original->Clone() : nullptr);
}

}  // namespace ui
