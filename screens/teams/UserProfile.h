#pragma once

#include "model/popups/PopupFor.h"
#include "wire/messages/Squad.h"

namespace screens {

// Opened with OpenPopupFor: another user's profile, as competitions show it.
struct LeagueUserProfileData {
  std::shared_ptr<const Communication::UserSquadInfo> userSquadInfo;
  int32_t rank = 0;
  int64_t leaguePoints = 0;
};

// Asks the server for his squad first. Without an answer nothing opens.
void OpenUserProfile(int64_t userId, int32_t rank, int64_t leaguePoints);

}  // namespace screens
