#pragma once

#include "ui/controls/Button.h"

namespace ui {

// Shows one element of a list between two buttons, which go on to its neighbours.
class StepperBase : public DataProviderControlWithPreview {
 public:
  static void Describe(base::Description<StepperBase>& type);

  bool ShouldCycle = true;  // from the last element to the first, and back

  Button& DecreaseButton() const { return *decreaseButton; }
  Group& ContentHolder() const { return *contentHolder; }
  Button& IncreaseButton() const { return *increaseButton; }

 protected:
  void CreateParts();
  void OnConstructed();
  void OnDataProviderSet() override;
  void ChangeSelectedIndex(int newIndex, bool dispatchEvent) override;
  Control* GetContentHolder() const override { return contentHolder.get(); }

 private:
  int ClampIndex(int newIndex) const;

  std::shared_ptr<Button> decreaseButton;
  std::shared_ptr<Group> contentHolder;
  std::shared_ptr<Button> increaseButton;
};

// For texts.
class Stepper : public StepperBase {
 public:
  static void Describe(base::Description<Stepper>& type);

  Label& SelectedLabel() const { return *selectedLabel; }

 protected:
  void CreateParts();
  void OnSelectedIndexChanged(int oldIndex, int newIndex) override;

 private:
  std::shared_ptr<Label> selectedLabel;
};

}  // namespace ui
