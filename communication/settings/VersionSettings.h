#pragma once

#include <string>

#include "core/QvDelegate.h"
#include "core/settings/SettingsKeeper.h"

namespace communication {

// Which versions of the game and its content are current.
class VersionSettings : public core::QvSettings<VersionSettings> {
 public:
  virtual ~VersionSettings() = default;

  // These three raise OnVersionChanged when they change.
  int32_t ApplicationVersion() const { return applicationVersion; }  // of this build
  void SetApplicationVersion(int32_t value) { Set(applicationVersion, value); }
  int32_t AssetBundlesVersion() const { return assetBundlesVersion; }
  void SetAssetBundlesVersion(int32_t value) { Set(assetBundlesVersion, value); }
  int32_t Localization() const { return localization; }
  void SetLocalization(int32_t value) { Set(localization, value); }

  int32_t latest = 0;   // older builds are told that there is a newer one
  int32_t minimal = 0;  // older builds may not play

  static core::QvDelegate<>& OnVersionChanged();
  static std::string BuildUniqueId();
  static void SetBuildUniqueId(std::string value);

  static void Describe(base::Description<VersionSettings>& type);

 private:
  static void Set(int32_t& version, int32_t value);

  int32_t applicationVersion = 0;
  int32_t assetBundlesVersion = 0;
  int32_t localization = 0;
};

class VersionSettingsClean : public VersionSettings {
 public:
  VersionSettingsClean();

  int32_t minimalAssetBundleVersion = 0;
  int32_t tellmarSettingsVersion = -1;  // of the game's settings on the network
  int32_t tellmarVideosVersion = 1;
  int32_t embeddedTellmarSettingsVersion = -1;  // of those that the game ships with

  bool UseEmbeddedTellmarSettings() const { return embeddedTellmarSettingsVersion >= tellmarSettingsVersion; }

  static VersionSettingsClean* I();  // none where the section is only a VersionSettings
  static void Describe(base::Description<VersionSettingsClean>& type);
};

}  // namespace communication
