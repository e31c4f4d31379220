#pragma once

#include "communication/login/AbstractSocialNetworkManager.h"

namespace communication {

// The login of developers, by name and password or by the bare id of a user. It asks for them by
// AccountManager::UserNameAndPassNeeded and waits for one of the setters.
class MagicSocialNetworkManager : public AbstractSocialNetworkManager {
 public:
  using AbstractSocialNetworkManager::Login;

  bool IsLoggedIn() const override { return isLoggedIn; }
  bool IsMagicLogin() const { return isMagicLogin; }  // by id
  void Login(const Texts& permissions, Done loginCallback, Done onError, bool forceLogin) override;

  void SetUserNameAndPass(const std::string& userName, const std::string& pass);
  void SetUserId(const std::string& userId);

 private:
  void LogIn(const std::string& id, const std::string& username, const std::string& validationData, bool isMagic);

  Done onSuccess;
  Done onError;
  bool isLoggedIn = false;
  bool isMagicLogin = false;
};

}  // namespace communication
