/*
 * Builds a content area between two buttons and turns their clicks into changes of the selected
 * index. The buttons ask for the next or previous index without looking at the bounds;
 * ChangeSelectedIndex corrects the number before the base class gets it. The variant for texts
 * puts a label into the content area.
 */
#include "ui/lists/Stepper.h"

#include <algorithm>

#include "ui/skins/ClassParts.h"

namespace ui {

void StepperBase::Describe(base::Description<StepperBase>& type) {
  type.Name("StepperBase").Base<DataProviderControlWithPreview>();
  type.Field<&StepperBase::ShouldCycle>("ShouldCycle");
  PartsBy<&StepperBase::CreateParts>(type);
}

void StepperBase::CreateParts() {
  SetLayout(Layouts::Horizontal);
  GetOrCreateContainerSettings<LinearContainerSettings>(*this).SetGap(ScaledPixels(6));
  decreaseButton = AddPart<Button>(*this, "DecreaseButton");
  decreaseButton->SetText("<");
  decreaseButton->SetWidth(ScaledPixels(50));
  contentHolder = AddPart<Group>(*this, "ContentHolder");
  increaseButton = AddPart<Button>(*this, "IncreaseButton");
  increaseButton->SetText(">");
  increaseButton->SetWidth(ScaledPixels(50));
}

void StepperBase::OnConstructed() {
  DataProviderControlWithPreview::OnConstructed();
  SetSelectedIndex(0);
  ShouldCycle = true;
  increaseButton->Click() += [this] { SetSelectedIndex(SelectedIndex() + 1); };
  decreaseButton->Click() += [this] { SetSelectedIndex(SelectedIndex() - 1); };
}

void StepperBase::OnDataProviderSet() {
  DataProviderControlWithPreview::OnDataProviderSet();
  if (DataProvider() && DataProvider()->empty()) return OnSelectionChanged({});  // what was selected is gone
  RefreshPreview();
}

void StepperBase::ChangeSelectedIndex(int newIndex, bool dispatchEvent) {
  DataProviderControlWithPreview::ChangeSelectedIndex(ClampIndex(newIndex), dispatchEvent);
}

// Without a list there are no bounds, so the index passes unchanged. An empty list keeps the
// current index, which also keeps a count of 0 away from the clamp and the modulo.
int StepperBase::ClampIndex(int newIndex) const {
  if (!DataProvider()) return newIndex;
  const int count = int(DataProvider()->size());
  if (count == 0) return SelectedIndex();
  if (!ShouldCycle) return std::clamp(newIndex, 0, count - 1);
  // A negative number has a negative remainder, hence the added count: of 5 elements, -1 becomes 4
  // and 5 becomes 0.
  return (newIndex % count + count) % count;
}

void Stepper::Describe(base::Description<Stepper>& type) {
  type.Name("Stepper").Base<StepperBase>();
  PartsBy<&Stepper::CreateParts>(type);
}

void Stepper::CreateParts() {
  selectedLabel = AddPart<Label>(*this, ContentHolder(), "SelectedLabel");
  selectedLabel->SetTextAlignment(Alignment::MiddleCenter);
}

void Stepper::OnSelectedIndexChanged(int oldIndex, int newIndex) {
  StepperBase::OnSelectedIndexChanged(oldIndex, newIndex);
  // An item that yields no string leaves the former text in place.
  if (const auto* text = FindData<std::string>(ItemAt(newIndex))) selectedLabel->SetText(*text);
}

}  // namespace ui
