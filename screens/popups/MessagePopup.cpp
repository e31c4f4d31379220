#include "screens/popups/MessagePopup.h"

#include "platform/frame/FrameTime.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

constexpr double ShortestStay = 1;  // seconds

}  // namespace

void MessagePopup::Describe(base::Description<MessagePopup>& type) {
  using Self = MessagePopup;
  type.Name("MessagePopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::title, &Self::messageLabel, &Self::tapToContinue>(type);
}

void MessagePopup::OnConstructed(std::string titleText, std::string messageText) {
  TellmarBlurFullscreenPopup::OnConstructed();
  title->SetText(std::move(titleText));
  messageLabel->SetText(std::move(messageText));
}

void MessagePopup::OnStartInRuntime() {
  TellmarBlurFullscreenPopup::OnStartInRuntime();
  const double canCloseAt = platform::Time().UnscaledNow() + ShortestStay;
  ContentGroup().Click() += [this, canCloseAt] {
    if (platform::Time().UnscaledNow() >= canCloseAt) Close();
  };
}

void MessagePopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  if (!title->Text().empty()) return;
  title->SetKey("SurveyPopup_TitleLabel");
  messageLabel->SetKey("SurveyPopup_DescriptionLabel");
}

}  // namespace screens
