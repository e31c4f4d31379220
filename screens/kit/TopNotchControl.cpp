#include "screens/kit/TopNotchControl.h"

#include "platform/input/Screen.h"

namespace screens {

void TopNotchControl::Describe(base::Description<TopNotchControl>& type) {
  type.Name("TopNotchControl").Base<ListItem>();
  type.Field<&TopNotchControl::ForceDisabled>("ForceDisabled");
}

float TopNotchControl::NotchHeight() { return platform::Screen().SafeArea().y; }

void TopNotchControl::OnConstructed() {
  ListItem::OnConstructed();
  SetVisibleAndIncludeInLayout(false);
}

void TopNotchControl::OnStart() {
  ListItem::OnStart();
  ShowIfNeeded();
}

void TopNotchControl::ShowIfNeeded() {
  SetVisibleAndIncludeInLayout(NotchHeight() > 0 && !ForceDisabled);
  SetHeight(NotchHeight());
}

}  // namespace screens
