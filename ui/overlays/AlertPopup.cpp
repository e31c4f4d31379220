/*
 * Builds, fills and opens alerts, and reports which button ended them. AlertPopupData carries the
 * texts, buttons and handler; SetData spreads them over the parts that CreateParts made. A click
 * goes through CloseBy, which notes the button and closes, and OnClosingFinished passes the noted
 * button to the handler. AlertPopupDataUtil opens alerts in a given holder, while PopupManager
 * uses the current application and turns the button into a bool.
 */
#include "ui/overlays/AlertPopup.h"

#include "content/text/QvLocalization.h"
#include "core/QvLog.h"
#include "ui/skins/ClassParts.h"
#include "ui/tree/Application.h"
#include "ui/tree/LayoutingManager.h"

namespace ui {
namespace {

std::string TextOr(const std::string& key, const char* fallback) {
  if (!content::QvLocalization::CurrentLanguage()) return fallback;  // texts may be what failed to load
  const std::string text = content::QvLocalization::Get(key);
  // A text that is empty also gives way to the fallback, so a button isn't left without a caption.
  return text.empty() ? fallback : text;
}
std::string Yes() { return TextOr("YesNoPopup_YesButton", "Yes"); }
std::string No() { return TextOr("YesNoPopup_NoButton", "No"); }
std::string Ok() { return TextOr("AlertPopup_OkButton", "Ok"); }

void ShowButton(Button& button, const base::Value& data) {
  // A button without data also gives up its place in the row, so a single one is centred.
  button.SetVisibleAndIncludeInLayout(bool(data));
  if (data) button.SetData(data);
}

}  // namespace

// Buttons and handler aren't described, so they have to be set in code.
void Describe(base::Description<AlertPopupData>& type) {
  type.Name("AlertPopupData").Field<&AlertPopupData::showCloseButton>("ShowCloseButton");
  type.Field<&AlertPopupData::title>("Title").Field<&AlertPopupData::message>("Message");
}

void AlertPopupData::SetHandlerPositive(base::Callback<void()> handler) {
  // Cleared first, so that an empty handler removes an earlier one instead of being wrapped and
  // called.
  closeHandler = {};
  if (!handler) return;
  closeHandler = [handler = std::move(handler)](AlertPopupButton button) {
    if (IsPositive(button)) handler();
  };
}

// Without the cross, a click beside the alert doesn't close it either, so the user has to answer.
AlertPopupData AlertPopupData::YesNoAlert() {
  return {.showCloseButton = false, .button0Data = Yes(), .button1Data = No()};
}
// Positions decide, not captions: a click on "No" reports Button0, for which IsPositive is true.
AlertPopupData AlertPopupData::NoYesAlert() {
  return {.showCloseButton = false, .button0Data = No(), .button1Data = Yes()};
}
// showCloseButton keeps its default of true, so the handler may get Close as well as Button0.
AlertPopupData AlertPopupData::OkAlert() {
  AlertPopupData data;
  data.button0Data = Ok();
  return data;
}

void AlertPopup::Describe(base::Description<AlertPopup>& type) {
  type.Name("AlertPopup").Base<Popup>();
  PartsBy<&AlertPopup::CreateParts>(type);
  type.Property<&AlertPopup::Data, &AlertPopup::SetData>("Data");
}

void AlertPopup::CreateParts() {
  messageLabel = AddPart<Label>(*this, Content(), "MessageLabel");
  messageLabel->Resize(Percents(100), TextSize());
  // This text and those of the buttons stand in only until SetData brings the real ones.
  messageLabel->SetText("Label");
  messageLabel->SetWordWrapping(true);

  Footer().SetLayout(Layouts::Horizontal);
  auto& row = GetOrCreateContainerSettings<LinearContainerSettings>(Footer());
  row.SetGap(ScaledPixels(10));
  row.SetAlignment(Alignment::MiddleCenter);
  Footer().SetPaddings(ScaledPixels(10));
  Footer().SetHeight(ScaledPixels(60));
  button0 = AddPart<Button>(*this, Footer(), "Button0");
  button0->SetText("Yes");
  button1 = AddPart<Button>(*this, Footer(), "Button1");
  button1->SetText("No");
  for (const auto& button : {button0, button1}) {
    // The width follows the caption and the height fills the footer; OnStart widens those that
    // come out too narrow.
    button->Resize(AutoSize(), Percents(100));
    button->Label().SetWidth(TextSize());
  }

  BackgroundDisabler().Image().SetVisible(true);
  SetShowFooter(true);
  SetShowHeader(true);
  SetWidth(ScaledPixels(350));
}

void AlertPopup::OnConstructed() {
  Popup::OnConstructed();
  button0->Click() += [this] { CloseBy(AlertPopupButton::Button0); };
  button1->Click() += [this] { CloseBy(AlertPopupButton::Button1); };
}

void AlertPopup::SetData(base::Value value) {
  // Throws for a value of another type before anything has changed, so the alert keeps its earlier
  // data.
  const auto& info = GetData<AlertPopupData>(value);
  data = value;
  // Held to the end of the method, across all the changes to the parts below.
  const auto lock = LayoutingManager::AutoLock();
  CloseOnDisablerClick = info.showCloseButton;
  // The header stays for the cross even when there is no title.
  SetShowHeader(info.ShouldShowHeader());
  SetTitle(info.title);
  CloseButton().SetVisibleAndIncludeInLayout(info.showCloseButton);
  messageLabel->SetText(info.message);
  SetShowFooter(info.ShouldShowFooter());
  ShowButton(*button0, info.button0Data);
  ShowButton(*button1, info.button1Data);
}

void AlertPopup::Show() {
  // An alert that was answered with Button0, shown again and then closed by its cross thus reports
  // Close.
  clickedButton = AlertPopupButton::Close;  // it may have been on its way out
  Popup::Show();
}

void AlertPopup::OnStart() {
  Popup::OnStart();
  // Gives short captions a button three times as wide as high: at a height of 40, a width of 100
  // is under 116 and becomes 120. One of 118 is near enough and stays, and longer captions keep
  // their own width.
  for (const auto& button : {button0, button1})
    if (button->Size().width < 2.9f * button->Size().height) button->SetWidth(AspectRatio(3));
}

void AlertPopup::CloseBy(AlertPopupButton button) {
  // The first answer counts; a second click while the alert is closing changes nothing.
  if (IsClosing()) return;
  // Must be set before Close, since OnClosingFinished reads it.
  clickedButton = button;
  Close();
}

// A handler that fails must not keep the alert on the screen.
void AlertPopup::OnClosingFinished() {
  Popup::OnClosingFinished();
  // An alert that never got data has no handler to ask for, and PopupInfo needs data, so that test
  // comes first.
  if (!data || !PopupInfo().closeHandler) return;
  try {
    // A copy, so that a handler that gives this alert new data doesn't destroy itself while it
    // runs.
    const auto handler = PopupInfo().closeHandler;
    handler(clickedButton);
  } catch (...) {
    core::QvLog::FatalError("The answer to an alert failed", base::Exception::Current());
  }
}

namespace AlertPopupDataUtil {
namespace {

// Replaces the preset's texts and handler; its buttons and the choice about the cross remain.
std::shared_ptr<AlertPopup> OpenPreset(PopupHolder& holder, AlertPopupData preset, std::string title,
                                       std::string message, AlertPopupData::Handler handler) {
  preset.title = std::move(title);
  preset.message = std::move(message);
  preset.closeHandler = std::move(handler);
  return Open(holder, std::move(preset));
}

}  // namespace

std::shared_ptr<AlertPopup> Open(PopupHolder& holder, AlertPopupData data) {
  // Makes the holder's application the current one while the alert is created, filled and opened,
  // even if another was current before. The holder must have an application.
  const CurrentAppScope scope(base::Deref(holder.App()));
  const auto alert = Create<AlertPopup>();
  alert->SetData(std::move(data));
  return holder.Open(alert);
}
std::shared_ptr<AlertPopup> OpenYesNoAlert(PopupHolder& holder, std::string title, std::string message,
                                           AlertPopupData::Handler handler) {
  return OpenPreset(holder, AlertPopupData::YesNoAlert(), std::move(title), std::move(message), std::move(handler));
}
// The handler gets Button0 for "No" and Button1 for "Yes", the reverse of OpenYesNoAlert.
std::shared_ptr<AlertPopup> OpenNoYesAlert(PopupHolder& holder, std::string title, std::string message,
                                           AlertPopupData::Handler handler) {
  return OpenPreset(holder, AlertPopupData::NoYesAlert(), std::move(title), std::move(message), std::move(handler));
}
std::shared_ptr<AlertPopup> OpenOkAlert(PopupHolder& holder, std::string title, std::string message,
                                        AlertPopupData::Handler handler) {
  return OpenPreset(holder, AlertPopupData::OkAlert(), std::move(title), std::move(message), std::move(handler));
}

}  // namespace AlertPopupDataUtil

// The data goes on without a button, which lets a popup from createPopup offer its own; Open adds
// one for an AlertPopup.
void PopupManager::OpenOkAlert(const std::string& title, const std::string& message, Handler handler) {
  AlertPopupData data;
  data.title = title;
  data.message = message;
  // Any way of closing counts as true here, the cross included. Without a handler closeHandler
  // stays empty, and OnClosingFinished passes over it.
  if (handler) data.closeHandler = [handler](AlertPopupButton) { handler(true); };
  Open(std::move(data));
}

// Unlike the YesNoAlert preset this one keeps the cross. Button0 answers true; Button1 and Close
// both answer false.
void PopupManager::OpenYesNoAlert(const std::string& title, const std::string& message, Handler handler) {
  AlertPopupData data;
  data.title = title;
  data.message = message;
  data.button0Data = Yes();
  data.button1Data = No();
  if (handler) data.closeHandler = [handler](AlertPopupButton button) { handler(IsPositive(button)); };
  Open(std::move(data));
}

// Needs a current application, whose popups take the alert. A popup from createPopup gets the data
// just as it is.
void PopupManager::Open(AlertPopupData data) const {
  PopupHolder& holder = base::Deref(Application::CurrentApp()).Popups();
  if (createPopup) {
    holder.Open(createPopup(data));
    return;
  }
  // Only data with neither button gets an OK, so a yes or no question keeps its two.
  if (!data.ShouldShowFooter()) data.button0Data = Ok();
  AlertPopupDataUtil::Open(holder, std::move(data));
}

}  // namespace ui
