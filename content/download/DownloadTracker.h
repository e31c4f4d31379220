#pragma once

#include <optional>
#include <string>

#include "content/download/DownloadManager.h"

namespace content {

// Tells the analytics how downloads go. From any thread; `implementation` is the name of the manager's class.
class DownloadTracker {
 public:
  static void SetCountryCode(const std::string& countryCode);  // on the main thread; "XX" at first

  static void TrackDownloadAddedToQueue(const Url& url, const DownloadParameters& parameters,
                                        const std::string& implementation);
  static void TrackDownloadUpdatedInQueue(const Url& url, const DownloadParameters& parameters,
                                          const std::string& implementation);
  static void TrackDownloadStarted(const Url& url, const DownloadParameters& parameters,
                                   const std::string& implementation);
  static void TrackDownloadFinished(const Url& url, const DownloadParameters& parameters, core::TaskState state,
                                    std::optional<float> speedKbps, int32_t tryNumber,
                                    const std::string& implementation);
  static void TrackDownloadError(const Url& url, const DownloadParameters& parameters, int64_t responseCode,
                                 const std::string& error, int32_t tryNumber, const std::string& implementation);
};

}  // namespace content
