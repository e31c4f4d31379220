#include "screens/kit/NotchControls.h"

#include "platform/input/Screen.h"
#include "ui/layout/ScreenAddons.h"
#include "ui/tree/ControlUtil.h"

namespace screens {
namespace {

// Tall screens scale the layers of the application.
float InLayerOf(const ui::Control& control, float screenPixels) {
  const auto* layer = ui::ControlUtil::FindAddonInParents<ui::ScaleAddon>(&control);
  return layer ? screenPixels / layer->Control()->Scale().y : screenPixels;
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
  ShowIfNeeded();
}

void NotchControl::ShowIfNeeded() {
  SetVisibleAndIncludeInLayout(CoveredHeight() > 0 && !ForceDisabled);
  SetHeight(InLayerOf(*this, CoveredHeight()));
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
