/*
 * Rows for developers' inspectors that pair a caption with a box, a list or a text field. Each
 * hands out its parts by reference, and its owner fills in the caption and listens to the editor.
 */
#pragma once

#include "ui/controls/CheckBox.h"
#include "ui/controls/TextInput.h"
#include "ui/overlays/DropDown.h"

// Editors with a caption before them, one row each: for developers' inspectors.
namespace screens {

// An entry with a larger text.
class DashboardDropDownItem : public ui::DropDownItem {
 public:
  static void Describe(base::Description<DashboardDropDownItem>& type) {
    type.Name("DashboardDropDownItem").Base<DropDownItem>();
  }
};

class LabeledCheckbox : public ui::CheckBox {
 public:
  static void Describe(base::Description<LabeledCheckbox>& type) { type.Name("LabeledCheckbox").Base<CheckBox>(); }

 protected:
  void OnConstructed() {
    CheckBox::OnConstructed();
    // Moves the box's own label to the front, so that the caption comes before the box. The base
    // has to be constructed first, as this asks for its label.
    CheckBoxLabel().SetSiblingsIndex(0);
  }
};

class LabeledDropDown : public ui::Control {
 public:
  static void Describe(base::Description<LabeledDropDown>& type);

  // Dereferences the part unchecked, so it may be called only once the skin has filled it.
  ui::Label& Label() const { return *label; }
  ui::DropDown& Dropdown() const { return *dropdown; }

 protected:
  void OnConstructed() {
    Control::OnConstructed();
    // Has the list make its entries as DashboardDropDownItem, for the larger text.
    dropdown->SetItemInstantiator(ui::ListItemInstantiator::Get<DashboardDropDownItem>());
  }

 private:
  std::shared_ptr<ui::Label> label;
  std::shared_ptr<ui::DropDown> dropdown;
};

class LabeledInputField : public ui::Control {
 public:
  static void Describe(base::Description<LabeledInputField>& type);

  ui::Label& Label() const { return *label; }
  ui::TextInput& TextInput() const { return *textInput; }

 private:
  std::shared_ptr<ui::Label> label;
  std::shared_ptr<ui::TextInput> textInput;
};

}  // namespace screens
