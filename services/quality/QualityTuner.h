#pragma once

#include <string>

namespace services {

// Has the game draw as it would on other devices, for developers.
struct QualityTuner {
  // From what the device can do to what is measured while that is being found out, and back. Says which it is now.
  static std::string SwitchMode();

  struct Debug {
    static std::string ListAllAvailableQualityConfigs();
    static std::string SwitchQualityConfig(const std::string& name);  // until the next start
    static void ClearAllQualityConfigsCache();                        // the next start asks the server first

    // Another server answers from the next start on.
    static void SetServerUrlOverride(const std::string& address);
    static void ClearServerUrlOverride();
  };
};

}  // namespace services
