#include "screens/teams/UserProfile.h"

#include "communication/handlers/Squad.h"
#include "screens/kit/SpinnerControl.h"

namespace screens {

void OpenUserProfile(int64_t userId, UserProfileData standing) {
  using Communication::GetUserSquadInfoResponse;
  const base::Callback<void(const std::shared_ptr<GetUserSquadInfoResponse>&)> show =
      [standing = std::move(standing)](const auto& response) {
        if (!response || !response->userSquadInfo) return;
        UserProfileData profile = standing;
        profile.userSquadInfo = response->userSquadInfo;
        model::OpenPopupFor(profile);
      };
  communication::Handlers::GetUserSquadInfo.Send({.userId = userId}, SpinnerControl::Until(show));
}

}  // namespace screens
