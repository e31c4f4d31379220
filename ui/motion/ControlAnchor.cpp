/*
 * Moves a control away from a remembered place and puts it back. The constructor records that
 * place, Move offsets the control from it along one axis, and Restore returns to it. Move also
 * leaves a MovedAddon on the control, from which the next anchor takes over the old starting
 * place.
 */
#include "ui/motion/ControlAnchor.h"

#include "ui/tree/ControlUtil.h"

namespace ui {
namespace {

// What isn't held by any edge lies in the middle.
constexpr UiDimension Middle = ScaledPixels(0);

// With no horizontal setting at all, the part gets a centre of 0, so that a move has a distance to
// change. If anything is set, the centre stays as it was, even unset.
std::shared_ptr<AlignmentItemSettings> HorizontalOf(const AlignmentItemSettings& all) {
  const auto part = std::make_shared<AlignmentItemSettings>();
  const bool isHeld = all.Left().IsSet() || all.HorizontalCenter().IsSet() || all.Right().IsSet();
  part->SetLeft(all.Left());
  part->SetHorizontalCenter(isHeld ? all.HorizontalCenter() : Middle);
  part->SetRight(all.Right());
  return part;
}

std::shared_ptr<AlignmentItemSettings> VerticalOf(const AlignmentItemSettings& all) {
  const auto part = std::make_shared<AlignmentItemSettings>();
  const bool isHeld = all.Top().IsSet() || all.VerticalCenter().IsSet() || all.Bottom().IsSet();
  part->SetTop(all.Top());
  part->SetVerticalCenter(isHeld ? all.VerticalCenter() : Middle);
  part->SetBottom(all.Bottom());
  return part;
}

// Remembers where the last animation has put its control.
class MovedAddon : public Addon {
 public:
  static void Describe(base::Description<MovedAddon>& type) { type.Name("MovedAddon").Base<Addon>(); }

  ControlAnchor from;
  UiVector2 to;
};

}  // namespace

ControlAnchor::ControlAnchor(Control& control) : position(control.Position()) {
  // The note counts only while the control still stands where Move left it. After a move from x
  // 100 to -200 a new anchor takes 100; if the control was placed elsewhere since, it takes the
  // current position.
  if (const auto* moved = control.GetComponent<MovedAddon>(); moved && moved->to.Approximately(position)) {
    *this = moved->from;
    return;
  }
  if (!ControlUtil::IsInAlignmentLayout(&control)) return;
  if (control.ItemSettings()) original = control.ItemSettings()->Clone();
  const auto* own = dynamic_cast<const AlignmentItemSettings*>(original.get());
  const AlignmentItemSettings all = own ? *own : AlignmentItemSettings();
  horizontal = HorizontalOf(all);
  vertical = VerticalOf(all);
}

// The offset counts from the anchor, not from the last frame: 5 and then 8 end at 8, not 13. Both
// parts are set together, so testing horizontal covers vertical too.
void ControlAnchor::Move(Control& control, Orientation axis, float offset) const {
  const bool isHorizontal = axis == Orientation::Horizontal;
  const UiVector2 by = isHorizontal ? UiVector2{offset, 0} : UiVector2{0, offset};
  if (horizontal && ControlUtil::IsInAlignmentLayout(&control))
    control.MoveInAlignmentLayout(isHorizontal ? *horizontal : *vertical, by);
  else if (isHorizontal)
    control.SetX(position.x + offset);
  else
    control.SetY(position.y + offset);
  if (const auto moved = control.AddComponentOnce<MovedAddon>()) {
    moved->from = *this;
    moved->to = control.Position();
  }
}

void ControlAnchor::Restore(Control& control, Orientation axis) const {
  axis == Orientation::Horizontal ? control.SetX(position.x) : control.SetY(position.y);
  // These settings hold both axes, so both get their old ones back. The clone keeps original
  // unchanged for another Restore.
  if (horizontal && ControlUtil::IsInAlignmentLayout(&control))
    control.SetItemSettings(original ? original->Clone() : nullptr);
}

}  // namespace ui
