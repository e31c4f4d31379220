#include "screens/teams/UserProfile.h"

#include "communication/session/Handlers.h"
#include "screens/kit/SpinnerControl.h"

namespace screens {

void OpenUserProfile(int64_t userId, int32_t rank, int64_t leaguePoints) {
  SpinnerControl::Spin();
  communication::Handlers::GetUserSquadInfo.Send(
      {.userId = userId},
      [rank, leaguePoints](const std::shared_ptr<Communication::GetUserSquadInfoResponse>& response) {
        SpinnerControl::Hide();
        if (response && response->userSquadInfo)
          model::OpenPopupFor(LeagueUserProfileData{response->userSquadInfo, rank, leaguePoints});
      });
}

}  // namespace screens
