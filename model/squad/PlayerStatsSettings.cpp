/*
 * Looks up the skill weights of a position in tidied copies of the configured lists, built when
 * the first call needs them.
 */
#include "model/squad/PlayerStatsSettings.h"

#include <algorithm>

namespace model {

const std::vector<PlayerAttributeImportance>* PlayerStatsSettings::WeightsOn(
    Communication::PositionOnPitch position) const {
  if (sorted.empty())
    for (PlayerStatImportance each : playerStatImportances) {
      auto& weights = each.attributeWeights;
      // The sort puts repeats of a skill side by side, as unique needs. Being stable, it lets the
      // first listed one win: weights 3, then 5, for one skill leave 3.
      std::ranges::stable_sort(weights, {}, &PlayerAttributeImportance::attributeType);
      const auto repeated = std::ranges::unique(weights, {}, &PlayerAttributeImportance::attributeType);
      weights.erase(repeated.begin(), repeated.end());
      std::erase_if(weights, [](const PlayerAttributeImportance& weight) {
        return weight.weight <= 0 || weight.attributeType > PlayerAttributeType::Prediction;
      });
      sorted.push_back(std::move(each));
    }

  const auto found = std::ranges::find(sorted, position, &PlayerStatImportance::position);
  return found == sorted.end() ? nullptr : &found->attributeWeights;
}

}  // namespace model
