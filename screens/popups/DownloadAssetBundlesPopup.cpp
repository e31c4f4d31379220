#include "screens/popups/DownloadAssetBundlesPopup.h"

#include "base/Rounding.h"
#include "content/text/QvLocalization.h"
#include "core/QvTimer.h"
#include "model/state/UserStateModel.h"
#include "services/analytics/QvAnalytics.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

constexpr int32_t PopupEvent = 69;
constexpr float RefreshTime = 1;  // seconds
// Then the download has failed, and nobody could close the popup. The next login tries again.
constexpr int MaxRefreshesWithoutProgress = 15;

void Track(const std::string& status) {
  services::QvAnalytics::Track(services::AnalyticsEvent(PopupEvent).Add("status", status));
}

}  // namespace

void DownloadAssetBundlesPopup::Describe(base::Description<DownloadAssetBundlesPopup>& type) {
  using Self = DownloadAssetBundlesPopup;
  type.Name("DownloadAssetBundlesPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::progressLineGroup, &Self::progressLine, &Self::completedLabel>(type);
}

void DownloadAssetBundlesPopup::OnStartInRuntime() {
  TellmarBlurFullscreenPopup::OnStartInRuntime();
  Track("shown");
  timer = StartRepeatingTimer(RefreshTime, {this, &DownloadAssetBundlesPopup::UpdateProgress});
  UpdateProgress();
}

void DownloadAssetBundlesPopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  ShowProgress(0.64f);
}

void DownloadAssetBundlesPopup::OnClosingFinished() {
  TellmarBlurFullscreenPopup::OnClosingFinished();
  Track("closed");
}

void DownloadAssetBundlesPopup::UpdateProgress() {
  const auto& downloader = model::UserStateModel::Instance().AssetBundleDownloader();
  refreshesWithoutProgress = downloader.Progress() == shownProgress ? refreshesWithoutProgress + 1 : 0;
  ShowProgress(downloader.Progress());
  if (!downloader.AllAssetsDownloaded() && refreshesWithoutProgress < MaxRefreshesWithoutProgress) return;
  timer->Terminate();
  if (downloader.AllAssetsDownloaded()) Track("completed");
  Close();
}

void DownloadAssetBundlesPopup::ShowProgress(float progress) {
  shownProgress = progress;
  const auto percent = int32_t(base::ToNearestEven(progress * 100));
  progressLine->SetWidth(ui::Percents(float(percent)));
  completedLabel->SetText(content::QvLocalization::Get("download_asset_bundles_popup_completed", percent));
}

}  // namespace screens
