#pragma once

#include <string>

namespace content {

// Tells the analytics which content could not be used.
struct AssetBundleTracker {
  static void FailedCdnManifestParsing(int32_t version, const std::string& error, const std::string& trackingGroupId);
  static void PatchingFailed(const std::string& assetName, int32_t version, const std::string& error,
                             const std::string& trackingGroupId);
};

}  // namespace content
