#pragma once

#include "core/Alerts.h"
#include "ui/overlays/Popup.h"

namespace ui {

// What ended an alert. Close: its cross, a click beside it, Escape, or its end together with the screen.
enum class AlertPopupButton : int32_t { Close = -1, Button0, Button1 };
constexpr auto EnumNames(AlertPopupButton) {
  using enum AlertPopupButton;
  return std::to_array<base::EnumName<AlertPopupButton>>(
      {{Close, "Close"}, {Button0, "Button0"}, {Button1, "Button1"}});
}
constexpr bool IsPositive(AlertPopupButton button) { return button == AlertPopupButton::Button0; }

// What an alert says and asks.
struct AlertPopupData {
  using Handler = base::Callback<void(AlertPopupButton)>;

  bool showCloseButton = true;  // without it, a click beside the alert doesn't close it either
  std::string title, message;
  base::Value button0Data, button1Data;  // as Button takes it; none: no button
  Handler closeHandler;                  // once it has closed

  bool ShouldShowHeader() const { return !title.empty() || showCloseButton; }
  bool ShouldShowFooter() const { return button0Data || button1Data; }
  void SetHandlerPositive(base::Callback<void()> handler);  // called only for the positive button

  static AlertPopupData YesNoAlert();
  static AlertPopupData NoYesAlert();  // "No" is its positive button
  static AlertPopupData OkAlert();
};
void Describe(base::Description<AlertPopupData>& type);

// A message with up to two buttons.
class AlertPopup : public Popup, public IDataControl {
 public:
  static void Describe(base::Description<AlertPopup>& type);

  Label& MessageLabel() const { return *messageLabel; }
  Button& Button0() const { return *button0; }
  Button& Button1() const { return *button1; }

  base::Value Data() const override { return data; }
  void SetData(base::Value value) override;  // an AlertPopupData; throws for anything else
  const AlertPopupData& PopupInfo() const { return GetData<AlertPopupData>(data); }

  void Show() override;

 protected:
  void CreateParts();
  void OnConstructed();
  void OnStart() override;
  void OnClosingFinished() override;

 private:
  void CloseBy(AlertPopupButton button);

  std::shared_ptr<Label> messageLabel;
  std::shared_ptr<Button> button0, button1;
  base::Value data;
  AlertPopupButton clickedButton = AlertPopupButton::Close;
};

// Open alerts in one call:
//
//   AlertPopupDataUtil::OpenYesNoAlert(app->Popups(), "Leave", "Do you want to leave?", {this, &Game::OnAnswer});
namespace AlertPopupDataUtil {

std::shared_ptr<AlertPopup> Open(PopupHolder& holder, AlertPopupData data);
std::shared_ptr<AlertPopup> OpenYesNoAlert(PopupHolder& holder, std::string title, std::string message,
                                           AlertPopupData::Handler handler = {});
std::shared_ptr<AlertPopup> OpenNoYesAlert(PopupHolder& holder, std::string title, std::string message,
                                           AlertPopupData::Handler handler = {});
std::shared_ptr<AlertPopup> OpenOkAlert(PopupHolder& holder, std::string title, std::string message,
                                        AlertPopupData::Handler handler = {});

}  // namespace AlertPopupDataUtil

// Answers core::PopupManager with popups of the current application. The game may give a popup of its own, which offers
// an OK button where the data has none; otherwise it is an AlertPopup.
class PopupManager : public core::IPopupManager {
 public:
  using Factory = base::Callback<std::shared_ptr<PopupBase>(const AlertPopupData&)>;
  explicit PopupManager(Factory createPopup = {}) : createPopup(std::move(createPopup)) {}

  void OpenOkAlert(const std::string& title, const std::string& message, Handler handler) override;
  void OpenYesNoAlert(const std::string& title, const std::string& message, Handler handler) override;

 private:
  void Open(AlertPopupData data) const;

  Factory createPopup;
};

}  // namespace ui
