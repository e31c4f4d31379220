#pragma once

#include <future>

#include "core/registry/SingletonDataAssetResources.h"
#include "football/animation/AnimationLibrary.h"

namespace football {

struct FootballMatchConfig;

// What the animation engine was shipped with.
class AnimationEngineResources : public core::SingletonDataAssetResources<AnimationEngineResources> {
 public:
  GoalkeeperHeuristicsHolder goalkeeperHeuristicsParams;

  // Gives a match its clips, and its goalkeepers what they reach. They belong to this object.
  void Equip(FootballMatchConfig& config);
  // Has another thread read the clips, for a match that is about to open.
  void Prepare();
  // Reads the clips on first use, which is for one thread alone.
  std::shared_ptr<const AnimationLibrary> Library();
  // For tools that have written new clips: the next use reads them again. Matches keep what they have.
  void Clear() {
    coming = {};
    library = nullptr;
  }

  static void Describe(base::Description<AnimationEngineResources>& type);

 private:
  std::shared_ptr<const AnimationLibrary> library;
  std::shared_future<std::shared_ptr<const AnimationLibrary>> coming;  // its end waits for the thread
};

}  // namespace football
