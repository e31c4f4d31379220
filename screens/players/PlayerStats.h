#pragma once

#include <algorithm>
#include <span>

#include "model/squad/PlayerAttributesWrapper.h"

namespace screens {

// The skills by which players are judged, in the order in which they show.
inline std::span<const model::PlayerAttributeType> ShownStats(bool isGoalkeeper) {
  using enum model::PlayerAttributeType;
  static constexpr std::array Goalkeepers = {Positioning, Reflexes, DivingSpeed, ClosingSpeed, Prediction};
  static constexpr std::array Others = {ShootingAccuracy, ShootingPower, BallGuarding,    Interceptions,
                                        Marking,          Tackling,      PassingAccuracy, Physical};
  if (isGoalkeeper) return Goalkeepers;
  return Others;
}

// The lowest and the highest of them.
struct StatsRange {
  int32_t lowest = 0, highest = 0;

  static StatsRange Of(std::span<const model::PlayerAttributeType> stats,
                       std::initializer_list<const model::PlayerAttributesWrapper*> players) {
    std::vector<int32_t> values;
    for (const auto* player : players)
      for (const auto stat : stats) values.push_back(player->GetValue(stat));
    const auto [lowest, highest] = std::ranges::minmax(values);
    return {lowest, highest};
  }
};

}  // namespace screens
