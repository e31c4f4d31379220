/*
 * Declares the single point through which the game reaches its social networks, with the events
 * that report results and the argument types they carry. Operations return nothing: a listener
 * subscribes first, then starts the operation, and reads success and any data from the arguments.
 * The argument types build on one base that holds the network and the outcome, and each adds what
 * its event needs. Behind them is a list of registered managers, which must be filled before
 * operations are called.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "communication/login/AbstractSocialNetworkManager.h"
#include "core/registry/GenericSingletonEventDispatcher.h"
#include "wire/messages/Accounts.h"

namespace communication {

using Communication::SocialNetworkType;

// Leads to the manager of each social network and tells by events how its work ended.
//
//   AccountManager::Instance().Subscribe(AccountManager::LoginToSnDone, {this, &Node::OnLogin});
//   AccountManager::Instance().LoginToSocialNetwork(SocialNetworkType::GUEST);
//
// For a network that nobody registered, an operation raises its event as a failure and then throws.
class AccountManager : public core::BaseModel<AccountManager> {
 public:
  static constexpr core::EventType SnManagerInitializationDone{"SN Manager initialization done"};
  // Raised for success and failure alike, despite the name; listeners must look at success in the
  // arguments.
  static constexpr core::EventType LoginToSnDone{"Login to SN done"};
  static constexpr core::EventType FriendsLoaded{"Friends loaded"};
  // Its arguments carry UNDEFINED_SN_TYPE, not the network that was asked.
  static constexpr core::EventType NonPlayingFriendsLoaded{"Non Playing friends loaded"};
  // Shared by LoadUserInfo and GetUser. The latter sets userId, by which a listener can match the
  // answer to its request.
  static constexpr core::EventType UserInfoLoaded{"User info loaded"};
  static constexpr core::EventType InviteSent{"Invite sent"};
  static constexpr core::EventType NotificationSent{"Notification sent"};
  // Shared by PostToWall and PublishOpenGraphAction.
  static constexpr core::EventType PostingFinished{"Posting finshed"};
  static constexpr core::EventType UserNameAndPassNeeded{"User name and pass needed"};

  static constexpr int32_t DefaultUserPictureWidth = 200;
  static constexpr int32_t DefaultUserSquarePictureSize = 200;

  using Texts = AbstractSocialNetworkManager::Texts;
  using Parameters = AbstractSocialNetworkManager::Parameters;

  struct SNData {
    int32_t snType = 0;
    std::string snId;
  };

  // Of all these events.
  struct SNProviderEventArgs : core::EventArgs {
    // Names the AccountManager singleton as the sender, so callers give only the network and the
    // outcome.
    SNProviderEventArgs(SocialNetworkType snType, bool success)
        : EventArgs(AccountManager::Instance(), false, true), snType(snType), success(success) {}
    SocialNetworkType snType;
    bool success;
  };
  // The inherited constructor fills only the base. The fields added here start out null and empty
  // and are set afterwards, so a failure may carry no user.
  struct SNProviderUserInfoFetchedEventArgs : SNProviderEventArgs {
    using SNProviderEventArgs::SNProviderEventArgs;
    SocialNetworkUserPtr userInfo;
    std::string userId;
  };
  struct SNProviderFriendsFetchedEventArgs : SNProviderEventArgs {
    using SNProviderEventArgs::SNProviderEventArgs;
    SocialNetworkUsers infos;
  };
  struct SNProviderMultipleUserInfoFetchedEventArgs : SNProviderEventArgs {
    using SNProviderEventArgs::SNProviderEventArgs;
    SocialNetworkUsers userInfos;
    std::vector<SNData> userIds;
  };
  // Serves both InviteSent and NotificationSent. The friends are those the caller passed in, not a
  // list of who was reached.
  struct SNInviteEventArgs : SNProviderEventArgs {
    using SNProviderEventArgs::SNProviderEventArgs;
    SocialNetworkUsers friends;
  };
  struct SNProviderPostEventArgs : SNProviderEventArgs {
    using SNProviderEventArgs::SNProviderEventArgs;
    // The reason given by the manager; empty on success.
    std::string error;
  };

  // Counts registrations, so a manager that serves two networks counts twice.
  int32_t NumberOfManagers() const { return int32_t(managers.size()); }
  // A second call for the same network replaces the first manager.
  void AddSocialNetworkManager(SocialNetworkType snType, std::shared_ptr<AbstractSocialNetworkManager> manager);
  std::shared_ptr<AbstractSocialNetworkManager> GetSocialNetworkManager(SocialNetworkType snType) const;  // or null
  // Gives 0 for an unregistered network, without an event or an exception.
  int32_t MaxNumbersOfInvitesPerRequest(SocialNetworkType snType) const;
  void Clear() override;

  void InitSocialNetworkManager();  // all of them, in the order of their registration
  void LoginToSocialNetwork(SocialNetworkType snType);
  void LoadUserInfo(SocialNetworkType snType);
  void Logout(SocialNetworkType snType);
  // With the default empty list, every registered manager is logged out. Exceptions also cover
  // other networks that share an excepted manager.
  void LogoutFromAllNetworks(const std::vector<SocialNetworkType>& exceptionList = {});

  void GetPlayingFriends(SocialNetworkType snType);
  void GetNonPlayingFriends(SocialNetworkType snType);
  void GetUser(SocialNetworkType snType, const std::string& snId, int32_t fields, int32_t pictureWidth,
               const Parameters& parameters);  // one who can't be loaded comes as an UnavailableUser

  void SendFriendInvites(SocialNetworkType snType, int64_t loginId, const SocialNetworkUsers& toFriends,
                         const std::string& message, const Parameters& customParams);
  void SendNotification(SocialNetworkType snType, const SocialNetworkUsers& friends, const std::string& title,
                        const std::string& message, const std::string& objectId);
  void PostToWall(SocialNetworkType snType, const AbstractSocialNetworkManager::WallPost& post);
  void PublishOpenGraphAction(SocialNetworkType snType, const OpenGraphAction& openGraphAction,
                              const OpenGraphObject& openGraphObject, bool isExplicit, const Parameters& utmTags);

  // Needs no registered manager and raises no event; the users are returned directly.
  static SocialNetworkUsers CreateUnavailableUsers(int32_t size, const std::vector<SNData>& snInfos);

 private:
  // Raises the event with the failure and throws where there is none.
  template <class Args>
  AbstractSocialNetworkManager& DemandManager(const core::EventType& event, SocialNetworkType snType, Args failure);
  // Takes the arguments by value so that callbacks can pass a temporary, which then lives as a
  // named object until Dispatch returns. The template keeps the full type; a parameter of the base
  // type would cut off the added fields.
  template <class Args>
  void Raise(const core::EventType& event, Args args) {
    Dispatch(event, args);
  }

  // One network with its manager. Several entries may share a manager, but no two have the same
  // snType, which AddSocialNetworkManager ensures.
  struct Registered {
    SocialNetworkType snType;
    std::shared_ptr<AbstractSocialNetworkManager> manager;
  };
  // A vector and not a map, because the order of registration is the order of initialization;
  // lookups go through it from the front.
  std::vector<Registered> managers;
};

}  // namespace communication
