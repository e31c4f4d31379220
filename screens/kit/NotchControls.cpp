#include "screens/kit/NotchControls.h"

#include "platform/input/Screen.h"
#include "ui/layout/ScreenAddons.h"
#include "ui/tree/ControlUtil.h"

namespace screens {
namespace {

// The layer of the application that holds it, which tall screens scale.
ui::Control* LayerOf(const ui::Control& control) {
  const auto* scale = ui::ControlUtil::FindAddonInParents<ui::ScaleAddon>(&control);
  return scale ? scale->Control() : nullptr;
}

}  // namespace

void NotchControl::Describe(base::Description<NotchControl>& type) {
  type.Name("NotchControl").Base<ListItem>();
  type.Field<&NotchControl::ForceDisabled>("ForceDisabled");
}

void NotchControl::OnConstructed() {
  ListItem::OnConstructed();
  SetVisibleAndIncludeInLayout(false);
}

void NotchControl::OnStart() {
  ListItem::OnStart();
  // A layer finds its scale after what it holds has started, and another one in another window.
  if (ui::Control* layer = LayerOf(*this))
    SafeSubscribe(*layer, layer->SizeChanged, {this, &NotchControl::ShowIfNeeded});
  ShowIfNeeded();
}

void NotchControl::ShowIfNeeded() {
  SetVisibleAndIncludeInLayout(CoveredHeight() > 0 && !ForceDisabled);
  const ui::Control* layer = LayerOf(*this);
  SetHeight(CoveredHeight() / (layer ? layer->Scale().y : 1));
}

void TopNotchControl::Describe(base::Description<TopNotchControl>& type) {
  type.Name("TopNotchControl").Base<NotchControl>();
}

float TopNotchControl::NotchHeight() { return platform::Screen().SafeArea().y; }

void BottomNotchControl::Describe(base::Description<BottomNotchControl>& type) {
  type.Name("BottomNotchControl").Base<NotchControl>();
}

float BottomNotchControl::NotchHeight() {
  const base::Rect safe = platform::Screen().SafeArea();
  return float(platform::Screen().Height()) - (safe.y + safe.height);
}

}  // namespace screens
