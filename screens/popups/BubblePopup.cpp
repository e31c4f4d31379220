#include "screens/popups/BubblePopup.h"

#include <algorithm>

#include "core/AppEvents.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

void BubblePopup::Describe(base::Description<BubblePopup>& type) {
  using Self = BubblePopup;
  type.Name("BubblePopup").Base<Popup>();
  ui::SkinParts<&Self::background, &Self::pointEnd>(type);
}

void BubblePopup::OnSizeChanged() {
  Popup::OnSizeChanged();
  if (background) Content().SetHeight(ui::AutoSize());
  if (isAimed) HidePointEndFromPopup();  // the window has changed, and what it explained lies elsewhere
}

void BubblePopup::RefreshArrow(float horizontalArrowPosition) {
  pointEnd->SetVisible(horizontalArrowPosition >= 0);
  if (horizontalArrowPosition < 0) return;
  core::AppEvents::InvokeOnNextUpdate([this, life = ui::Weak(this), horizontalArrowPosition] {
    if (life.expired() || IsDestroyed()) return;
    const ui::UiVector3 place = pointEnd->GlobalPosition();
    pointEnd->SetGlobalPosition({horizontalArrowPosition - pointEnd->Size().width / 2, place.y, place.z});
    isAimed = true;
  });
}

void BubblePopup::SetVerticalPosition(float verticalPosition) {
  core::AppEvents::InvokeOnNextUpdate([this, life = ui::Weak(this), verticalPosition] {
    if (life.expired() || IsDestroyed()) return;
    const ui::UiVector3 place = Content().GlobalPosition();
    const float top = std::max(verticalPosition - Content().Size().height, 0.f);  // all of it stays on the screen
    Content().SetGlobalPosition({place.x, top, place.z});
  });
}

void BubblePopup::HidePointEndFromPopup() { pointEnd->SetVisible(false); }

}  // namespace screens
