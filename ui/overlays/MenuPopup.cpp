#include "ui/overlays/MenuPopup.h"

#include <algorithm>

#include "ui/overlays/FollowControlAddon.h"
#include "ui/overlays/PopupUtil.h"
#include "ui/skins/ClassParts.h"
#include "ui/tree/Application.h"

namespace ui {

void MenuPopup::Describe(base::Description<MenuPopup>& type) {
  type.Name("MenuPopup").Base<PopupBase>();
  PartsBy<&MenuPopup::CreateParts>(type);
  type.Field<&MenuPopup::PreferedShowDirection>("PreferedShowDirection");
}

void MenuPopup::CreateParts() {
  popupBackgroundImage = AddPart<Image>(*this, "PopupBackgroundImage");
  popupBackgroundImage->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);

  popupScrollView = AddPart<ScrollView>(*this, "PopupScrollView");
  popupScrollView->SetHorizontalScrollBarVisibility(ScrollBarVisibility::Hidden);
  popupScrollView->SetVerticalScrollBarVisibility(ScrollBarVisibility::Auto);
  list = AddPart<GridList>(*this, popupScrollView->ContentHolder(), "List");
  list->Resize(Percents(100), AutoSize());
  list->SetCellWidth(Percents(100));
  list->SetCellsPerLine(1);

  popupBorderImage = AddPart<Image>(*this, "PopupBorderImage");
  popupBorderImage->SetSource("PirrelUi/Images/Rect-Empty-Shadow.png");
  popupBorderImage->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);
  popupBorderImage->SetClickable(false);
  popupBorderImage->SetColor(UiColor::FromBytes(96, 96, 96));

  SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
}

void MenuPopup::OnConstructed() {
  PopupBase::OnConstructed();
  list->SizeChanged += {this, &MenuPopup::OnPopupListSizeChanged};
}

void MenuPopup::OnPopupListSizeChanged() {
  if (!IsAuto(Height()) || !list->IsLayoutingDone()) return;
  const float limit = UiDimension(ScaledPixels(500)).CalculateVertical(*this);
  popupScrollView->SetHeight(std::min(limit, Paddings().Vertical() + list->Size().height));
}

void MenuPopup::SetPlacementTarget(Control* value) {
  placementTarget = Weak(value);
  const auto follow = AddComponentOnce<FollowControlAddon>();
  if (value)
    follow->SetReferenceControl(*value, [this](const Control&) { PlaceBesideTarget(); });
  else
    follow->ClearReferenceControl();
}

void MenuPopup::OnSizeChanged() {
  PopupBase::OnSizeChanged();
  if (App()) PlaceBesideTarget();
}

void MenuPopup::PlaceBesideTarget() {
  const auto place = PopupUtil::CalculateBestPosition(App()->Size(), BoundsOnScreen().Size(), PlacementTarget().get(),
                                                      PreferedShowDirection);
  if (place) GlobalMoveTo(place->x, place->y, place->z);
}

}  // namespace ui
