#include "ui/lists/Accordion.h"

#include "ui/skins/ClassParts.h"

namespace ui {

void Describe(base::Description<AccordionTabData>& type) {
  type.Name("AccordionTabData").Field<&AccordionTabData::isInitiallyExpanded>("IsInitiallyExpanded");
}

void Accordion::Describe(base::Description<Accordion>& type) {
  type.Name("Accordion").Base<ListControl>();
  PartsBy<&Accordion::CreateParts>(type);
  type.Field<&Accordion::KeepOnlyOneTabExpanded>("KeepOnlyOneTabExpanded");
}

void Accordion::CreateParts() {
  scrollView = AddPart<ui::ScrollView>(*this, "ScrollView");
  SetListItemsHolder(Shared(&scrollView->ContentHolder()));
  SetItemInstantiator(ListItemInstantiator::Get<AccordionTab>());
}

void Accordion::OnConstructed() {
  ListControl::OnConstructed();
  SetSelectedIndex(0);
  Subscribe(AccordionTab::TabExpanded, {this, &Accordion::OnTabExpanded});
}

void Accordion::OnDataProviderSet() {
  ListControl::OnDataProviderSet();
  if (const auto* selected = dynamic_cast<AccordionTab*>(GetListItem(SelectedIndex()))) CloseOthers(*selected);
}

void Accordion::OnTabExpanded(EventArgument& argument) {
  CloseOthers(*AccordionTab::TabExpanded.GetContext(argument).tab);
}

void Accordion::CloseOthers(const AccordionTab& opened) {
  if (!KeepOnlyOneTabExpanded) return;
  for (int i = 0; i < AccordionContent().ChildCount(); ++i) {
    auto* tab = dynamic_cast<AccordionTab*>(AccordionContent().GetChild(i));
    if (tab && tab != &opened) tab->SetIsExpanded(false);
  }
}

// --- The tabs -------------------------------------------------------------------------------------------------------

constinit const EventTypeOf<TabEventContext> AccordionTab::TabExpanded("TabExpanded", true);

void AccordionTab::Describe(base::Description<AccordionTab>& type) {
  type.Name("AccordionTab").Base<ListItem>();
  PartsBy<&AccordionTab::CreateParts>(type);
  type.Property<&AccordionTab::IsExpanded, &AccordionTab::SetIsExpanded>("IsExpanded");
}

void AccordionTab::CreateParts() {
  SetLayout(Layouts::Vertical);
  GetOrCreateContainerSettings<LinearContainerSettings>(*this).SetAlignment(Alignment::TopCenter);
  Resize(Percents(100), AutoSize());

  button = AddPart<ui::Button>(*this, "Button");
  button->Resize(Percents(100), ScaledPixels(40));
  button->SetPaddings({0, ScaledPixels(5)});
  button->SetText("Button");  // shows the caption, whatever it will be
  button->SetTextAlignment(Alignment::MiddleLeft);
  button->SetFontSize(28);
  button->SetFontStyle(FontStyle::Bold);
  button->SetBackgroundSource("PirrelUi/Images/White1x1.png");
  downIndicatorImage = AddPart<Image>(*this, *button, "DownIndicatorImage");
  downIndicatorImage->Resize(ScaledPixels(16), ScaledPixels(10));
  downIndicatorImage->SetColor(UiColor::FromBytes(65, 65, 65));
  downIndicatorImage->SetSource("PirrelUi/Images/TriangleDown.png");

  tabContent = AddPart<Group>(*this, "TabContent");
  tabContent->Resize(Percents(100), AutoSize());
  tabContent->SetVisibleAndIncludeInLayout(false);
  tabContent->SetLayout(Layouts::Vertical);
}

void AccordionTab::OnConstructed() {
  ListItem::OnConstructed();
  button->Click() += {this, &AccordionTab::Toggle};
}

void AccordionTab::ChangeIsExpanded(bool value, bool shouldDispatchEvents) {
  if (isExpanded == value) return;
  isExpanded = value;
  tabContent->SetVisibleAndIncludeInLayout(value);
  if (!value) return;
  if (shouldDispatchEvents) {
    TabEventContext context(*this);
    Dispatch(TabExpanded, context);
  }
  if (isExpanded) AddTabChildren();
}

void AccordionTab::AddTabChildren() {
  if (childrenAdded || !tabContent->HasChildren()) return;
  childrenAdded = true;
  const base::Value& bodyData = GetData<AccordionTabData>(Data()).bodyData;
  Control* body = tabContent->GetChild(0);
  const auto* list = bodyData.TryAs<std::shared_ptr<DataList>>();
  if (auto* provided = dynamic_cast<DataProviderControl*>(body); provided && list)
    provided->SetDataProvider(*list);
  else if (auto* shown = dynamic_cast<IDataControl*>(body))
    shown->SetData(bodyData);
}

void AccordionTab::OnDataChanging(const base::Value& oldData, const base::Value& newData) {
  ListItem::OnDataChanging(oldData, newData);
  childrenAdded = false;
  ChangeIsExpanded(false, false);
}

void AccordionTab::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& data = GetData<AccordionTabData>(Data());
  button->SetData(data.headerData);
  ChangeIsExpanded(data.isInitiallyExpanded, false);
}

void AccordionTab::Select() {
  ListItem::Select();
  SetIsExpanded(true);
}

void AccordionTab::Deselect() {
  ListItem::Deselect();
  SetIsExpanded(false);
}

}  // namespace ui
