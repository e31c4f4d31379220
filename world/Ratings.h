#pragma once

#include <algorithm>
#include <array>
#include <optional>
#include <vector>

#include "base/Describe.h"
#include "wire/messages/Players.h"

// What players are worth where they stand. Game and server both rate by it, so that neither promises what the other
// doesn't keep.
namespace Communication::world {

// In the order of the message.
using Skills = std::array<int32_t, 16>;
Skills ValuesOf(const PlayerAttributes& attributes);

// How much a skill matters on a position, as designers write it. Those of goalkeepers have numbers from 100 on.
struct PlayerAttributeImportance {
  int32_t attributeType = 0;
  float weight = 0;  // only those above 0 count, and the first of each skill
};
struct PlayerStatImportance {
  PositionOnPitch position = PositionOnPitch::GK;
  std::vector<PlayerAttributeImportance> attributeWeights;
};

// The same, ready to count.
class SkillWeights {
 public:
  explicit SkillWeights(const std::vector<PlayerStatImportance>& importances);

  // None where the position is missing: everybody is as good there as on his own.
  std::optional<int32_t> Weigh(const Skills& skills, PositionOnPitch position) const;

 private:
  std::array<std::optional<std::array<float, 16>>, 14> weights;  // by position
};

struct Footballer {
  int32_t ovr;
  PositionOnPitch position;  // his own
  const std::vector<PositionOnPitch>& canPlay;
  const std::vector<PositionOnPitch>& acceptable;
  const Skills* skills;  // null where nobody knows them
};

struct PositionRules {
  int32_t secondaryPositionBoost = 3;
  int32_t unacceptablePositionPunishment = 20;
};

struct PositionRating {
  int32_t ovr;
  PlayerModifierType modifierType;  // NoModifier on his own position
};

// How well his skills suit a position. Without weights he is as good everywhere.
PositionRating RatingOn(PositionOnPitch position, const Footballer& player, const SkillWeights* weights,
                        const PositionRules& rules);

// By how much he is worse there than his rating says, as a number below 0. In a match nobody is better elsewhere than
// on his own position.
inline int32_t LossOn(int32_t ovrThere, int32_t ovr) { return std::min(ovrThere - ovr, 0); }

inline void Describe(base::Description<PlayerAttributeImportance>& type) {
  type.Name("PlayerAttributeImportance");
  type.Field<&PlayerAttributeImportance::attributeType>("AttributeType");
  type.Field<&PlayerAttributeImportance::weight>("Weight");
}

inline void Describe(base::Description<PlayerStatImportance>& type) {
  type.Name("PlayerStatImportance").Field<&PlayerStatImportance::position>("Position");
  type.Field<&PlayerStatImportance::attributeWeights>("AttributeWeights");
}

}  // namespace Communication::world
