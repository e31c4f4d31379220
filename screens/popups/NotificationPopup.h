#pragma once

#include "screens/popups/DrawerPopup.h"
#include "ui/overlays/AlertPopup.h"

namespace screens {

// The game's alert: a drawer with a title, a message, and an OK button or two choices. core::PopupManager opens it.
class NotificationPopup : public DrawerPopup {
 public:
  static void Describe(base::Description<NotificationPopup>& type);

  static std::shared_ptr<ui::PopupBase> CreateFor(const ui::AlertPopupData& data);

  const ui::AlertPopupData& PopupData() const { return data; }
  void SetPopupData(ui::AlertPopupData value);  // throws where a choice isn't a text

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnClosingFinished() override;

 private:
  void CloseBy(ui::AlertPopupButton button);

  std::shared_ptr<ui::Group> textGroup, confirmGroup, okGroup;
  std::shared_ptr<ui::Label> titleLabel, mainText;
  std::shared_ptr<ui::Button> button0, button1, okButton;
  ui::AlertPopupData data;
  ui::AlertPopupButton clickedButton = ui::AlertPopupButton::Close;
};

}  // namespace screens
