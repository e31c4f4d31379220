#pragma once

#include <memory>

#include "core/EventDispatcher.h"

namespace communication {

struct GWLoginModel;
class ISerializationStrategy;
class LoginManager;

enum class LoginProgress : int32_t {
  ProgressStopped = -1,  // something came between; the first registration passes it too
  LoadDynamicSettings,
  LoginToSocialNetwork,
  LoginToGameworld,
  DoCustomServerRequest,
  FinishLogin,
};

struct LoginProgressChangedArgs : core::EventArgs {
  LoginProgressChangedArgs(core::EventDispatcher& target, LoginProgress loginProgress)
      : EventArgs(target, true, true), loginProgress(loginProgress) {}
  const LoginProgress loginProgress;
};

// The game's side of a login. It hears of the progress by LoginEvents::LoginProgressChanged.
class ILoginController : public core::EventDispatcher {
 public:
  virtual std::shared_ptr<const ISerializationStrategy> GetSerializationStrategy() = 0;
  virtual void DoCustomServerRequests(const std::shared_ptr<const GWLoginModel>& gwLoginModel) = 0;
  virtual void CustomServerRequestsFinished() = 0;  // the controller's own call, when these are done
  virtual void OnLoginDone() = 0;                   // it may destroy the manager here
  virtual void OnDynamicSettingsFetched() = 0;
};

class AbstractLoginController : public ILoginController {
 public:
  ~AbstractLoginController() override;

  virtual void BeginLogin();
  virtual void Destroy();
  void CustomServerRequestsFinished() override;
  void OnDynamicSettingsFetched() override {}

 protected:
  virtual std::shared_ptr<LoginManager> BuildLoginManager();

  std::shared_ptr<LoginManager> loginManager;
};

}  // namespace communication
