/*
 * Decides whether a control accepts a drag, judging by buttons, held keys, direction and, for one
 * class, a preceding long press. The Describe methods register the classes and the fields that can
 * be set by name.
 */
#include "ui/input/DragNegotiators.h"

#include "ui/tree/Control.h"

namespace ui {

void DragNegotiatorBase::Describe(base::Description<DragNegotiatorBase>& type) {
  type.Name("DragNegotiatorBase").Base<Addon>().Field<&DragNegotiatorBase::DisableRaycasting>("DisableRaycasting");
}

void DragNegotiator::Describe(base::Description<DragNegotiator>& type) {
  type.Name("DragNegotiator").Base<DragNegotiatorBase>();
  type.Field<&DragNegotiator::Direction>("Direction").Field<&DragNegotiator::MouseButton>("MouseButton");
  type.Field<&DragNegotiator::DisableOnKeys>("DisableOnKeys").Field<&DragNegotiator::IsActive>("IsActive");
}

bool DragNegotiator::CanHandle(const DragEventContext& context) {
  // No pressed button may lie outside the permitted ones: with Left permitted, LeftAndRight leaves
  // 3 & ~1 = 2 and is refused.
  const bool isButton = (int(context.pressedButton) & ~int(MouseButton)) == 0;
  // One of the keys in DisableOnKeys is enough to refuse; None blocks nothing.
  return IsActive && isButton && !IsSet(context.keyFlags, DisableOnKeys) &&
         DirectionUtil::IsInDirection(context.TotalDelta(), Direction);
}

void LongPressDragNegotiator::Describe(base::Description<LongPressDragNegotiator>& type) {
  type.Name("LongPressDragNegotiator").Base<DragNegotiator>();
}

void LongPressDragNegotiator::OnEntityInitialized() {
  DragNegotiator::OnEntityInitialized();
  SafeSubscribe({*Control(), MouseEvents::LongPress}, {this, &LongPressDragNegotiator::OnLongPress});
  // The release clears the mark; otherwise the next quick press would count as held.
  SafeSubscribe(Control()->MouseRelease(), {this, &LongPressDragNegotiator::OnRelease});
}

bool LongPressDragNegotiator::CanHandle(const DragEventContext& context) {
  return wasHeld && DragNegotiator::CanHandle(context);
}

void CustomDragNegotiator::Describe(base::Description<CustomDragNegotiator>& type) {
  type.Name("CustomDragNegotiator").Base<DragNegotiatorBase>();
}

}  // namespace ui
