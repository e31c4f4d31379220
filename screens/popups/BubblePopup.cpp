#include "screens/popups/BubblePopup.h"

#include <algorithm>

#include "screens/kit/Place.h"
#include "ui/overlays/FollowControlAddon.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {

void BubblePopup::Describe(base::Description<BubblePopup>& type) {
  type.Name("BubblePopup").Base<Popup>();
  ui::SkinParts<&BubblePopup::pointEnd>(type);
}

void BubblePopup::OnSizeChanged() {
  Popup::OnSizeChanged();
  if (pointEnd) Content().SetHeight(ui::AutoSize());  // popups of a fixed size stretch it
}

void BubblePopup::PointAt(ui::Control& target) {
  pointEnd->SetVisible(true);
  Content().AddComponentOnce<ui::FollowControlAddon>()->SetReferenceControl(target, {this, &BubblePopup::HangAbove});
}

void BubblePopup::HidePointEndFromPopup() { pointEnd->SetVisible(false); }

// Its middle stays where it is, unless the pointer would hang over a corner.
void BubblePopup::HangAbove(const ui::Control& target) {
  constexpr float Corner = 24;
  const ui::UiBounds place = BoundsOf(target);
  const ui::UiSize size = Content().Size();
  const float aside = place.x + place.width / 2 - Size().width / 2;
  const float reach =
      (size.width - pointEnd->Size().width) / 2 - App()->Settings()->ConvertScaledPixelsToPixels(Corner);
  const float alongBubble = std::clamp(aside, -reach, reach);
  PlaceOf(*pointEnd).SetHorizontalCenter(alongBubble);

  const float pointerLength = pointEnd->Y() + pointEnd->Size().height - size.height;
  const auto above = std::make_shared<ui::AlignmentItemSettings>();
  above->SetHorizontalCenter(aside - alongBubble);
  above->SetTop(std::max(place.y - pointerLength - size.height, 0.f));  // all of it stays on the screen
  Content().SetItemSettings(above);
}

}  // namespace screens
