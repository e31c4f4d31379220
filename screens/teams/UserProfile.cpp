#include "screens/teams/UserProfile.h"

#include "communication/handlers/Squad.h"
#include "screens/kit/SpinnerControl.h"

namespace screens {

void OpenUserProfile(int64_t userId, UserProfileData standing) {
  SpinnerControl::Spin();
  communication::Handlers::GetUserSquadInfo.Send(
      {.userId = userId},
      [standing = std::move(standing)](const std::shared_ptr<Communication::GetUserSquadInfoResponse>& response) {
        SpinnerControl::Hide();
        if (!response || !response->userSquadInfo) return;
        UserProfileData profile = standing;
        profile.userSquadInfo = response->userSquadInfo;
        model::OpenPopupFor(profile);
      });
}

}  // namespace screens
