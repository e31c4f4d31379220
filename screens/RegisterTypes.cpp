#include "screens/RegisterTypes.h"

#include "screens/app/TellmarApp.h"
#include "screens/example/ExampleScreen.h"
#include "screens/kit/BottomNotchControl.h"
#include "screens/kit/SpinnerControl.h"
#include "screens/kit/ToastBo.h"
#include "screens/login/LoginScreen.h"

namespace screens {

void RegisterTypes() {
  base::RegisterTypes<ExampleScreen, TellmarApp, LoginScreen, SpinnerControl, BottomNotchControl, ToastBo>();
}

}  // namespace screens
