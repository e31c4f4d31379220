/*
 * Sets up a horizontal list whose rows are each a button captioned with the row's data.
 */
#include "ui/lists/TabsList.h"

#include "ui/skins/ClassParts.h"

namespace ui {

void TabsList::Describe(base::Description<TabsList>& type) {
  type.Name("TabsList").Base<ListControl>();
  PartsBy<&TabsList::CreateParts>(type);
}

void TabsList::CreateParts() {
  SetLayout(Layouts::Horizontal);
  SetItemInstantiator(ListItemInstantiator::Get<TabItem>());
}

void TabItem::Describe(base::Description<TabItem>& type) {
  type.Name("TabItem").Base<ListItem>();
  PartsBy<&TabItem::CreateParts>(type);
}

void TabItem::CreateParts() {
  SetWidth(ScaledPixels(100));
  button = AddPart<ui::Button>(*this, "Button");
}

void TabItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto* caption = FindData<std::string>(Data());
  // Data that yields no string clears the caption, so that a row given new data does not keep the
  // old text.
  button->SetText(caption ? *caption : "");
}

}  // namespace ui
