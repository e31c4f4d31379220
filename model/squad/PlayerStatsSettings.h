#pragma once

#include "model/settings/TellmarSettingsBase.h"
#include "world/Ratings.h"

namespace model {

// How much each skill matters on each position. Where a position is missing, every player is as good there as on his
// own. The file has the numbers of positions and skills; the names beside them are for people.
struct PlayerStatsSettings : TellmarSettingsBase<PlayerStatsSettings> {
  std::vector<Communication::world::PlayerStatImportance> playerStatImportances;

  const Communication::world::SkillWeights& Weights() const {
    if (!weights) weights.emplace(playerStatImportances);
    return *weights;
  }

 private:
  mutable std::optional<Communication::world::SkillWeights> weights;  // made on first use
};

inline void Describe(base::Description<PlayerStatsSettings>& type) {
  type.Name("PlayerStatsSettings");
  type.Field<&PlayerStatsSettings::playerStatImportances>("PlayerStatImportances");
}

}  // namespace model
