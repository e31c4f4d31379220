#pragma once

#include <memory>
#include <unordered_map>

#include "content/resources/CdnManifest.h"
#include "core/registry/SingletonDataAssetResources.h"

namespace content {

// How tools treat bundles. The game itself has no use for it.
enum class EditorAssetBundleMode : int32_t { Simulate, ReadFromStreamingAssets, SimulateCdnDownload, UseRealCdn };

struct AssetBundleConfig {
  std::string name;
  std::vector<std::string> dependencies = {};  // bundles that must be loaded before
  bool isEmbedded = false;                     // it ships with the game
};

struct RawFileConfig {
  std::string name;
  bool isEmbedded = false;
};

// The bundles and raw files that the game knows: those of its build, and those that the content network names.
// pack_content writes the build's.
class AssetBundlesConfiguration : public core::SingletonDataAssetResources<AssetBundlesConfiguration> {
 public:
  std::string cdnUrlPattern;
  content::EditorAssetBundleMode editorAssetBundleMode = content::EditorAssetBundleMode::Simulate;
  bool isEverythingEmbedded = false;  // nothing is fetched
  int32_t buildVersion = 0;
  std::vector<AssetBundleConfig> configs;
  std::vector<RawFileConfig> rawFilesConfigs;

  // The version that the settings name, or that of the build.
  int32_t ActiveVersion() const;

  // Null where there is none. Good until the next manifest comes.
  const AssetBundleConfig* FindConfig(const std::string& name) const;
  const RawFileConfig* FindRawFileConfig(const std::string& name) const;

  // Its files join the known ones, and its dependencies take the place of theirs.
  void SetManifest(std::shared_ptr<const CdnManifest> value);
  const std::shared_ptr<const CdnManifest>& Manifest() const { return manifest; }  // null until one was fetched

  static void Describe(base::Description<AssetBundlesConfiguration>& type);

 private:
  std::shared_ptr<const CdnManifest> manifest;
};

void Describe(base::Description<AssetBundleConfig>& type);
void Describe(base::Description<RawFileConfig>& type);

}  // namespace content
