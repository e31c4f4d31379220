#pragma once

#include "ui/lists/ScrollView.h"
#include "ui/lists/TabsList.h"

namespace ui {

struct AccordionTabData {
  base::Value headerData;  // for the header's button
  base::Value bodyData;    // for the first control of the body
  bool isInitiallyExpanded = false;
};
void Describe(base::Description<AccordionTabData>& type);

class AccordionTab;

struct TabEventContext : EventContext {
  explicit TabEventContext(AccordionTab& tab) : tab(&tab) {}
  AccordionTab* tab;
};

// Tabs below each other, of which each opens below its header. Its data is a list of AccordionTabData.
class Accordion : public ListControl {
 public:
  static void Describe(base::Description<Accordion>& type);

  ui::ScrollView& ScrollView() const { return *scrollView; }
  Group& AccordionContent() const { return scrollView->ContentHolder(); }
  bool KeepOnlyOneTabExpanded = true;  // a tab that opens closes the others

 protected:
  void CreateParts();
  void OnConstructed();
  void OnDataProviderSet() override;

 private:
  void OnTabExpanded(EventArgument& argument);
  void CloseOthers(const AccordionTab& opened);

  std::shared_ptr<ui::ScrollView> scrollView;
};

// The owner, or a derived class, puts a control into the body. It gets its data when the tab opens for the first time.
class AccordionTab : public ListItem {
 public:
  static const EventTypeOf<TabEventContext> TabExpanded;

  static void Describe(base::Description<AccordionTab>& type);

  bool IsExpanded() const { return isExpanded; }
  void SetIsExpanded(bool value) { ChangeIsExpanded(value, true); }
  void Toggle() { SetIsExpanded(!isExpanded); }
  void ChangeIsExpanded(bool value, bool shouldDispatchEvents);

  ui::Button& Button() const { return *button; }
  Image& DownIndicatorImage() const { return *downIndicatorImage; }
  Group& TabContent() const { return *tabContent; }

  void Select() override;
  void Deselect() override;

 protected:
  void CreateParts();
  void OnConstructed();
  void OnDataChanging(const base::Value& oldData, const base::Value& newData) override;
  void OnDataChanged() override;

 private:
  void AddTabChildren();

  std::shared_ptr<ui::Button> button;
  std::shared_ptr<Image> downIndicatorImage;
  std::shared_ptr<Group> tabContent;
  bool isExpanded = false;
  bool childrenAdded = false;  // the body has its data
};

}  // namespace ui
