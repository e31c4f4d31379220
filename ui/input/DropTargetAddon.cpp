#include "ui/input/DropTargetAddon.h"

#include "base/Checked.h"
#include "ui/tree/Control.h"

namespace ui {

constinit const EventTypeOf<DropAcceptedEventContext> DropTargetAddon::DropAcceptedEvent("DropAccepted", true);

DropTargetAddon& DropTargetAddon::MakeDropTarget(ui::Control& control,
                                                 base::Callback<bool(ui::Control&)> canDropCheck) {
  const auto addon = control.AddComponentOnce<DropTargetAddon>();
  base::Deref(addon).DropCheck = std::move(canDropCheck);
  return *addon;
}

EventProperty DropTargetAddon::DropAccepted() const { return {*Control(), DropAcceptedEvent}; }

bool DropTargetAddon::AcceptDrop(ui::Control& dragged, UiVector3 dragPosition) {
  if (DropCheck && !DropCheck(dragged)) return false;
  if (!Control()) return true;
  DropAcceptedEventContext context;
  context.draggedControl = &dragged;
  context.dropTarget = Control();
  context.dragPosition = dragPosition;
  Control()->Dispatch(DropAcceptedEvent, &context);
  return true;
}

}  // namespace ui
