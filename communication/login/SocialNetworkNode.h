#pragma once

#include "communication/login/AccountManager.h"
#include "communication/login/LoginFlowNode.h"

namespace communication {

// Readies the social networks, logs in to one of them and loads its user.
class SocialNetworkNode : public LoginFlowNode {
 public:
  using LoginFlowNode::LoginFlowNode;
  ~SocialNetworkNode() override { Release(); }

  static constexpr SocialNetworkType NativeSocialNetworkType = SocialNetworkType::GUEST;  // of this device

  void InitAllSNManagers();
  void LoginToSocialNetwork(SocialNetworkType explicitLoginType);
  void LoadUserInfo();
  void Release() override;

 private:
  void RegisterAndInitManagers();
  void OnSNManagerInitializationDone();
  void OnLoginToSnDone(core::EventArgs& args);
  void OnUserInfoLoaded(core::EventArgs& args);
  void Fail(LoginInterruptCode code);

  int32_t numberOfManagersInitialized = 0;  // of all runs: after a restart the first report is enough
  SocialNetworkType explicitLoginType = SocialNetworkType::UNDEFINED_SN_TYPE;
};

}  // namespace communication
