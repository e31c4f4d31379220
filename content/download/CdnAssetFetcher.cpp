/*
 * Brings asset files from the CDN into the file cache, by patch where the manifest offers one.
 * FetchCdnManifest comes first, since FetchAssets looks each name up in the installed manifest to
 * learn its address, checksum and patches. A file with a fitting patch is patched on a background
 * thread and falls back to the whole download if that fails; others have their cached copy checked
 * before the download manager is asked. Progress of all files runs together in one shared total.
 */
#include "content/download/CdnAssetFetcher.h"

#include "content/download/DownloadThreads.h"
#include "content/download/FileCache.h"
#include "content/download/Unpacking.h"
#include "content/resources/AssetBundleResolver.h"
#include "content/resources/AssetBundleSettings.h"
#include "content/resources/AssetBundleTracker.h"
#include "content/resources/AssetBundlesConfiguration.h"
#include "content/resources/QvResources.h"
#include "core/ProgressMainThread.h"
#include "core/QvLog.h"
#include "core/helpers/StringExtensions.h"
#include "core/json/JsonMapper.h"
#include "platform/device/Guid.h"
#include "platform/packing/Delta.h"
#include "platform/storage/Folders.h"

namespace content {
namespace {

const std::string ManifestKey = "CdnManifest";

using FileTask = std::shared_ptr<core::ITask<Downloaded>>;
using FileProgress = core::ProgressMainThread<DownloadProgress>;

FileCache& Cache() { return *DownloadManager::I()->FileCache(); }
int32_t ActiveVersion() { return AssetBundlesConfiguration::I().ActiveVersion(); }

// The configured address must end with a slash. For version 12 it is followed by
// "AssetBundles/12/", the platform's name and a slash.
std::string VersionAddress() {
  return AssetBundleSettings::I().cdnAddress + "AssetBundles/" + std::to_string(ActiveVersion()) + "/" +
         CdnAssetFetcher::PlatformName + "/";
}

CompressionMethod MethodOf(bool isCompressed) {
  return isCompressed ? CompressionMethod::GZip : CompressionMethod::None;
}

void InstallManifest(const Downloaded& file, const std::string& trackingGroupId) {
  try {
    const auto& data = *file->Data();
    const std::string_view text(reinterpret_cast<const char*>(data.data()), data.size());
    // A blank answer counts as a failure, so it is retried like a broken one.
    if (core::IsNullOrWhiteSpace(text)) throw base::FormatException("The manifest is empty");
    auto manifest = std::make_shared<CdnManifest>(core::JsonMapper::ToObject<CdnManifest>(text));
    AssetBundlesConfiguration::I().SetManifest(manifest);
    // The resolver is optional. If there is one, it learns the new paths after the manifest is in
    // place.
    if (const auto resolver = QvResources::GetResolver<AssetBundleResolver>())
      resolver->MergeAssetListFromCdn(manifest->assetBundlePaths);
  } catch (const base::Exception& error) {
    Cache().Delete(ManifestKey);  // or every later attempt would read it again
    AssetBundleTracker::FailedCdnManifestParsing(ActiveVersion(), error.Message(), trackingGroupId);
    // Passed on so that the chain in TryManifest fails and tries again.
    throw;
  }
}

// Makes one attempt and, on failure, schedules the next with one retry less. Counting here instead
// of in the download manager lets a manifest that can't be parsed use up an attempt too. With 3
// there are up to three attempts; 1 or less still makes one. All attempts share the task and the
// tracking group.
void TryManifest(const std::shared_ptr<core::Task<>>& task, const std::string& trackingGroupId, int32_t retries) {
  const Url url = Url::CreateVersioned(VersionAddress() + "manifest.json", ActiveVersion(), ManifestKey);
  DownloadManager::I()
      ->Download(url, {DownloadPriority::High, 1, trackingGroupId})
      ->Then([trackingGroupId](const Downloaded& file) { InstallManifest(file, trackingGroupId); })
      ->OnSuccess([task] { task->Finish(); })
      .OnCancel([task] { task->Cancel(); })
      .OnFail([task, trackingGroupId, retries](core::ITask<Downloaded>& failed) {
        if (retries <= 1) return task->Fail(failed.Exception());
        // The next attempt waits for the next update, so failures that come at once don't nest
        // calls.
        core::AppEvents::InvokeOnNextUpdate([=] { TryManifest(task, trackingGroupId, retries - 1); });
      });
}

// One file of the manifest, as it is fetched. A new login may bring another manifest meanwhile.
struct FetchingContext {
  std::shared_ptr<const CdnFileData> fileData;  // null where the manifest doesn't have it
  Url url;
  std::string trackingGroupId;
  std::optional<FileProgress> progress;

  // Needs an installed manifest, which is used without a check. An empty group gets a new id for
  // this file alone.
  FetchingContext(const std::string& name, std::string group, std::optional<FileProgress> progress)
      : trackingGroupId(group.empty() ? platform::NewGuid() : std::move(group)), progress(std::move(progress)) {
    const auto manifest = AssetBundlesConfiguration::I().Manifest();
    // A name without a slash is tried as a bundle first and then as a raw file, so a bundle wins
    // if both exist. "shop" gets the cache key "Bundles/shop" as a bundle and "shop" as a raw
    // file, which keeps the two apart in the cache.
    if (name.find('/') == name.npos) SetFile(manifest, manifest->bundleData, name, "Bundles/", "Bundles/" + name);
    if (!fileData) SetFile(manifest, manifest->rawData, name, "Raw/", name);
  }

  IDownloadManager::ProgressHandler Handler() const {
    if (!progress) return nullptr;
    // The handler has its own copy of the progress and can outlive this context.
    return [progress = *progress](const DownloadProgress& value) { progress.Report(value); };
  }

 private:
  void SetFile(const std::shared_ptr<const CdnManifest>& manifest, const std::vector<CdnFileData>& files,
               const std::string& name, const char* folder, std::string key) {
    const auto found =
        std::find_if(files.begin(), files.end(), [&](const CdnFileData& each) { return each.assetName == name; });
    if (found == files.end()) return;
    // Points at the entry but shares ownership of the whole manifest, so the entry stays valid
    // after another manifest is installed.
    fileData = {manifest, &*found};
    url = Url::CreateVersioned(VersionAddress() + folder + name, ActiveVersion(), std::move(key), found->crc,
                               MethodOf(found->isCompressed));
  }
};
using Context = std::shared_ptr<const FetchingContext>;

DownloadParameters Parameters(const FetchingContext& context) {
  return {DownloadPriority::High, AssetBundleSettings::I().downloadRetries, context.trackingGroupId};
}

FileTask DownloadWhole(const Context& context) {
  return DownloadManager::I()->Download(context->url, Parameters(*context), context->Handler());
}

// On a thread of its own, like the patching below: large bundles would hold up the frames.
std::shared_ptr<core::ITask<>> DropDamagedFile(const Context& context) {
  auto task = std::make_shared<core::Task<>>();
  // The key and the cache are captured by value, so the job doesn't depend on the context or on
  // which manager is current later.
  DownloadThreads::Run([task, key = context->url.cacheKey, cache = DownloadManager::I()->FileCache()] {
    const auto cached = cache->GetDescriptor(key);
    try {
      // A checksum of 0 is unknown and can't be compared, so such a file stays. Deleting a damaged
      // one makes the following download miss the cache and fetch it again.
      if (cached && cached->crc != 0 && ChecksumOfFile(cached->AbsolutePath()) != cached->crc) cache->Delete(key);
    } catch (const base::IOException&) {
      cache->Delete(key);  // it can't be read at all
    }
    // Finished whether the file was kept or deleted, as the download comes next in both cases.
    task->Finish();
  });
  return task;
}

FileTask ProcessPatch(const Downloaded& patch, const Context& context) {
  auto task = std::make_shared<core::Task<Downloaded>>();
  DownloadThreads::Run([task, patch, context, cache = DownloadManager::I()->FileCache()] {
    try {
      // The checksum was set along with the url in SetFile, so it is there for each file found in
      // the manifest.
      ApplyPatch(*cache, context->url.cacheKey, *patch->Data(), context->url.version, *context->url.crc);
      task->Finish(patch);
    } catch (...) {
      // Handed to the task instead of leaving the thread, so that the fallback to the whole file
      // can run.
      task->Fail(base::Exception::Current());
    }
  });
  task->OnFail([context](core::ITask<Downloaded>& failed) {
    AssetBundleTracker::PatchingFailed(context->fileData->assetName, context->url.version,
                                       failed.Exception()->Message(), context->trackingGroupId);
    core::QvLog::FatalError("Patching failed", *failed.Exception(), "CdnAssetFetcher");
  });
  return task;
}

FileTask DownloadAndTryToPatch(const Context& context, const PatchDefinition& patch) {
  if (patch.patchType == PatchType::Copy) {
    // The content is the same in both versions, so raising the number is enough. The download that
    // follows then finds the wanted version in the cache and reports its progress from there.
    Cache().UpdateVersion(context->url.cacheKey, context->url.version);
    return DownloadWhole(context);
  }
  // From version 3 to version 5 the bundle's address gets "-3-5.patch" at its end. The patch has
  // no cache key, as it is of no use once applied.
  const Url url = Url::Create(context->url.absoluteUrl + "-" + std::to_string(patch.version) + "-" +
                                  std::to_string(context->url.version) + ".patch",
                              "", {}, MethodOf(patch.patchType == PatchType::Compressed), CacheStrategy::DontCache);
  return DownloadManager::I()
      ->Download(url, Parameters(*context), context->Handler())
      ->Then([context](const Downloaded& item) { return ProcessPatch(item, context); })
      ->Fallback([context] { return DownloadWhole(context); });
}

// The last one in the manifest's order that starts from the version in the cache.
const PatchDefinition* FindPatch(const FetchingContext& context) {
  const auto cached = Cache().GetDescriptor(context.url.cacheKey);
  // Null means there is nothing to patch: no file in the cache, one that is up to date, or no
  // patches offered.
  if (!cached || cached->version == context.url.version || !context.fileData->availablePatchVersions) return nullptr;
  const PatchDefinition* found = nullptr;
  for (const PatchDefinition& patch : *context.fileData->availablePatchVersions)
    if (patch.version == cached->version) found = &patch;
  // The pointer leads into the manifest and is valid as long as the context holds it.
  return found;
}

// Adds up the progress of all files.
class TotalProgress {
 public:
  TotalProgress(CdnAssetFetcher::Progress handler, size_t count)
      : state(std::make_shared<State>(std::move(handler), std::vector<float>(count))) {}

  void Complete() const {
    // The exchange makes sure that the final 1 is reported once and marks the total as closed for
    // reports still on their way.
    if (!std::exchange(state->isComplete, true) && state->handler) state->handler(1);
  }

  std::optional<FileProgress> OfFile(size_t id) const {
    // Without a listener no progress object is made at all.
    if (!state->handler) return std::nullopt;
    return FileProgress([state = state, id](const DownloadProgress& progress) {
      if (state->isComplete) return;
      state->files[id] = progress.progress;
      float sum = 0;
      for (const float each : state->files) sum += each;
      // Each file weighs the same whatever its size: four files at 1, 0.5, 0 and 0 give 0.375. The
      // division is never by 0, as this belongs to one of the files.
      state->handler(sum / float(state->files.size()));
    });
  }

 private:
  struct State {
    State(CdnAssetFetcher::Progress handler, std::vector<float> files)
        : handler(std::move(handler)), files(std::move(files)) {}
    const CdnAssetFetcher::Progress handler;
    std::vector<float> files;
    bool isComplete = false;  // what was reported earlier may still come
  };
  // Shared by all copies, including those inside the handlers, so they add to the same sum.
  std::shared_ptr<State> state;
};

}  // namespace

std::shared_ptr<core::ITask<>> CdnAssetFetcher::FetchCdnManifest(const std::string& trackingGroupId, int32_t retries) {
  // A game that carries all its assets needs no manifest, so this succeeds without a request.
  if (AssetBundlesConfiguration::I().isEverythingEmbedded) return core::Task<>::Finished();
  auto task = std::make_shared<core::Task<>>();
  TryManifest(task, trackingGroupId.empty() ? platform::NewGuid() : trackingGroupId,
              retries == RetriesOfSettings ? AssetBundleSettings::I().downloadRetries : retries);
  return task;
}

// Names the manifest doesn't have are skipped without an error. The result can therefore be
// shorter than assetNames, and its positions needn't match.
std::shared_ptr<core::ITask<std::vector<Downloaded>>> CdnAssetFetcher::FetchAssets(
    const std::vector<std::string>& assetNames, Progress progressHandler, const std::string& trackingGroupId) {
  if (AssetBundlesConfiguration::I().isEverythingEmbedded) {
    if (progressHandler) progressHandler(1);
    return core::Task<std::vector<Downloaded>>::Finished({});
  }
  const TotalProgress total(std::move(progressHandler), assetNames.size());
  std::vector<FileTask> tasks;
  for (size_t id = 0; id < assetNames.size(); ++id) {
    const auto context = std::make_shared<const FetchingContext>(assetNames[id], trackingGroupId, total.OfFile(id));
    if (!context->fileData) {
      // A skipped file counts as done, or its share would be missing from the total while the
      // others load.
      if (context->progress) context->progress->Report(DownloadProgress(1, 0, 0, 1));
      continue;
    }
    const PatchDefinition* patch = FindPatch(*context);
    // The patched way needs no check beforehand: damage in the old file shows up in the checksum
    // of the result.
    tasks.push_back(patch ? DownloadAndTryToPatch(context, *patch)
                          : DropDamagedFile(context)->Then([context] { return DownloadWhole(context); }));
  }
  // The final 1 is reported only if all files succeeded.
  return core::Tasks::WhenAll(tasks)->Then([total](const std::vector<Downloaded>&) { total.Complete(); });
}

// Builds the new file beside the old one and swaps it in after its checksum has been confirmed.
// Until then the cache entry is untouched, so a failure at any earlier step leaves the old version
// in place. Throws if the key isn't cached or the result doesn't match.
void ApplyPatch(FileCache& cache, const std::string& key, std::span<const std::byte> patch, int32_t version,
                uint32_t crc) {
  const auto old = cache.GetDescriptor(key);
  if (!old) throw base::KeyNotFoundException("Nothing to patch for " + key);
  const TemporaryFile patched(platform::Folders().temporaryCache);
  {
    // The block closes both files, so that all bytes are written before the checksum is read and
    // nothing holds the file open when it is moved.
    const platform::File source(old->AbsolutePath(), platform::File::Mode::Read);
    platform::File target(patched.path, platform::File::Mode::Write);
    platform::ApplyDelta(source, patch, target);
  }
  if (ChecksumOfFile(patched.path) != crc) throw base::FormatException("Invalid CRC for " + key + " patch.");
  cache.MoveToCache(patched.path, key, version, crc);
}

}  // namespace content
