#pragma once

#include <optional>

#include "ui/events/Events.h"
#include "ui/layout/Alignment.h"
#include "ui/layout/UiDimension.h"
#include "ui/tree/Component.h"

namespace ui {

// Lets its control be carried about. While it is dragged it lies above everything else; then it goes back to its place,
// and is offered to the drop targets under the pointer. A popup that opens meanwhile ends the drag. Its control needs a
// drag negotiator as well.
class DraggableAddon : public Addon {
 public:
  static const EventType DragStarting;  // still in its place
  static const EventType DragStarted;   // lifted out

  static void Describe(base::Description<DraggableAddon>& type);

  bool KeepEmptySpaceWhereElementWas = true;
  bool PlaceholderShouldFollowDrag = false;  // in a row or column: it changes places with its siblings
  bool SetRenderGroupOnDraggedControl = true;
  base::Callback<bool(const ui::Control& popup)> StaysAbove;  // popups that don't end the drag, as they only explain it

 protected:
  void OnAttached() override;
  void OnDestroy() override;

 private:
  // What is restored afterwards.
  struct Place {
    std::weak_ptr<ui::Control> parent;
    int siblingIndex;
    ParentLayoutOverrideType layoutOverride;
    UiDimension width, height;
    bool isRenderGroup;
    UiVector3 position;  // global
    std::shared_ptr<ui::Control> placeholder = nullptr;
  };

  void OnDragStarted(EventArgument& argument);
  void OnDrag(EventArgument& argument);
  void OnDragEnded(EventArgument& argument);
  void LiftOut();
  void LeavePlaceholder();
  void MovePlaceholder(Orientation along);
  void PutBack();
  void OnPopupOpening(EventArgument& argument);

  std::optional<Place> place;  // while it is dragged
  bool hearsOfPopups = false;
};

}  // namespace ui
