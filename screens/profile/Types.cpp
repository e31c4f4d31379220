#include "screens/profile/SettingsSidePopup.h"
#include "screens/profile/StatRenderer.h"
#include "screens/profile/TeamInfoPopup.h"
#include "screens/profile/UserProfileControl.h"
#include "screens/profile/UserProfilePopup.h"
#include "ui/tree/Application.h"

namespace screens {

void RegisterProfileTypes() {
  base::RegisterTypes<SettingsSidePopup>();
  base::RegisterTypes<StatRenderer>();
  base::RegisterTypes<TeamInfoPopup>();
  base::RegisterTypes<UserProfileControl>();
  base::RegisterTypes<UserProfilePopup>();
  base::RegisterTypes<UserProfileStatControl>();
  model::SetPopupFor<UserProfileData>([](const UserProfileData& profile) {
    ui::Application* app = ui::Application::CurrentApp();
    if (app) app->Popups().Open<UserProfilePopup>()->SetUserProfileData(profile);
  });
}

}  // namespace screens
