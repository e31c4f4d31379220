#include "ui/overlays/DropDown.h"

#include <algorithm>

#include "ui/controls/Addons.h"
#include "ui/input/FocusRegionAddon.h"
#include "ui/skins/ClassParts.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

// Usually that of the field with its paddings, between which the calculator lies.
float WidthOfPopup(const DropDownBase& field, const Control& sizeCalculator) {
  return field.PopupWidth().IsSet() ? sizeCalculator.Size().width : field.Size().width;
}

}  // namespace

void Describe(base::Description<DropDownItemData>& type) {
  type.Name("DropDownItemData").Field<&DropDownItemData::text>("Text");
  type.Field<&DropDownItemData::iconSource>("IconSource").Field<&DropDownItemData::iconColor>("IconColor");
}

void DropDownItem::Describe(base::Description<DropDownItem>& type) {
  type.Name("DropDownItem").Base<ListItem>();
  constexpr UiColor Hovered = UiColor::FromBytes(191, 191, 198), Selected = UiColor::FromBytes(175, 175, 182);
  PartsBy<&DropDownItem::CreateParts>(
      type, {{"DropDownItem:hover #selectionImg", {{"Alpha", 1.0f}, {"Color", Hovered}}},
             {"DropDownItem:selected #selectionImg", {{"Alpha", 1.0f}, {"Color", Selected}}}});
}

void DropDownItem::CreateParts() {
  selectionImg = AddPart<Image>(*this, "SelectionImg");
  selectionImg->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);
  selectionImg->SetAlpha(0);
  button = AddPart<ui::Button>(*this, "Button");
  button->SetBackgroundSource("");
  button->SetClickable(false);
  Resize(Percents(100), ScaledPixels(50));
}

void DropDownItem::OnDataChanged() {
  ListItem::OnDataChanged();
  if (const auto* item = FindData<DropDownItemData>(Data())) {
    button->SetIconSource(item->iconSource);
    button->SetIconColor(item->iconColor);
    button->SetText(FilterText(item->text));
    return;
  }
  button->SetText(FilterText(Data() ? TextOf(Data()) : ""));
}

void DropDownBase::Describe(base::Description<DropDownBase>& type) {
  type.Name("DropDownBase").Base<DataProviderControlWithPreview>();
  PartsBy<&DropDownBase::CreateParts>(type);
  type.Field<&DropDownBase::IgnoreClickOnContentHolder>("IgnoreClickOnContentHolder");
  type.Field<&DropDownBase::AutoCloseOnSelect>("AutoCloseOnSelect");
  type.Field<&DropDownBase::MaxPopupHeight>("MaxPopupHeight");
  type.Property<&DropDownBase::PopupWidth, &DropDownBase::SetPopupWidth>("PopupWidth");
  type.Property<&DropDownBase::ShowExpandIndicator, &DropDownBase::SetShowExpandIndicator>("ShowExpandIndicator");
  type.Property<&DropDownBase::ShowContentHolder, &DropDownBase::SetShowContentHolder>("ShowContentHolder");
}

void DropDownBase::CreateParts() {
  dropdownBackground = AddPart<Image>(*this, "DropdownBackground");
  dropdownBackground->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);
  dropdownBackground->SetSource("PirrelUi/Images/RoundRect.png");

  contentHolder = AddPart<Group>(*this, "ContentHolder");
  contentHolder->SetLayout(Layouts::Horizontal);
  contentHolder->AddComponentOnce<KeepSingleChildAddon>();

  downIndicator = AddPart<Button>(*this, "DownIndicator");
  downIndicator->SetIconSource("PirrelUi/Images/SmallTriangleDown.png");
  downIndicator->SetBackgroundSource("");
  downIndicator->Resize(ScaledPixels(16), ScaledPixels(11));
  downIndicator->SetPaddings(0);
  downIndicator->Icon().Resize(Percents(100), Percents(100));
  downIndicator->SetIconColor(UiColor::Black);
  downIndicator->SetFocusable(false);

  sizeCalculator = AddPart<Control>(*this, "SizeCalculator");
  sizeCalculator->SetOverrideParentLayout(ParentLayoutOverrideType::Alignment);
  sizeCalculator->SetVisible(false);

  SetLayout(Layouts::Horizontal);
  GetOrCreateContainerSettings<LinearContainerSettings>(*this).SetGap(ScaledPixels(10));
  SetItemInstantiator(ListItemInstantiator::Get<DropDownItem>());
  SetPaddings({ScaledPixels(5), ScaledPixels(10)});
  SetFocusable(true);
}

void DropDownBase::OnConstructed() {
  DataProviderControlWithPreview::OnConstructed();
  Click() += {this, &DropDownBase::OnClick};
  KeyDown() += {this, &DropDownBase::OnKeyDown};
  sizeCalculator->SizeChanged += [this] {
    if (popup) popup->SetWidth(WidthOfPopup(*this, *sizeCalculator));
  };
}

void DropDownBase::OnDestroy() {
  DataProviderControlWithPreview::OnDestroy();
  if (const auto opened = popup) opened->Close();
}

void DropDownBase::OnDataProviderSet() {
  DataProviderControlWithPreview::OnDataProviderSet();
  RefreshPreview();
}

void DropDownBase::OnClick(EventArgument& argument) {
  const auto targets = argument.AllTargets();
  const bool isOnContent = std::ranges::find(targets, contentHolder.get()) != targets.end();
  if (!IgnoreClickOnContentHolder || !isOnContent) ShowPopup();
}

void DropDownBase::OnKeyDown(EventArgument& argument) {
  const KeyCode key = KeyboardEvents::Down.GetContext(argument).keyCode;
  if (IsAnyEnterOrSpace(key)) {
    Dispatch(MouseEvents::Click);
    argument.Consume();
  } else if (key == KeyCode::UpArrow) {
    SetSelectedIndex(std::max(SelectedIndex() - 1, 0));
    argument.Consume();
  } else if (key == KeyCode::DownArrow && SelectNext()) {
    argument.Consume();
  }
}

// False without a list.
bool DropDownBase::SelectNext() {
  if (!DataProvider()) return false;
  if (SelectedIndex() < int(DataProvider()->size()) - 1) SetSelectedIndex(SelectedIndex() + 1);
  return true;
}

std::shared_ptr<DropDownPopup> DropDownBase::ShowPopup() {
  if (popup) return popup;
  Application& app = base::Deref(App());
  const CurrentAppScope scope(app);
  const auto opened = Create<DropDownPopup>();
  opened->SetPlacementTarget(this);
  popup = opened;
  GridList& list = opened->List();
  list.SetDataProvider(DataProvider());
  list.SetSelectedData(SelectedData());
  list.SetItemInstantiator(itemInstantiator);
  opened->SetWidth(WidthOfPopup(*this, *sizeCalculator));
  list.ItemClicked += {this, &DropDownBase::OnPopupItemClicked};
  SafeSubscribe(opened->Closed(), {this, &DropDownBase::OnPopupClosed});
  base::Deref(app.GetBestPopupHolder(SortingOrder())).Open(opened);
  AddState(VState::Expanded);
  return opened;
}

void DropDownBase::OnPopupItemClicked(ListItem& item) {
  SetSelectedData(item.Data());
  if (const auto opened = popup; opened && AutoCloseOnSelect) opened->Close();
}

void DropDownBase::OnPopupClosed() {
  const auto closed = std::exchange(popup, nullptr);
  if (closed) closed->List().ItemClicked -= {this, &DropDownBase::OnPopupItemClicked};
  RemoveState(VState::Expanded);
}

void DropDown::Describe(base::Description<DropDown>& type) {
  type.Name("DropDown").Base<DropDownBase>();
  PartsBy<&DropDown::CreateParts>(type);
}

void DropDown::CreateParts() {
  const auto preview = AddPart<DropDownItem>(*this, ContentHolder(), "");
  preview->Resize(Percents(100), Percents(100));
  ContentHolder().SetClickable(false);
}

void DropDownPopup::Describe(base::Description<DropDownPopup>& type) {
  type.Name("DropDownPopup").Base<MenuPopup>();
  PartsBy<&DropDownPopup::CreateParts>(type);
}

void DropDownPopup::CreateParts() {
  SetHeight(ScaledPixels(200));
  PreferedShowDirection = Direction::ToDown;
}

void DropDownPopup::OnConstructed() {
  MenuPopup::OnConstructed();
  List().MouseEnter() += {this, &DropDownPopup::MouseEntered};
}

void DropDownPopup::OnStart() {
  MenuPopup::OnStart();
  startingFocusRegion = Weak(App()->InputEventProcessor().FocusRegion());
  if (const ListItem* selected = List().GetListItem(List().SelectedIndex()))
    PopupScrollView().ScrollToTarget(*selected, ScrollToTargetType::Center, true);
}

// The pointer marks rows from now on.
void DropDownPopup::MouseEntered() {
  List().MouseEnter() -= {this, &DropDownPopup::MouseEntered};
  for (const auto& row : List().Children()) row->RemoveState(VState::Selected);
}

void DropDownPopup::OnClosingFinished() {
  MenuPopup::OnClosingFinished();
  const auto dropDown = DropDown();
  if (!dropDown || dropDown->IsDestroyed() || !App()) return;
  if (App()->InputEventProcessor().FocusRegion() == startingFocusRegion.lock().get()) dropDown->Focus();
}

void DropDownPopup::OnPopupListSizeChanged() {
  if (!List().IsLayoutingDone()) return;
  const auto dropDown = DropDown();
  const UiDimension limit = Or(dropDown ? dropDown->MaxPopupHeight : UiDimension(), ScaledPixels(500));
  SetHeight(std::min(limit.CalculateVertical(*this), List().Size().height));
}

}  // namespace ui
