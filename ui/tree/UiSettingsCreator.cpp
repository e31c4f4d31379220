#include "ui/tree/UiSettingsCreator.h"

#include "core/AppEvents.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

struct ErrorPopup {
  UiSettingsCreator::OpenErrorPopup open;
  std::weak_ptr<Control> shown;
  bool isOpening = false;
};

ErrorPopup& Popup() {
  static ErrorPopup popup;
  return popup;
}

void Show(const std::string& text) {
  ErrorPopup& popup = Popup();
  const auto shown = popup.shown.lock();
  Application* application = Application::CurrentApp();
  if (!popup.open || !application || popup.isOpening || (shown && !shown->IsDestroyed())) return;

  struct Opening {
    Opening() { Popup().isOpening = true; }
    ~Opening() { Popup().isOpening = false; }
  } const opening;
  popup.shown = popup.open(*application, text, "Fatal error");
}

}  // namespace

void UiSettingsCreator::InitDefaultSettings(bool showErrors) {
  UiSettings& settings = UiSettings::Instance();
  settings.SetOriginalSize({1080, 1920});
  settings.defaultShader = UiSettings::MainShader;
  settings.scaleStrategy = AppScaleStrategy::ScaleWhenBelowMinimumAspectRatio;
  if (showErrors) core::QvLog::AddFatalErrorHandler(&UiSettingsCreator::FatalErrorHandler);
}

void UiSettingsCreator::SetErrorPopup(OpenErrorPopup open) { Popup().open = std::move(open); }

void UiSettingsCreator::FatalErrorHandler(const std::string& message, const std::string& stackTrace, core::LogTag) {
  core::AppEvents::InvokeOnNextUpdate([text = message + "\n" + stackTrace] { Show(text); });
}

}  // namespace ui
