#pragma once

#include "ui/lists/ListItemInstantiator.h"

namespace ui {

// The rows that a list has let go while it is rebuilt, oldest first for each class. Rows that fit the new data are
// taken back; the others end with the rebuild.
class ListItemsPool {
 public:
  void ReleaseToLimbo(std::shared_ptr<ListItem> item);
  std::shared_ptr<ListItem> TryFetch(const base::Type& itemType);  // none when there is none
  void ClearLimbo();                                               // destroys what is left

 private:
  struct Queue {
    std::vector<std::shared_ptr<ListItem>> items;
    size_t next = 0;
  };
  std::unordered_map<std::type_index, Queue> limbo;
};

// Shows a list with one row for each element. A row may be selected, or several.
//
//   list->SetItemInstantiator(ListItemInstantiator::Get<PlayerRow>());
//   list->SetDataProvider(MakeDataList(players));
//   list->ItemClicked += {this, &Squad::OnPlayer};  // void OnPlayer(ListItem&)
//
// Rows are kept when the data changes, as long as their class fits: row 3 stays row 3 and gets new data.
class ListControl : public DataProviderControl {
 public:
  static void Describe(base::Description<ListControl>& type);

  base::Event<ListItem&> ItemClicked;  // also by Enter and Space, on the selected row

  const std::shared_ptr<ListItemInstantiator>& ItemInstantiator() const { return itemInstantiator; }
  virtual void SetItemInstantiator(std::shared_ptr<ListItemInstantiator> value);
  Control& ListItemsHolder() const;  // the parent of the rows: the list itself, unless it has another one
  void SetListItemsHolder(const std::shared_ptr<Control>& value) { listItemsHolder = value; }  // for new rows

  int ItemCount() const { return int(listItems.size()); }
  ListItem* GetListItem(int index) const;  // none outside the list
  void RefreshItems();                     // shows elements that have changed; for other numbers set the list again
  bool IsReadyToLayout() const { return DataProvider() && itemInstantiator && IsInitDone(); }

  // In multiple selection the selected index is the primary one: the last that was added.
  virtual bool IsSelected(int index) const;
  const std::vector<int>& SelectedIndices() const { return selectedIndices; }  // in the order of their selection
  void SetSelectedIndices(const std::vector<int>& value);                      // raises no event and has no primary one
  void SelectItem(int index);                                                  // how the row looks, and nothing else
  void DeselectItem(int index);
  void DeselectAll();

  bool UpdateSelectionOnItemClick = true;
  bool DeselectItemWhenClickOnGap = false;
  bool HasMultiSelection = false;
  int MultiSelectionLimit = 0;  // 0: none
  bool IgnoreSpaceOrEnterForItem = false;

 protected:
  void OnConstructed();
  void OnDataProviderSet() override;
  void OnSelectedIndexChanged(int oldIndex, int newIndex) override;
  virtual void OnListKeyDown(EventArgument& argument);

 private:
  void TryRefreshListItems();
  void UpdateListItemsCount();
  std::shared_ptr<ListItem> FetchItem(const base::Value& data);
  void ReleaseAll();
  void OnListClicked(EventArgument& argument);
  ListItem* FindClickedItem(const EventArgument& argument) const;
  void ToggleSelection(int index);
  bool IsAmongSelected(int index) const;

  std::vector<std::shared_ptr<ListItem>> listItems;
  std::vector<int> selectedIndices;
  std::shared_ptr<ListItemInstantiator> itemInstantiator;
  ListItemsPool itemsPool;
  std::weak_ptr<Control> listItemsHolder;
};

}  // namespace ui
