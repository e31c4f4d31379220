/*
 * Works out how strong the user's players are on the pitch. A player's rating is his own OVR plus
 * the bonus of the season's buff, adjusted for the slot that he holds in the current lineup, and
 * the team's rating is the average of these. The account is only read, while the skill weights are
 * loaded once and shared between calls.
 */
#include "backend/game/Ratings.h"

#include <algorithm>

#include "core/json/JsonMapper.h"
#include "platform/storage/AssetBundle.h"
#include "platform/storage/Folders.h"
#include "wire/Formations.h"
#include "wire/messages/SeasonDeals.h"
#include "wire/messages/Settings.h"
#include "world/Players.h"
#include "world/Ratings.h"

namespace backend {

using namespace Communication;

namespace {

// Those of the game's own tuning.
const world::SkillWeights& Weights() {
  // The bundle is read on the first call only; later calls get the same object, whatever the
  // account.
  static const world::SkillWeights weights = [] {
    const platform::AssetReaders readers;
    const platform::AssetBundle bundle(platform::ShippedFolder() / "StreamingAssets/Settings/settings_bundle", readers);
    const core::JsonData tuning = core::JsonMapper::ToObject(bundle.LoadText("PlayerStatsSettings.asset"));
    return world::SkillWeights(
        core::JsonMapper::ToObject<std::vector<world::PlayerStatImportance>>(tuning["PlayerStatImportances"].ToJson()));
  }();
  return weights;
}

}  // namespace

int32_t BonusOf(const Account& account, int32_t nationality, int32_t age) {
  const auto& season = account.state->seasonInformation;
  // Without season information or a current buff there is no bonus.
  const bool isFavoured = season && season->currentBuff && world::Favours(*season->currentBuff, nationality, age);
  return isFavoured ? season->currentBuff->buffValue : 0;
}

int32_t RatingOnPitch(const Account& account, const PlayerData& player) {
  const int32_t ovr = player.stats->currentOVR;
  const int32_t usual = ovr + BonusOf(account, player.nationality, player.age);
  const LineupData& lineup = *account.state->squadData->currentLineup;
  const auto& positions = SlotsOfFormations.at(size_t(lineup.formation));
  // A player outside the lineup isn't found, so slot becomes the size of playersOnPitch. The check
  // below then returns his rating without an adjustment for position, as it does for entries
  // beyond the formation's slots.
  const size_t slot = size_t(std::ranges::find(lineup.playersOnPitch, player.playerId) - lineup.playersOnPitch.begin());
  if (slot >= std::min(positions.size(), lineup.playersOnPitch.size())) return usual;

  const world::Skills skills = player.stats->attributes ? world::ValuesOf(*player.stats->attributes) : world::Skills();
  const PlayerOvrSettings& rules = *account.state->basicSettings->playerOvrSettings;
  const auto there = world::RatingOn(positions[slot],
                                     {.ovr = ovr,
                                      .position = player.position,
                                      .canPlay = player.canPlay,
                                      .acceptable = player.acceptablePositions,
                                      .skills = player.stats->attributes ? &skills : nullptr},
                                     &Weights(), {rules.secondaryPositionBoost, rules.unacceptablePositionPunishment});
  // The loss is worked out from the bare OVR, so the season's bonus is added in full whatever the
  // position.
  return usual + world::LossOn(there.ovr, ovr);
}

int32_t RatingOfEleven(const Account& account) {
  const SquadData& squad = *account.state->squadData;
  int32_t sum = 0, count = 0;
  for (const auto& player : squad.allPlayers) {
    if (!std::ranges::count(squad.currentLineup->playersOnPitch, player->playerId)) continue;
    sum += RatingOnPitch(account, *player);
    ++count;
  }
  // Integer division drops the remainder: 80, 81 and 81 add up to 242, which gives 80. Zero where
  // nobody in the squad is in the lineup.
  return count > 0 ? sum / count : 0;
}

}  // namespace backend
