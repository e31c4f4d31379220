#pragma once

#include <map>
#include <optional>

#include "communication/login/AccountManager.h"
#include "model/state/GameModel.h"

namespace model {

// Ties the user's account to his accounts at social networks, and knows which of his friends there play too.
//
//   SocialNetworkModel::Instance().Subscribe(SocialNetworkModel::OnLinkingDone, {this, &Settings::OnLinked});
//   SocialNetworkModel::Instance().LinkAndLoginWithSocialNetwork(SocialNetworkType::FACEBOOK, true);
//
// One network is linked or unlinked at a time; whoever comes meanwhile fails at once.
class SocialNetworkModel : public core::BaseModel<SocialNetworkModel> {
 public:
  using SocialNetworkType = Communication::SocialNetworkType;
  using LoginInfos = std::vector<std::shared_ptr<Communication::SocialNetworkLoginInfo>>;

  static constexpr core::EventType OnLinkingDone{"On Linking Done"};             // with SocialNetworkEventArgs
  static constexpr core::EventType OnFetchFriendsDone{"On Fetch Friends Done"};  // with SocialNetworkFriendsEventArgs

  enum class ErrorType : int32_t { ERROR_DURING_LOGIN_TO_SN, ERROR_ACCOUNT_IN_USE, ERROR_SERVER_RETURN_ERROR };

  struct SocialNetworkEventArgs : core::EventArgs {
    SocialNetworkEventArgs(SocialNetworkType snType, bool success, bool linkingChosen, ErrorType errorType)
        : EventArgs(Instance(), false, true),
          snType(snType),
          success(success),
          linkingChosen(linkingChosen),
          errorType(errorType) {}
    SocialNetworkType snType;
    bool success;
    bool linkingChosen;   // otherwise he wanted to unlink it
    ErrorType errorType;  // of a failure
  };
  struct SocialNetworkFriendsEventArgs : core::EventArgs {
    SocialNetworkFriendsEventArgs(SocialNetworkType snType, std::vector<std::string> friendsIds, bool success)
        : EventArgs(Instance(), false, true), snType(snType), friendsIds(std::move(friendsIds)), success(success) {}
    SocialNetworkType snType;
    std::vector<std::string> friendsIds;  // at the network
    bool success;
  };

  void Initialize();  // when a login begins

  // Without linking he only logs in there, and his friends are loaded.
  void LinkAndLoginWithSocialNetwork(SocialNetworkType snType, bool linkUser);
  void UnlinkWithSocialNetwork(SocialNetworkType snType);

  const LoginInfos& SocialNetworkLoginInfoList() const { return linkedNetworks; }  // as the server knows them
  void SetSocialNetworkLoginInfoList(LoginInfos value) { linkedNetworks = std::move(value); }
  bool IsUserLinkedWithSocilaNetworkOnServer(SocialNetworkType snType) const;
  bool IsUserLinkedWithSocilaNetwork(SocialNetworkType snType) const;  // and he is logged in there

  void PopulateSNPairs(const std::vector<std::shared_ptr<Communication::SNInfoUserIdPair>>& pairs);
  std::string GetUserName(int64_t userId) const;  // at the network; empty for an unknown one

  void Clear() override;

 private:
  using Users = communication::SocialNetworkUsers;

  void OnManagerInitialized(core::EventArgs& args);
  void OnLoggedIn(core::EventArgs& args);
  void OnUserInfoLoaded(core::EventArgs& args);
  void OnFriendsLoaded(core::EventArgs& args);
  void OnLinked(const std::shared_ptr<Communication::LinkSNResponse>& response, SocialNetworkType snType);
  void OnUnlinked(const std::shared_ptr<Communication::UnlinkSNResponse>& response, SocialNetworkType snType);

  void Fail(SocialNetworkType snType);  // before the server was asked
  void ReportLinking(SocialNetworkType snType, bool success, bool linkingChosen, ErrorType error = {});
  void ReportFriends(SocialNetworkType snType, std::vector<std::string> ids, bool success);
  void Remember(const Users& users, SocialNetworkType snType);

  bool isLinkingStateChanging = false;
  bool fetchFriendsAfterInitialization = false;
  communication::SocialNetworkUserPtr user;  // at the network that is being linked
  LoginInfos linkedNetworks;
  std::map<SocialNetworkType, std::map<std::string, communication::SocialNetworkUserPtr>> seenUsers;
  std::map<int64_t, std::shared_ptr<Communication::SNInfoUserIdPair>> networksOfUsers;
};

}  // namespace model
