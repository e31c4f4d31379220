#pragma once

#include "communication/login/CheckForLastIdNode.h"
#include "communication/login/GWLoginNode.h"
#include "wire/messages/Accounts.h"

namespace communication {

// Tells the user why the login stopped, and gives him a way on. What the game can mend itself it mends in silence.
class InterruptHandlingNode : public LoginFlowNode {
 public:
  // Both other nodes belong to the same manager.
  InterruptHandlingNode(LoginManager& loginManager, GWLoginNode& gwLoginNode, CheckForLastIdNode& lastIdNode)
      : LoginFlowNode(loginManager), gwLoginNode(gwLoginNode), lastIdNode(lastIdNode) {}

  virtual void HandleInterrupt(LoginInterruptCode interrupt);
  void TellFailure(const std::string& reason);  // of the game itself

  // What a session's event means for the login; None where it goes on.
  LoginInterruptCode CheckSessionError(Session::SessionEventCode eventCode) const;

  static std::string GetLocalizedNetworkName(Communication::SocialNetworkType snType);

 private:
  void OfferNewLogin(const std::string& title, const std::string& message);
  void ShowFatalInterruptPopup(const std::string& title, const std::string& message);
  void HandleBannedUser();
  void HandleForceLogin();
  void HandleUpdate(bool isForced);
  void FallBackToGuest();
  void UpdateApplication();

  GWLoginNode& gwLoginNode;
  CheckForLastIdNode& lastIdNode;
};

}  // namespace communication
