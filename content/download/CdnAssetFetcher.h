#pragma once

#include <span>

#include "content/download/DownloadManager.h"

namespace content {

// Brings the files of the active version of the content into the file cache: by a patch of the version that is there,
// or whole. For the main thread.
//
//   CdnAssetFetcher::FetchCdnManifest()->OnSuccess([] { CdnAssetFetcher::FetchAssets(names, showProgress); });
class CdnAssetFetcher {
 public:
  using Progress = base::Callback<void(float fraction)>;  // on the main thread
  static constexpr int32_t RetriesOfSettings = -10;

  // Succeeds once AssetBundlesConfiguration has the manifest. `retries` counts the attempts.
  static std::shared_ptr<core::ITask<>> FetchCdnManifest(const std::string& trackingGroupId = "",
                                                         int32_t retries = RetriesOfSettings);

  // Names that the manifest doesn't have are left out. Brings what was downloaded, in the order in which it came.
  static std::shared_ptr<core::ITask<std::vector<Downloaded>>> FetchAssets(const std::vector<std::string>& assetNames,
                                                                           Progress progressHandler = nullptr,
                                                                           const std::string& trackingGroupId = "");

  static constexpr const char* PlatformName = "StandaloneLinux64";
};

// Turns the cached file of `key` into its next version and checks that; the old one stays where this throws. From any
// thread.
void ApplyPatch(FileCache& cache, const std::string& key, std::span<const std::byte> patch, int32_t version,
                uint32_t crc);

}  // namespace content
