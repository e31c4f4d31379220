/*
 * Finds the bundle that holds a path, loads it with its dependencies, and takes the asset out of
 * it. A path first goes through the index to a list of candidates, which are loaded in turn until
 * one really has the asset. Loading a bundle also enters its file names in relativeToAbsPath,
 * which all bundles share, so FindAssetName knows only names from bundles that were loaded before.
 * A new index replaces the path lists but leaves loaded bundles alone.
 */
#include "content/resources/AssetBundleResolver.h"

#include "base/Checked.h"
#include "base/Text.h"
#include "content/download/DownloadManager.h"
#include "content/download/FileCache.h"
#include "content/resources/AssetBundlesConfiguration.h"
#include "core/json/JsonMapper.h"
#include "platform/Console.h"
#include "platform/Services.h"
#include "platform/storage/AssetBundle.h"

namespace content {
namespace {

// Empty where it is not here yet.
std::string FindBundleFile(const std::string& name) {
  const auto& configuration = AssetBundlesConfiguration::I();
  const AssetBundleConfig* config = configuration.FindConfig(name);
  if (!config) return "";
  const std::string path = AssetBundleResolver::GetBundleRelativePath(name);
  // Bundles that ship with the game are taken without a look at the version.
  if (configuration.isEverythingEmbedded || config->isEmbedded)
    return (platform::Folders().streamingAssets / path).string();
  if (!DownloadManager::I()) return "";
  const auto descriptor = DownloadManager::I()->FileCache()->GetDescriptor(path);
  // A file kept for version 179 counts as absent while 180 is active.
  return descriptor && descriptor->version == configuration.ActiveVersion() ? descriptor->AbsolutePath() : "";
}

// "UI/icons" gives "UI", and that gives the empty text, which ends the walk in CandidateBundles.
std::string ParentFolder(const std::string& path) {
  const size_t slash = path.find_last_of('/');
  return slash == path.npos ? "" : path.substr(0, slash);
}

}  // namespace

AssetBundleResolver::AssetBundleResolver() {
  const auto index = platform::Resources().FindText("BundleFiles");
  if (!index) return;
  ResourcesLists lists;
  core::JsonMapper::ToObject(lists.assetBundlePaths, *index);
  RefreshAssetList(lists);
}

void AssetBundleResolver::RefreshAssetList(const ResourcesLists& lists) {
  resourcePathToAssetBundles.clear();
  for (const auto& [path, bundles] : lists.assetBundlePaths)
    resourcePathToAssetBundles[WithoutExtension(path)] = bundles;
  // Full paths are written in a second pass so that they win: if "UI/coin" and "UI/coin.png" are
  // both listed, "UI/coin" keeps its own bundles.
  for (const auto& [path, bundles] : lists.assetBundlePaths) resourcePathToAssetBundles[path] = bundles;
}

void AssetBundleResolver::MergeAssetListFromCdn(std::map<std::string, std::vector<std::string>> cdnBundlePaths) {
  const auto& configuration = AssetBundlesConfiguration::I();
  if (!configuration.isEverythingEmbedded)
    for (const auto& [path, bundles] : resourcePathToAssetBundles)
      for (const std::string& bundle : bundles) {
        const AssetBundleConfig* config = configuration.FindConfig(bundle);
        // This is thrown before RefreshAssetList runs, so the index in use stays as it was.
        if (!config) throw base::KeyNotFoundException("No configuration for the bundle " + bundle);
        if (!config->isEmbedded) continue;
        // Makes an entry where the network lists no such path, which keeps embedded assets
        // findable. Otherwise the embedded bundle goes behind the network's, and those are asked
        // first.
        auto& merged = cdnBundlePaths[path];
        if (std::find(merged.begin(), merged.end(), bundle) == merged.end()) merged.push_back(bundle);
      }
  RefreshAssetList({.assetBundlePaths = std::move(cdnBundlePaths)});
}

// Those of the path, or of the nearest folder that has any.
const std::vector<std::string>* AssetBundleResolver::CandidateBundles(std::string path) const {
  // "UI\icons\coin.png" is looked up as "UI/icons/coin.png", then "UI/icons", then "UI". The first
  // hit ends the walk, so bundles of folders further up are not added. The pointer is good until
  // the next RefreshAssetList.
  for (path = base::Replace(path, "\\", "/"); !path.empty(); path = ParentFolder(path))
    if (const auto found = resourcePathToAssetBundles.find(path); found != resourcePathToAssetBundles.end())
      return &found->second;
  return nullptr;
}

const std::string* AssetBundleResolver::FindAssetName(const std::string& path) const {
  const auto found = relativeToAbsPath.find(base::ToLower(path));
  return found == relativeToAbsPath.end() ? nullptr : &found->second;
}

std::optional<std::string> AssetBundleResolver::GetBundleNameContainingPath(const std::string& path) {
  const auto* candidates = CandidateBundles(path);
  if (!candidates) return std::nullopt;
  for (const std::string& name : *candidates) {
    // Must come before FindAssetName, because loading is what enters the bundle's names. A
    // candidate that can't be loaded is passed over.
    const Bundle bundle = LoadBundle(name);
    const std::string* asset = bundle ? FindAssetName(path) : nullptr;
    // The name may have come from another bundle, as the map is shared, so this bundle is asked
    // whether it has it.
    if (asset && bundle->IsAvailable(*asset)) return name;
  }
  return std::nullopt;
}

AssetBundleResolver::Bundle AssetBundleResolver::LoadBundle(const std::string& name) {
  if (const auto known = loadedAssetBundles.find(name); known != loadedAssetBundles.end()) return known->second;
  const std::string file = FindBundleFile(name);
  // Failures are remembered by file and not by bundle name, so a bundle whose file has another
  // path gets a new try.
  if (file.empty() || unreadableFiles.contains(file)) return nullptr;

  platform::Guard([&] {
    const auto bundle = std::make_shared<platform::AssetBundle>(platform::Path(file), platform::Readers());
    Index(*bundle);
    // Entered last, so that an exception while reading or indexing leaves no entry. The lookup
    // below tells success from failure by that.
    loadedAssetBundles[name] = bundle;
  });
  const auto loaded = loadedAssetBundles.find(name);
  if (loaded != loadedAssetBundles.end()) return loaded->second;
  unreadableFiles.insert(file);
  return nullptr;
}

void AssetBundleResolver::Index(const platform::AssetBundle& bundle) {
  constexpr std::string_view Folder = "/assetbundles/";
  for (const std::string& name : bundle.FileNames()) {
    // In "Assets/AssetBundles/UI/Coin.png" the folder is found at 6 and is 14 long, so the path
    // starts at 20 and becomes "ui/coin.png". The name itself keeps its capitals, as the bundle is
    // asked by it.
    const size_t at = base::ToLower(name).find(Folder);
    const std::string path = base::ToLower(at == name.npos || at == 0 ? name : name.substr(at + Folder.size()));
    const std::string shorter = WithoutExtension(path);
    const bool isFileName = WithoutExtension(shorter) != shorter;  // "teams.json" of "teams.json.sum"
    relativeToAbsPath[path] = name;
    // "teams.json.sum" may claim "teams.json" only while nobody has it, and the real "teams.json"
    // overwrites that claim in the line above. So the real file wins in either order.
    if (!isFileName || !relativeToAbsPath.contains(shorter)) relativeToAbsPath[shorter] = name;
  }
}

AssetBundleResolver::Bundle AssetBundleResolver::LoadBundleWithDependencies(const std::string& path) {
  const auto name = GetBundleNameContainingPath(path);
  if (!name) return nullptr;
  // One missing dependency makes the whole load fail, though the bundle itself is there. Only this
  // bundle's own list is walked, not the lists of its dependencies.
  for (const std::string& dependency : base::Deref(AssetBundlesConfiguration::I().FindConfig(*name)).dependencies)
    if (!LoadBundle(dependency)) return nullptr;
  return LoadBundle(*name);
}

std::shared_ptr<void> AssetBundleResolver::LoadObject(const std::string& path, std::type_index type) {
  const Bundle bundle = LoadBundleWithDependencies(path);
  // The name is known here, since the bundle was chosen by finding it, and entries are never
  // removed.
  return bundle ? bundle->FindObject(base::Deref(FindAssetName(path)), type) : nullptr;
}

std::optional<std::vector<std::byte>> AssetBundleResolver::LoadBytes(const std::string& path) {
  const Bundle bundle = LoadBundleWithDependencies(path);
  return bundle ? bundle->FindBytes(base::Deref(FindAssetName(path))) : std::nullopt;
}

}  // namespace content
