#pragma once

#include "content/resources/AssetResolver.h"

namespace content {

// All assets of the game by their paths, whatever they lie in: what it shipped with, bundles, downloads.
//
//   auto coin = QvResources::Load<platform::Texture>("UI/coin.png");
//
// Of several resolvers that have a path, the one that was added first serves it. For the main thread.
class QvResources {
 public:
  static void ClearResolvers();
  static void AddResolver(std::shared_ptr<AssetResolver> resolver);

  // The first of that type; null where there is none.
  template <class Resolver>
  static std::shared_ptr<Resolver> GetResolver() {
    for (const auto& resolver : Resolvers())
      if (auto found = std::dynamic_pointer_cast<Resolver>(resolver)) return found;
    return nullptr;
  }

  static bool IsAvailable(const std::string& path) { return FindResolver(path) != nullptr; }

  template <class T>
  static std::shared_ptr<T> Load(const std::string& path) {
    const auto resolver = FindResolver(path);
    return resolver ? resolver->Load<T>(path) : nullptr;
  }

  // Fails without an error where the asset is missing.
  template <class T>
  static std::shared_ptr<core::ITask<std::shared_ptr<T>>> LoadAsync(const std::string& path) {
    if (const auto resolver = FindResolver(path)) return resolver->LoadAsync<T>(path);
    return core::Task<std::shared_ptr<T>>::Failed({});
  }

  static std::optional<std::vector<std::byte>> LoadBytes(const std::string& path);

  // The part of a project's path by which an asset is found: "C:\game\Assets\Resources\UI\x.png" is "UI/x.png".
  static std::string GetRelativePath(const std::string& path);

 private:
  using Resolver = std::shared_ptr<AssetResolver>;

  static const std::vector<Resolver>& Resolvers();
  static Resolver FindResolver(const std::string& path);
};

}  // namespace content
