#pragma once

#include <string>

#include "core/settings/SettingsKeeper.h"

namespace communication {

// Switches features on and off.
struct OptionalModulesSettings : core::QvSettings<OptionalModulesSettings> {
  virtual ~OptionalModulesSettings() = default;

  bool seamlessLoginEnabled = true;  // new users log in by the device's own network, not as guests
  bool helpshiftEnabled = false;
  bool appsFlyerEnabled = false;
  int32_t socialNetworkTimeOutDuration = 10;  // seconds
  int32_t dnsResolveTimeoutMillis = 2000;
  int32_t dnsCacheTimeToLiveSeconds = 3600;
  int32_t dnsResolveRetryCount = 2;
  bool enabledAssetBundlePatchingDefaultEnabled = true;
  bool enabledAssetBundlePatchingRawEnabled = true;
  bool enabledSessionEventsTracking = false;

  static void Describe(base::Description<OptionalModulesSettings>& type);
};

struct OptionalModulesSettingsClean : OptionalModulesSettings {
  OptionalModulesSettingsClean() { seamlessLoginEnabled = false; }

  bool disableLocalNotification = false;
  bool enabledUnloadingOfAssetBundles = true;
  bool doNotLoadAudio = true;
  bool enableAssetBundleCRCCheck = false;
  std::string appsFlyerDeveloperKey;  // by which the service for install attribution knows the game
  // Of the people who support the game; without a key there is no support chat.
  std::string supportDeskAddress, supportDeskApiKey, supportDeskTag, supportDeskTicketTitle;
  int64_t offerPopupDelay = 86'400'000;  // milliseconds during which an offer stays seen

  static OptionalModulesSettingsClean* I();  // none where the section is only an OptionalModulesSettings
  static void Describe(base::Description<OptionalModulesSettingsClean>& type);
};

}  // namespace communication
