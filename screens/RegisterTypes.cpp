#include "screens/RegisterTypes.h"

#include "screens/app/TellmarApp.h"
#include "screens/example/ExampleScreen.h"
#include "screens/kit/NotchControls.h"
#include "screens/kit/SpinnerControl.h"
#include "screens/kit/ToastBo.h"
#include "screens/login/LoginScreen.h"
#include "screens/popups/ExpandableDrawer.h"
#include "screens/popups/MessagePopup.h"
#include "screens/popups/NotificationPopup.h"

namespace screens {

void RegisterTypes() {
  base::RegisterTypes<ExampleScreen, TellmarApp, LoginScreen, SpinnerControl, BottomNotchControl, TopNotchControl,
                      ToastBo, TellmarBlurFullscreenPopup, MessagePopup, EmptyDrawer, AnimatedDrawer, ExpandableDrawer,
                      FullscreenPopup, DrawerPopup, NotificationPopup>();
}

}  // namespace screens
