/*
 * Supplies a match with the clip library, which is read on demand and then shared. Prepare may
 * start the reading early on another thread; Library takes over that result, or reads on the spot
 * if there is none.
 */
#include "football/animation/AnimationEngineResources.h"

#include "base/Describe.h"
#include "football/match/FootballMatchConfig.h"
#include "platform/storage/Assets.h"

namespace football {

void AnimationEngineResources::Equip(FootballMatchConfig& config) {
  config.animationLibrary = Library();
  config.goalkeeperHeuristics = &goalkeeperHeuristicsParams;
}

void AnimationEngineResources::Prepare() {
  if (library || coming.valid()) return;
  coming = std::async(std::launch::async,
                      [&files = platform::Resources()] { return std::make_shared<const AnimationLibrary>(files); });
}

std::shared_ptr<const AnimationLibrary> AnimationEngineResources::Library() {
  // Waits for the thread if it still reads. The future is emptied before get(), so a failed read
  // throws once here and the next call reads anew.
  if (coming.valid()) library = std::exchange(coming, {}).get();
  if (!library) library = std::make_shared<const AnimationLibrary>(platform::Resources());
  return library;
}

void AnimationEngineResources::Describe(base::Description<AnimationEngineResources>& type) {
  type.Name("AnimationEngineResources");
  type.Field<&AnimationEngineResources::goalkeeperHeuristicsParams>("GoalkeeperHeuristicsParams");
}

}  // namespace football
