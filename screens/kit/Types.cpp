#include "screens/kit/NotchControls.h"
#include "screens/kit/SpinnerControl.h"
#include "screens/kit/ToastBo.h"

namespace screens {

void RegisterKitTypes() {
  base::RegisterTypes<BottomNotchControl>();
  base::RegisterTypes<SpinnerControl>();
  base::RegisterTypes<ToastBo>();
  base::RegisterTypes<TopNotchControl>();
}

}  // namespace screens
