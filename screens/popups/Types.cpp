#include "model/popups/PopupFor.h"
#include "model/wallet/CleanResource.h"
#include "screens/popups/AutoSizeDrawerPopup.h"
#include "screens/popups/BubblePopup.h"
#include "screens/popups/DownloadAssetBundlesPopup.h"
#include "screens/popups/ExpandableDrawer.h"
#include "screens/popups/GameModePopup.h"
#include "screens/popups/MessagePopup.h"
#include "screens/popups/NotEnoughGemsPopup.h"
#include "screens/popups/NotificationPopup.h"
#include "screens/popups/ScrollableInfoPopup.h"
#include "ui/tree/Application.h"

namespace screens {

void RegisterPopupsTypes() {
  base::RegisterTypes<AnimatedDrawer>();
  base::RegisterTypes<AutoSizeDrawerPopup>();
  base::RegisterTypes<BubblePopup>();
  base::RegisterTypes<DownloadAssetBundlesPopup>();
  base::RegisterTypes<DrawerPopup>();
  base::RegisterTypes<EmptyDrawer>();
  base::RegisterTypes<ExpandableDrawer>();
  base::RegisterTypes<FullscreenPopup>();
  base::RegisterTypes<GameModePopup>();
  base::RegisterTypes<MessagePopup>();
  base::RegisterTypes<NotEnoughGemsPopup>();
  base::RegisterTypes<NotificationPopup>();
  base::RegisterTypes<ScrollableInfoPopup>();
  base::RegisterTypes<TellmarBlurFullscreenPopup>();
  model::SetPopupFor<model::NotEnoughCurrency>([](const model::NotEnoughCurrency& missing) {
    if (ui::Application* app = ui::Application::CurrentApp())
      app->Popups().Open<NotEnoughGemsPopup>(missing.type, false, missing.price);
  });
}

}  // namespace screens
