#include "screens/home/MainScreen.h"

namespace screens {

void RegisterHomeTypes() {
  base::RegisterTypes<HeaderControl>();
  base::RegisterTypes<IndicatorControl>();
  base::RegisterTypes<IndicatorData>();
  base::RegisterTypes<MainScreen>();
  base::RegisterTypes<NavigationBar>();
  base::RegisterTypes<NavigationItem>();
  base::RegisterTypes<NavigationItemData>();
  base::RegisterTypes<PlayerIndicatorCount>();
  base::RegisterTypes<PlayerIndicatorCountRenderer>();
  base::RegisterTypes<ResourceControl>();
}

}  // namespace screens
