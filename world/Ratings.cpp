#include "world/Ratings.h"

#include "base/Rounding.h"
#include "world/Players.h"

namespace Communication::world {
namespace {

constexpr int32_t OutfieldSkills = 11;
constexpr int32_t FirstGoalkeeperSkill = 100;

// Its place among the skills; outside of them for means of several.
size_t PlaceOf(int32_t attributeType) {
  if (attributeType < FirstGoalkeeperSkill) return attributeType < OutfieldSkills ? size_t(attributeType) : SIZE_MAX;
  return size_t(attributeType - FirstGoalkeeperSkill + OutfieldSkills);
}

}  // namespace

Skills ValuesOf(const PlayerAttributes& attributes) {
  PlayerAttributes copy = attributes;
  Skills values;
  std::ranges::transform(SkillsOf(copy), values.begin(), [](const int32_t* skill) { return *skill; });
  return values;
}

SkillWeights::SkillWeights(const std::vector<PlayerStatImportance>& importances) {
  for (const PlayerStatImportance& importance : importances) {
    auto& ofPosition = weights.at(size_t(importance.position));
    if (ofPosition) continue;  // the first one counts
    ofPosition.emplace();
    std::array<bool, std::tuple_size_v<Skills>> isKnown = {};
    for (const auto& [attributeType, weight] : importance.attributeWeights) {
      const size_t place = PlaceOf(attributeType);
      if (place >= isKnown.size() || std::exchange(isKnown[place], true)) continue;
      (*ofPosition)[place] = std::max(weight, 0.0f);
    }
  }
}

std::optional<int32_t> SkillWeights::Weigh(const Skills& skills, PositionOnPitch position) const {
  const auto& ofPosition = weights.at(size_t(position));
  if (!ofPosition) return std::nullopt;
  float sum = 0;
  for (size_t i = 0; i < skills.size(); ++i) sum += (*ofPosition)[i] * float(skills[i]);
  return base::ToNearestAway(sum);
}

PositionRating RatingOn(PositionOnPitch position, const Footballer& player, const SkillWeights* weights,
                        const PositionRules& rules) {
  using enum PlayerModifierType;
  if (position == player.position || !weights || !player.skills) return {player.ovr, NoModifier};
  const auto skills = weights->Weigh(*player.skills, position);
  if (!skills) return {player.ovr, NoModifier};
  if (std::ranges::count(player.canPlay, position)) return {*skills + rules.secondaryPositionBoost, SecondaryPosition};
  if (std::ranges::count(player.acceptable, position)) return {*skills, AcceptablePosition};
  return {*skills - rules.unacceptablePositionPunishment, OutOfPosition};
}

}  // namespace Communication::world
