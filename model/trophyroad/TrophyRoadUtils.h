#pragma once

#include "model/packs/PackOpeningData.h"

namespace model {

struct TrophyRoadUtils {
  // What a popup shows of a reward, and of the stadium that came with it, or null. Null where there is nothing to show.
  // A pack among the rewards opens at once in a popup of its own.
  static std::shared_ptr<const PackOpeningData> CreatePackOpeningData(
      const std::shared_ptr<Communication::GainedRewardInfo>& gainedReward,
      std::shared_ptr<Communication::TrophyRoadStadium> stadium = nullptr);
};

}  // namespace model
