#pragma once

#include "communication/login/AbstractSocialNetworkManager.h"

namespace communication {

// The id that this installation logs in with as long as nobody has an account. It is made once and kept.
struct AndroidIdsProvider {
  static constexpr const char* AndroidLoginIdKey = "ANDROID_LOGIN_ID_KEY";

  static std::string AndroidSerial();
  static std::string AndroidId();
  static std::string AndroidLoginId();
};

class GuestUser : public SocialNetworkUser {
 public:
  void PopulateFromDefaults();
  void UpdateIdAndTPID(const std::string& newId, const std::string& tpid);
  virtual std::string GetGuestImagePath() const { return ""; }
};

// Knows one user: the guest on this device.
class GuestManager : public AbstractSocialNetworkManager {
 public:
  static std::string GetGuestId();
  static std::string GetGuestValidationData();  // a secret

  SocialNetworkUserPtr LoggedInUser() override;
};

}  // namespace communication
