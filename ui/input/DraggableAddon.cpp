#include "ui/input/DraggableAddon.h"

#include <cmath>

#include "base/math/Scalar.h"
#include "ui/controls/LayoutGroups.h"
#include "ui/input/DropTargetAddon.h"
#include "ui/overlays/DisplayableControl.h"
#include "ui/tree/Application.h"
#include "ui/tree/LayoutingManager.h"

namespace ui {

constinit const EventType DraggableAddon::DragStarting("DragStarting", true);
constinit const EventType DraggableAddon::DragStarted("DragStarted", false);

void DraggableAddon::Describe(base::Description<DraggableAddon>& type) {
  using Self = DraggableAddon;
  type.Name("DraggableAddon").Base<Addon>();
  type.Field<&Self::KeepEmptySpaceWhereElementWas>("KeepEmptySpaceWhereElementWas");
  type.Field<&Self::PlaceholderShouldFollowDrag>("PlaceholderShouldFollowDrag");
  type.Field<&Self::SetRenderGroupOnDraggedControl>("SetRenderGroupOnDraggedControl");
}

void DraggableAddon::OnAttached() {
  Addon::OnAttached();
  SafeSubscribe({*Control(), DragEvents::DragStarted}, {this, &DraggableAddon::OnDragStarted});
  SafeSubscribe({*Control(), DragEvents::Drag}, {this, &DraggableAddon::OnDrag});
  SafeSubscribe({*Control(), DragEvents::DragEnded}, {this, &DraggableAddon::OnDragEnded});
}

void DraggableAddon::OnDestroy() {
  if (place && Control() && !Control()->IsDestroyed()) PutBack();
  if (place && place->placeholder) place->placeholder->Destroy();
  place.reset();
  Addon::OnDestroy();
}

void DraggableAddon::OnDragStarted(EventArgument& argument) {
  if (place) return;
  ui::Control& control = *Control();
  control.Dispatch(DragStarting);
  if (IsDestroyed() || !control.Parent()) return;
  LiftOut();
  control.Dispatch(DragStarted);
  argument.Consume();
}

void DraggableAddon::LiftOut() {
  ui::Control& control = *Control();
  const auto lock = LayoutingManager::AutoLock();
  place = {.parent = Weak(control.Parent()),
           .siblingIndex = control.SiblingsIndex(),
           .layoutOverride = control.OverrideParentLayout(),
           .width = control.Width(),
           .height = control.Height(),
           .isRenderGroup = control.IsRenderGroup(),
           .position = control.GlobalPosition()};
  control.SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
  control.App()->Draggable().AddChild(Shared(&control));
  if (const auto width = place->width.CalculatedValue()) control.SetWidth(*width);
  if (const auto height = place->height.CalculatedValue()) control.SetHeight(*height);
  control.SetClickable(false);  // so that the pointer finds what lies under it
  if (SetRenderGroupOnDraggedControl) control.SetIsRenderGroup(true);
  control.SetGlobalPosition(place->position);
  if (KeepEmptySpaceWhereElementWas) LeavePlaceholder();
  if (std::exchange(hearsOfPopups, true)) return;
  SafeSubscribe({control.App()->Popups(), DisplayableControl::Events::Opening},
                {this, &DraggableAddon::OnPopupOpening});
}

// It would lie above the popup.
void DraggableAddon::OnPopupOpening(EventArgument& argument) {
  if (!place) return;
  const auto* popup = argument.OriginalTarget<ui::Control>();
  if (popup && StaysAbove && StaysAbove(*popup)) return;
  DragEventContext droppedNowhere;
  Control()->Dispatch(DragEvents::DragEnded, &droppedNowhere);
}

void DraggableAddon::LeavePlaceholder() {
  const auto parent = place->parent.lock();
  if (!parent || parent->IsDestroyed()) return;
  place->placeholder = Create<Group>();
  place->placeholder->SetOverrideParentLayout(place->layoutOverride);
  place->placeholder->SetClickable(false);
  place->placeholder->Resize(place->width.Pixels(), place->height.Pixels());
  parent->InsertChild(place->placeholder, place->siblingIndex);
}

void DraggableAddon::OnDrag(EventArgument& argument) {
  if (!place) return;
  Control()->SetGlobalPosition(place->position + DragEvents::Drag.GetContext(argument).TotalDelta());
  if (const auto* parent = place->placeholder ? place->placeholder->Parent() : nullptr;
      parent && PlaceholderShouldFollowDrag) {
    if (&parent->Layout() == Layouts::Horizontal) MovePlaceholder(Orientation::Horizontal);
    if (&parent->Layout() == Layouts::Vertical) MovePlaceholder(Orientation::Vertical);
  }
  argument.Consume();
}

// From sibling to sibling, as long as it comes nearer.
void DraggableAddon::MovePlaceholder(Orientation along) {
  ui::Control& placeholder = *place->placeholder;
  const auto distance = [&] { return Control()->GlobalPosition()[along] - placeholder.GlobalPosition()[along]; };
  const int step = distance() > 0 ? 1 : -1;
  for (float least = std::abs(distance());;) {
    const int before = placeholder.SiblingsIndex();
    placeholder.SetSiblingsIndex(before + step);
    const float now = std::abs(distance());
    if (now > least) placeholder.SetSiblingsIndex(before);
    if (now >= least || base::Approximately(now, least)) return;
    least = now;
  }
}

void DraggableAddon::OnDragEnded(EventArgument& argument) {
  if (!place) return;
  const auto control = Shared(Control());
  const UiVector3 dropPosition = control->GlobalPosition();
  PutBack();
  argument.Consume();
  for (ui::Control* under = DragEvents::DragEnded.GetContext(argument).dropTargetControl;
       under && !control->IsDestroyed(); under = under->Parent()) {
    auto* target = under->GetComponent<DropTargetAddon>();
    if (target && target->AcceptDrop(*control, dropPosition)) return;
  }
}

void DraggableAddon::PutBack() {
  const auto lock = LayoutingManager::AutoLock();
  const Place old = *std::exchange(place, std::nullopt);
  const bool isFollowing = PlaceholderShouldFollowDrag && old.placeholder;
  const int index = isFollowing ? old.placeholder->SiblingsIndex() : old.siblingIndex;
  if (old.placeholder) old.placeholder->Destroy();

  ui::Control& control = *Control();
  const auto parent = old.parent.lock();
  if (!parent || parent->IsDestroyed()) return control.Destroy();  // it would stay above everything for ever
  control.SetOverrideParentLayout(old.layoutOverride);
  parent->InsertChild(Shared(&control), index);
  control.SetClickable(true);
  control.SetIsRenderGroup(old.isRenderGroup);
  control.Resize(old.width, old.height);
}

}  // namespace ui
