#include "screens/lineup/ListItemProxy.h"

namespace screens {

constinit const ui::EventTypeOf<ListItemProxy::ListItemClickedEventContext> ListItemProxy::ListItemClicked(
    "ListItemClicked", true);

void ListItemProxy::Describe(base::Description<ListItemProxy>& type) { type.Name("ListItemProxy").Base<ListItem>(); }

void ListItemProxy::SetItemInstantiator(std::shared_ptr<ui::ListItemInstantiator> value) {
  if (itemInstantiator == value) return;
  itemInstantiator = std::move(value);
  if (item) item->Destroy();
  item = nullptr;
  if (!itemInstantiator) return;

  const CreationScope scope(*this);
  item = AddChild(itemInstantiator->Instantiate({}));
  if (Data()) item->SetData(Data());
  SafeSubscribe(item->Click(), {this, &ListItemProxy::OnItemClick});
}

void ListItemProxy::OnDataChanged() {
  ListItem::OnDataChanged();
  if (item) item->SetData(Data());
}

void ListItemProxy::OnItemClick() {
  ListItemClickedEventContext context(*item);
  Dispatch(ListItemClicked, &context);
}

}  // namespace screens
