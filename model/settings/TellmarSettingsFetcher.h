#pragma once

#include <memory>

#include "content/download/DownloadedItem.h"
#include "core/QvDelegate.h"
#include "core/registry/GenericSingleton.h"

namespace platform {
class AssetBundle;
}

namespace model {

// Brings the bundle with the game's tuning: the one that ships with the game, or a newer one from the network where the
// settings name one. What lies in it is read by TellmarSettingsBase.
//
//   fetcher.OnSettingsFetched += {this, &Login::OnSettings};
//   fetcher.Fetch();
class TellmarSettingsFetcher : public core::GenericSingleton<TellmarSettingsFetcher> {
 public:
  static constexpr const char* SettingsBundleName = "settings_bundle";           // on the network
  static constexpr const char* SettingsBundleFile = "Settings/settings_bundle";  // shipped, and in the cache

  enum class Status : int32_t { NotStarted, Started, Failed, Complete };

  // With the address that was asked, or with a word that says why none was.
  core::QvDelegate<bool, const content::Url&> OnSettingsFetched{"OnSettingsFetched"};

  // Tries the network three times before it takes the shipped bundle, which is told as a failure. Once a bundle is
  // there it says so at once, also where another login asks.
  void Fetch();
  void UnloadMechanics();

  Status TellmarSettingsStatus() const { return status; }
  const std::shared_ptr<platform::AssetBundle>& SettingsBundle() const { return settingsBundle; }  // may be null

 private:
  void Download();
  void OnDownloaded(const std::shared_ptr<content::DownloadedItem>& item);
  void OnDownloadFailed();
  bool LoadEmbeddedSettings();
  void Complete(bool isSuccess, const content::Url& url);

  Status status = Status::NotStarted;
  int32_t tryCount = 0;
  content::Url settingsUrl;
  std::shared_ptr<platform::AssetBundle> settingsBundle;
  const std::shared_ptr<int> life = std::make_shared<int>();
};

}  // namespace model
