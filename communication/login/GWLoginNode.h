#pragma once

#include "communication/login/CheckForLastIdNode.h"
#include "communication/login/UtmParamsNode.h"
#include "communication/session/Session.h"
#include "wire/messages/Login.h"

namespace core {
class ITimer;
}

namespace communication {

// What the game world said of the account.
struct GWLoginModel {
  int64_t loginId = 0;
  std::string paymentId;
  std::string trackingId;
  std::string languageCode;
  bool isRegistration = false;
  int64_t registrationTime = 0;
  std::vector<std::shared_ptr<Communication::SocialNetworkLoginInfo>> socialNetworkLoginInfoList;
};

// Lets the game put a request of its own into the login, and read the response.
class GWCustomBusinessLogic {
 public:
  virtual ~GWCustomBusinessLogic() = default;
  virtual std::optional<Communication::Bytes> CreateRequestPayload() { return std::nullopt; }
  virtual void ModifyGWLoginRequest(Communication::GWLoginRequest&) {}
  virtual void HandleResponsePayload(const Communication::GWLoginResponse&) {}
};

// Logs one identity in to the game world: the last one of this device, or the user of a social network.
class GWLoginNode : public LoginFlowNode {
 public:
  // Both other nodes belong to the same manager. `customLogic` may be null.
  GWLoginNode(LoginManager& loginManager, CheckForLastIdNode& lastIdNode, UtmParamsNode& utmParamsNode,
              std::shared_ptr<GWCustomBusinessLogic> customLogic,
              std::shared_ptr<const ISerializationStrategy> serializationStrategy);
  ~GWLoginNode() override { Release(); }

  void LoginToGameworld();
  void SendLoginOrRegisterRequest();
  void ForceLoginToGameworld();  // ends the session that the account has elsewhere
  void Clear() override;
  void Release() override;

  const std::shared_ptr<const communication::GWLoginModel>& Model() const { return model; }  // of the last response
  bool IsRegistration() const { return isRegistration; }  // stays set once the server asked for one

 private:
  void Connect();
  void OnSessionEvent(Session::SessionEventCode eventCode, const HostInfo* host);
  void OnConnectionLost();
  void HandleGameworldResponse(const std::shared_ptr<Communication::Record>& message);
  void HandleStatus(const Communication::GWLoginResponse& response);
  void HandleSuccess(const Communication::GWLoginResponse& response, bool isNew);
  void HandleNotRegistered(const Communication::GWLoginResponse& response);
  void Try(base::Callback<void()> action);  // where it throws, the login has failed
  void Fail(LoginInterruptCode code);
  void TrackError(LoginInterruptCode code);

  Communication::GWLoginRequest CreateGWLoginRequest();
  std::shared_ptr<Communication::SocialNetworkLoginInfo> CreateRequestLoginInfo();
  std::shared_ptr<Communication::SocialNetworkLoginInfo> CreateRequestGWLoginInfo();
  static std::string GetValidationData();
  static void UpdateLastIdAndValidationDataInCache(const Communication::SocialNetworkLoginInfo& snInfo);

  CheckForLastIdNode& lastIdNode;
  UtmParamsNode& utmParamsNode;
  const std::shared_ptr<GWCustomBusinessLogic> customLogic;
  const std::shared_ptr<const ISerializationStrategy> serializationStrategy;
  std::shared_ptr<Session> session;             // while we listen to it
  std::shared_ptr<core::ITimer> responseTimer;  // while the server owes us a response
  bool forceLogin = false;
  bool isRegistration = false;
  std::shared_ptr<const communication::GWLoginModel> model;
};

}  // namespace communication
