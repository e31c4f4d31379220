#pragma once

#include <memory>
#include <string>

#include "core/EventDispatcher.h"
#include "core/QvDelegate.h"
#include "core/registry/GenericSingleton.h"

namespace Communication {
struct CleanLoginResponse;
}

namespace core {
class ITimer;
}

namespace model {

class LoginController;

// Covers the screen while the game waits for the connection. Start-up registers one with the registry; without it the
// user only waits.
class IBlockingSpinner {
 public:
  virtual ~IBlockingSpinner() = default;
  virtual void Spin() = 0;
  virtual void Hide() = 0;  // once for each Spin: others may wait, too
};

// Logs the user in and out, and watches over the connection in between: when it is lost it may take 15 seconds to come
// back.
//
//   ConnectionController::Instance().OnLoginFinish += {this, &App::OpenFirstScreen};
//   ConnectionController::Instance().Login();
class ConnectionController : public core::GenericSingleton<ConnectionController> {
 public:
  ~ConnectionController();

  core::QvDelegate<> OnLoginFinish{"OnLoginFinish"};          // all models are filled
  core::QvDelegate<const std::string&> OnLogout{"OnLogout"};  // with what to tell the user, if anything
  core::QvDelegate<core::EventArgs&> LoginProgressChanged{"LoginProgressChanged"};  // LoginProgressChangedArgs

  void Login();
  void Logout(const std::string& errorMessage = "");
  void LoginFinished(std::shared_ptr<const Communication::CleanLoginResponse> loginResponse);

  // What the session tells.
  void ServerDisconnected();  // and tries to come back
  void ServerReconnected();
  void SessionExpired();  // the server does not know it any more
  void Disconnected();

 private:
  void OnLoginProgress(core::EventArgs& args) { LoginProgressChanged.Dispatch(args); }
  void OnReconnectTimer() { Logout(); }
  void StopWaiting();
  void EndLoginController();

  std::shared_ptr<LoginController> loginController;  // while a login goes on
  std::shared_ptr<core::ITimer> reconnectTimer;
  int64_t userId = 0;  // who logged in last
};

}  // namespace model
