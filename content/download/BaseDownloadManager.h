#pragma once

#include <list>
#include <mutex>
#include <unordered_map>

#include "content/download/DownloadManager.h"
#include "core/QvLog.h"

namespace content {

// One download, shared by all who asked for it.
class DownloadContext : public std::enable_shared_from_this<DownloadContext> {
 public:
  using SharedTask = std::shared_ptr<core::Task<Downloaded>>;

  DownloadContext(Url url, DownloadParameters parameters)
      : url(std::move(url)), task(std::make_shared<core::Task<Downloaded>>()), parameters(std::move(parameters)) {}

  // A task for one caller. Its cancellation takes the handler away, and with `shouldAbort` it ends the download once
  // all other callers have cancelled too.
  IDownloadManager::DownloadTask GetDisposableTask(IDownloadManager::ProgressHandler progressHandler, bool shouldAbort);

  // From any thread. A progress below 0 is found out from the bytes.
  void ReportProgress(int32_t ofTry, int64_t fileSize, int64_t bytesDownloaded, float progress) const;

  bool IsCanceled() const { return task->IsCanceled(); }

  const Url url;
  const SharedTask task;
  DownloadParameters parameters;
  std::atomic<int32_t> tryNumber = 1;
  bool isActive = false;  // it takes one of the manager's places

 private:
  void Leave();

  int32_t numberOfLiveWrappers = 0;
  mutable std::mutex lock;  // guards the handlers
  std::vector<IDownloadManager::ProgressHandler> progressHandlers;
};

// What all download managers have in common: merged requests, two queues, and hits of the cache. How a download runs is
// up to the derived class.
class BaseDownloadManager : public IDownloadManager, public std::enable_shared_from_this<BaseDownloadManager> {
 public:
  int32_t RequestTimeoutMiliseconds() const override { return requestTimeoutMiliseconds; }
  void SetRequestTimeoutMiliseconds(int32_t value) override { requestTimeoutMiliseconds = value; }
  int32_t MaxParallelDownloads() const override { return maxParallelDownloads; }
  void SetMaxParallelDownloads(int32_t value) override;
  bool AbortCanceledDownloads() const override { return abortCanceledDownloads; }
  void SetAbortCanceledDownloads(bool value) override { abortCanceledDownloads = value; }
  const std::shared_ptr<content::FileCache>& FileCache() const override { return fileCache; }
  void SetCountryCodeForTracking(const std::string& countryCode) override;

  using IDownloadManager::Download;
  DownloadTask Download(const Url& url, const DownloadParameters& parameters,
                        ProgressHandler progressHandler = nullptr) override;
  void StopAllDownloads() override;

 protected:
  using Context = std::shared_ptr<DownloadContext>;

  BaseDownloadManager(std::string className, std::shared_ptr<content::FileCache> fileCache);

  // Begins a download, which ends its task and then calls FinishDownload on the main thread.
  virtual void StartDownload(const Context& context) = 0;
  virtual void MaxParallelDownloadsUpdated(int32_t /*value*/) {}

  void FinishDownload(const Context& context, std::optional<float> speedKbps);
  void TrackError(const DownloadContext& context, int64_t responseCode, const std::string& error) const;

  const core::QvLogger logger;
  const std::string tempPath;  // for files that are still coming
  const std::shared_ptr<content::FileCache> fileCache;

 private:
  DownloadTask JoinDownload(DownloadContext& context, const DownloadParameters& parameters, ProgressHandler handler);
  DownloadTask FindInCache(const Url& url, const ProgressHandler& handler) const;
  void StartDownloads();
  void StartFirst(std::list<Context>& queue, int32_t& active);
  std::list<Context>& QueueOf(DownloadPriority priority) {
    return priority == DownloadPriority::High ? highPriorityQueue : lowPriorityQueue;
  }

  std::unordered_map<std::string, Context> allRequests;  // queued and running, by Url::RequestKey
  std::list<Context> highPriorityQueue, lowPriorityQueue;
  int32_t activeHigh = 0, activeNormal = 0;
  int32_t maxParallelDownloads = 2;
  int32_t requestTimeoutMiliseconds = 0;
  bool abortCanceledDownloads = false;
};

}  // namespace content
