#pragma once

#include <string>

#include "core/settings/SettingsKeeper.h"

namespace content {

enum class DownloadManagerImplementations : int32_t {
  Hostra,  // follows its downloads frame by frame
  Web,     // the others wait for them on threads
  Http,
};

struct DownloadManagerSettings : core::QvSettings<DownloadManagerSettings> {
  DownloadManagerImplementations implementation = DownloadManagerImplementations::Hostra;
  int32_t maxParallelDownloads = 2;
  int32_t requestTimeoutMilliseconds = 0;  // 0: that of the implementation
  bool abortCanceledDownloads = false;
  std::string countryCode;  // for analytics
  float cacheUpdateIntervalSeconds = 5;
};

// The game's: devices with few processors download less at once, and no server may be silent for long, as the login
// waits for some downloads.
struct DownloadManagerSettingsClean : DownloadManagerSettings {
  DownloadManagerSettingsClean();
};

void Describe(base::Description<DownloadManagerSettings>& type);
void Describe(base::Description<DownloadManagerSettingsClean>& type);

}  // namespace content
