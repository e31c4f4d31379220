/*
 * Fits the download settings to the processors of the device and names the fields by which
 * settings are described.
 */
#include "content/download/DownloadManagerSettings.h"

#include <thread>

namespace content {

DownloadManagerSettingsClean::DownloadManagerSettingsClean() {
  constexpr int32_t FewestProcessors = 2;
  // The library may report 0 where the number is unknown; taking at least 2 keeps one download
  // possible.
  const int32_t processors = std::max(int32_t(std::thread::hardware_concurrency()), FewestProcessors);
  requestTimeoutMilliseconds = 5000;
  // Leaves one processor free: from the default of 2 downloads, 2 processors give 1, while 4 give
  // min(2, 3) = 2.
  maxParallelDownloads = std::min(maxParallelDownloads, processors - 1);
}

void Describe(base::Description<DownloadManagerSettings>& type) {
  type.Name("DownloadManagerSettings")
      .Field<&DownloadManagerSettings::implementation>("Implementation")
      .Field<&DownloadManagerSettings::maxParallelDownloads>("MaxParallelDownloads")
      .Field<&DownloadManagerSettings::requestTimeoutMilliseconds>("RequestTimeoutMilliseconds")
      .Field<&DownloadManagerSettings::abortCanceledDownloads>("AbortCanceledDownloads")
      .Field<&DownloadManagerSettings::countryCode>("CountryCode")
      .Field<&DownloadManagerSettings::cacheUpdateIntervalSeconds>("CacheUpdateIntervalSeconds");
}

void Describe(base::Description<DownloadManagerSettingsClean>& type) {
  type.Name("DownloadManagerSettingsClean").Base<DownloadManagerSettings>();
}

}  // namespace content
