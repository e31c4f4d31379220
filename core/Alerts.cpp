#include "core/Alerts.h"

#include "core/registry/IoCContainer.h"

namespace core {

void PopupManager::OpenOkAlert(const std::string& title, const std::string& message, IPopupManager::Handler handler) {
  InjectionMapper::ResolveInstance<IPopupManager>()->OpenOkAlert(title, message, std::move(handler));
}

void PopupManager::OpenYesNoAlert(const std::string& title, const std::string& message,
                                  IPopupManager::Handler handler) {
  InjectionMapper::ResolveInstance<IPopupManager>()->OpenYesNoAlert(title, message, std::move(handler));
}

void ToastManager::Show(const std::string& message) { InjectionMapper::ResolveInstance<IToaster>()->Show(message); }

}  // namespace core
