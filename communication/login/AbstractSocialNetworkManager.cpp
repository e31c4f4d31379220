/*
 * Gives the base behaviour of a network without a provider behind it: operations report success,
 * and users come only from the cache and the logged-in user. Some methods call back before they
 * return and others go through CallLater, so callers must be ready for both. GetUser is the only
 * one here that ever calls its error callback.
 */
#include "communication/login/AbstractSocialNetworkManager.h"

#include "core/AppEvents.h"

namespace communication {
namespace {

// Turns a callback that expects a list into a plain Done that passes it an empty one. The wrapper
// itself is never empty, so the callback is tested inside, when it runs.
template <class Callback>
AbstractSocialNetworkManager::Done WithNobody(Callback callback) {
  return [callback = std::move(callback)] {
    if (callback) callback({});
  };
}

}  // namespace

// An empty callback schedules nothing. Otherwise the caller gets control back first and the
// callback runs two frames on.
void AbstractSocialNetworkManager::CallLater(Done callback) {
  if (callback) core::AppEvents::InvokeAfterFrames(2, std::move(callback));
}

void AbstractSocialNetworkManager::Init(Done initCallback, Done) { CallLater(std::move(initCallback)); }

// Permissions and the force flag are ignored and loggedInUser is left alone, so a login can
// succeed while LoggedInUser() still gives null.
void AbstractSocialNetworkManager::Login(const Texts&, Done loginCallback, Done, bool) {
  CallLater(std::move(loginCallback));
}

void AbstractSocialNetworkManager::Login(int32_t, Done loginCallback, Done, bool) {
  CallLater(std::move(loginCallback));
}

// Calls back at once, with null if nobody is set; the error callback isn't used for that.
void AbstractSocialNetworkManager::LoadUserInfo(GotUser callback, Done) {
  if (callback) callback(LoggedInUser());
}

void AbstractSocialNetworkManager::Clear() {
  loggedInUser = nullptr;
  cachedUsers.clear();
}

void AbstractSocialNetworkManager::CheckAndUpdatePermissionsSilent(const Texts&, Done loginCallback, Done) {
  Call(loginCallback);
}

void AbstractSocialNetworkManager::GetLoggedInUserPermissions(Done callback, Done) { Call(callback); }

void AbstractSocialNetworkManager::GetUser(const std::string& id, GotUser callback, Done onError, int32_t, int32_t,
                                           const Parameters&) {
  const auto found = cachedUsers.find(id);
  if (found == cachedUsers.end()) return Call(onError);
  // The copied pointer keeps the user alive even if the callback clears the cache.
  const SocialNetworkUserPtr user = found->second;
  if (callback) callback(user);
}

// Unknown ids are skipped without an error, so the answer may be shorter than the request. Order
// and duplicates are kept: for a, b, a with only a cached, the callback gets a, a.
void AbstractSocialNetworkManager::GetMultipleUsers(const Texts& ids, GotUsers callback, Done, int32_t, int32_t) {
  SocialNetworkUsers users;
  for (const std::string& id : ids)
    if (const auto found = cachedUsers.find(id); found != cachedUsers.end()) users.push_back(found->second);
  if (callback) callback(users);
}

void AbstractSocialNetworkManager::GetPlayingFriendsForUser(GotUsers callback, Done) {
  // The old friends go at once, two frames before the callback hears of the empty list.
  if (const SocialNetworkUserPtr user = LoggedInUser()) user->friends.clear();
  CallLater(WithNobody(std::move(callback)));
}

void AbstractSocialNetworkManager::GetNonPlayingFriendsForUser(GotUsers callback, Done) {
  CallLater(WithNobody(std::move(callback)));
}

void AbstractSocialNetworkManager::PostToWall(const WallPost&, Done callback, Failed) {
  CallLater(std::move(callback));
}

void AbstractSocialNetworkManager::PublishOpenGraphAction(const OpenGraphAction&, const OpenGraphObject&, bool,
                                                          const Parameters&, Done callback, Failed) {
  Call(callback);
}

void AbstractSocialNetworkManager::SendFriendInvites(int64_t, const Texts&, const std::string&, Done onSuccess, Done,
                                                     const Parameters&) {
  CallLater(std::move(onSuccess));
}

void AbstractSocialNetworkManager::SendNotification(const Texts&, const std::string&, const std::string&,
                                                    const std::string&, Done callback, Done) {
  Call(callback);
}

}  // namespace communication
