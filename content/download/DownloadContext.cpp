/*
 * Lets several callers share one download. Each gets a read-only copy of the shared task, and a
 * count of copies decides when that task is cancelled. Progress goes to the handlers of all who
 * joined, in a list that the lock guards.
 */
#include "content/download/BaseDownloadManager.h"
#include "core/AppEvents.h"

namespace content {

IDownloadManager::DownloadTask DownloadContext::GetDisposableTask(IDownloadManager::ProgressHandler progressHandler,
                                                                  bool shouldAbort) {
  if (!task->IsInProgress()) return task;
  if (progressHandler) {
    const std::lock_guard guard(lock);
    progressHandlers.push_back(progressHandler);
  }
  // A copy without shouldAbort counts too, but its cancellation doesn't lower the count.
  ++numberOfLiveWrappers;

  auto wrapper = task->GetReadOnlyCopy();
  if (progressHandler || shouldAbort)
    wrapper->OnCancel([weak = weak_from_this(), progressHandler, shouldAbort] {
      const auto self = weak.lock();
      if (!self) return;
      {
        const std::lock_guard guard(self->lock);
        const auto found = std::find(self->progressHandlers.begin(), self->progressHandlers.end(), progressHandler);
        if (progressHandler && found != self->progressHandlers.end()) self->progressHandlers.erase(found);
      }
      // Waits for the next update, so that a caller who joins in between raises the count from 1
      // to 2 before this lowers it to 1.
      if (shouldAbort) core::AppEvents::InvokeOnNextUpdate([self] { self->Leave(); });
    });
  return wrapper;
}

void DownloadContext::Leave() {
  if (--numberOfLiveWrappers == 0) task->Cancel();
}

void DownloadContext::ReportProgress(int32_t ofTry, int64_t fileSize, int64_t bytesDownloaded, float progress) const {
  std::unique_lock guard(lock);
  const auto handlers = progressHandlers;
  guard.unlock();
  const DownloadProgress report(ofTry, fileSize, bytesDownloaded, progress);
  for (const auto& handler : handlers) handler(report);
}

}  // namespace content
