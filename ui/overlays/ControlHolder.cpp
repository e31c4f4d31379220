/*
 * Keeps opened controls as children in stacking order, the last child on top, and finds neighbours
 * or closes controls by that order. Closing several goes from the top down over a copy of the
 * children, since a control that closes leaves the holder and shifts the indices of the rest.
 */
#include "ui/overlays/ControlHolder.h"

namespace ui {
namespace {

// AddToTop takes any Control, so one that isn't IDisplayable may lie here; closing it throws.
void Close(Control& control) {
  auto* displayable = dynamic_cast<IDisplayable*>(&control);
  if (!displayable) throw base::InvalidCastException(control.ToString() + " can't be closed");
  displayable->Close();
}

}  // namespace

void ControlHolder::Describe(base::Description<ControlHolder>& type) {
  type.Name("ControlHolder").Base<AlignmentGroup>();
}

void ControlHolder::OnConstructed(int layer) {
  AlignmentGroup::OnConstructed();
  SetId(GetType().name + "Group");
  SetCanReceiveRaycast(false);
  SetZIndex(layer);
  SetIsRenderGroup(true);
}

Control* ControlHolder::GetControlAbove(const Control& control) const {
  return &control == TopControl() ? nullptr : GetChild(control.SiblingsIndex() + 1);
}

Control* ControlHolder::GetControlUnder(const Control& control) const {
  return control.SiblingsIndex() == 0 ? nullptr : GetChild(control.SiblingsIndex() - 1);
}

void ControlHolder::CloseTopControl() {
  if (Control* top = TopControl()) Close(*top);
}

// Whoever closes may take others with it.
void ControlHolder::CloseAll() {
  const auto opened = Children();
  for (auto control = opened.rbegin(); control != opened.rend(); ++control)
    if ((*control)->Parent() == this) Close(**control);
}

bool ControlHolder::CloseControlAndAllAbove(const base::Callback<bool(const Control&)>& isControlToClose) {
  if (!isControlToClose) return false;
  const auto opened = Children();
  // With children A, B, C, D and a match on B, found stops at 2 and the loop closes D, C and B. At
  // 0 nothing matched and nothing is closed.
  size_t found = opened.size();
  while (found > 0 && !isControlToClose(*opened[found - 1])) --found;
  if (found == 0) return false;
  for (size_t i = opened.size(); i >= found; --i)
    if (opened[i - 1]->Parent() == this) Close(*opened[i - 1]);
  return true;
}

bool ControlHolder::CloseControlAndAllAbove(const Control& control) {
  return CloseControlAndAllAbove([&control](const Control& each) { return &each == &control; });
}

}  // namespace ui
