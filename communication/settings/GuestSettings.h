#pragma once

#include <string>
#include <vector>

#include "core/settings/SettingsKeeper.h"

namespace communication {

// Which device ids may not identify a guest, because many devices share them.
class GuestSettings : public core::QvSettings<GuestSettings> {
 public:
  std::vector<std::string> badSerialIdsArray;  // beside those that are always bad
  std::vector<std::string> badAndroidIdsArray;
  int32_t retryAutoLinkingDaysCount = 3;

  // Begins the text by which a guest proves that he is the one of last time. The server expects it.
  std::string validationDataPrefixAndroid = "GUEST";

  bool IsSerialBad(const std::string& serial) const;
  bool IsAndroidIdBad(const std::string& androidId) const;

  static void Describe(base::Description<GuestSettings>& type);
};

}  // namespace communication
