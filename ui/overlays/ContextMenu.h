#pragma once

#include "ui/overlays/MenuPopup.h"

namespace ui {

// Entries of context menus: a MenuData, or a MenuSeparator for a line between them. Lists hold shared pointers to them.
struct MenuSeparator {};
void Describe(base::Description<MenuSeparator>& type);

struct MenuData {
  std::string name;
  base::Callback<void()> action;
  base::Callback<void(const MenuData&)> paramAction;
  std::shared_ptr<DataList> children = std::make_shared<DataList>();  // they open in a menu of their own

  MenuData() = default;
  explicit MenuData(std::string name, base::Callback<void()> action = {})
      : name(std::move(name)), action(std::move(action)) {}

  bool HasChildren() const { return !children->empty(); }
  void Execute() const;  // one that fails is reported, and the other still runs
};
void Describe(base::Description<MenuData>& type);

// None: the menu closes without a choice.
struct MenuItemContext : EventContext {
  explicit MenuItemContext(base::Value entry) : entry(std::move(entry)) {}
  base::Value entry;
};

class MenuListItem : public ListItem {
 public:
  static const EventType MenuItemActivated;  // with a MenuItemContext or none

  static void Describe(base::Description<MenuListItem>& type);

 protected:
  void CreateParts();
  void OnConstructed();
  void OnDataChanged() override;

 private:
  void OnClicked(EventArgument& argument);

  std::shared_ptr<Image> background, moarIcon;
  std::shared_ptr<Label> nameLabel;
};

// A menu whose entries may open further menus beside them. Choosing one closes them all.
class ContextMenu : public MenuPopup {
 public:
  static void Describe(base::Description<ContextMenu>& type);

 protected:
  void CreateParts();
  void OnConstructed();
  void OnStart() override;
  void OnDestroy() override;

 private:
  void OnItemClicked(EventArgument& argument);
  void OnShowTooltip(EventArgument& argument);
  void OpenChildrenPopup(const MenuData& data, MenuListItem& item);
  void CloseChildrenPopup();
  void CloseChain();

  std::weak_ptr<ContextMenu> childrenPopup;
  const MenuData* childrenPopupData = nullptr;  // for which it was last opened; only compared
};

// Gives a control a context menu, which the right button opens.
//
//   auto menu = card->AddComponentOnce<ContextMenuAddon>();
//   menu->Add(MenuData("Sell", {this, &Squad::OnSell}));
class ContextMenuAddon : public Addon {
 public:
  static void Describe(base::Description<ContextMenuAddon>& type);

  bool OpenPopupManually = false;  // as it is when the control starts
  std::optional<Direction> PreferedShowDirection;
  ui::MouseButton MouseButton = ui::MouseButton::Right;

  template <class Entry>
  void Add(Entry entry) {
    items->emplace_back(std::make_shared<Entry>(std::move(entry)));
  }
  void Clear() { items->clear(); }
  const std::shared_ptr<DataList>& Items() const { return items; }

  std::shared_ptr<ContextMenu> Popup() const { return popup; }
  std::shared_ptr<ContextMenu> Show();  // none without items
  void Close();

 protected:
  void OnEntityInitialized() override;
  void OnDestroy() override;

 private:
  void OnClick(EventArgument& argument);
  void OnPopupClosed() { popup = nullptr; }

  std::shared_ptr<DataList> items = std::make_shared<DataList>();
  std::shared_ptr<ContextMenu> popup;
};

}  // namespace ui
