/*
 * Turns folders of content, one per version, into what a server offers for download. Each version
 * is read into memory, with its bundles zipped, and then published as gzipped files, patches from
 * the versions before it, and a manifest. The manifest of the last one also becomes the game's own
 * list of bundles. Versions must be handled from old to new, since patches come only from those
 * already read, and all of them stay in memory until the end.
 */
#include <cstdio>
#include <set>

#include "base/Text.h"
#include "content/resources/AssetBundleResolver.h"
#include "content/resources/AssetBundlesConfiguration.h"
#include "content/text/ShippedLanguages.h"
#include "core/json/JsonMapper.h"
#include "platform/packing/Crc32.h"
#include "platform/packing/Delta.h"
#include "platform/packing/Gzip.h"
#include "platform/packing/Zip.h"

// Makes what the game downloads: bundles, raw files and the patches between their versions, and the texts of all
// languages. Tells the game which bundles there are.
namespace content {
namespace {

using Bytes = std::vector<std::byte>;
using platform::Path;

constexpr const char* RawFolder = "Raw";
constexpr const char* PlatformFolder = "StandaloneLinux64";
// Becomes part of the path of the texts: locales/v180/hostra.
constexpr int32_t LocalizationVersion = 180;

void Write(const Path& path, std::span<const std::byte> bytes) {
  platform::MakeFolder(path.parent_path());
  platform::WriteFile(path, bytes);
}
void Write(const Path& path, std::string_view text) { Write(path, std::as_bytes(std::span(text))); }

// Sorted, because a folder gives its entries in no certain order, and the zips are built in this
// one. A missing folder counts as empty.
std::vector<std::string> FilesIn(const Path& folder) {
  std::vector<std::string> files;
  if (!std::filesystem::is_directory(folder)) return files;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    if (entry.is_regular_file()) files.push_back(entry.path().lexically_relative(folder).generic_string());
  std::sort(files.begin(), files.end());
  return files;
}

// Names are sorted as text. Versions therefore come from old to new as long as their numbers have
// equally many digits.
std::vector<std::string> FoldersIn(const Path& folder) {
  std::vector<std::string> names;
  for (const auto& entry : std::filesystem::directory_iterator(folder))
    if (entry.is_directory()) names.push_back(entry.path().filename().string());
  std::sort(names.begin(), names.end());
  return names;
}

// One version of the content: its files by their place below the version's folder on the network.
struct Version {
  int32_t number = 0;
  // Not gzipped yet: checksums and patches are made from these bytes.
  std::map<std::string, Bytes> files;
  std::map<std::string, std::vector<std::string>> bundlePaths;
};

Version Read(const Path& folder) {
  // The folder's name has to begin with a number, or stoi throws and the run ends.
  Version version{.number = std::stoi(folder.filename().string())};
  for (const std::string& name : FoldersIn(folder)) {
    std::vector<platform::ZipFile> assets;
    for (const std::string& file : FilesIn(folder / name)) {
      Bytes content = platform::ReadFile(folder / name / file);
      if (name == RawFolder) {
        version.files["Raw/" + file] = std::move(content);
        continue;
      }
      // Entries in the zip are lower case, while bundlePaths keeps the spelling: Kits/Home.png is
      // packed as assets/assetbundles/kits/home.png and listed as Kits/Home.png.
      assets.push_back({"assets/assetbundles/" + base::ToLower(file), std::move(content)});
      version.bundlePaths[file].push_back(name);
    }
    if (name != RawFolder) version.files[AssetBundleResolver::GetBundleRelativePath(name)] = platform::PackZip(assets);
  }
  return version;
}

// Patches from all older versions that had the file.
std::vector<PatchDefinition> WritePatches(const std::vector<Version>& older, const std::string& file,
                                          const Bytes& content, int32_t version, const Path& folder) {
  std::vector<PatchDefinition> patches;
  for (const Version& from : older) {
    const auto old = from.files.find(file);
    if (old == from.files.end()) continue;
    // A file that didn't change gets an entry of type Copy in the manifest and no patch on the
    // network.
    const bool isSame = old->second == content;
    patches.push_back({from.number, isSame ? PatchType::Copy : PatchType::Compressed});
    if (isSame) continue;
    // The patch of Raw/a.json from version 3 to 5 is Raw/a.json-3-5.patch, beside the file itself
    // in the newer version's folder.
    const std::string name = file + "-" + std::to_string(from.number) + "-" + std::to_string(version) + ".patch";
    Write(folder / name, platform::PackGzip(platform::MakeDelta(old->second, content)));
  }
  return patches;
}

CdnManifest Publish(const std::vector<Version>& older, const Version& version, const Path& folder) {
  CdnManifest manifest{.version = version.number, .assetBundlePaths = version.bundlePaths};
  for (const auto& [file, content] : version.files) {
    Write(folder / file, platform::PackGzip(content));
    // Raw/a/b.json goes to rawData as a/b.json: only the first folder is cut off. A name without a
    // slash would stay whole, since npos + 1 is 0. The checksum is that of the content before
    // gzip, not of the file written above.
    const bool isRaw = file.starts_with("Raw/");
    (isRaw ? manifest.rawData : manifest.bundleData)
        .push_back({.assetName = file.substr(file.find('/') + 1),
                    .crc = platform::Crc32(content),
                    .availablePatchVersions = WritePatches(older, file, content, version.number, folder),
                    .dependencies = std::vector<std::string>(),
                    .isCompressed = true});
  }
  Write(folder / "manifest.json", core::JsonMapper::ToJson(manifest));
  return manifest;
}

void DescribeToGame(const CdnManifest& newest, const Path& resources) {
  AssetBundlesConfiguration configuration;
  configuration.buildVersion = newest.version;
  // The braces go into the file as they are. With version 5 and PlatformFolder in their places
  // this is AssetBundles/5/StandaloneLinux64/, as Run lays it out below PRODUCTION.
  configuration.cdnUrlPattern = "AssetBundles/{version}/{platform}/";
  for (const CdnFileData& bundle : newest.bundleData) configuration.configs.push_back({.name = bundle.assetName});
  for (const CdnFileData& file : newest.rawData) configuration.rawFilesConfigs.push_back({.name = file.assetName});
  Write(resources / "DataAssetSingletons/AssetBundlesConfiguration.json", core::JsonMapper::ToJson(configuration));
  Write(resources / "BundleFiles.json", core::JsonMapper::ToJson(newest.assetBundlePaths));
}

// For the game, packed, and for the local server, which speaks to users in their languages.
void PackTexts(const Path& texts, const Path& network) {
  const Path folder = network / ("locales/v" + std::to_string(LocalizationVersion)) / "hostra";
  for (const auto& [language, file] : ShippedLanguages) {
    const Bytes content = platform::ReadFile(texts / file);
    Write(folder / (std::string(language->code) + ".zip"), platform::PackZip({{std::string(file), content}}));
    Write(network / "texts" / file, content);
  }
}

// The game's tuning, which a newer bundle from the network may replace.
void PackSettings(const Path& settings, const Path& bundle) {
  // Unlike in the bundles above, names keep their spelling and get no prefix.
  std::vector<platform::ZipFile> assets;
  for (const std::string& file : FilesIn(settings)) assets.push_back({file, platform::ReadFile(settings / file)});
  Write(bundle, platform::PackZip(assets));
}

void Run(const Path& content, const Path& texts, const Path& network, const Path& resources) {
  // Everything in this folder is deleted first, so nothing from an earlier run stays among the new
  // files.
  std::filesystem::remove_all(network);
  std::vector<Version> versions;
  CdnManifest newest;
  for (const std::string& name : FoldersIn(content)) {
    Version version = Read(content / name);
    newest = Publish(versions, version, network / "PRODUCTION/AssetBundles" / name / PlatformFolder);
    // Only now does it count as an older version. Added before Publish, it would be listed as a
    // source of patches for itself.
    versions.push_back(std::move(version));
  }
  DescribeToGame(newest, resources);
  PackTexts(texts, network);
}

}  // namespace
}  // namespace content

int main(int count, char** arguments) {
  if (count != 7) return std::fputs("pack_content CONTENT TEXTS NETWORK RESOURCES SETTINGS BUNDLE\n", stderr), 2;
  try {
    content::Run(arguments[1], arguments[2], arguments[3], arguments[4]);
    // After Run, which clears NETWORK: a BUNDLE inside that folder would be lost if it were
    // written earlier.
    content::PackSettings(arguments[5], arguments[6]);
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
