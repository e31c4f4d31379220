/*
 * Turns lists of entries into menus with submenus and runs the chosen entry. A click on a row
 * becomes MenuItemActivated, which climbs to the row's menu; that opens a submenu, or runs the
 * entry and closes. Submenus lie in the application's popup holder, not inside their parent menu,
 * so a menu reaches the one it came from through its placement target, the row it was opened for.
 * The addon keeps a control's entries and the one menu that shows them.
 */
#include "ui/overlays/ContextMenu.h"

#include "core/QvLog.h"
#include "ui/controls/Panel.h"
#include "ui/skins/ClassParts.h"
#include "ui/tree/Application.h"
#include "ui/tree/LayoutingManager.h"

namespace ui {

constinit const EventType MenuListItem::MenuItemActivated("MenuItemActivated", true);

void Describe(base::Description<MenuSeparator>& type) { type.Name("MenuSeparator"); }
void Describe(base::Description<MenuData>& type) { type.Name("MenuData").Field<&MenuData::name>("Name"); }

// Both callbacks run if both are set, action first, each under its own guard. An exception from
// either ends here, so OnItemClicked still goes on to close the menus.
void MenuData::Execute() const {
  const auto guarded = [this](const auto& call) {
    try {
      call();
    } catch (...) {
      core::QvLog::Error("The menu's entry \"" + name + "\" failed", base::Exception::Current());
    }
  };
  if (action) guarded(action);
  if (paramAction) guarded([this] { paramAction(*this); });
}

void MenuListItem::Describe(base::Description<MenuListItem>& type) {
  type.Name("MenuListItem").Base<ListItem>();
  constexpr UiColor Marked = UiColor::FromBytes(63, 63, 70);
  PartsBy<&MenuListItem::CreateParts>(type,
                                      {{"MenuListItem:hover #background", {{"Alpha", 1.0f}, {"Color", Marked}}},
                                       {"MenuListItem:hover #nameLabel", {{"Color", UiColor::White}}},
                                       {"MenuListItem:hover #moarIcon", {{"Color", UiColor::White}}},
                                       {"MenuListItem:selected #background", {{"Alpha", 1.0f}, {"Color", Marked}}},
                                       {"MenuListItem:selected #nameLabel", {{"Color", UiColor::White}}},
                                       {"MenuListItem:selected #moarIcon", {{"Color", UiColor::White}}}});
}

void MenuListItem::CreateParts() {
  SetHeight(ScaledPixels(20));
  SetLayout(Layouts::Horizontal);
  GetOrCreateContainerSettings<LinearContainerSettings>(*this).SetGap(ScaledPixels(5));
  SetPaddings({ScaledPixels(0), ScaledPixels(10)});

  background = AddPart<Image>(*this, "Background");
  background->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);
  background->SetAlpha(0);
  background->SetClickable(false);
  nameLabel = AddPart<Label>(*this, "NameLabel");
  nameLabel->Resize(Relative(1), Percents(100));
  nameLabel->SetFontSize(12);
  nameLabel->SetClickable(false);
  moarIcon = AddPart<Image>(*this, "MoarIcon");
  moarIcon->SetSource("PirrelUi/Images/TriangleRight.png");
  moarIcon->SetColor(UiColor::Black);
  moarIcon->Resize(ScaledPixels(10), ScaledPixels(10));
  moarIcon->SetClickable(false);
}

void MenuListItem::OnConstructed() {
  ListItem::OnConstructed();
  Click() += {this, &MenuListItem::OnClicked};
}

void MenuListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& entry = GetData<MenuData>(Data());
  nameLabel->SetText(entry.name);
  moarIcon->SetVisible(entry.HasChildren());
}

void MenuListItem::OnClicked(EventArgument& argument) {
  argument.Consume();
  // Lives only for the dispatch; a handler that needs the entry afterwards has to copy it, as
  // OnItemClicked does.
  MenuItemContext context(Data());
  Dispatch(MenuItemActivated, context);
}

void ContextMenu::Describe(base::Description<ContextMenu>& type) {
  type.Name("ContextMenu").Base<MenuPopup>();
  PartsBy<&ContextMenu::CreateParts>(type);
}

void ContextMenu::CreateParts() {
  Resize(ScaledPixels(200), AutoSize());
  SetPaddings({ScaledPixels(2), ScaledPixels(0)});
}

void ContextMenu::OnConstructed() {
  MenuPopup::OnConstructed();
  const auto rows = ListItemInstantiator::Get<MenuListItem>();
  // Separators get a control of their own, so that OnDataChanged of a row, which reads its data as
  // MenuData, doesn't meet one.
  rows->Map<MenuSeparator, Separator>();
  List().SetItemInstantiator(rows);
  Subscribe(MenuListItem::MenuItemActivated, Handler(this, &ContextMenu::OnItemClicked));
  List().Subscribe(MouseEvents::ShowTooltip, Handler(this, &ContextMenu::OnShowTooltip));
}

// With a parent 900 high, highest is 850: a menu of 1000 is cut to 850 and its scroll view with
// it, while a menu of 600 keeps its automatic height.
void ContextMenu::OnStart() {
  MenuPopup::OnStart();
  const float highest = Parent()->Size().height - 50;
  if (Size().height <= highest) return;
  const auto lock = LayoutingManager::AutoLock();
  SetHeight(highest);
  PopupScrollView().SetHeight(highest);
}

// The submenu is no child of this menu, so it has to be closed separately.
void ContextMenu::OnDestroy() {
  MenuPopup::OnDestroy();
  CloseChildrenPopup();
}

// An activation without a context comes from a submenu that closed after a choice: the entry stays
// empty, neither type is found, and this menu closes as well. A separator leaves it open.
void ContextMenu::OnItemClicked(EventArgument& argument) {
  const auto* context = dynamic_cast<MenuItemContext*>(argument.Context());
  const auto entry = context ? context->entry : base::Value();
  if (FindData<MenuSeparator>(entry)) return;
  if (const auto* data = FindData<MenuData>(entry)) {
    if (data->HasChildren()) return OpenChildrenPopup(*data, base::Deref(argument.OriginalTarget<MenuListItem>()));
    data->Execute();
  }
  CloseChain();
}

// For menus A, B and C, each opened from a row of the one before, a choice in C closes C and sends
// an empty activation from its row in B; B does the same with its row in A, and A ends the chain
// if its target is no row. The row is fetched before Close, which may destroy this menu.
void ContextMenu::CloseChain() {
  const auto row = std::dynamic_pointer_cast<MenuListItem>(PlacementTarget());
  Close();
  if (row) row->Dispatch(MenuListItem::MenuItemActivated);  // the menu above closes, too
}

void ContextMenu::OnShowTooltip(EventArgument& argument) {
  auto* row = argument.OriginalTarget<MenuListItem>();
  const auto* data = row ? FindData<MenuData>(row->Data()) : nullptr;
  if (data && data->HasChildren()) return OpenChildrenPopup(*data, *row);
  CloseChildrenPopup();
}

void ContextMenu::OpenChildrenPopup(const MenuData& data, MenuListItem& item) {
  if (&data == childrenPopupData) return;
  CloseChildrenPopup();
  childrenPopupData = &data;
  const CurrentAppScope scope(*App());
  const auto opened = Create<ContextMenu>();
  opened->SetPlacementTarget(&item);
  opened->SetIsModal(false);
  opened->List().SetDataProvider(data.children);
  childrenPopup = opened;
  App()->Popups().Open(opened);
}

void ContextMenu::CloseChildrenPopup() {
  // A submenu that is already gone is skipped. Close doesn't go through CloseChain, so this menu
  // stays open.
  if (const auto opened = childrenPopup.lock()) opened->Close();
  childrenPopup.reset();
}

void ContextMenuAddon::Describe(base::Description<ContextMenuAddon>& type) {
  type.Name("ContextMenuAddon").Base<Addon>();
  type.Field<&ContextMenuAddon::OpenPopupManually>("OpenPopupManually");
  type.Field<&ContextMenuAddon::PreferedShowDirection>("PreferedShowDirection");
  type.Field<&ContextMenuAddon::MouseButton>("MouseButton");
}

void ContextMenuAddon::OnEntityInitialized() {
  Addon::OnEntityInitialized();
  if (!OpenPopupManually) SafeSubscribe(Control()->MouseRelease(), {this, &ContextMenuAddon::OnClick});
}

void ContextMenuAddon::OnDestroy() {
  Addon::OnDestroy();
  Close();
}

void ContextMenuAddon::OnClick(EventArgument& argument) {
  if (IsSet(MouseButton, MouseEvents::Release.GetContext(argument).button)) Show();
}

// While a menu is open, it is returned again instead of a second one. The popup is stored and
// Closed subscribed before Open, so that a menu that closes during Open is forgotten, too.
std::shared_ptr<ContextMenu> ContextMenuAddon::Show() {
  if (items->empty() || popup) return popup;
  Application& app = base::Deref(Control()->App());
  const CurrentAppScope scope(app);
  const auto opened = Create<ContextMenu>();
  opened->SetPlacementTarget(Control());
  if (PreferedShowDirection) opened->PreferedShowDirection = *PreferedShowDirection;
  opened->List().SetDataProvider(items);
  popup = opened;
  SafeSubscribe(opened->Closed(), {this, &ContextMenuAddon::OnPopupClosed});
  return app.Popups().Open(opened);
}

void ContextMenuAddon::Close() {
  // The copy keeps the menu alive during the call, as OnPopupClosed clears popup when Closed is
  // raised.
  if (const auto opened = popup) opened->Close();
}

}  // namespace ui
