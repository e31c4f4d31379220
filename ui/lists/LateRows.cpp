#include "ui/lists/LateRows.h"

#include "ui/tree/LayoutingManager.h"

namespace ui {

ListItem& LateRow::Content() {
  if (!content) {
    const CreationScope scope(*this);
    content = instantiator->Instantiate(Data());
    content->Resize(Percents(100), Percents(100));
    AddChild(content);
    content->SetData(Data());
  }
  return *content;
}

void LateRow::OnDataChanged() {
  ListItem::OnDataChanged();
  if (content) content->SetData(Data());
}

void LateRows::Use(ListControl& list, std::shared_ptr<ListItemInstantiator> instantiator, const RowSize& size) {
  list.SetItemInstantiator(ListItemInstantiator::Get<LateRow>([instantiator, size](const base::Value&) {
    const auto row = Create<LateRow>();
    row->instantiator = instantiator;
    row->Resize(size.width, size.height);
    return row;
  }));
  list.AddComponentOnce<LateRows>();
}

void LateRows::OnAttached() {
  Addon::OnAttached();
  auto& list = static_cast<ListControl&>(*Control());
  SafeSubscribe(list, list.ChildrenLayouted, [this] {
    LayoutingManager::CallOnceOnLayoutingDone({this, &LateRows::FillNearRows});
  });
}

void LateRows::Update(float) {
  if (View() != lastView) FillNearRows();
}

UiBounds LateRows::View() const {
  const ui::Control& list = *Control();
  const ui::Control* window = list.Parent();
  while (window && !window->HasClipping()) window = window->Parent();
  return window ? list.BoundsOf(*window) : UiBounds::At({}, list.Size());
}

void LateRows::FillNearRows() {
  if (IsDestroyed() || !Control() || Control()->IsDestroyed()) return;
  constexpr float Reach = 0.5f;  // beyond the view, as a part of its size
  lastView = View();
  UiBounds near = lastView;
  near.Expand(ToUiVector2(near.Size() * Reach));
  const auto lock = LayoutingManager::AutoLock();
  const auto& list = static_cast<const ListControl&>(*Control());
  for (int i = 0; i < list.ItemCount(); ++i) {
    auto* row = dynamic_cast<LateRow*>(list.GetListItem(i));
    if (row && !row->content && near.Intersects(row->Bounds())) row->Content();
  }
}

}  // namespace ui
