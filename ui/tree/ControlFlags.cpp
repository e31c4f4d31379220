#include "base/math/Scalar.h"
#include "ui/tree/Application.h"
#include "ui/tree/LayoutingManager.h"

// The values of a control that depend on its ancestors.
namespace ui {

void Control::BecomeRoot(Application& self) {
  application = std::shared_ptr<Application>(std::shared_ptr<void>(), &self);  // it doesn't hold itself
  isAttached = true;
}

void Control::RefreshGlobalProperties() {
  PropagateRenderGroup();
  PropagateRenderSortingParent();
  const auto& inherited = parent ? parent->application : nullptr;
  if (inherited || application) JoinApplication();
}

// From the top down; the start is queued from the bottom up.
void Control::JoinApplication() {
  const auto inherited = parent ? parent->application : nullptr;
  const bool isJoining = inherited && inherited != application;
  application = inherited;
  const bool wasAttached = std::exchange(isAttached, parent && parent->isAttached);
  if (parent && application) {
    hierarchyDepth = parent->hierarchyDepth + 1;
    globalAlpha = parent->globalAlpha * alpha;
    globallyVisible = parent->globallyVisible && visible;
    globallyEnabled = parent->globallyEnabled && enabled;
    globallyClickable = parent->globallyClickable && clickable;
    clipId = parent->clipId + (parent->hasClipping ? 1 : 0);
  } else {
    hierarchyDepth = 0;
  }
  for (const auto& child : children) child->JoinApplication();
  if (isJoining && state == ObjectState::New) LayoutingManager::InitOnUnlock(*this);
  if (isAttached && !wasAttached && IsInitialized()) Invalidate();  // back again: new ones are drawn after their start
}

// A removed control keeps its application, so that it can still measure and lay itself out, but no picture.
void Control::LeaveTree() {
  PropagateRenderGroup();
  PropagateRenderSortingParent();
  if (!isAttached) return;
  const auto leave = [](Control& control, const auto& self) -> void {
    control.isAttached = false;
    control.Invalidate();
    for (const auto& child : control.children) self(*child, self);
  };
  leave(*this, leave);
}

template <class Own, class Global>
void Control::PropagateFlag(Own own, Global global, uint64_t stateWhenOff) {
  const bool value = (!parent || parent->*global) && this->*own;
  if (this->*global == value) return;
  this->*global = value;
  if (stateWhenOff) SetState(stateWhenOff, !value);
  Invalidate();
  // Handlers may take children away or bring some: a place is left only when its child is still there.
  for (size_t i = 0; i < children.size();) {
    Control* child = children[i].get();
    child->PropagateFlag(own, global, stateWhenOff);
    if (i < children.size() && children[i].get() == child) ++i;
  }
}

void Control::SetVisible(bool value) {
  if (visible == value) return;
  visible = value;
  PropagateFlag(&Control::visible, &Control::globallyVisible, 0);
}

void Control::SetEnabled(bool value) {
  if (enabled == value) return;
  enabled = value;
  PropagateFlag(&Control::enabled, &Control::globallyEnabled, VState::Disabled);
}

void Control::SetClickable(bool value) {
  if (clickable == value) return;
  clickable = value;
  PropagateFlag(&Control::clickable, &Control::globallyClickable, VState::NotClickable);
}

void Control::SetAlpha(float value) {
  value = value > 0 ? std::min(value, 1.0f) : 0;  // what is no number counts as 0
  if (base::Approximately(alpha, value)) return;
  alpha = value;
  PropagateAlpha();
}

void Control::PropagateAlpha() {
  const float value = parent ? parent->globalAlpha * alpha : alpha;
  if (base::Approximately(globalAlpha, value)) return;
  globalAlpha = value;
  Invalidate();
  for (const auto& child : children) child->PropagateAlpha();
}

void Control::SetSmartAlpha(float value) {
  SetVisible(!base::Approximately(value, 0));
  SetAlpha(visible ? value : 0);
}

void Control::SetHasClipping(bool value) {
  if (hasClipping == value) return;
  hasClipping = value;
  for (const auto& child : children) child->PropagateClipId();
  Invalidate();
}

void Control::PropagateClipId() {
  const uint32_t value = parent->clipId + (parent->hasClipping ? 1 : 0);
  if (clipId == value) return;
  clipId = value;
  Invalidate();
  for (const auto& child : children) child->PropagateClipId();
}

void Control::SetIsRenderGroup(bool value) {
  if (IsRenderGroup() == value) return;
  transform.SetIsRenderGroup(value);
  for (const auto& child : children) child->PropagateRenderGroup();
  if (IsRoot())
    renderGroup = this;
  else if (Infrastructure())
    Infrastructure()->InvalidateAll();
}

void Control::PropagateRenderGroup() {
  Control* value = parent ? (parent->IsRenderGroup() ? parent : parent->renderGroup) : nullptr;
  if (renderGroup == value) return;
  renderGroup = value;
  if (IsRenderGroup()) return;  // the descendants belong to this one
  for (const auto& child : children) child->PropagateRenderGroup();
}

void Control::SetIsRenderSortingParent(bool value) {
  if (isRenderSortingParent == value) return;
  const Control* before = renderSortingParent;
  isRenderSortingParent = value;
  PropagateRenderSortingParent();
  if (renderSortingParent != before && Infrastructure()) Infrastructure()->InvalidateAll();
}

void Control::PropagateRenderSortingParent() {
  Control* value = parent ? parent->renderSortingParent : nullptr;
  if (!value && isRenderSortingParent) value = this;
  if (renderSortingParent == value) return;
  renderSortingParent = value;
  for (const auto& child : children) child->PropagateRenderSortingParent();
}

Infrastructure* Control::Infrastructure() const { return application ? application->Infrastructure() : nullptr; }

void Control::Invalidate() const {
  if (auto* infrastructure = Infrastructure()) infrastructure->Invalidate(const_cast<Control&>(*this));
}

bool Control::CanReceiveFocus() const {
  return focusable && globallyVisible && globallyEnabled && globallyClickable && !IsDestroyed();
}

bool Control::HasFocus() const { return application && application->InputEventProcessor().HasFocus(*this); }

bool Control::Focus() {
  if (!CanReceiveFocus() || !application) return false;
  if (!HasFocus()) application->InputEventProcessor().SetFocusedControl(this);
  return true;
}

}  // namespace ui
