#include "screens/tutorials/TutorialPopupMessage.h"

#include "core/AppEvents.h"
#include "model/languages/PrototypeLocalizationModel.h"

namespace screens {

void TutorialPopupMessage::Describe(base::Description<TutorialPopupMessage>& type) {
  using Self = TutorialPopupMessage;
  type.Name("TutorialPopupMessage").Base<Control>();
  ui::SkinParts<&Self::bg, &Self::messageLabel, &Self::nextButton>(type);
}

void TutorialPopupMessage::OnStartInRuntime() {
  Control::OnStartInRuntime();
  SafeSubscribe(nextButton->Click(), {this, &TutorialPopupMessage::HideMessage});
}

void TutorialPopupMessage::Place(const ui::UiDimension& top, const ui::UiDimension& center,
                                 const ui::UiDimension& bottom) {
  const auto place = std::make_shared<ui::AlignmentItemSettings>();
  place->SetHorizontalCenter(ui::ScaledPixels(0));
  place->SetTop(top);
  place->SetVerticalCenter(center);
  place->SetBottom(bottom);
  bg->SetItemSettings(place);
}

void TutorialPopupMessage::ShowMessageTop(const std::string& text, bool hasNextButton, float verticalOffset) {
  Place(ui::ScaledPixels(verticalOffset), {}, {});
  ShowMessage(text, hasNextButton);
}
void TutorialPopupMessage::ShowMessageMiddle(const std::string& text, bool hasNextButton, float verticalOffset) {
  Place({}, ui::ScaledPixels(verticalOffset), {});
  ShowMessage(text, hasNextButton);
}
void TutorialPopupMessage::ShowMessageBottom(const std::string& text, bool hasNextButton, float verticalOffset) {
  Place({}, {}, ui::ScaledPixels(verticalOffset));
  ShowMessage(text, hasNextButton);
}

void TutorialPopupMessage::ShowMessage(const std::string& text, bool hasNextButton) {
  ++shows;
  SetVisible(true);
  SetEnabled(true);
  messageLabel->SetText(text);
  nextButton->SetEnabled(hasNextButton);
  nextButton->SetVisibleAndIncludeInLayout(hasNextButton);
  nextButton->SetText(model::PrototypeLocalizationModel::GetText("nextButton"));
  SetClickable(hasNextButton);
  shouldBlockControls = hasNextButton;
  isOpened = true;
}

// The tap that closes it must not reach the match.
void TutorialPopupMessage::HideMessage() {
  constexpr int FramesOfATap = 5;
  SetClickable(false);
  SetEnabled(false);
  SetVisible(false);
  isOpened = false;
  core::AppEvents::InvokeAfterFrames(FramesOfATap, base::WhileAlive<>(ui::Weak(this), [this, hidden = shows] {
                                       if (hidden == shows) shouldBlockControls = false;
                                     }));
}

}  // namespace screens
