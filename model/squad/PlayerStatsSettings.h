#pragma once

#include "model/settings/TellmarSettingsBase.h"
#include "model/squad/PlayerAttributesWrapper.h"

namespace model {

struct PlayerAttributeImportance {
  PlayerAttributeType attributeType = PlayerAttributeType::Acceleration;
  float weight = 0;  // only those above 0 count
};

struct PlayerStatImportance {
  Communication::PositionOnPitch position = Communication::PositionOnPitch::GK;
  std::vector<PlayerAttributeImportance> attributeWeights;
};

// How much each skill matters on each position. Where a position is missing, every player is as good there as on his
// own. The file has the numbers of positions and skills; the names beside them are for people.
struct PlayerStatsSettings : TellmarSettingsBase<PlayerStatsSettings> {
  std::vector<PlayerStatImportance> playerStatImportances;

  // Those that count on a position, in the order of the skills. Null where the position is missing.
  const std::vector<PlayerAttributeImportance>* WeightsOn(Communication::PositionOnPitch position) const;

 private:
  mutable std::vector<PlayerStatImportance> sorted;  // made on first use
};

inline void Describe(base::Description<PlayerAttributeImportance>& type) {
  type.Name("PlayerAttributeImportance");
  type.Field<&PlayerAttributeImportance::attributeType>("AttributeType");
  type.Field<&PlayerAttributeImportance::weight>("Weight");
}

inline void Describe(base::Description<PlayerStatImportance>& type) {
  type.Name("PlayerStatImportance").Field<&PlayerStatImportance::position>("Position");
  type.Field<&PlayerStatImportance::attributeWeights>("AttributeWeights");
}

inline void Describe(base::Description<PlayerStatsSettings>& type) {
  type.Name("PlayerStatsSettings");
  type.Field<&PlayerStatsSettings::playerStatImportances>("PlayerStatImportances");
}

}  // namespace model
