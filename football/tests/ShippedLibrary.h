#pragma once

#include "core/json/JsonMapper.h"
#include "football/animation/AnimationEngineResources.h"
#include "platform/storage/Assets.h"
#include "platform/storage/Folders.h"

namespace football {

// The clips that the game ships with, read once for all tests of a program.
inline std::shared_ptr<const AnimationLibrary> ShippedLibrary() {
  static const auto library = std::make_shared<const AnimationLibrary>(
      platform::ResourceFolder(platform::ShippedFolder() / "Resources", platform::AssetReaders()));
  return library;
}

// What goalkeepers reach in the game.
inline const GoalkeeperHeuristicsHolder& ShippedGoalkeeperHeuristics() {
  static const auto heuristics = [] {
    const platform::AssetReaders readers;
    const platform::ResourceFolder files(platform::ShippedFolder() / "Resources", readers);
    AnimationEngineResources resources;
    core::JsonMapper::ToObject(resources, files.LoadText("DataAssetSingletons/AnimationEngineResources"));
    return resources.goalkeeperHeuristicsParams;
  }();
  return heuristics;
}

}  // namespace football
