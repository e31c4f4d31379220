#pragma once

#include "communication/login/GWLoginNode.h"
#include "communication/login/LoginController.h"
#include "content/download/Url.h"
#include "wire/messages/Login.h"

namespace model {

// Puts the game's own login into that of the game world.
class GWCustomBusinessLogicBo : public communication::GWCustomBusinessLogic {
 public:
  std::optional<Communication::Bytes> CreateRequestPayload() override;
  void ModifyGWLoginRequest(Communication::GWLoginRequest& loginRequest) override;
  void HandleResponsePayload(const Communication::GWLoginResponse& gwLoginResponse) override;
};

// The game's part of one login. It is done when the game world knows the user, the game's answer has come, and there
// are settings to play by, in whatever order that happens.
class LoginController : public communication::AbstractLoginController,
                        public std::enable_shared_from_this<LoginController> {
 public:
  void BeginLogin() override;
  void Destroy() override;

  std::shared_ptr<const communication::ISerializationStrategy> GetSerializationStrategy() override;
  void OnDynamicSettingsFetched() override;
  void DoCustomServerRequests(const std::shared_ptr<const communication::GWLoginModel>& gwLoginModel) override;
  void OnLoginDone() override;

 protected:
  std::shared_ptr<communication::LoginManager> BuildLoginManager() override;

 private:
  using LoginResponse = std::shared_ptr<const Communication::CleanLoginResponse>;

  void OnTellmarSettingsFetched(bool isSuccess, const content::Url& url);
  void OnServerLoginDone(LoginResponse response);
  void OnServerLoginFail(Communication::CleanLoginResponse::LoginStatus status);
  void FinishLoginIfReady();

  std::shared_ptr<const communication::ISerializationStrategy> serializationStrategy;
  bool isServerLoginDone = false;
  bool isSettingsDownloadDone = false;
  LoginResponse loginResponse;
};

}  // namespace model
