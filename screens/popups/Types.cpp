#include "screens/popups/ExpandableDrawer.h"
#include "screens/popups/MessagePopup.h"
#include "screens/popups/NotificationPopup.h"

namespace screens {

void RegisterPopupsTypes() {
  base::RegisterTypes<AnimatedDrawer>();
  base::RegisterTypes<DrawerPopup>();
  base::RegisterTypes<EmptyDrawer>();
  base::RegisterTypes<ExpandableDrawer>();
  base::RegisterTypes<FullscreenPopup>();
  base::RegisterTypes<MessagePopup>();
  base::RegisterTypes<NotificationPopup>();
  base::RegisterTypes<TellmarBlurFullscreenPopup>();
}

}  // namespace screens
