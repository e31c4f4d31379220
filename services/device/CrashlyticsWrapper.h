#pragma once

#include <string>

namespace services {

// Notes about the game's state that come with every crash report.
struct CrashlyticsWrapper {
  static void SetCustomKey(const std::string& key, const std::string& value);
  static void SetCustomKeyAndMetadata(const std::string& key, const std::string& value);  // for both reporters
};

}  // namespace services
