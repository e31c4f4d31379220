#include "model/settings/TellmarSettingsFetcher.h"

#include "base/Checked.h"
#include "communication/settings/LocationSettings.h"
#include "communication/settings/VersionSettings.h"
#include "content/download/CdnAssetFetcher.h"
#include "content/download/FileCache.h"
#include "content/resources/QvResources.h"
#include "content/resources/ResourceResolver.h"
#include "core/QvLog.h"
#include "platform/storage/AssetBundle.h"
#include "platform/storage/Folders.h"
#include "services/analytics/QvAnalytics.h"

namespace model {
namespace {

constexpr int32_t MaxTries = 3;
constexpr int32_t DownloadStartedEvent = 6009;

const core::QvLogger logger("TellmarSettings");

content::Url MakeUrl() {
  const int32_t version = base::Deref(communication::VersionSettingsClean::I()).tellmarSettingsVersion;
  const std::string address = base::Deref(communication::LocationSettingsClean::I()).cdnAddressForTellmarSettings +
                              std::to_string(version) + "/" + content::CdnAssetFetcher::PlatformName + "/" +
                              TellmarSettingsFetcher::SettingsBundleName + ".gzip";
  return content::Url::CreateVersioned(address, version, TellmarSettingsFetcher::SettingsBundleFile, {},
                                       content::CompressionMethod::Zip);  // whatever its name says
}

}  // namespace

void TellmarSettingsFetcher::Fetch() {
  if (status == Status::Started) return;
  if (status == Status::Complete) return OnSettingsFetched.Dispatch(true, "complete_already");

  status = Status::Started;
  if (base::Deref(communication::VersionSettingsClean::I()).UseEmbeddedTellmarSettings())
    return Complete(LoadEmbeddedSettings(), "embedded");
  Download();
}

void TellmarSettingsFetcher::Download() {
  settingsUrl = MakeUrl();
  services::QvAnalytics::Track(
      services::AnalyticsEvent(DownloadStartedEvent).Add("settings_url", settingsUrl.absoluteUrl));
  const auto task = content::DownloadManager::I()->Download(
      settingsUrl, content::DownloadParameters(content::DownloadPriority::High, 1));  // we count the tries ourselves
  task->OnSuccess(base::WhileAlive<const content::Downloaded&>(
      life, [this](const content::Downloaded& item) { OnDownloaded(item); }));
  task->OnFailOrCancel(base::WhileAlive<>(life, [this] { OnDownloadFailed(); }));
}

void TellmarSettingsFetcher::OnDownloaded(const content::Downloaded& item) {
  try {
    settingsBundle = item->LoadAsBundle();
  } catch (...) {
    logger.Error("What came from " + settingsUrl.absoluteUrl + " is no bundle", base::Exception::Current());
    content::DownloadManager::I()->FileCache()->Delete(SettingsBundleFile);
    return OnDownloadFailed();
  }
  Complete(true, settingsUrl);
}

void TellmarSettingsFetcher::OnDownloadFailed() {
  if (++tryCount < MaxTries) return Download();
  LoadEmbeddedSettings();
  Complete(false, settingsUrl);
}

bool TellmarSettingsFetcher::LoadEmbeddedSettings() {
  const auto shipped = content::QvResources::GetResolver<content::StreamingAssetResolver>();
  if (!shipped || !shipped->IsAvailable(SettingsBundleFile)) {
    logger.Error("The game has no settings of its own");
    return false;
  }
  settingsBundle = std::make_shared<platform::AssetBundle>(platform::Folders().streamingAssets / SettingsBundleFile,
                                                           platform::Readers());
  return true;
}

void TellmarSettingsFetcher::Complete(bool isSuccess, const content::Url& url) {
  status = Status::Complete;
  OnSettingsFetched.Dispatch(isSuccess, url);
}

void TellmarSettingsFetcher::UnloadMechanics() {
  settingsBundle = nullptr;
  status = Status::NotStarted;
  tryCount = 0;
}

}  // namespace model
