/*
 * Keeps the lists of known bundles and raw files, and lets a manifest from the network add to
 * them. Both lists are searched by the same Find, which SetManifest also uses to tell new names
 * from known ones. The Describe functions tie the members to their names in the data.
 */
#include "content/resources/AssetBundlesConfiguration.h"

#include "base/Checked.h"
#include "content/resources/AssetBundleSettings.h"

namespace content {
namespace {

// Looks from the front, so the first of equal names wins. The result points into the vector and is
// lost when an added entry makes the vector move.
template <class Config>
const Config* Find(const std::vector<Config>& configs, const std::string& name) {
  const auto found =
      std::find_if(configs.begin(), configs.end(), [&](const Config& each) { return each.name == name; });
  return found == configs.end() ? nullptr : &*found;
}

}  // namespace

// The quoted names here and below are apart from those of the members, as "CRC" for crc shows, so
// a member can be renamed without changing them.
void Describe(base::Description<PatchDefinition>& type) {
  type.Name("PatchDefinition")
      .Field<&PatchDefinition::version>("Version")
      .Field<&PatchDefinition::patchType>("PatchType");
}

void Describe(base::Description<CdnFileData>& type) {
  type.Name("CdnFileData")
      .Field<&CdnFileData::assetName>("AssetName")
      .Field<&CdnFileData::crc>("CRC")
      .Field<&CdnFileData::availablePatchVersions>("AvailablePatchVersions")
      .Field<&CdnFileData::dependencies>("Dependencies")
      .Field<&CdnFileData::isCompressed>("IsCompressed");
}

void Describe(base::Description<CdnManifest>& type) {
  type.Name("CdnManifest")
      .Field<&CdnManifest::version>("Version")
      .Field<&CdnManifest::bundleData>("BundleData")
      .Field<&CdnManifest::rawData>("RawData")
      .Field<&CdnManifest::assetBundlePaths>("AssetBundlePaths");
}

void Describe(base::Description<AssetBundleConfig>& type) {
  type.Name("AssetBundleConfig")
      .Field<&AssetBundleConfig::name>("Name")
      .Field<&AssetBundleConfig::dependencies>("Dependencies")
      .Field<&AssetBundleConfig::isEmbedded>("IsEmbedded");
}

void Describe(base::Description<RawFileConfig>& type) {
  type.Name("RawFileConfig").Field<&RawFileConfig::name>("Name").Field<&RawFileConfig::isEmbedded>("IsEmbedded");
}

// The manifest is left out, as it arrives through SetManifest while the game runs.
void AssetBundlesConfiguration::Describe(base::Description<AssetBundlesConfiguration>& type) {
  type.Name("AssetBundlesConfiguration")
      .Field<&AssetBundlesConfiguration::cdnUrlPattern>("CdnUrlPattern")
      .Field<&AssetBundlesConfiguration::editorAssetBundleMode>("EditorAssetBundleMode")
      .Field<&AssetBundlesConfiguration::isEverythingEmbedded>("IsEverythingEmbedded")
      .Field<&AssetBundlesConfiguration::buildVersion>("BuildVersion")
      .Field<&AssetBundlesConfiguration::configs>("Configs")
      .Field<&AssetBundlesConfiguration::rawFilesConfigs>("RawFilesConfigs");
}

int32_t AssetBundlesConfiguration::ActiveVersion() const {
  const int32_t wanted = AssetBundleSettings::I().version;
  // With a build of 175, a setting of 180 gives 180, and a setting of 0 gives 175.
  return wanted != 0 ? wanted : buildVersion;
}

const AssetBundleConfig* AssetBundlesConfiguration::FindConfig(const std::string& name) const {
  return Find(configs, name);
}
const RawFileConfig* AssetBundlesConfiguration::FindRawFileConfig(const std::string& name) const {
  return Find(rawFilesConfigs, name);
}

void AssetBundlesConfiguration::SetManifest(std::shared_ptr<const CdnManifest> value) {
  manifest = std::move(value);
  for (const CdnFileData& file : base::Deref(manifest).bundleData) {
    // A new entry is not embedded, so its file is looked for in the file cache. A known one keeps
    // its isEmbedded, and names that the manifest lacks stay in the list.
    if (!FindConfig(file.assetName)) configs.push_back({.name = file.assetName});
    // No list leaves the known dependencies as they are, while an empty list clears them. The
    // entry is looked up after the push_back, which may have moved the vector, and is sure to be
    // there.
    if (file.dependencies)
      const_cast<AssetBundleConfig*>(FindConfig(file.assetName))->dependencies = *file.dependencies;
  }
  for (const CdnFileData& file : manifest->rawData)
    if (!FindRawFileConfig(file.assetName)) rawFilesConfigs.push_back({.name = file.assetName});
}

}  // namespace content
