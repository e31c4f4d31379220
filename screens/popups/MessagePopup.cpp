#include "screens/popups/MessagePopup.h"

#include "platform/frame/FrameTime.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

constexpr double ShortestStay = 1;  // seconds

}  // namespace

void MessagePopup::Describe(base::Description<MessagePopup>& type) {
  type.Name("MessagePopup").Base<TellmarBlurFullscreenPopup>();
  type.Field<&MessagePopup::title>("title", {ui::FilledBySkin});
  type.Field<&MessagePopup::messageLabel>("messageLabel", {ui::FilledBySkin});
  type.Field<&MessagePopup::tapToContinue>("tapToContinue", {ui::FilledBySkin});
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

}  // namespace screens
