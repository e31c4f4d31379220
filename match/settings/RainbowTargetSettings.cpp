/*
 * Works out how likely a save is from the rainbow target as the scene shows it at that moment.
 * GetProbability asks GetProbabilityRanges for the visible parts and takes the smallest that still
 * reaches the ball. The radius methods use only the curves, and GetMaxOffsetToPost builds on them,
 * so these need no scene.
 */
#include <algorithm>

#include "base/Checked.h"
#include "match/scene/GoalkeeperRainbowTarget.h"
#include "match/scene/MatchSceneReferences.h"
#include "match/settings/GoalkeeperSettings.h"

namespace match {

// Reads the scene anew at each call, so the match scene and its target must be there.
std::vector<RainbowTargetSettings::TargetRange> RainbowTargetSettings::GetProbabilityRanges() const {
  const GoalkeeperRainbowTarget& target =
      base::Deref(base::Deref(MatchSceneReferences::Instance()).goalkeeperRainbowTarget.Get());
  std::vector<TargetRange> ranges;
  // A part scaled to nothing is left out; otherwise a ball at distance 0 would still count as
  // inside it.
  const auto add = [&](TargetType type, const platform::SceneNode& part) {
    if (const float size = part.Scale().y; !base::Approximately(size, 0)) ranges.push_back({type, size});
  };
  add(TargetType::Yellow, *target.yellowPart);
  add(TargetType::Green, *target.greenPart);
  // With equal sizes yellow stays before green, as added, and so decides the chance.
  std::stable_sort(ranges.begin(), ranges.end(),
                   [](const TargetRange& a, const TargetRange& b) { return a.size < b.size; });
  return ranges;
}

float RainbowTargetSettings::GetProbability(float distance, float normalizedStat) const {
  for (const TargetRange& range : GetProbabilityRanges()) {
    // Sizes are diameters, hence the doubled distance. With green 1 and yellow 3, a ball 0.4 off
    // is green, 1 off is yellow, and 2 off gets 0.
    if (range.size < 2 * distance) continue;
    return range.type == TargetType::Green ? greenProbability : Lerp(yellowProbability, normalizedStat);
  }
  return 0;
}

// The last key counts, not the smallest value; without keys the radius is 0.
float RainbowTargetSettings::MinimalRadius(const platform::Curve& size) {
  return size.keys.empty() ? 0 : size.keys.back().value / 2;
}

float RainbowTargetSettings::GreenSizeMinimalRadius(float normalizedStat) const {
  return Lerp(StatRange<float>{MinimalRadius(greenTargetSize.min), MinimalRadius(greenTargetSize.max)}, normalizedStat);
}

// A quarter of the scaled green radius: factor 2 and radius 0.6 give 0.3.
float RainbowTargetSettings::GetMaxOffsetToPost(float currentTargetSize, float normalizedStat) const {
  return targetSize.Evaluate(currentTargetSize) * GreenSizeMinimalRadius(normalizedStat) * 0.25f;
}

}  // namespace match
