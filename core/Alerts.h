#pragma once

#include <string>

#include "base/Callback.h"

namespace core {

// Shows questions over whatever is on the screen. The game registers its own with the registry.
class IPopupManager {
 public:
  using Handler = base::Callback<void(bool hasConfirmed)>;  // may be empty

  virtual ~IPopupManager() = default;
  virtual void OpenOkAlert(const std::string& title, const std::string& message, Handler handler) = 0;
  virtual void OpenYesNoAlert(const std::string& title, const std::string& message, Handler handler) = 0;
};

// Shows a short text for a moment.
class IToaster {
 public:
  virtual ~IToaster() = default;
  virtual void Show(const std::string& message) = 0;
};

// For code that doesn't know the screens. Throws where the game has registered nothing.
struct PopupManager {
  static void OpenOkAlert(const std::string& title, const std::string& message, IPopupManager::Handler handler = {});
  static void OpenYesNoAlert(const std::string& title, const std::string& message, IPopupManager::Handler handler = {});
};

struct ToastManager {
  static void Show(const std::string& message);
};

}  // namespace core
