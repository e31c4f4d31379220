#pragma once

#include <string>

#include "base/Describe.h"

namespace content {

enum class DownloadManagerImplementations : int32_t {
  Hostra,  // follows its downloads frame by frame
  Web,     // the others wait for them on threads
  Http,
};

struct DownloadManagerSettings {
  DownloadManagerImplementations implementation = DownloadManagerImplementations::Hostra;
  int32_t maxParallelDownloads = 2;
  int32_t requestTimeoutMilliseconds = 0;  // 0: that of the implementation
  bool abortCanceledDownloads = false;
  std::string countryCode;  // for analytics
  float cacheUpdateIntervalSeconds = 5;
};

}  // namespace content
