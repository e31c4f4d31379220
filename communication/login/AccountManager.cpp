/*
 * Carries each request to the manager registered for its network and turns that manager's
 * callbacks into events. An operation follows one path: it prepares the arguments of a failure,
 * DemandManager finds the manager or raises that failure and throws, and the manager gets a
 * success and an error callback that both end in Raise. A manager may call back before its method
 * returns, so an event can arrive while the operation is still running. The callbacks capture
 * this, so the AccountManager must outlive pending work.
 */
#include "communication/login/AccountManager.h"

#include <algorithm>

#include "core/registry/IoCContainer.h"

namespace communication {
namespace {

SocialNetworkUserPtr MakeUnavailableUser(const std::string& id, int32_t imageSize) {
  if (core::InjectionMapper::Has<SocialNetworkUser, std::string, int32_t>())
    return core::InjectionMapper::Resolve<SocialNetworkUser, std::string, int32_t>(id, imageSize);
  return std::make_shared<UnavailableUser>(id);
}

}  // namespace

// Keeps at most one entry for each network. Registering a network again replaces its manager in
// place, so its position in the order of initialization stays the same. The manager must not be
// null, because InitSocialNetworkManager calls it without a test.
void AccountManager::AddSocialNetworkManager(SocialNetworkType snType,
                                             std::shared_ptr<AbstractSocialNetworkManager> manager) {
  for (Registered& registered : managers) {
    if (registered.snType != snType) continue;
    registered.manager = std::move(manager);
    return;
  }
  managers.push_back({snType, std::move(manager)});
}

std::shared_ptr<AbstractSocialNetworkManager> AccountManager::GetSocialNetworkManager(SocialNetworkType snType) const {
  for (const Registered& registered : managers)
    if (registered.snType == snType) return registered.manager;
  return nullptr;
}

// Gives 50 for a registered network and 0 for any other.
int32_t AccountManager::MaxNumbersOfInvitesPerRequest(SocialNetworkType snType) const {
  return GetSocialNetworkManager(snType) ? AbstractSocialNetworkManager::MaximumNumberOfInvitesPerRequest : 0;
}

// Only lets go of the managers: it neither logs them out nor clears their users, and one that is
// shared elsewhere lives on.
void AccountManager::Clear() {
  BaseModel::Clear();
  managers.clear();
}

// The reference is kept alive by the registration, not by the caller, so the manager must stay
// registered while it is used.
template <class Args>
AbstractSocialNetworkManager& AccountManager::DemandManager(const core::EventType& event, SocialNetworkType snType,
                                                            Args failure) {
  if (const auto manager = GetSocialNetworkManager(snType)) return *manager;
  // The event goes out before the throw, so listeners hear of the failure even if the exception is
  // caught far away.
  Dispatch(event, failure);
  throw base::Exception("Asking for manager that doesn't exists.");
}

void AccountManager::InitSocialNetworkManager() {
  // Goes over a copy, because a listener may register or clear managers during the loop, which
  // would invalidate iterators into the member. The copy also keeps each manager alive until the
  // loop ends.
  for (const Registered& registered : std::vector(managers)) {
    // Copied out for the lambdas, which may run after the loop's copy of the list is gone.
    const SocialNetworkType snType = registered.snType;
    registered.manager->Init(
        [this, snType] { Raise(SnManagerInitializationDone, SNProviderEventArgs(snType, true)); },
        [this, snType] { Raise(SnManagerInitializationDone, SNProviderEventArgs(snType, false)); });
  }
}

void AccountManager::LoginToSocialNetwork(SocialNetworkType snType) {
  DemandManager(LoginToSnDone, snType, SNProviderEventArgs(snType, false))
      .Login([this, snType] { Raise(LoginToSnDone, SNProviderEventArgs(snType, true)); },
             [this, snType] { Raise(LoginToSnDone, SNProviderEventArgs(snType, false)); }, false);
}

// Raises the same event as GetUser, but leaves userId empty. Success doesn't promise a user: the
// base manager passes on null when nobody is set.
void AccountManager::LoadUserInfo(SocialNetworkType snType) {
  using Args = SNProviderUserInfoFetchedEventArgs;
  DemandManager(UserInfoLoaded, snType, Args(snType, false))
      .LoadUserInfo(
          [this, snType](const SocialNetworkUserPtr& user) {
            Args args(snType, true);
            args.userInfo = user;
            Raise(UserInfoLoaded, std::move(args));
          },
          [this, snType] { Raise(UserInfoLoaded, Args(snType, false)); });
}

// Does nothing for an unregistered network; unlike the operations that use DemandManager, it
// neither throws nor raises an event.
void AccountManager::Logout(SocialNetworkType snType) {
  if (const auto manager = GetSocialNetworkManager(snType)) manager->Logout();
}

void AccountManager::LogoutFromAllNetworks(const std::vector<SocialNetworkType>& exceptionList) {
  // One manager may stand for several networks.
  std::vector<std::shared_ptr<AbstractSocialNetworkManager>> exceptions;
  // The comparison is by manager, not by network. If one manager serves A and B and only A is
  // excepted, B stays logged in too. An unregistered network adds a null, which matches no real
  // manager.
  for (const SocialNetworkType snType : exceptionList) exceptions.push_back(GetSocialNetworkManager(snType));
  // The copy lets Logout lead to changes in the registrations without disturbing the loop. A
  // manager registered for two networks is logged out twice.
  for (const Registered& registered : std::vector(managers))
    if (std::find(exceptions.begin(), exceptions.end(), registered.manager) == exceptions.end())
      registered.manager->Logout();
}

void AccountManager::GetPlayingFriends(SocialNetworkType snType) {
  using Args = SNProviderFriendsFetchedEventArgs;
  DemandManager(FriendsLoaded, snType, Args(snType, false))
      .GetPlayingFriendsForUser(
          [this, snType](const SocialNetworkUsers& users) {
            Args args(snType, true);
            args.infos = users;
            Raise(FriendsLoaded, std::move(args));
          },
          [this, snType] { Raise(FriendsLoaded, Args(snType, false)); });
}

void AccountManager::GetNonPlayingFriends(SocialNetworkType snType) {
  using Args = SNProviderMultipleUserInfoFetchedEventArgs;
  // Every outcome of this operation carries the undefined type, even the failure for an
  // unregistered network, so listeners can't tell from snType which network was asked.
  constexpr auto Undefined = SocialNetworkType::UNDEFINED_SN_TYPE;
  DemandManager(NonPlayingFriendsLoaded, snType, Args(Undefined, false))
      .GetNonPlayingFriendsForUser(
          [this](const SocialNetworkUsers& users) {
            Args args(Undefined, true);
            args.userInfos = users;
            Raise(NonPlayingFriendsLoaded, std::move(args));
          },
          [this] { Raise(NonPlayingFriendsLoaded, Args(Undefined, false)); });
}

// A manager's error still ends in success: the listener gets success true with an unavailable user
// in place of the real one. Success is false only when the network has no manager. With a
// pictureWidth of 200, the replacement is asked for with an image size of 200.
void AccountManager::GetUser(SocialNetworkType snType, const std::string& snId, int32_t fields, int32_t pictureWidth,
                             const Parameters& parameters) {
  using Args = SNProviderUserInfoFetchedEventArgs;
  // Holds its own copy of snId, since the caller's string may be gone when the answer comes. Both
  // callbacks use it, so the event names the requested id either way.
  const auto raise = [this, snType, snId](const SocialNetworkUserPtr& user) {
    Args args(snType, true);
    args.userInfo = user;
    args.userId = snId;
    Raise(UserInfoLoaded, std::move(args));
  };
  Args failure(snType, false);
  failure.userId = snId;
  DemandManager(UserInfoLoaded, snType, std::move(failure))
      .GetUser(
          snId, raise, [raise, snId, pictureWidth] { raise(MakeUnavailableUser(snId, pictureWidth)); }, fields,
          pictureWidth, parameters);
}

void AccountManager::SendFriendInvites(SocialNetworkType snType, int64_t loginId, const SocialNetworkUsers& toFriends,
                                       const std::string& message, const Parameters& customParams) {
  Texts ids;
  // The pointers must not be null. Empty ids are passed on here, while SendNotification leaves
  // them out.
  for (const SocialNetworkUserPtr& user : toFriends) ids.push_back(user->id);
  // Copies the friends so that the event can still list them after a delay. The failure for an
  // unregistered network is built separately and has an empty list.
  const auto args = [snType, toFriends](bool success) {
    SNInviteEventArgs result(snType, success);
    result.friends = toFriends;
    return result;
  };
  DemandManager(InviteSent, snType, SNInviteEventArgs(snType, false))
      .SendFriendInvites(
          loginId, ids, message, [this, args] { Raise(InviteSent, args(true)); },
          [this, args] { Raise(InviteSent, args(false)); }, customParams);
}

void AccountManager::SendNotification(SocialNetworkType snType, const SocialNetworkUsers& friends,
                                      const std::string& title, const std::string& message,
                                      const std::string& objectId) {
  Texts ids;
  // Friends without an id are not sent to the manager, but the event still lists them: of three
  // friends with one empty id, two ids go out and three friends come back.
  for (const SocialNetworkUserPtr& user : friends)
    if (!user->id.empty()) ids.push_back(user->id);
  const auto args = [snType, friends](bool success) {
    SNInviteEventArgs result(snType, success);
    result.friends = friends;
    return result;
  };
  DemandManager(NotificationSent, snType, SNInviteEventArgs(snType, false))
      .SendNotification(
          ids, title, message, objectId, [this, args] { Raise(NotificationSent, args(true)); },
          [this, args] { Raise(NotificationSent, args(false)); });
}

void AccountManager::PostToWall(SocialNetworkType snType, const AbstractSocialNetworkManager::WallPost& post) {
  DemandManager(PostingFinished, snType, SNProviderPostEventArgs(snType, false))
      .PostToWall(
          post, [this, snType] { Raise(PostingFinished, SNProviderPostEventArgs(snType, true)); },
          [this, snType](const std::string& error) {
            SNProviderPostEventArgs args(snType, false);
            args.error = error;
            Raise(PostingFinished, std::move(args));
          });
}

// Ends in the same PostingFinished event as PostToWall, with nothing in the arguments to tell
// which of the two it was.
void AccountManager::PublishOpenGraphAction(SocialNetworkType snType, const OpenGraphAction& openGraphAction,
                                            const OpenGraphObject& openGraphObject, bool isExplicit,
                                            const Parameters& utmTags) {
  DemandManager(PostingFinished, snType, SNProviderPostEventArgs(snType, false))
      .PublishOpenGraphAction(
          openGraphAction, openGraphObject, isExplicit, utmTags,
          [this, snType] { Raise(PostingFinished, SNProviderPostEventArgs(snType, true)); },
          [this, snType](const std::string& error) {
            SNProviderPostEventArgs args(snType, false);
            args.error = error;
            Raise(PostingFinished, std::move(args));
          });
}

// Makes one user for each entry, in the same order and with duplicates kept. Only snId is used;
// snType has no effect.
SocialNetworkUsers AccountManager::CreateUnavailableUsers(int32_t size, const std::vector<SNData>& snInfos) {
  SocialNetworkUsers users;
  for (const SNData& info : snInfos) users.push_back(MakeUnavailableUser(info.snId, size));
  return users;
}

}  // namespace communication
