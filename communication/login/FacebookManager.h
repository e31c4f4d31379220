/*
 * Declares the manager that holds the login state, the granted permissions and the waiting publish
 * actions. Behind the public methods, CallApi carries most reads, FindCached and CacheUser look
 * after the known users, and three private methods take a publish action through login, check and
 * run. The permissions are a snapshot, which changes when GetLoggedInUserPermissions gets a valid
 * answer or on Clear.
 */
#pragma once

#include <deque>
#include <set>

#include "communication/login/AbstractSocialNetworkManager.h"
#include "communication/login/FacebookSdk.h"

namespace communication {

// Users, friends, posts and invitations of one social network, through its own library.
// Callbacks come in the next frame, except for a user who is known already.
class FacebookManager : public AbstractSocialNetworkManager, public std::enable_shared_from_this<FacebookManager> {
 public:
  // The manager must be owned by a shared_ptr, because its library callbacks are tied to
  // weak_from_this(), which is empty otherwise. The sdk is used without a check, so it must not be
  // null.
  explicit FacebookManager(std::shared_ptr<FacebookSdk> sdk) : sdk(std::move(sdk)) {}
  ~FacebookManager() override;

  bool IsLoggedIn() const override { return sdk->IsLoggedIn(); }
  SocialManagerState State() const override { return state; }
  std::string AccessToken() const override { return sdk->AccessToken(); }
  // Answers from the permissions read last, without asking the network, so it is false until they
  // have been read.
  bool HasFriendsPermission() const override { return loggedInUserPermissions.contains("user_friends"); }
  bool HasPublishPermission() const { return loggedInUserPermissions.contains("publish_actions"); }

  void Init(Done initCallback, Done onError) override;
  void Login(const Texts& permissions, Done loginCallback, Done onError, bool forceLogin) override;
  void Login(int32_t permissions, Done loginCallback, Done onError, bool forceLogin) override;
  void LoadUserInfo(GotUser callback, Done onError) override;
  void Logout() override;
  void Clear() override;
  void CheckAndUpdatePermissionsSilent(const Texts& permissions, Done loginCallback, Done onError) override;
  void GetLoggedInUserPermissions(Done callback, Done onError) override;

  void GetUser(const std::string& id, GotUser callback, Done onError, int32_t fields, int32_t pictureWidth,
               const Parameters& parameters) override;
  void GetMultipleUsers(const Texts& ids, GotUsers callback, Done onError, int32_t fields,
                        int32_t pictureWidth) override;
  void GetPlayingFriendsForUser(GotUsers callback, Done onError) override;
  void GetNonPlayingFriendsForUser(GotUsers callback, Done onError) override;

  void PostToWall(const WallPost& post, Done callback, Failed onError) override;
  void PublishOpenGraphAction(const OpenGraphAction& openGraphAction, const OpenGraphObject& openGraphObject,
                              bool isExplicit, const Parameters& utmTags, Done callback, Failed onError) override;
  void SendFriendInvites(int64_t loginId, const Texts& friendsToSendInvitesTo, const std::string& message,
                         Done onSuccess, Done onError, const Parameters& customParams) override;
  void SendNotification(const Texts& toFriends, const std::string& title, const std::string& message,
                        const std::string& objectId, Done callback, Done onError) override;

 private:
  using GotAnswer = base::Callback<void(const std::string& json)>;
  // Only Fetching changes what happens: it keeps a second login from starting. The other two both
  // let one start.
  enum class FetchingRequestStatus { NotFetched, Fetching, Fetched };

  void CallFBActivate();
  // retryCount is the number of further tries after a failure.
  void CallApi(const std::string& query, GotAnswer callback, Done onError, int32_t retryCount = 1);
  void GetFriends(const std::string& list, bool arePlaying, GotUsers callback, Done onError);
  // Gives null if the id isn't cached or was read with too few fields.
  SocialNetworkUserPtr FindCached(const std::string& id, int32_t fields) const;
  void CacheUser(const SocialNetworkUserPtr& user);
  void AskForPublishPermissionsAndExecuteQueuedActions(Done action, Failed onError);
  void RunPublishActions(const Failed& onError);
  void FailPublishActions(const Failed& onError, const char* reason);

  // Shared, because the callback in CallFBActivate can outlive the manager.
  const std::shared_ptr<FacebookSdk> sdk;
  SocialManagerState state = SocialManagerState::None;
  std::set<std::string> loggedInUserPermissions;
  FetchingRequestStatus permissionsFetchingStatus = FetchingRequestStatus::NotFetched;
  // Each entry repeats a whole call from its start, once the permission is there.
  std::deque<Done> publishActionQueue;
};

}  // namespace communication
