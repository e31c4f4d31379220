/*
 * Names the skin parts of the two captioned rows: the label and editor named here are those that
 * the accessors and OnConstructed dereference without a check.
 */
#include "screens/start/LabeledControls.h"

#include "ui/skins/SkinProgram.h"

namespace screens {

void LabeledDropDown::Describe(base::Description<LabeledDropDown>& type) {
  type.Name("LabeledDropDown").Base<Control>();
  ui::SkinParts<&LabeledDropDown::label, &LabeledDropDown::dropdown>(type);
}

void LabeledInputField::Describe(base::Description<LabeledInputField>& type) {
  type.Name("LabeledInputField").Base<Control>();
  ui::SkinParts<&LabeledInputField::label, &LabeledInputField::textInput>(type);
}

}  // namespace screens
