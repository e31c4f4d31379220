#pragma once

#include "ui/controls/PartProperties.h"

namespace ui {

// A box with a mark in it while it is checked, and a caption beside it. Clicks, Enter and Space flip it.
//
//   sound->SetText("Sound");
//   sound->CheckedChanged() += {this, &Settings::OnSound};  // concerns this box only
class CheckBox : public HorizontalGroup, public CaptionProperties<CheckBox>, public BackgroundProperties<CheckBox> {
 public:
  static const EventType CheckedChangedEvent;

  static void Describe(base::Description<CheckBox>& type);

  bool Checked() const { return isChecked; }
  void SetChecked(bool value);
  void SetCheckedSilently(bool value);
  EventProperty CheckedChanged() { return {*this, CheckedChangedEvent}; }

  Image& BackgroundImage() const { return *backgroundImage; }
  Image& CheckBoxImage() const { return *checkBoxImage; }
  Label& CheckBoxLabel() const { return *checkBoxLabel; }
  Image& Background() const { return *backgroundImage; }
  Label& Caption() const { return *checkBoxLabel; }

  const std::string& Text() const { return checkBoxLabel->Text(); }
  void SetText(std::string value);  // an empty one takes no place
  const std::string& ImageSource() const { return checkBoxImage->Source(); }
  void SetImageSource(std::string value) { checkBoxImage->SetSource(std::move(value)); }

 protected:
  void CreateParts();
  void OnConstructed();

 private:
  void OnKeyDown(EventArgument& argument);
  void CheckboxClicked() { SetChecked(!isChecked); }

  std::shared_ptr<Image> backgroundImage, checkBoxImage;
  std::shared_ptr<Label> checkBoxLabel;
  bool isChecked = false;
};

}  // namespace ui
