#pragma once

#include "ui/lists/ListItemInstantiator.h"

namespace screens {

// Keeps a place for a list item, which it makes, shows its own data and reports when it is tapped.
class ListItemProxy : public ui::ListItem {
 public:
  struct ListItemClickedEventContext : ui::EventContext {
    explicit ListItemClickedEventContext(ui::ListItem& item) : listItem(&item) {}
    ui::ListItem* listItem;
  };
  static const ui::EventTypeOf<ListItemClickedEventContext> ListItemClicked;  // climbs

  static void Describe(base::Description<ListItemProxy>& type);

  // Another instantiator makes another item; none leaves the place empty.
  void SetItemInstantiator(std::shared_ptr<ui::ListItemInstantiator> value);
  ui::ListItem* Item() const { return item.get(); }

 protected:
  void OnDataChanged() override;

 private:
  void OnItemClick();

  std::shared_ptr<ui::ListItemInstantiator> itemInstantiator;
  std::shared_ptr<ui::ListItem> item;
};

}  // namespace screens
