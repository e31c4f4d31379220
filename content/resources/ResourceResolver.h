#pragma once

#include <unordered_map>
#include <unordered_set>

#include "content/resources/AssetResolver.h"

namespace content {

class FileCache;

// What the game ships with, by the index "ResourcesFiles". Endings of paths don't count.
class ResourceResolver : public AssetResolver {
 public:
  ResourceResolver();

  bool IsAvailable(const std::string& path) override;
  std::optional<std::vector<std::byte>> LoadBytes(const std::string& path) override;
  void RefreshAssetList(const ResourcesLists& lists) override { assetsInResources = lists.resourcesPaths; }

  // All of them, sorted, without endings: for those who look for files of one kind.
  const std::set<std::string>& PathList() const { return assetsInResources; }

 protected:
  std::shared_ptr<void> LoadObject(const std::string& path, std::type_index type) override;

  std::set<std::string> assetsInResources;
};

// The same for tools, which see other lists.
class EditorResourceResolver : public ResourceResolver {
 public:
  void RefreshAssetList(const ResourcesLists& lists) override { assetsInResources = lists.editorResourcesPaths; }
};

// Files that ship beside the resources and are read as they are, by the index "StreamingFiles". Each is found with and
// without its ending.
class StreamingAssetResolver : public AssetResolver {
 public:
  StreamingAssetResolver();

  bool IsAvailable(const std::string& path) override { return allStreamingPaths.contains(path); }
  std::optional<std::vector<std::byte>> LoadBytes(const std::string& path) override;
  void RefreshAssetList(const ResourcesLists& lists) override;

 protected:
  std::shared_ptr<void> LoadObject(const std::string&, std::type_index) override { return nullptr; }

 private:
  std::unordered_map<std::string, std::string> allStreamingPaths;
};

// Raw files that were downloaded for this version of the content.
class FileCacheResolver : public AssetResolver {
 public:
  explicit FileCacheResolver(std::shared_ptr<FileCache> fileCache) : fileCache(std::move(fileCache)) {}

  bool IsAvailable(const std::string& path) override;
  std::optional<std::vector<std::byte>> LoadBytes(const std::string& path) override;

 protected:
  std::shared_ptr<void> LoadObject(const std::string&, std::type_index) override { return nullptr; }

 private:
  const std::shared_ptr<FileCache> fileCache;
};

}  // namespace content
