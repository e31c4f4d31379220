/*
 * Decides which downloads run and when. Download first tries to join a request in progress, then
 * the cache, and otherwise puts a new context in one of two queues. StartDownloads hands contexts
 * to the derived class as places become free, and the derived class reports back through
 * FinishDownload, which frees the place and starts the next one. The queues, the map of requests
 * and the two counters change together and have no lock here.
 */
#include "content/download/BaseDownloadManager.h"

#include "content/download/DownloadTracker.h"
#include "content/download/FileCache.h"
#include "platform/storage/Folders.h"

namespace content {

BaseDownloadManager::BaseDownloadManager(std::string className, std::shared_ptr<content::FileCache> fileCache)
    : logger(std::move(className)), tempPath(platform::Folders().temporaryCache), fileCache(std::move(fileCache)) {}

void BaseDownloadManager::SetCountryCodeForTracking(const std::string& countryCode) {
  DownloadTracker::SetCountryCode(countryCode);
}

void BaseDownloadManager::SetMaxParallelDownloads(int32_t value) {
  // A limit of 0 would leave the queues waiting forever.
  if (value < 1) return logger.FatalError("Max parallel download count cannot be < 1.");
  if (value == maxParallelDownloads) return;
  maxParallelDownloads = value;
  MaxParallelDownloadsUpdated(value);
  // A higher limit fills the new places at once. A lower one stops nothing: no new download starts
  // until enough have finished.
  StartDownloads();
}

IDownloadManager::DownloadTask BaseDownloadManager::Download(const Url& url, const DownloadParameters& parameters,
                                                             ProgressHandler progressHandler) {
  // Reported through the task, so callers handle errors in one place.
  if (!url) return core::Task<Downloaded>::Failed(base::ArgumentNullException("url"));

  const auto known = allRequests.find(url.RequestKey());
  // The key alone isn't enough: the whole url must match, and a task that has ended may still be
  // listed until FinishDownload removes it.
  if (known != allRequests.end() && known->second->url == url && known->second->task->IsInProgress())
    return JoinDownload(*known->second, parameters, std::move(progressHandler));
  if (const auto cached = FindInCache(url, progressHandler)) return cached;

  DownloadTracker::TrackDownloadAddedToQueue(url, parameters, logger.Tag());
  const auto context = std::make_shared<DownloadContext>(url, parameters);
  allRequests[url.RequestKey()] = context;
  QueueOf(parameters.priority).push_back(context);
  StartDownloads();
  return context->GetDisposableTask(std::move(progressHandler), abortCanceledDownloads);
}

IDownloadManager::DownloadTask BaseDownloadManager::JoinDownload(DownloadContext& context,
                                                                 const DownloadParameters& parameters,
                                                                 ProgressHandler handler) {
  // Found only while it waits. A running download keeps its parameters, since FinishDownload picks
  // the counter to lower by their priority.
  const auto waiting = std::find(lowPriorityQueue.begin(), lowPriorityQueue.end(), context.shared_from_this());
  if (waiting != lowPriorityQueue.end() && parameters.priority == DownloadPriority::High) {
    highPriorityQueue.splice(highPriorityQueue.end(), lowPriorityQueue, waiting);
    context.parameters = parameters;
    DownloadTracker::TrackDownloadUpdatedInQueue(context.url, parameters, logger.Tag());
    // High priority may have room where low had none: with 4 places and 2 low downloads running,
    // low is full but high can still take 2.
    StartDownloads();
  }
  return context.GetDisposableTask(std::move(handler), abortCanceledDownloads);
}

IDownloadManager::DownloadTask BaseDownloadManager::FindInCache(const Url& url, const ProgressHandler& handler) const {
  // An empty key means the file isn't kept in the cache. Null stands for a miss, and any other
  // version is a miss too, even a newer one.
  if (url.cacheKey.empty()) return nullptr;
  const auto descriptor = fileCache->GetDescriptor(url.cacheKey);
  if (!descriptor || descriptor->version != url.version) return nullptr;

  auto item = std::make_shared<DownloadedItem>(url);
  item->path = descriptor->AbsolutePath();
  std::error_code error;
  item->size = int64_t(std::filesystem::file_size(item->path, error));
  if (error) {  // somebody emptied the folder
    fileCache->Delete(url.cacheKey);
    return nullptr;
  }
  // Runs before the caller has received its task.
  if (handler) handler(DownloadProgress(1, item->size, item->size, 1));
  return core::Task<Downloaded>::Finished(std::move(item));
}

void BaseDownloadManager::StartFirst(std::list<Context>& queue, int32_t& active) {
  ++active;
  // A copy, because pop_front destroys the element the reference would point to.
  const Context context = queue.front();
  queue.pop_front();
  // The place is counted and marked before StartDownload, so a download that ends at once gives it
  // back correctly.
  context->isActive = true;
  DownloadTracker::TrackDownloadStarted(context->url, context->parameters, logger.Tag());
  StartDownload(context);
}

void BaseDownloadManager::StartDownloads() {
  while (maxParallelDownloads - activeHigh - activeNormal >= 1 && !highPriorityQueue.empty())
    StartFirst(highPriorityQueue, activeHigh);

  // Low priority gets at most half of the places. With 4 places and 3 high downloads that is
  // min(2, 1) = 1, less those already running. A single place needs its own case, as 1 / 2 = 0
  // would keep low downloads from ever starting.
  const auto freeForLow = [this] {
    if (maxParallelDownloads == 1) return 1 - activeHigh - activeNormal;
    return std::min(maxParallelDownloads / 2, maxParallelDownloads - activeHigh) - activeNormal;
  };
  while (freeForLow() >= 1 && !lowPriorityQueue.empty()) StartFirst(lowPriorityQueue, activeNormal);
}

void BaseDownloadManager::FinishDownload(const Context& context, std::optional<float> speedKbps) {
  const DownloadPriority priority = context->parameters.priority;
  // It may still be queued if it ended before it was started.
  QueueOf(priority).remove(context);
  // The exchange gives the place back once. After StopAllDownloads the flag is already false, so a
  // late finish can't push a counter below 0.
  if (std::exchange(context->isActive, false)) --(priority == DownloadPriority::High ? activeHigh : activeNormal);

  const auto known = allRequests.find(context->url.RequestKey());
  // A newer request may have taken over the key, and its entry must stay.
  if (known != allRequests.end() && known->second == context) allRequests.erase(known);

  if (!context->task->IsSuccessful()) speedKbps.reset();
  DownloadTracker::TrackDownloadFinished(context->url, context->parameters, context->task->State(), speedKbps,
                                         context->tryNumber, logger.Tag());
  StartDownloads();
}

void BaseDownloadManager::TrackError(const DownloadContext& context, int64_t responseCode,
                                     const std::string& error) const {
  DownloadTracker::TrackDownloadError(context.url, context.parameters, responseCode, error, context.tryNumber,
                                      logger.Tag());
}

void BaseDownloadManager::StopAllDownloads() {
  // Everything is emptied before the first Cancel, whose callbacks may come back into this object.
  // Walking a local copy keeps the loop valid if they change the map.
  const auto stopped = std::exchange(allRequests, {});
  highPriorityQueue.clear();
  lowPriorityQueue.clear();
  activeHigh = activeNormal = 0;
  for (const auto& [key, context] : stopped) {
    // Cleared before Cancel, or FinishDownload would take the zeroed counter to -1 and let one
    // download too many run.
    context->isActive = false;
    context->task->Cancel();
  }
}

}  // namespace content
