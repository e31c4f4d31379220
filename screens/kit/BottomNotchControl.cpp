#include "screens/kit/BottomNotchControl.h"

#include "platform/input/Screen.h"

namespace screens {

void BottomNotchControl::Describe(base::Description<BottomNotchControl>& type) {
  type.Name("BottomNotchControl").Base<ListItem>();
  type.Field<&BottomNotchControl::ForceDisabled>("ForceDisabled");
}

float BottomNotchControl::NotchHeight() {
  const base::Rect safe = platform::Screen().SafeArea();
  return float(platform::Screen().Height()) - (safe.y + safe.height);
}

void BottomNotchControl::OnConstructed() {
  ListItem::OnConstructed();
  SetVisibleAndIncludeInLayout(false);
}

void BottomNotchControl::OnStart() {
  ListItem::OnStart();
  ShowIfNeeded();
}

void BottomNotchControl::ShowIfNeeded() {
  const float height = NotchHeight();
  SetVisibleAndIncludeInLayout(height > 0 && !ForceDisabled);
  SetHeight(height);
}

}  // namespace screens
