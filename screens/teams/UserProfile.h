#pragma once

#include <optional>

#include "model/popups/PopupFor.h"
#include "wire/messages/Squad.h"

namespace screens {

// Opened with OpenPopupFor: the profile of a user, with how he stands where he was found.
struct UserProfileData {
  std::shared_ptr<const Communication::UserSquadInfo> userSquadInfo = nullptr;
  std::optional<int32_t> rank = {};
  std::optional<int64_t> fans = {};
  std::optional<int64_t> leaguePoints = {};
  std::string lastRound = {};  // of a knockout
};

// Asks the server for his squad first. Without an answer nothing opens.
void OpenUserProfile(int64_t userId, UserProfileData standing);

}  // namespace screens
