#pragma once

#include "model/matches/MatchWrapper.h"
#include "wire/messages/Settings.h"

namespace model {

struct PlayerRarityRangeWrapper {
  Communication::PlayerRarity rarity;
  int32_t lowerBound;  // both included
  int32_t upperBound;
};

struct PlayerRaritySettingsWrapper {
  std::vector<PlayerRarityRangeWrapper> playerRarityRanges;

  // The first range that holds the rating decides, or the last one where none does. Throws without ranges.
  Communication::PlayerRarity GetRarityForOvr(int32_t ovr) const;
};

// What players gain or lose on positions that aren't their own.
struct PlayerOvrSettingsWrapper {
  int32_t primaryPositionBoost = 0;
  int32_t secondaryPositionBoost = 3;
  int32_t unacceptablePositionPunishment = 20;
};

// The game's rules, as the server said at login.
struct BasicSettingsWrapper {
  explicit BasicSettingsWrapper(const Communication::BasicSettings& settings);

  PlayerRaritySettingsWrapper playerRaritySettings;
  PlayerOvrSettingsWrapper playerOvrSettings;
  MatchSettingsWrapper matchSettings;
};

}  // namespace model
