#pragma once

#include "ui/events/Events.h"
#include "ui/layout/Alignment.h"
#include "ui/tree/Component.h"

// Who is dragged? When a press has moved far enough, the pressed control and then its ancestors are asked by their
// negotiators, and the first that accepts takes the drag. So a sideways pager holds lists that scroll up and down, and
// the lists hold items that can be picked up.
namespace ui {

class DragNegotiatorBase : public Addon {
 public:
  static void Describe(base::Description<DragNegotiatorBase>& type);

  bool DisableRaycasting = false;  // the pointer counts as being over the same control until it is released

  virtual bool CanHandle(const DragEventContext& context) = 0;
};

// Accepts movements in some directions, with some buttons.
class DragNegotiator : public DragNegotiatorBase {
 public:
  static void Describe(base::Description<DragNegotiator>& type);

  ui::Direction Direction =
      ui::Direction::Any;  // where a view would go that the finger pulls: ToDown is a finger going up
  ui::MouseButton MouseButton = ui::MouseButton::Any;
  KeyboardFlags DisableOnKeys = KeyboardFlags::None;
  bool IsActive = true;

  bool CanHandle(const DragEventContext& context) override;
};

// Accepts them only after the pointer was held still for a while, so that a quick one scrolls the list around it.
class LongPressDragNegotiator : public DragNegotiator {
 public:
  static void Describe(base::Description<LongPressDragNegotiator>& type);

  bool CanHandle(const DragEventContext& context) override;

 protected:
  void OnEntityInitialized() override;

 private:
  void OnLongPress() { wasHeld = true; }
  void OnRelease() { wasHeld = false; }

  bool wasHeld = false;
};

// Leaves the decision to its owner.
class CustomDragNegotiator : public DragNegotiatorBase {
 public:
  static void Describe(base::Description<CustomDragNegotiator>& type);

  base::Callback<bool(const DragEventContext&)> CanHandleValidator;  // without one it refuses

  bool CanHandle(const DragEventContext& context) override { return CanHandleValidator && CanHandleValidator(context); }
};

// Lets several fingers at once press its control and what lies inside.
class AcceptAnyTouch : public Addon {
 public:
  static void Describe(base::Description<AcceptAnyTouch>& type) { type.Name("AcceptAnyTouch").Base<Addon>(); }
};

}  // namespace ui
