/*
 * Owns the login manager and builds a new one for each login, after ending the previous one.
 */
#include "communication/login/LoginController.h"

#include "communication/login/LoginManager.h"

namespace communication {

AbstractLoginController::~AbstractLoginController() { AbstractLoginController::Destroy(); }

void AbstractLoginController::BeginLogin() {
  AbstractLoginController::Destroy();
  loginManager = BuildLoginManager();
  loginManager->BeginLogin();
}

void AbstractLoginController::Destroy() {
  if (loginManager) loginManager->Destroy();
}

// Needs an earlier BeginLogin, since there is no manager before it.
void AbstractLoginController::CustomServerRequestsFinished() { loginManager->FinishLogin(); }

std::shared_ptr<LoginManager> AbstractLoginController::BuildLoginManager() {
  return std::make_shared<LoginManager>(*this, false, nullptr);
}

}  // namespace communication
