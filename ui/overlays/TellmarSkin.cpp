/*
 * Sets the game's fonts, colours, sizes and pictures on five kinds of controls. The constructor
 * registers one skin per type, and each wraps a plain function that changes the control through
 * its public methods. Those functions reach into the control's parts, so the parts must exist
 * before a skin is applied.
 */
#include "ui/overlays/TellmarSkin.h"

#include "ui/controls/TextInput.h"
#include "ui/overlays/AlertPopup.h"
#include "ui/overlays/Toast.h"

namespace ui {
namespace {

constexpr const char* MediumFont = "Fonts/NeusaNextStd/neusa next std compact medium 36453 SDF";
constexpr const char* RegularFont = "Fonts/NeusaNextStd/neusa next std compact regular SDF";
constexpr const char* HeadlineFont = "Fonts/Qanelas/Qanelas-ExtraBold SDF";

// The function is a template argument, so the skin keeps no state, and a further control needs
// just a function and an Add line in the constructor.
template <class T, void (*Apply)(T&)>
class FunctionSkin : public ControlSkin<T> {
 protected:
  void ApplyTo(T& control) const override { Apply(control); }
};

void ApplyToAlert(AlertPopup& alert) {
  alert.TitleBackground().SetVisible(false);
  alert.TitleLabel().SetColor(UiColor::White);
  alert.ContentBackground().SetSource("UI/Match/reward_bg_1.png");
  Label& message = alert.MessageLabel();
  message.SetFontSize(58);
  message.SetFont(MediumFont);
  message.SetColor(UiColor::White);
  // This takes the header out of the layout as well, so the title's colour above matters only if
  // the header is turned on again.
  alert.SetShowHeader(false);
  alert.SetPaddings({ScaledPixels(24), ScaledPixels(0)});
}

void ApplyToButton(Button& button) {
  button.Label().SetColor(UiColor::FromBytes(55, 55, 55));
  // The label is only as wide as its text, so that centring the row moves icon and text together.
  button.Label().SetWidth(TextSize());
  auto& row = GetOrCreateContainerSettings<LinearContainerSettings>(button);
  row.SetAlignment(Alignment::MiddleCenter);
  row.SetGap(ScaledPixels(36));
  button.SetBackgroundSource("UI/1x1.png");
  button.SetFont(MediumFont);
  button.SetFontSize(68);
  button.SetTextAlignment(Alignment::MiddleLeft);
  button.SetPaddings({ScaledPixels(12), ScaledPixels(24)});
}

void ApplyToLabel(Label& label) {
  label.SetColor(UiColor::Black);
  label.SetFontSize(48);
  label.SetFont(RegularFont);
}

void ApplyToTextInput(TextInput& input) {
  // The ids must match those that TextInput gives its parts.
  base::Deref(input.GetById<Image>("Cursor")).SetColor(UiColor::Black);
  input.BackgroundImage().SetColor(UiColor::FromBytes(209, 229, 236));
  input.SetTextColor(UiColor::FromBytes(30, 30, 30));
  input.SetBackgroundSource(Image::WhitePicture);
  base::Deref(input.GetById<Label>("PlaceholderLabel")).SetFontSize(58);
  input.SetFontSize(58);
  input.SetFont(MediumFont);
}

void ApplyToToast(Toast& toast) {
  // Each call adds another veil, so this has to run once per toast. The veil is black at 100 of
  // 255, about 39 percent opaque, and its z index puts it behind the rest.
  const auto veil = toast.AddChild<Image>();
  veil->SetOverrideParentLayout(ParentLayoutOverrideType::FullScreen);
  veil->SetColor(UiColor::FromBytes(0, 0, 0, 100));
  veil->SetZIndex(-1);
  toast.MarkAsXmlChild(*veil);

  toast.BackgroundImage().SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);
  toast.BackgroundImage().SetSource("UI/Ftue/ftue_box.png");
  Label& message = toast.Message();
  message.Resize(Percents(90), TextSize());
  message.SetFontSize(60);
  message.SetFont(HeadlineFont);
  message.SetColor(UiColor::White);
  // The height now follows the text, in place of the fixed size from Toast::CreateParts.
  toast.Resize(Percents(85), AutoSize());
  toast.SetPaddings(ScaledPixels(25));
  toast.SetLayout(Layouts::Vertical);
}

}  // namespace

TellmarSkin::TellmarSkin() {
  Add(typeid(AlertPopup), std::make_shared<FunctionSkin<AlertPopup, ApplyToAlert>>());
  Add(typeid(Button), std::make_shared<FunctionSkin<Button, ApplyToButton>>());
  Add(typeid(Label), std::make_shared<FunctionSkin<Label, ApplyToLabel>>());
  Add(typeid(TextInput), std::make_shared<FunctionSkin<TextInput, ApplyToTextInput>>());
  Add(typeid(Toast), std::make_shared<FunctionSkin<Toast, ApplyToToast>>());
}

}  // namespace ui
