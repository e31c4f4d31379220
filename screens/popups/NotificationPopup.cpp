#include "screens/popups/NotificationPopup.h"

#include "content/text/QvLocalization.h"
#include "core/QvLog.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {

using ui::AlertPopupButton;

void NotificationPopup::Describe(base::Description<NotificationPopup>& type) {
  using Self = NotificationPopup;
  type.Name("NotificationPopup").Base<DrawerPopup>();
  ui::SkinParts<&Self::textGroup, &Self::titleLabel, &Self::mainText, &Self::confirmGroup, &Self::button0,
                &Self::button1, &Self::okGroup, &Self::okButton>(type);
}

std::shared_ptr<ui::PopupBase> NotificationPopup::CreateFor(const ui::AlertPopupData& data) {
  const auto popup = ui::Create<NotificationPopup>();
  popup->SetPopupData(data);
  return popup;
}

void NotificationPopup::OnConstructed() {
  DrawerPopup::OnConstructed();
  okButton->Click() += [this] { CloseBy(AlertPopupButton::Close); };
  button0->Click() += [this] { CloseBy(AlertPopupButton::Button0); };
  button1->Click() += [this] { CloseBy(AlertPopupButton::Button1); };
}

void NotificationPopup::SetPopupData(ui::AlertPopupData value) {
  data = std::move(value);
  titleLabel->SetText(data.title);
  mainText->SetText(data.message);
  const bool hasChoice = data.button0Data && data.button1Data;
  confirmGroup->SetVisibleAndIncludeInLayout(hasChoice);
  okGroup->SetVisibleAndIncludeInLayout(!hasChoice);
  if (!hasChoice) return;
  button0->SetText(data.button0Data.As<std::string>());
  button1->SetText(data.button1Data.As<std::string>());
}

void NotificationPopup::OnStartInIsolationMode() {
  DrawerPopup::OnStartInIsolationMode();
  using content::QvLocalization;
  if (data.title.empty() && data.message.empty())
    SetPopupData({.title = QvLocalization::Get("YesNoPopup_TitleLabel"),
                  .message = QvLocalization::Get("Settings_DeleteFinal"),
                  .button0Data = QvLocalization::Get("YesNoPopup_YesButton"),
                  .button1Data = QvLocalization::Get("YesNoPopup_NoButton")});
}

void NotificationPopup::CloseBy(AlertPopupButton button) {
  if (IsClosing()) return;
  clickedButton = button;
  Close();
}

// Whoever ends the game has answered nothing. A handler that fails must not keep the alert on the screen.
void NotificationPopup::OnClosingFinished() {
  DrawerPopup::OnClosingFinished();
  if (App() && App()->IsDestroyed()) return;
  if (const auto handler = std::exchange(data.closeHandler, {})) {
    try {
      handler(clickedButton);
    } catch (...) {
      core::QvLog::FatalError("The answer to an alert failed", base::Exception::Current());
    }
  }
}

}  // namespace screens
