/*
 * Acts as a social network without asking a server, by making up users from the ids it is given or
 * finds in AppSettings. The logged-in user is built once and kept, while the others are made anew
 * for each request. GetUser answers at once, the list requests answer later, and none of them
 * reports an error.
 */
#include "communication/login/DummySocialNetworkManager.h"

#include "communication/settings/AppSettings.h"
#include "core/AppEvents.h"

namespace communication {
namespace {

std::string Picture(const char* name) { return HomeServers::I().web + "content/pictures/" + name; }

}  // namespace

// Built on the first call and then kept in loggedInUser, so later changes to the settings don't
// reach it while it is set.
SocialNetworkUserPtr DummySocialNetworkManager::LoggedInUser() {
  if (loggedInUser) return loggedInUser;
  const AppSettings& settings = AppSettings::Instance();
  loggedInUser = std::make_shared<SocialNetworkUser>();
  loggedInUser->id = loggedInUser->name = loggedInUser->firstName = settings.botFacebookId;
  loggedInUser->validationData = settings.botFacebookTPId;
  loggedInUser->locale = "en_GB";
  loggedInUser->pictureUri = Picture("profile.png");
  return loggedInUser;
}

SocialNetworkUserPtr DummySocialNetworkManager::GenerateDummyUser(const std::string& id) {
  auto user = std::make_shared<SocialNetworkUser>();
  user->id = user->name = user->firstName = user->lastName = id;
  user->pictureUri = Picture("profile-50x50.png");
  return user;
}

SocialNetworkUsers DummySocialNetworkManager::GenerateDummyUsers(const Texts& ids) {
  SocialNetworkUsers users;
  for (const std::string& id : ids) users.push_back(GenerateDummyUser(id));
  return users;
}

void DummySocialNetworkManager::GetUser(const std::string& id, GotUser callback, Done, int32_t, int32_t,
                                        const Parameters&) {
  if (callback) callback(GenerateDummyUser(id));
}

void DummySocialNetworkManager::GetMultipleUsers(const Texts& ids, GotUsers callback, Done, int32_t, int32_t) {
  if (!callback) return;
  // The users are made now, in the capture, because ids is only a reference and may be gone by the
  // next update.
  core::AppEvents::InvokeOnNextUpdate([users = GenerateDummyUsers(ids), callback] { callback(users); });
}

void DummySocialNetworkManager::GetPlayingFriendsForUser(GotUsers callback, Done) {
  // LoggedInUser() runs now, and the captured pointer keeps that user alive until the update. Its
  // friends are filled even without a callback.
  core::AppEvents::InvokeOnNextUpdate([user = LoggedInUser(), callback] {
    user->friends = GenerateDummyUsers(AppSettings::Instance().dummyFriends);
    if (callback) callback(user->friends);
  });
}

void DummySocialNetworkManager::GetNonPlayingFriendsForUser(GotUsers callback, Done) {
  CallLater([callback] {
    if (callback) callback(GenerateDummyUsers(AppSettings::Instance().dummyNonPlayingFriends));
  });
}

}  // namespace communication
