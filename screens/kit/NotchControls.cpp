#include "screens/kit/NotchControls.h"

#include "platform/input/Screen.h"

namespace screens {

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
  SetHeight(CoveredHeight());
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
