/*
 * Declares the interface through which the game logs in, loads users and friends, and posts or
 * invites, whichever provider is behind it. Results come through callbacks, not return values.
 * Derived classes share two pieces of state, the logged-in user and a cache of users by id, which
 * the default methods read and Clear empties. Call and CallLater are the two ways to finish an
 * operation: on the caller's stack, or after a delay.
 */
#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "base/Callback.h"
#include "communication/login/OpenGraph.h"
#include "communication/login/SocialNetworkUser.h"

namespace communication {

// The game's way to one provider of identities: a social network, the phone's game services, a guest. As it stands it
// is a network in which everything succeeds at once; real ones override what they can do.
// Callbacks may be empty. For the main thread.
class AbstractSocialNetworkManager {
 public:
  using Done = base::Callback<void()>;
  using Failed = base::Callback<void(const std::string& reason)>;
  using GotUser = base::Callback<void(const SocialNetworkUserPtr& user)>;
  using GotUsers = base::Callback<void(const SocialNetworkUsers& users)>;
  using Texts = std::vector<std::string>;
  using Parameters = std::map<std::string, std::string>;

  enum class SocialManagerState : int32_t { None, Initializing, Initialized };
  // The values are single bits and can be combined: Friends | Email is 5. The enumeration is
  // unscoped, so the result converts to the int32_t that one Login overload takes.
  enum Permissions : int32_t { Friends = 1, Publish = 2, Email = 4 };

  // AccountManager reports this number for every registered network; it is a static constant, so a
  // derived class can't override it.
  static constexpr int32_t MaximumNumberOfInvitesPerRequest = 50;

  struct WallPost {
    std::string imagePath;
    std::string caption;
    std::string description;
    std::string message;
    std::string utmCampaign;
    std::string socialNetworkId;
    std::string fullLink;
    Texts tags;
  };

  // Managers are held and destroyed through pointers to this class, so the destructor must be
  // virtual.
  virtual ~AbstractSocialNetworkManager() = default;

  // This doesn't look at loggedInUser: the default is true even when that is null. Test
  // LoggedInUser() before using the user.
  virtual bool IsLoggedIn() const { return true; }
  virtual SocialManagerState State() const { return SocialManagerState::Initialized; }
  virtual std::string AccessToken() const { return ""; }
  virtual SocialNetworkUserPtr LoggedInUser() { return loggedInUser; }

  virtual void Init(Done initCallback, Done onError);
  // Asks for no particular permissions and goes on to the virtual overload with an empty list. A
  // class that overrides one Login hides the other overloads from calls through its own type,
  // unless it brings them in with a using declaration.
  void Login(Done loginCallback, Done onError, bool forceLogin) { Login(Texts(), loginCallback, onError, forceLogin); }
  virtual void Login(const Texts& permissions, Done loginCallback, Done onError, bool forceLogin);
  virtual void Login(int32_t permissions, Done loginCallback, Done onError, bool forceLogin);
  virtual void LoadUserInfo(GotUser callback, Done onError);
  // Clear is virtual, so a class that overrides it to drop more state gets that on Logout as well.
  virtual void Logout() { Clear(); }
  virtual void Clear();

  virtual bool HasFriendsPermission() const { return true; }
  virtual void CheckAndUpdatePermissionsSilent(const Texts& permissions, Done loginCallback, Done onError);
  virtual void GetLoggedInUserPermissions(Done callback, Done onError);

  virtual void GetUser(const std::string& id, GotUser callback, Done onError, int32_t fields, int32_t pictureWidth,
                       const Parameters& parameters);
  virtual void GetMultipleUsers(const Texts& ids, GotUsers callback, Done onError, int32_t fields,
                                int32_t pictureWidth);
  virtual void GetPlayingFriendsForUser(GotUsers callback, Done onError);
  virtual void GetNonPlayingFriendsForUser(GotUsers callback, Done onError);

  virtual void PostToWall(const WallPost& post, Done callback, Failed onError);
  virtual void PublishOpenGraphAction(const OpenGraphAction& openGraphAction, const OpenGraphObject& openGraphObject,
                                      bool isExplicit, const Parameters& utmTags, Done callback, Failed onError);
  virtual void SendFriendInvites(int64_t loginId, const Texts& friendsToSendInvitesTo, const std::string& message,
                                 Done onSuccess, Done onError, const Parameters& customParams);
  virtual void SendNotification(const Texts& toFriends, const std::string& title, const std::string& message,
                                const std::string& objectId, Done callback, Done onError);

  virtual void ReportAchievementProgress(bool /*forceCache*/, const Texts& /*achievementIds*/) {}
  virtual void ShowAchievementsUI() {}

 protected:
  // Runs the callback before returning, so it may re-enter the manager; finish changes to shared
  // state first.
  static void Call(const Done& callback) {
    if (callback) callback();
  }
  static void CallLater(Done callback);  // two frames later

  // Null until a derived class sets it, and again after Clear.
  SocialNetworkUserPtr loggedInUser;
  std::map<std::string, SocialNetworkUserPtr> cachedUsers;  // by id
};

}  // namespace communication
