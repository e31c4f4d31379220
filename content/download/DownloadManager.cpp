/*
 * Holds the game's current download manager and configures it from the settings. A manager of
 * another kind takes its place when the settings name one, while the replaced one stays known
 * through a weak pointer. Shutdown can thus stop the downloads of both, wait for their threads and
 * then let the managers go.
 */
#include "content/download/DownloadManager.h"

#include <typeinfo>

#include "content/download/DownloadManagerSettings.h"
#include "content/download/DownloadThreads.h"
#include "content/download/FileCache.h"
#include "content/download/HostraDownloadManager.h"
#include "content/download/StreamingDownloadManager.h"
#include "core/helpers/StringExtensions.h"
#include "platform/device/Guid.h"

namespace content {
namespace {

struct Managers {
  std::shared_ptr<IDownloadManager> current;
  std::vector<std::weak_ptr<IDownloadManager>> replaced;  // their downloads may still run
};

Managers& All() {
  // Never destroyed, so it can still be used while other statics are.
  static auto& managers = *new Managers;
  return managers;
}

template <class Manager>
void Use(std::shared_ptr<FileCache> fileCache) {
  // With no manager yet, the cast gives null and one is made.
  if (dynamic_cast<Manager*>(All().current.get())) return;
  DownloadManager::Init(std::make_shared<Manager>(std::move(fileCache)));
}

}  // namespace

DownloadParameters::DownloadParameters(DownloadPriority priority, int32_t retries, std::string trackingGroupId)
    : priority(priority),
      retries(retries),
      trackingGroupId(trackingGroupId.empty() ? platform::NewGuid() : std::move(trackingGroupId)) {}

const DownloadParameters& DownloadParameters::HighPriority() {
  // Made once, so the group id created here is the same for all who use these parameters.
  static const DownloadParameters parameters(DownloadPriority::High, 3);
  return parameters;
}

const DownloadParameters& DownloadParameters::LowPriority() {
  static const DownloadParameters parameters(DownloadPriority::Low, 3);
  return parameters;
}

DownloadProgress::DownloadProgress(int32_t tryNumber, int64_t fileSize, int64_t bytesDownloaded, float progress)
    : tryNumber(tryNumber), progress(progress), fileSize(fileSize), bytesDownloaded(bytesDownloaded) {
  // Written as a negation so that NaN takes this path as well. With a progress of -1, 50 of 200
  // bytes give 0.25; an unknown size gives 0 instead of a division by zero.
  if (!(progress >= 0)) this->progress = fileSize > 0 ? float(double(bytesDownloaded) / double(fileSize)) : 0;
}

const std::shared_ptr<IDownloadManager>& DownloadManager::I() { return All().current; }

void DownloadManager::Init(std::shared_ptr<IDownloadManager> instance) {
  if (All().current) All().replaced.push_back(All().current);
  All().current = std::move(instance);
}

void DownloadManager::Init(std::shared_ptr<FileCache> fileCache, const DownloadManagerSettings& settings) {
  switch (settings.implementation) {
    case DownloadManagerImplementations::Hostra: Use<HostraDownloadManager>(fileCache); break;
    case DownloadManagerImplementations::Web: Use<WebDownloadManager>(fileCache); break;
    case DownloadManagerImplementations::Http: Use<HttpDownloadManager>(fileCache); break;
    // Thrown before anything is changed, so the present manager stays as it was.
    default: throw base::ArgumentOutOfRangeException("Implementation");
  }
  fileCache->SetUpdateIntervalSeconds(settings.cacheUpdateIntervalSeconds);
  I()->SetMaxParallelDownloads(settings.maxParallelDownloads);
  I()->SetRequestTimeoutMiliseconds(settings.requestTimeoutMilliseconds);
  I()->SetAbortCanceledDownloads(settings.abortCanceledDownloads);
  // A blank code leaves the one that was set before.
  if (!core::IsNullOrWhiteSpace(settings.countryCode)) I()->SetCountryCodeForTracking(settings.countryCode);
}

void DownloadManager::Init(std::shared_ptr<FileCache> fileCache) {
  Init(std::move(fileCache), DownloadManagerSettings::I());
}

void DownloadManager::ClearFileCache() {
  if (I()) I()->FileCache()->Clear();
}

void DownloadManager::Shutdown() {
  // The stops come before the wait, which would otherwise last until the downloads end by
  // themselves.
  if (I()) I()->StopAllDownloads();
  for (const auto& each : All().replaced)
    if (const auto manager = each.lock()) manager->StopAllDownloads();
  DownloadThreads::WaitForAll();
  All() = {};
}

}  // namespace content
