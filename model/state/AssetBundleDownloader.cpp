/*
 * Downloads asset bundles in two steps, first the manifest and then the bundles it names, and
 * reports the stages to analytics. OnProgress keeps the latest value for Progress() and as a key
 * in crash reports; success blanks that key, while a failure leaves it.
 */
#include "model/state/AssetBundleDownloader.h"

#include "base/Rounding.h"
#include "base/Text.h"
#include "content/download/CdnAssetFetcher.h"
#include "content/resources/AssetBundlesConfiguration.h"
#include "core/TaskChain.h"
#include "services/analytics/QvAnalytics.h"
#include "services/device/CrashlyticsWrapper.h"

namespace model {
namespace {

constexpr const char* ProgressKey = "Asset Bundle Progress";

void Track(const std::string& status) {
  services::QvAnalytics::Track(services::AnalyticsEvent(68).Add("status", status));
}

std::vector<std::string> KnownBundles() {
  std::vector<std::string> names;
  if (const auto& manifest = content::AssetBundlesConfiguration::I().Manifest())
    for (const content::CdnFileData& bundle : manifest->bundleData) names.push_back(bundle.assetName);
  return names;
}

}  // namespace

void AssetBundleDownloader::FetchAssetBundles() {
  progress = 0;
  Track("fetching_manifest");
  const auto onProgress = base::WhileAlive<float>(life, {this, &AssetBundleDownloader::OnProgress});
  fetchingTask = content::CdnAssetFetcher::FetchCdnManifest()->Then([onProgress]() -> std::shared_ptr<core::ITask<>> {
    // With everything embedded there is nothing more to fetch, and the chain still ends in
    // success.
    if (content::AssetBundlesConfiguration::I().isEverythingEmbedded) return core::Task<>::Finished();
    Track("fetching_bundles");
    // The names are read here, not earlier, because the manifest is fetched by the step before.
    // Without a manifest the list is empty.
    return content::CdnAssetFetcher::FetchAssets(KnownBundles(), onProgress);
  });
  fetchingTask->OnSuccess([] {
    Track("success");
    services::CrashlyticsWrapper::SetCustomKeyAndMetadata(ProgressKey, "");
  });
  fetchingTask->OnFail([] { Track("fail"); });
}

void AssetBundleDownloader::OnProgress(float value) {
  services::CrashlyticsWrapper::SetCustomKeyAndMetadata(ProgressKey, base::ToText(value));
  // A half goes to the even neighbour: 0.125 sends progress_12.
  Track("progress_" + std::to_string(base::ToNearestEven(value * 100)));
  progress = value;
}

}  // namespace model
