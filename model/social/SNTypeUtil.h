#pragma once

#include "content/text/QvLocalization.h"
#include "wire/messages/Accounts.h"

namespace model {

// What the user reads when his account at a gaming network is tied to his club: Google's, or else the Game Center's.
struct SNTypeUtil {
  static std::string ErrorLoginMessage(Communication::SocialNetworkType type) {
    return content::QvLocalization::Get(IsGoogle(type) ? "google_login_error" : "game_center_login_error");
  }
  static std::string LoadProfileMessage(Communication::SocialNetworkType type) {
    return content::QvLocalization::Get(IsGoogle(type) ? "load_google_play_profile_message"
                                                       : "load_game_center_profile_message");
  }

 private:
  static bool IsGoogle(Communication::SocialNetworkType type) {
    return type == Communication::SocialNetworkType::GOOGLE_PLUS;
  }
};

}  // namespace model
