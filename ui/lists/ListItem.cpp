#include "ui/lists/ListItem.h"

#include "ui/lists/ListControl.h"

namespace ui {

void ListItem::Describe(base::Description<ListItem>& type) { type.Name("ListItem").Base<DataControl>(); }

void ListItem::CreateHierarchy() {
  SetIsRenderSortingParent(true);  // before the skin, which may want it otherwise
  DataControl::CreateHierarchy();
}

ListControl* ListItem::List() const { return static_cast<ListControl*>(list.lock().get()); }
void ListItem::SetList(ListControl* value) { list = Weak<Control>(value); }
bool ListItem::IsSelected() const { return List() && List()->IsSelected(index); }

}  // namespace ui
