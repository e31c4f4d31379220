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

ErrorPopup& FatalErrorPopup() {
  static ErrorPopup popup;
  return popup;
}

void Show(const std::string& text) {
  ErrorPopup& popup = FatalErrorPopup();
  const auto shown = popup.shown.lock();
  Application* application = Application::CurrentApp();
  if (!popup.open || !application || popup.isOpening || (shown && !shown->IsDestroyed())) return;

  struct Opening {
    Opening() { FatalErrorPopup().isOpening = true; }
    ~Opening() { FatalErrorPopup().isOpening = false; }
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

void UiSettingsCreator::SetErrorPopup(OpenErrorPopup open) { FatalErrorPopup().open = std::move(open); }

void UiSettingsCreator::FatalErrorHandler(const std::string& message, const std::string& stackTrace, core::LogTag) {
  core::AppEvents::InvokeOnNextUpdate([text = message + "\n" + stackTrace] { Show(text); });
}

}  // namespace ui
