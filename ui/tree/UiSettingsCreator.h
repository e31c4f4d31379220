#pragma once

#include <memory>
#include <string>

#include "base/Callback.h"
#include "core/QvLog.h"

namespace ui {

class Application;
class Control;

// The game's part of the UI's start-up.
class UiSettingsCreator {
 public:
  // What the game's screens were drawn for, on the installed UiSettings. With `showErrors`, as in builds for testers,
  // fatal errors come up on the screen.
  static void InitDefaultSettings(bool showErrors);

  // Opens the popup, and gives it back. Without one, errors are logged only.
  using OpenErrorPopup =
      base::Callback<std::shared_ptr<Control>(Application&, const std::string& message, const std::string& title)>;
  static void SetErrorPopup(OpenErrorPopup open);

  // From any thread. The popup opens with the next frame, and there is one at a time: errors that it causes itself, or
  // that come while it is open, are logged only.
  static void FatalErrorHandler(const std::string& message, const std::string& stackTrace, core::LogTag tag);
};

}  // namespace ui
