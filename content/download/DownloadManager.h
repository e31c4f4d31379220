#pragma once

#include <memory>

#include "base/Callback.h"
#include "content/download/DownloadedItem.h"
#include "core/Task.h"

namespace content {

class FileCache;
struct DownloadManagerSettings;

enum class DownloadPriority : int32_t { Low, High };

constexpr auto EnumNames(DownloadPriority) {
  return std::to_array<base::EnumName<DownloadPriority>>(
      {{DownloadPriority::Low, "Low"}, {DownloadPriority::High, "High"}});
}

struct DownloadParameters {
  DownloadPriority priority = DownloadPriority::High;
  int32_t retries = 3;          // attempts in all; 0 counts as 1
  std::string trackingGroupId;  // for the analytics of downloads that belong together

  // Without a group, one of its own.
  DownloadParameters(DownloadPriority priority, int32_t retries, std::string trackingGroupId = "");

  // Each shares one group.
  static const DownloadParameters& HighPriority();
  static const DownloadParameters& LowPriority();
};

struct DownloadProgress {
  int32_t tryNumber = 1;
  float progress = 0;    // from 0 to 1
  int64_t fileSize = 0;  // 0 where it is not known
  int64_t bytesDownloaded = 0;

  DownloadProgress() = default;
  // A progress below 0 is found out from the bytes.
  DownloadProgress(int32_t tryNumber, int64_t fileSize, int64_t bytesDownloaded, float progress);
};

using Downloaded = std::shared_ptr<DownloadedItem>;

// Fetches content from the network, and from the file cache what is there already.
//
//   DownloadManager::I()->Download("https://example.org/offer.png")
//       ->OnSuccess([](const Downloaded& item) { Show(item->LoadAsTexture()); })
//       .OnFail([] { ... });
//
// Requests for the same content are one download; each caller has a task of its own, whose cancellation leaves the
// others alone. Progress is reported on whatever thread downloads: wrap the handler in a core::ProgressMainThread.
// For the main thread.
class IDownloadManager {
 public:
  using DownloadTask = std::shared_ptr<core::IDisposableTask<Downloaded>>;
  using ProgressHandler = base::Callback<void(const DownloadProgress&)>;

  virtual ~IDownloadManager() = default;

  virtual int32_t RequestTimeoutMiliseconds() const = 0;
  virtual void SetRequestTimeoutMiliseconds(int32_t value) = 0;

  // Below 1 is refused. Downloads of low priority take at most half of the places.
  virtual int32_t MaxParallelDownloads() const = 0;
  virtual void SetMaxParallelDownloads(int32_t value) = 0;

  // Whether a download ends when all who asked for it have cancelled.
  virtual bool AbortCanceledDownloads() const = 0;
  virtual void SetAbortCanceledDownloads(bool value) = 0;

  virtual const std::shared_ptr<content::FileCache>& FileCache() const = 0;
  virtual void SetCountryCodeForTracking(const std::string& countryCode) = 0;

  virtual DownloadTask Download(const Url& url, const DownloadParameters& parameters,
                                ProgressHandler progressHandler = nullptr) = 0;
  DownloadTask Download(const Url& url, ProgressHandler progressHandler = nullptr) {
    return Download(url, DownloadParameters::HighPriority(), std::move(progressHandler));
  }
  virtual void StopAllDownloads() = 0;
};

// The game's download manager.
class DownloadManager {
 public:
  // Null before Init.
  static const std::shared_ptr<IDownloadManager>& I();

  // Makes the kind that the settings name, unless it is there, and configures it. A kept one keeps its cache; the
  // downloads of a replaced one go on.
  static void Init(std::shared_ptr<FileCache> fileCache, const DownloadManagerSettings& settings);
  static void Init(std::shared_ptr<FileCache> fileCache);  // with the settings of the game
  static void Init(std::shared_ptr<IDownloadManager> instance);

  static void ClearFileCache();

  // Ends all downloads and waits for their threads, before the platform's services go.
  static void Shutdown();
};

}  // namespace content
