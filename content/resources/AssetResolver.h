#pragma once

#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <typeindex>
#include <vector>

#include "core/AppEvents.h"
#include "core/Task.h"

namespace content {

// Which assets there are, for resolvers whose lists are made anew.
struct ResourcesLists {
  std::set<std::string> resourcesPaths;
  std::set<std::string> editorResourcesPaths;
  std::set<std::string> streamingPaths;
  std::map<std::string, std::vector<std::string>> assetBundlePaths;
};

// One source of assets, which are found by their paths. For the main thread.
class AssetResolver : public std::enable_shared_from_this<AssetResolver> {
 public:
  virtual ~AssetResolver() = default;

  virtual bool IsAvailable(const std::string& path) = 0;

  // None where it is missing or of another type.
  template <class T>
  std::shared_ptr<T> Load(const std::string& path) {
    return std::static_pointer_cast<T>(LoadObject(path, typeid(T)));
  }

  // In the next frame; fails without an error where Load gives none.
  template <class T>
  std::shared_ptr<core::ITask<std::shared_ptr<T>>> LoadAsync(const std::string& path) {
    auto task = std::make_shared<core::Task<std::shared_ptr<T>>>();
    core::AppEvents::InvokeOnNextUpdate([task, path, self = shared_from_this()] {
      auto asset = self->Load<T>(path);
      asset ? task->Finish(std::move(asset)) : task->Fail();
    });
    return task;
  }

  virtual std::optional<std::vector<std::byte>> LoadBytes(const std::string& path) = 0;
  virtual void RefreshAssetList(const ResourcesLists& /*lists*/) {}

 protected:
  virtual std::shared_ptr<void> LoadObject(const std::string& path, std::type_index type) = 0;
};

// "UI/coin" of "UI/coin.png".
std::string WithoutExtension(const std::string& path);

}  // namespace content
