/*
 * Turns a typed name and password, or a bare user id, into a logged-in user. Login only stores the
 * callbacks and asks for input; a setter later checks that input and calls one of the two.
 */
#include "communication/login/MagicSocialNetworkManager.h"

#include <charconv>

#include "base/Text.h"
#include "communication/login/AccountManager.h"

namespace communication {

void MagicSocialNetworkManager::Login(const Texts&, Done loginCallback, Done errorCallback, bool) {
  onSuccess = std::move(loginCallback);
  onError = std::move(errorCallback);
  // The callbacks are stored before this, as a listener may call a setter during the dispatch.
  core::EventArgs args(AccountManager::Instance(), true, true);
  AccountManager::Instance().Dispatch(AccountManager::UserNameAndPassNeeded, args);
}

void MagicSocialNetworkManager::SetUserNameAndPass(const std::string& userName, const std::string& pass) {
  if (base::Trim(userName).empty() || base::Trim(pass).empty()) return Call(onError);
  LogIn(userName, userName, pass, false);
}

void MagicSocialNetworkManager::SetUserId(const std::string& userId) {
  int64_t number = 0;
  const std::string_view digits = base::Trim(userId);
  // The number itself isn't used, only whether all the digits parse: "12a" stops at the a and
  // fails, and so does a number beyond int64_t.
  const auto [end, error] = std::from_chars(digits.begin(), digits.end(), number);
  if (digits.empty() || error != std::errc() || end != digits.end()) return Call(onError);
  LogIn(userId, "user-" + userId, "", true);
}

void MagicSocialNetworkManager::LogIn(const std::string& id, const std::string& username,
                                      const std::string& validationData, bool isMagic) {
  isLoggedIn = true;
  isMagicLogin = isMagic;
  loggedInUser = std::make_shared<SocialNetworkUser>();
  loggedInUser->id = id;
  loggedInUser->username = username;
  loggedInUser->validationData = validationData;
  // The user is complete and cached before onSuccess runs, so its handlers can read him.
  cachedUsers[id] = loggedInUser;
  Call(onSuccess);
}

}  // namespace communication
