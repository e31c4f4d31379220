#pragma once

#include "ui/controls/DataControl.h"

namespace ui {

class ListControl;

// A row of a list. Derived classes show their data in OnDataChanged.
class ListItem : public DataControl {
 public:
  static void Describe(base::Description<ListItem>& type);

  // Given by the list that has adopted it.
  int Index() const { return index; }
  void SetIndex(int value) { index = value; }
  ListControl* List() const;
  void SetList(ListControl* value);

  // How it looks when it is selected: in the state of that name, unless a row says otherwise.
  virtual void Select() { AddState(VState::Selected); }
  virtual void Deselect() { RemoveState(VState::Selected); }
  virtual void Highlight() {}
  virtual void Unhighlight() {}
  virtual bool IsSelected() const;

 protected:
  void CreateHierarchy() override;

 private:
  int index = 0;
  std::weak_ptr<Control> list;
};

}  // namespace ui
