#include "ui/lists/ListControl.h"

#include <algorithm>

#include "ui/tree/LayoutingManager.h"

namespace ui {
namespace {

int StepOf(KeyCode key) {
  switch (key) {
    case KeyCode::UpArrow: return -1;
    case KeyCode::DownArrow: return 1;
    case KeyCode::PageUp: return -10;
    case KeyCode::PageDown: return 10;
    default: return 0;
  }
}

}  // namespace

void ListItemsPool::ReleaseToLimbo(std::shared_ptr<ListItem> item) {
  limbo[item->GetType().id].items.push_back(std::move(item));
}

std::shared_ptr<ListItem> ListItemsPool::TryFetch(const base::Type& itemType) {
  const auto found = limbo.find(itemType.id);
  if (found == limbo.end() || found->second.next == found->second.items.size()) return nullptr;
  return std::move(found->second.items[found->second.next++]);
}

void ListItemsPool::ClearLimbo() {
  const auto left = std::exchange(limbo, {});
  // The last one first: whatever follows a child moves up when it goes.
  for (const auto& [type, queue] : left)
    for (size_t i = queue.items.size(); i-- > queue.next;) queue.items[i]->Destroy();
}

void ListControl::Describe(base::Description<ListControl>& type) {
  type.Name("ListControl").Base<DataProviderControl>();
  type.Property<&ListControl::ItemInstantiator, &ListControl::SetItemInstantiator>("ItemInstantiator");
  type.Field<&ListControl::UpdateSelectionOnItemClick>("UpdateSelectionOnItemClick");
  type.Field<&ListControl::DeselectItemWhenClickOnGap>("DeselectItemWhenClickOnGap");
  type.Field<&ListControl::HasMultiSelection>("HasMultiSelection");
  type.Field<&ListControl::MultiSelectionLimit>("MultiSelectionLimit");
  type.Field<&ListControl::IgnoreSpaceOrEnterForItem>("IgnoreSpaceOrEnterForItem");
}

void ListControl::OnConstructed() {
  DataProviderControl::OnConstructed();
  TryRefreshListItems();
  SetFocusable(true);
  Click() += {this, &ListControl::OnListClicked};
  KeyDown() += {this, &ListControl::OnListKeyDown};
}

void ListControl::OnDataProviderSet() {
  DataProviderControl::OnDataProviderSet();
  if (HasMultiSelection) DeselectAll();
  TryRefreshListItems();
}

void ListControl::SetItemInstantiator(std::shared_ptr<ListItemInstantiator> value) {
  itemInstantiator = std::move(value);
  TryRefreshListItems();
}

Control& ListControl::ListItemsHolder() const {
  const auto holder = listItemsHolder.lock();
  return holder ? *holder : const_cast<ListControl&>(*this);
}

ListItem* ListControl::GetListItem(int index) const {
  return index >= 0 && index < ItemCount() ? listItems[size_t(index)].get() : nullptr;
}

// --- Rows -----------------------------------------------------------------------------------------------------------

void ListControl::TryRefreshListItems() {
  if (!IsReadyToLayout()) return ReleaseAll();
  const auto lock = LayoutingManager::AutoLock();
  DeselectItem(SelectedIndex());
  UpdateListItemsCount();
  for (int i = 0; i < ItemCount(); ++i) {
    ListItem& item = *listItems[size_t(i)];
    item.SetIndex(i);
    item.SetList(this);
    item.SetSiblingsIndex(i);
  }
  RepositionSiblings();
  RefreshItems();
  SelectItem(SelectedIndex());
}

void ListControl::UpdateListItemsCount() {
  for (auto& item : listItems) itemsPool.ReleaseToLimbo(std::move(item));
  listItems.clear();
  const auto elements = DataProvider();
  listItems.reserve(elements->size());
  for (const base::Value& element : *elements) listItems.push_back(FetchItem(element));
  itemsPool.ClearLimbo();
}

std::shared_ptr<ListItem> ListControl::FetchItem(const base::Value& data) {
  if (auto item = itemsPool.TryFetch(itemInstantiator->GetItemType(data))) return item;
  const CreationScope scope(*this);
  return ListItemsHolder().AddChild(itemInstantiator->Instantiate(data));
}

void ListControl::ReleaseAll() {
  if (listItems.empty()) return;
  for (auto& item : listItems) itemsPool.ReleaseToLimbo(std::move(item));
  listItems.clear();
  itemsPool.ClearLimbo();
}

void ListControl::RefreshItems() {
  // A row may set another list while it shows its data, and the list may have shrunk under its rows.
  for (size_t i = 0; i < listItems.size() && DataProvider() && i < DataProvider()->size(); ++i) {
    const auto item = listItems[i];
    item->SetData((*DataProvider())[i]);
  }
}

// --- Selection ------------------------------------------------------------------------------------------------------

bool ListControl::IsAmongSelected(int index) const {
  return std::find(selectedIndices.begin(), selectedIndices.end(), index) != selectedIndices.end();
}

bool ListControl::IsSelected(int index) const {
  return HasMultiSelection ? IsAmongSelected(index) : index == SelectedIndex();
}

void ListControl::SelectItem(int index) {
  if (ListItem* item = GetListItem(index)) item->Select();
}

void ListControl::DeselectItem(int index) {
  if (ListItem* item = GetListItem(index)) item->Deselect();
}

void ListControl::DeselectAll() {
  for (const int index : std::exchange(selectedIndices, {})) DeselectItem(index);
  SetSelectedIndex(-1);
}

void ListControl::SetSelectedIndices(const std::vector<int>& value) {
  if (&value == &selectedIndices) return;
  DeselectAll();
  const size_t limit = MultiSelectionLimit > 0 ? size_t(MultiSelectionLimit) : value.size();
  for (size_t i = 0; i < std::min(limit, value.size()); ++i) {
    SelectItem(value[i]);
    selectedIndices.push_back(value[i]);
  }
}

void ListControl::OnSelectedIndexChanged(int oldIndex, int newIndex) {
  DataProviderControl::OnSelectedIndexChanged(oldIndex, newIndex);
  if (!HasMultiSelection || !IsAmongSelected(oldIndex)) DeselectItem(oldIndex);
  if (!HasMultiSelection || IsAmongSelected(newIndex)) SelectItem(newIndex);
}

void ListControl::ToggleSelection(int index) {
  int primary = SelectedIndex();
  if (IsAmongSelected(index)) {
    std::erase(selectedIndices, index);
    DeselectItem(index);
    if (primary == index) primary = selectedIndices.empty() ? -1 : selectedIndices.front();
  } else if (MultiSelectionLimit <= 0 || int(selectedIndices.size()) < MultiSelectionLimit) {
    selectedIndices.push_back(index);
    SelectItem(index);
    primary = index;
  }
  if (primary != SelectedIndex()) return SetSelectedIndex(primary);
  OnSelectionChanged({});
  DispatchSelectionChanged(primary, primary);
}

// --- Input ----------------------------------------------------------------------------------------------------------

ListItem* ListControl::FindClickedItem(const EventArgument& argument) const {
  for (IEventDispatcher* target : argument.AllTargets()) {
    if (target == this) return nullptr;
    auto* item = dynamic_cast<ListItem*>(target);
    if (item && item == GetListItem(item->Index())) return item;  // lists may lie in the rows of others
  }
  return nullptr;
}

void ListControl::OnListClicked(EventArgument& argument) {
  const auto item = Shared(FindClickedItem(argument));
  if (!item) {
    if (DeselectItemWhenClickOnGap) SetSelectedIndex(-1);
    return;
  }
  if (UpdateSelectionOnItemClick) HasMultiSelection ? ToggleSelection(item->Index()) : SetSelectedIndex(item->Index());
  ItemClicked(*item);
}

void ListControl::OnListKeyDown(EventArgument& argument) {
  const KeyCode key = KeyboardEvents::Down.GetContext(argument).keyCode;
  if (IsAnyEnterOrSpace(key) && !IgnoreSpaceOrEnterForItem) {
    argument.Consume();
    if (const auto item = Shared(GetListItem(SelectedIndex()))) ItemClicked(*item);
    return;
  }
  const int step = StepOf(key);
  if (step == 0) return;
  argument.Consume();
  const int wanted = SelectedIndex() + step;
  SetSelectedIndex(wanted < 0 ? 0 : std::min(wanted, ItemCount() - 1));
}

}  // namespace ui
