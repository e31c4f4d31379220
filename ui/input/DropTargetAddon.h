#pragma once

#include "ui/events/Events.h"
#include "ui/tree/Component.h"

namespace ui {

struct DropAcceptedEventContext : EventContext {
  Control* draggedControl = nullptr;
  Control* dropTarget = nullptr;
  UiVector3 dragPosition;  // global, of the dragged control when it was let go
};

// Lets dragged controls be dropped on its control. A drop that a target refuses goes to those around it.
class DropTargetAddon : public Addon {
 public:
  static const EventTypeOf<DropAcceptedEventContext> DropAcceptedEvent;

  static void Describe(base::Description<DropTargetAddon>& type) { type.Name("DropTargetAddon").Base<Addon>(); }

  base::Callback<bool(ui::Control& dragged)> DropCheck;  // without one it accepts all

  static DropTargetAddon& MakeDropTarget(ui::Control& control, base::Callback<bool(ui::Control&)> canDropCheck);

  bool AcceptDrop(ui::Control& dragged, UiVector3 dragPosition);
  EventProperty DropAccepted() const;
};

}  // namespace ui
