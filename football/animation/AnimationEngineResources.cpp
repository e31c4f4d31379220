#include "football/animation/AnimationEngineResources.h"

#include "base/Describe.h"
#include "football/match/FootballMatchConfig.h"
#include "platform/storage/Assets.h"

namespace football {

void AnimationEngineResources::Equip(FootballMatchConfig& config) {
  config.animationLibrary = Library();
  config.goalkeeperHeuristics = &goalkeeperHeuristicsParams;
}

std::shared_ptr<const AnimationLibrary> AnimationEngineResources::Library() {
  if (!library) library = std::make_shared<const AnimationLibrary>(platform::Resources());
  return library;
}

void AnimationEngineResources::Describe(base::Description<AnimationEngineResources>& type) {
  type.Name("AnimationEngineResources");
  type.Field<&AnimationEngineResources::goalkeeperHeuristicsParams>("GoalkeeperHeuristicsParams");
}

}  // namespace football
