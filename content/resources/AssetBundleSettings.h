#pragma once

#include <string>

#include "core/settings/SettingsKeeper.h"

namespace content {

// Where bundles come from.
struct AssetBundleSettings : core::QvSettings<AssetBundleSettings> {
  int32_t version = 0;  // of the content; 0 is that of the build
  bool enableAssetPatching = true;
  std::string cdnAddress;  // ends with a slash
  int32_t downloadRetries = 10;
};

inline void Describe(base::Description<AssetBundleSettings>& type) {
  type.Name("AssetBundleSettings")
      .Field<&AssetBundleSettings::version>("Version")
      .Field<&AssetBundleSettings::enableAssetPatching>("EnableAssetPatching")
      .Field<&AssetBundleSettings::cdnAddress>("CdnAddress")
      .Field<&AssetBundleSettings::downloadRetries>("DownloadRetries");
}

}  // namespace content
