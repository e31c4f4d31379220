/*
 * Keeps the ratings, stats and traits of both teams by player number and turns them into factors
 * and yes-or-no answers for a match. The stat lists must have been filled by SetDefaultValues or
 * LoadModel before a normalized stat or a shot multiplier is asked for, because they are read with
 * a bounds check. Questions about nearby opponents combine the stored traits with positions from
 * the running match.
 */
#include "model/traits/TraitsModel.h"

#include <algorithm>

#include "core/Alerts.h"
#include "core/json/JsonMapper.h"
#include "core/storage/PlayerPrefVariables.h"
#include "football/ai/AISystem.h"
#include "football/match/FEAP.h"

namespace model {
namespace {

using Trait = MatchTraits::Trait;

// Also the number of the first opponent, so a smaller id belongs to the user's team.
constexpr int32_t PlayersInTeam = 11;
constexpr float PowerfulShotFactor = 1.5f;
constexpr float BlockedShotFactor = 0.6f;
constexpr float CloseDistance = 10;  // metres

// An empty name means that there is no picture; GetTraitIcon turns it into an exception.
std::string_view IconOf(Trait trait) {
  switch (trait) {
    case Trait::None: return "noneTrait.png";
    case Trait::DoubleDribble: return "doubleDribble.png";
    case Trait::PowerfulShot: return "powerShoot.png";
    case Trait::PerfectLongBall: return "perfectCross.png";
    case Trait::DribbleBlock: return "dribbleStop.png";
    case Trait::PerfectZoneBlock: return "precisionStop.png";
    case Trait::DoubleTokens: return "doubleTokens.png";
    case Trait::ShotPowerBlock: return "powerStop.png";
    case Trait::NoRedZone: return "noRedZone.png";
    default: return "";
  }
}

}  // namespace

void Describe(base::Description<MatchTraits>& type) {
  type.Name("MatchTraits").Field<&MatchTraits::traitsDictionary>("TraitsDictionary").Field<&MatchTraits::ovrs>("Ovrs");
  type.Field<&MatchTraits::movementStats>("MovementStats").Field<&MatchTraits::passingStats>("PassingStats");
  type.Field<&MatchTraits::shootingStats>("ShootingStats").Field<&MatchTraits::tacklingStats>("TacklingStats");
  type.Field<&MatchTraits::goalkeepingStats>("GoalkeepingStats");
}

std::string TraitsModel::GetTraitIcon(Trait trait) {
  const std::string_view icon = IconOf(trait);
  if (icon.empty()) throw base::Exception("Trait " + base::ToText(trait) + " doesn't have an icon");
  return "Assets/Art/Prototype/Resources/TraitIcons/UI/" + std::string(icon);
}

Trait TraitsModel::GetPlayerTrait(int32_t playerId) const {
  const auto found = traitsDictionary.find(playerId);
  return found == traitsDictionary.end() ? Trait::None : found->second;
}

void TraitsModel::SetDefaultValues(int32_t userOvr, int32_t opponentOvr) {
  for (auto* stats : {&ovrs, &movementStats, &passingStats, &shootingStats, &tacklingStats, &goalkeepingStats})
    SetDefaultValues(*stats, userOvr, opponentOvr);
  // Traits have to be set after this call, or they are lost here.
  traitsDictionary.clear();
}

void TraitsModel::SetDefaultValues(std::vector<int32_t>& stats, int32_t userOvr, int32_t opponentOvr) {
  // Replaces the old contents, so repeated calls don't make the list grow. With 70 and 65, places
  // 0 to 10 hold 70 and 11 to 21 hold 65.
  stats.assign(PlayersInTeam, userOvr);
  stats.insert(stats.end(), PlayersInTeam, opponentOvr);
}

void TraitsModel::ClearToDefault() {
  traitsDictionary.clear();
  ovrs.clear();
}

// 40 and less give 0, 70 gives 0.5, 100 and more give 1.
float TraitsModel::GetNormalizedStat(int32_t stat) { return std::clamp(float(stat - 40) / 60, 0.0f, 1.0f); }

// Equal stats give 0.5, a lead of 5 gives 0.75, and from 10 on either side the result stays at 1
// or 0.
float TraitsModel::GetNormalizedStatDifference(int32_t difference) {
  return std::clamp(float(difference + 10) / 20, 0.0f, 1.0f);
}

// The factors multiply: PowerfulShot against a block gives 1.5 * 0.6 = 0.9 before skill counts.
// The stat is read even without a callback, so an id outside the list throws either way.
float TraitsModel::GetShotMultiplier(int32_t playerId) const {
  const float ownPower = GetPlayerTrait(playerId) == Trait::PowerfulShot ? PowerfulShotFactor : 1;
  const float block = IsShotPowerBlocked() ? BlockedShotFactor : 1;
  const float skill = GetNormalizedShootingStat(playerId);
  return ownPower * block * (ShotPowerBySkill ? ShotPowerBySkill(skill) : 1);
}

bool TraitsModel::IsPlayerWithTraitClose(Trait trait) const {
  football::RevaziroVivariAPI* const match = football::FEAP::API();
  if (!match) return false;
  const football::PlayerId owner = match->Player().GetPlayerWithBall();
  if (!owner.IsValid()) return false;
  const auto place = match->Player().GetPosition(owner);
  return std::ranges::any_of(match->Team().GetAllPlayersForTeam(football::AISystem::AITeamId), [&](auto player) {
    return GetPlayerTrait(player.id) == trait && (match->Player().GetPosition(player) - place).Length() < CloseDistance;
  });
}

bool TraitsModel::ShouldHaveRedZone() const {
  // Opponents can have the trait too, but their ids start at 11 and don't count here.
  return std::ranges::none_of(
      traitsDictionary, [](const auto& each) { return each.first < PlayersInTeam && each.second == Trait::NoRedZone; });
}

void TraitsModel::SaveModel() const {
  core::PlayerPrefVariables::GetString(PlayerPrefsKey).SetValue(core::JsonMapper::ToJson<MatchTraits>(*this));
}

void TraitsModel::LoadModel() {
  auto& saved = core::PlayerPrefVariables::GetString(PlayerPrefsKey);
  if (!saved.HasValue()) return core::ToastManager::Show("There is no data saved!");
  // Assigns the MatchTraits part alone, so the ShotPowerBySkill callback survives loading.
  static_cast<MatchTraits&>(*this) = core::JsonMapper::ToObject<MatchTraits>(saved.Value());
}

}  // namespace model
