#pragma once

#include <memory>
#include <optional>
#include <string>
#include <typeindex>
#include <unordered_map>

#include "content/resources/QvResources.h"
#include "core/json/JsonMapper.h"
#include "platform/storage/Assets.h"
#include "ui/render/ImageData.h"

namespace platform {
struct Shader;
}

namespace ui {

// A picture with its texture, which it may share with others, and its places in that, as ImageData gives them.
struct FoundPicture {
  std::shared_ptr<const ImageData> data;
  std::string texturePath;
  std::vector<UiVector2> uvs, clippedUvs;
};

// Turns the paths that designs name into what they stand for. What is missing is none.
class ResourceResolver {
 public:
  // What is cached for the path, or the asset.
  template <class T>
  std::shared_ptr<T> Get(const std::string& path, bool cache = false) {
    if (path.empty()) return nullptr;
    if (auto cached = FindCached<T>(path)) return cached;
    auto asset = platform::Resources().Find<T>(GetShortPath(path));
    if (!asset) asset = content::QvResources::Load<T>(GetShortPath(path));  // it may lie in a bundle
    if (cache && asset) CacheResource(path, asset);
    return asset;
  }
  std::shared_ptr<const platform::Shader> GetShader(const std::string& path) const;
  std::optional<std::string> GetText(const std::string& path);  // none for an empty one too

  // From a JSON file, such as a collection of animations. One object for each path.
  template <class T>
  std::shared_ptr<T> GetObject(const std::string& path) {
    if (auto cached = FindCached<T>(path)) return cached;
    const auto text = ReadText(path);
    if (!text) return nullptr;
    auto object = std::make_shared<T>(core::JsonMapper::ToObject<T>(*text));
    CacheResource(path, object);
    return object;
  }

  // Without a file of its own, a picture is as large as its texture; without that, 100 by 100.
  std::shared_ptr<ImageData> GetImageData(const std::string& path);
  // In an atlas if one has it, else with a texture of its own.
  std::optional<FoundPicture> FindPicture(const std::string& path, const std::string& preferredAtlas);

  // Stands for the path from now on, as a picture does that was downloaded.
  template <class T>
  void CacheResource(const std::string& path, std::shared_ptr<T> resource) {
    resources.insert_or_assign(path, Cached{typeid(T), std::move(resource)});
  }
  void ClearCache(const std::string& path) { resources.erase(path); }

  // The path below the last folder "Resources" or "AssetBundles".
  static std::string GetShortPath(std::string_view path);

 private:
  template <class T>
  std::shared_ptr<T> FindCached(const std::string& path) const {
    const auto found = resources.find(path);
    const bool isThere = found != resources.end() && found->second.type == typeid(T);
    return isThere ? std::static_pointer_cast<T>(found->second.object) : nullptr;
  }
  static std::optional<std::string> ReadText(const std::string& path);

  struct Cached {
    std::type_index type;
    std::shared_ptr<void> object;
  };
  std::unordered_map<std::string, Cached> resources;
  std::unordered_map<std::string, std::shared_ptr<ImageData>> images;
};

}  // namespace ui
