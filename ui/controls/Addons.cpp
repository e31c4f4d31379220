/*
 * Gives a control small extra behaviours: running an action on an event, limiting a size, keeping
 * a single child, or naming a cursor. Two of them work by subscribing to their control, one when
 * it is initialized and the other when attached. The other two just hold values that someone else
 * asks for.
 */
#include "ui/controls/Addons.h"

#include <algorithm>

#include "base/Checked.h"
#include "ui/tree/ControlUtil.h"

namespace ui {

void SimpleActionAddon::Describe(base::Description<SimpleActionAddon>& type) {
  type.Name("SimpleActionAddon").Base<Addon>().Field<&SimpleActionAddon::EventType>("EventType");
}

void SimpleActionAddon::OnEntityInitialized() {
  Addon::OnEntityInitialized();
  // Execute is virtual, so the event reaches the version of the subclass.
  SafeSubscribe({*Control(), GetEvent(EventType)}, {this, &SimpleActionAddon::Execute});
}

void SizeConstraintsAddon::Describe(base::Description<SizeConstraintsAddon>& type) {
  using Self = SizeConstraintsAddon;
  type.Name("SizeConstraintsAddon").Base<Addon>();
  type.Field<&Self::MinWidth>("MinWidth").Field<&Self::MinHeight>("MinHeight");
  type.Field<&Self::MaxWidth>("MaxWidth").Field<&Self::MaxHeight>("MaxHeight");
}

ui::Control* SizeConstraintsAddon::Target() const {
  // The target is held weakly: once it is gone, the addon's own control takes its place.
  const auto other = target.lock();
  return other ? other.get() : Control();
}

void SizeConstraintsAddon::SetTarget(ui::Control* value) { target = Weak(value); }

UiSize SizeConstraintsAddon::Apply(UiSize size) const {
  const ILayoutItem& item = base::Deref(Target());
  // The order lets the maximum win: with a minimum of 200 and a maximum of 150, a width of 100
  // becomes 200 and then 150.
  if (MinWidth.IsSet()) size.width = std::max(MinWidth.CalculateHorizontal(item), size.width);
  if (MaxWidth.IsSet()) size.width = std::min(MaxWidth.CalculateHorizontal(item), size.width);
  if (MinHeight.IsSet()) size.height = std::max(MinHeight.CalculateVertical(item), size.height);
  if (MaxHeight.IsSet()) size.height = std::min(MaxHeight.CalculateVertical(item), size.height);
  return size;
}

void KeepSingleChildAddon::Describe(base::Description<KeepSingleChildAddon>& type) {
  type.Name("KeepSingleChildAddon").Base<Addon>();
}

void KeepSingleChildAddon::OnAttached() {
  Addon::OnAttached();
  SafeSubscribe(*Control(), Control()->ChildAdded, {this, &KeepSingleChildAddon::OnChildAdded});
}

void KeepSingleChildAddon::OnChildAdded(ui::Control& newChild) {
  ControlUtil::DestroyChildren(*Control(), [&newChild](const ui::Control& child) {
    // The newcomer is spared by its address. One that overrides the layout still drives out the
    // others.
    return !child.IsOverrideParentLayoutSet() && &child != &newChild;
  });
}

void CustomCursorAddon::Describe(base::Description<CustomCursorAddon>& type) {
  type.Name("CustomCursorAddon").Base<Addon>().Field<&CustomCursorAddon::CursorType>("CursorType");
}

}  // namespace ui
