/*
 * Sends an event to the analytics when a manifest or a patch could not be used, each with the
 * content version and the tracking group.
 */
#include "content/resources/AssetBundleTracker.h"

#include "content/AnalyticsOutlet.h"

namespace content {
namespace {

constexpr int32_t ManifestEvent = 518, PatchEvent = 519;

}  // namespace

void AssetBundleTracker::FailedCdnManifestParsing(int32_t version, const std::string& error,
                                                  const std::string& trackingGroupId) {
  // Only the first line of the error is sent, so further lines of a longer message are lost.
  AnalyticsOutlet::TrackWithBuild(ManifestEvent, {{"error", AnalyticsOutlet::FirstLine(error)}},
                                  {{"bundleVersion", version}, {"trackingGroupId", trackingGroupId}});
}

void AssetBundleTracker::PatchingFailed(const std::string& assetName, int32_t version, const std::string& error,
                                        const std::string& trackingGroupId) {
  // Names the asset too, which the manifest event has no need of.
  AnalyticsOutlet::TrackWithBuild(PatchEvent, {{"assetName", assetName}, {"error", AnalyticsOutlet::FirstLine(error)}},
                                  {{"bundleVersion", version}, {"trackingGroupId", trackingGroupId}});
}

}  // namespace content
