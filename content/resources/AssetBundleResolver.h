#pragma once

#include <unordered_map>
#include <unordered_set>

#include "content/resources/AssetResolver.h"

namespace platform {
class AssetBundle;
}

namespace content {

// Assets that come in bundles: those that ship with the game, and those that were downloaded for this version of the
// content. The index "BundleFiles", and then the content network's, says which bundles may hold a path or a folder.
//
// A bundle is loaded when somebody first asks for a path that it may hold, and stays until the game ends. One that
// isn't there yet, or can't be read, is looked for again once its file is another.
class AssetBundleResolver : public AssetResolver {
 public:
  AssetBundleResolver();

  bool IsAvailable(const std::string& path) override { return GetBundleNameContainingPath(path).has_value(); }
  std::optional<std::vector<std::byte>> LoadBytes(const std::string& path) override;
  void RefreshAssetList(const ResourcesLists& lists) override;

  std::optional<std::string> GetBundleNameContainingPath(const std::string& path);

  // The network's index takes the place of the built-in one, but for the bundles that ship with the game.
  void MergeAssetListFromCdn(std::map<std::string, std::vector<std::string>> cdnBundlePaths);

  // Its key in the file cache, and its place among the streaming assets.
  static std::string GetBundleRelativePath(const std::string& bundleName) { return "Bundles/" + bundleName; }

 protected:
  std::shared_ptr<void> LoadObject(const std::string& path, std::type_index type) override;

 private:
  using Bundle = std::shared_ptr<platform::AssetBundle>;

  const std::vector<std::string>* CandidateBundles(std::string path) const;
  Bundle LoadBundle(const std::string& name);
  Bundle LoadBundleWithDependencies(const std::string& path);
  const std::string* FindAssetName(const std::string& path) const;
  void Index(const platform::AssetBundle& bundle);

  std::unordered_map<std::string, std::vector<std::string>> resourcePathToAssetBundles;
  std::unordered_map<std::string, Bundle> loadedAssetBundles;
  std::unordered_set<std::string> unreadableFiles;
  std::unordered_map<std::string, std::string> relativeToAbsPath;  // by the path in small letters
};

}  // namespace content
