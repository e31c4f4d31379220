#include "screens/kit/ToastBo.h"

#include "ui/overlays/Toaster.h"
#include "ui/tree/Application.h"

namespace screens {

void ToastBo::OnStartInRuntime() {
  Toast::OnStartInRuntime();
  Click() += [this] { App()->Toaster().CloseAll(); };
}

void ToastBo::OnStartInIsolationMode() {
  Toast::OnStartInIsolationMode();
  if (Text().empty()) Message().SetKey("Settings_DeleteFailed");
}

}  // namespace screens
