/*
 * Serves files that lie outside bundles: built-in resources, streaming files and downloaded raw
 * files. The first two learn their paths from an index when they are made or from RefreshAssetList
 * later, while the third asks the file cache each time.
 */
#include "content/resources/ResourceResolver.h"

#include "base/Text.h"
#include "content/download/FileCache.h"
#include "content/resources/AssetBundlesConfiguration.h"
#include "platform/Services.h"

namespace content {
namespace {

// A line for each path. Without the index there is nothing.
std::set<std::string> ReadIndex(const std::string& name) {
  const auto paths = base::Split(platform::Resources().FindText(name).value_or(""), "\n", false);
  // The set sorts the paths and drops repeated lines.
  return {paths.begin(), paths.end()};
}

}  // namespace

ResourceResolver::ResourceResolver() : assetsInResources(ReadIndex("ResourcesFiles")) {}

bool ResourceResolver::IsAvailable(const std::string& path) {
  // The index must list paths without endings, as only the asked path is shortened.
  return assetsInResources.contains(WithoutExtension(path));
}

std::shared_ptr<void> ResourceResolver::LoadObject(const std::string& path, std::type_index type) {
  return platform::Resources().FindObject(WithoutExtension(path), type);
}

std::optional<std::vector<std::byte>> ResourceResolver::LoadBytes(const std::string& path) {
  return platform::Resources().FindBytes(WithoutExtension(path));
}

StreamingAssetResolver::StreamingAssetResolver() { RefreshAssetList({.streamingPaths = ReadIndex("StreamingFiles")}); }

void StreamingAssetResolver::RefreshAssetList(const ResourcesLists& lists) {
  allStreamingPaths.clear();
  for (const std::string& path : lists.streamingPaths) {
    allStreamingPaths[path] = path;
    // Both keys lead to the full path, which is needed to open the file. Of "a.json" and "a.txt",
    // the later one in the sorted set gets "a".
    allStreamingPaths[WithoutExtension(path)] = path;
  }
}

std::optional<std::vector<std::byte>> StreamingAssetResolver::LoadBytes(const std::string& path) {
  const auto found = allStreamingPaths.find(path);
  if (found == allStreamingPaths.end()) return std::nullopt;
  return platform::ReadFile(platform::Folders().streamingAssets / found->second);
}

bool FileCacheResolver::IsAvailable(const std::string& path) {
  const auto descriptor = fileCache->GetDescriptor(path);
  if (!descriptor) return false;
  const int32_t active = AssetBundlesConfiguration::I().ActiveVersion();
  // Version 0 on either side fits any other. With 180 active, a file kept under 0 or 180 is
  // available, and one under 179 is not.
  return active == 0 || descriptor->version == 0 || active == descriptor->version;
}

std::optional<std::vector<std::byte>> FileCacheResolver::LoadBytes(const std::string& path) {
  // The version isn't checked again here; QvResources asks IsAvailable before it loads.
  return fileCache->GetFileData(path);
}

}  // namespace content
