#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "communication/settings/TokenOffer.h"
#include "wire/messages/Devices.h"

namespace communication {

// Analytics events of the way to the game world.
enum class LoginEvent : int32_t {
  DynamicSettingsDownloaded = 375,
  DynamicSettingsFailed = 376,
  VersionPopupShown = 377,
  VersionUpdate = 378,
  VersionSkip = 379,
  LoggingToSocialNetwork = 384,
  SNError = 388,
  LoginToGW = 394,
  GWDone = 395,
  GWError = 396,
  LocalizationLoaded = 405,
  LocalizationLoadingError = 406,
  LoginDone = 430,
  DynamicSettingsFailedButReadFromCache = 431,
  DynamicPaymentSettingsDownloaded = 432,
  DynamicPaymentSettingsFailed = 433,
  DynamicPaymentSettingsFailedButReadFromCache = 434,
  NotificationRegistrationFailed = 750,
  NotificationRegistrationReceived = 751,
};

// What the login tells others and asks them. Start-up registers an object of its own with the registry; with this one
// nobody is told, and nothing is known.
class LoginServices {
 public:
  struct Parameter {
    std::string name;
    std::variant<std::string, int32_t> value;
  };

  virtual ~LoginServices() = default;
  static LoginServices& I();

  // Analytics.
  virtual void Track(LoginEvent, const std::vector<Parameter>& = {}) {}
  virtual void HandleUserLogin(int64_t /*userId*/) {}
  virtual std::string TrackingSessionId() { return ""; }

  // How the game came to be installed.
  virtual void SetAttributedUser(const std::string& /*id*/) {}
  virtual void TrackAttribution(const std::string& /*event*/) {}
  virtual std::string CampaignParameters() { return ""; }  // as JSON
  virtual void CleanCampaignParameters() {}

  // Phone or tablet.
  virtual Communication::PlatformType PlatformId() { return Communication::PlatformType::PLATFORM_ANDROID_PHONE; }

  // The store, and the token for push notifications: none where there are no notifications, empty before it has come.
  virtual std::string StoreName() { return "GooglePlay"; }
  virtual void StartStore(const std::string& /*userId*/, const std::vector<TokenOffer>&) {}
  virtual std::optional<std::string> DeviceToken() { return std::nullopt; }

  // Forgets all that the models know of a user.
  virtual void ClearAllModels() {}
  // Watches the connection of the user who has just logged in.
  virtual void StartSessionObserver() {}
  // The team that tests of the game give to users of a country.
  virtual int32_t TestTeamOfCountry(const std::string& /*countryCode*/) { return 0; }
};

}  // namespace communication
