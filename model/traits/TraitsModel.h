#pragma once

#include <array>
#include <map>

#include "base/Describe.h"
#include "base/EnumNames.h"
#include "model/state/GameModel.h"

namespace model {

// How good the players of a match are, and what some of them can do that others can't.
struct MatchTraits {
  enum class Trait : int32_t {
    None,
    DoubleDribble,
    TrickDribble,
    SlowerStaminaDrain,
    SlowerHeaderPendulum,
    LowStaminaImmunity,
    PowerfulShot,
    PerfectLongBall,
    DribbleBlock,
    TrickBlock,
    HeaderBlock,
    PerfectZoneBlock,
    TackleGod,
    DoubleTokens,
    ShotPowerBlock,
    NoRedZone
  };

  std::map<int32_t, Trait> traitsDictionary;  // of the players that have one
  std::vector<int32_t> ovrs;                  // empty until the first match is set up, as the next
  std::vector<int32_t> movementStats;
  std::vector<int32_t> passingStats;
  std::vector<int32_t> shootingStats;
  std::vector<int32_t> tacklingStats;
  std::vector<int32_t> goalkeepingStats;
};
void Describe(base::Description<MatchTraits>& type);

// The 22 players of the match that is set up or played, by the engine's numbers: the user's team from 0 to 10, the
// opponent's from 11 to 21.
//
//   TraitsModel::Instance().SetDefaultValues(70, 65);
class TraitsModel : public GameModel<TraitsModel>, public MatchTraits {
 public:
  // The match says how a shot's power grows with the shooter's skill from 0 to 1. Until then it doesn't.
  base::Callback<float(float skill)> ShotPowerBySkill;

  static constexpr const char* PlayerPrefsKey = "TraitsModel";

  static std::string GetTraitIcon(Trait trait);  // throws for one without a picture
  Trait GetPlayerTrait(int32_t playerId) const;
  void SetPlayerTrait(int32_t playerId, Trait trait) { traitsDictionary[playerId] = trait; }

  void SetDefaultValues(int32_t userOvr, int32_t opponentOvr);  // every stat like the team's rating, and no traits
  static void SetDefaultValues(std::vector<int32_t>& stats, int32_t userOvr, int32_t opponentOvr);
  void ClearToDefault();  // forgets ratings and traits; the stats stay

  // From 0 to 1.
  float GetNormalizedMovementStat(int32_t playerId) const { return GetNormalizedStat(movementStats.at(playerId)); }
  float GetNormalizedPassingStat(int32_t playerId) const { return GetNormalizedStat(passingStats.at(playerId)); }
  float GetNormalizedShootingStat(int32_t playerId) const { return GetNormalizedStat(shootingStats.at(playerId)); }
  float GetNormalizedTacklingStat(int32_t playerId) const { return GetNormalizedStat(tacklingStats.at(playerId)); }
  float GetNormalizedGoalkeepingStat(int32_t playerId) const {
    return GetNormalizedStat(goalkeepingStats.at(playerId));
  }
  static float GetNormalizedStat(int32_t stat);
  static float GetNormalizedStatDifference(int32_t difference);

  float GetShotMultiplier(int32_t playerId) const;  // of the power with which he shoots

  // An opponent who has it stands within ten metres of the ball's owner.
  bool IsPlayerWithTraitClose(Trait trait) const;
  bool IsShotPowerBlocked() const { return IsPlayerWithTraitClose(Trait::ShotPowerBlock); }
  bool IsDribbleBlocked() const { return IsPlayerWithTraitClose(Trait::DribbleBlock); }
  bool IsPerfectZoneBlocked() const { return IsPlayerWithTraitClose(Trait::PerfectZoneBlock); }
  bool ShouldHaveRedZone() const;  // false when somebody of the user's has NoRedZone

  // From one run of the game to the next.
  void SaveModel() const;
  void LoadModel();
};

constexpr auto EnumNames(MatchTraits::Trait) {
  using enum MatchTraits::Trait;
  return std::to_array<base::EnumName<MatchTraits::Trait>>({
      {None, "None"},
      {DoubleDribble, "DoubleDribble"},
      {TrickDribble, "TrickDribble"},
      {SlowerStaminaDrain, "SlowerStaminaDrain"},
      {SlowerHeaderPendulum, "SlowerHeaderPendulum"},
      {LowStaminaImmunity, "LowStaminaImmunity"},
      {PowerfulShot, "PowerfulShot"},
      {PerfectLongBall, "PerfectLongBall"},
      {DribbleBlock, "DribbleBlock"},
      {TrickBlock, "TrickBlock"},
      {HeaderBlock, "HeaderBlock"},
      {PerfectZoneBlock, "PerfectZoneBlock"},
      {TackleGod, "TackleGod"},
      {DoubleTokens, "DoubleTokens"},
      {ShotPowerBlock, "ShotPowerBlock"},
      {NoRedZone, "NoRedZone"},
  });
}

}  // namespace model
