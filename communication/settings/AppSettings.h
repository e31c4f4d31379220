#pragma once

#include <string>
#include <vector>

#include "communication/settings/HomeServers.h"
#include "core/registry/GenericSingleton.h"
#include "core/settings/SettingsKeeper.h"

namespace communication {

struct ClientInfo : core::QvSettings<ClientInfo> {
  std::string countryCode;
};

inline void Describe(base::Description<ClientInfo>& type) {
  type.Name("ClientInfo").Field<&ClientInfo::countryCode>("CountryCode");
}

// Switches of the whole game that no server changes.
struct AppSettings : core::GenericSingleton<AppSettings> {
  virtual ~AppSettings() = default;

  bool useDummyLogin = true;
  bool useDummyDeviceId = false;  // every device is then the guest `dummyDeviceId`
  int64_t dummyDeviceId = 0;
  bool loadDynamicSettings = false;        // ask the settings server at login
  bool shouldCacheDynamicSettings = true;  // its last answer may stand in for a new one
  std::string supportUrl;

  // The user of the social network that stands in for real ones.
  std::string botFacebookId;
  std::string botFacebookTPId;
  std::vector<std::string> dummyFriends;
  std::vector<std::string> dummyNonPlayingFriends;

  std::string LocationCode() const { return ClientInfo::I().countryCode; }
  void SetLocationCode(std::string value) { ClientInfo::I().countryCode = std::move(value); }
};

// The game's own; start-up puts it behind AppSettings.
struct AppSettingsClean : AppSettings {
  AppSettingsClean() {
    dummyDeviceId = -345345;
    loadDynamicSettings = true;
    supportUrl = HomeServers::I().web + "support";
  }
};

}  // namespace communication
