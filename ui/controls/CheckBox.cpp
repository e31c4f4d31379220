/*
 * Builds a check box as a row of a square box, with a background and a mark in it, and a caption.
 * The flag isChecked and the visual state Checked change together in SetCheckedSilently, and a
 * style rule shows the mark from that state. Clicks and keys both end in SetChecked, which raises
 * the event.
 */
#include "ui/controls/CheckBox.h"

#include "ui/controls/Button.h"
#include "ui/skins/ClassParts.h"

namespace ui {

// Initialized at compile time, so it can be used during the start-up of other static objects too.
constinit const EventType CheckBox::CheckedChangedEvent("CheckedChanged", false);

void CheckBox::Describe(base::Description<CheckBox>& type) {
  type.Name("CheckBox").Base<HorizontalGroup>();
  // This rule shows the mark in the checked state, which is why no setter touches the image's
  // visibility.
  PartsBy<&CheckBox::CreateParts>(type, {{"CheckBox:checked #checkBoxImage", {{"Visible", true}}}});
  type.Property<&CheckBox::Checked, &CheckBox::SetChecked>("Checked");
  type.Property<&CheckBox::Text, &CheckBox::SetText>("Text");
  PartProperty<&CheckBox::Caption, &Label::Key, &Label::SetKey>(type, "Key");
  DescribeCaption(type);
  DescribeBackground(type);

  constexpr auto Mark = &CheckBox::CheckBoxImage;
  PartProperty<Mark, &Image::Source, &Image::SetSource>(type, "ImageSource");
  PartProperty<Mark, &Image::PreferredAtlasName, &Image::SetPreferredAtlasName>(type, "ImagePreferredAtlasName");
  PartProperty<Mark, &Image::FlipDirection, &Image::SetFlipDirection>(type, "ImageFlipDirection");
  PartProperty<Mark, &Image::Color, &Image::SetColor>(type, "ImageColor");
  PartProperty<Mark, &Image::ImageAlignment, &Image::SetImageAlignment>(type, "ImageAlignment");
  PartProperty<Mark, &Image::Width, &Image::SetWidth>(type, "ImageWidth");
  PartProperty<Mark, &Image::Height, &Image::SetHeight>(type, "ImageHeight");
}

void CheckBox::CreateParts() {
  SetGap(ScaledPixels(10));
  SetFocusable(true);

  const auto box = AddPart<AlignmentGroup>(*this, "");
  // As high as the check box and just as wide.
  box->Resize(AspectRatio(1), Percents(100));
  backgroundImage = AddPart<Image>(*this, *box, "BackgroundImage");
  backgroundImage->SetSource("PirrelUi/Images/RoundRect.png");
  checkBoxImage = AddPart<Image>(*this, *box, "CheckBoxImage");
  checkBoxImage->SetSource("PirrelUi/Images/Checkmark.png");
  // Matches isChecked, which starts as false.
  checkBoxImage->SetVisible(false);
  checkBoxImage->Resize(Percents(80), Percents(80));

  checkBoxLabel = AddPart<Label>(*this, "CheckBoxLabel");
  checkBoxLabel->SetTextAlignment(Alignment::MiddleLeft);
}

void CheckBox::OnConstructed() {
  HorizontalGroup::OnConstructed();
  Click() += {this, &CheckBox::CheckboxClicked};
  KeyDown() += {this, &CheckBox::OnKeyDown};
}

void CheckBox::SetChecked(bool value) {
  // Setting the same value again raises no event. Otherwise flag and state are changed first, so
  // handlers already see the new value.
  if (isChecked == value) return;
  SetCheckedSilently(value);
  Dispatch(CheckedChangedEvent);
}

void CheckBox::SetCheckedSilently(bool value) {
  isChecked = value;
  SetState(VState::Checked, value);
}

void CheckBox::SetText(std::string value) {
  checkBoxLabel->SetVisibleAndIncludeInLayout(!value.empty());
  checkBoxLabel->SetText(std::move(value));
}

// The click made here runs CheckboxClicked, so flipping the box here as well would undo it.
void CheckBox::OnKeyDown(EventArgument& argument) { ClickByKey(*this, argument); }

}  // namespace ui
