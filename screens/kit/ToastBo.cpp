#include "screens/kit/ToastBo.h"

#include "ui/overlays/Toaster.h"
#include "ui/tree/Application.h"

namespace screens {

void ToastBo::OnStartInRuntime() {
  Toast::OnStartInRuntime();
  Click() += [this] { App()->Toaster().CloseAll(); };
}

}  // namespace screens
