#pragma once

#include "ui/controls/Button.h"
#include "ui/lists/ListControl.h"

namespace ui {

// A row of buttons, of which one is selected. Whoever owns it shows the page.
//
//   tabs->SetDataProvider(MakeDataList(std::vector<std::string>{"Squad", "Tactics"}));
//   tabs->SelectionChanged() += {this, &Team::OnTab};
class TabsList : public ListControl {
 public:
  static void Describe(base::Description<TabsList>& type);

 protected:
  void CreateParts();
};

class TabItem : public ListItem {
 public:
  static void Describe(base::Description<TabItem>& type);

  ui::Button& Button() const { return *button; }

 protected:
  void CreateParts();
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Button> button;
};

}  // namespace ui
