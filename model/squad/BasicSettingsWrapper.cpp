/*
 * Copies the server's rules into plain values, part by part where the message has them, and finds
 * the rarity for a rating.
 */
#include "model/squad/BasicSettingsWrapper.h"

#include "base/Exception.h"

namespace model {

// With ranges 1 to 50 and 51 to 70, a rating of 50 gets the first, and 80 gets the last.
Communication::PlayerRarity PlayerRaritySettingsWrapper::GetRarityForOvr(int32_t ovr) const {
  for (const auto& range : playerRarityRanges)
    if (range.lowerBound <= ovr && ovr <= range.upperBound) return range.rarity;
  if (playerRarityRanges.empty()) throw base::InvalidOperationException("No ranges of rarities");
  return playerRarityRanges.back().rarity;
}

BasicSettingsWrapper::BasicSettingsWrapper(const Communication::BasicSettings& settings) {
  if (settings.raritySettings)
    for (const auto& range : settings.raritySettings->rarityRanges)
      playerRaritySettings.playerRarityRanges.push_back({range->rarity, range->lowerBound, range->upperBound});
  // Without this part the defaults 0, 3 and 20 stay.
  if (const auto& rules = settings.playerOvrSettings)
    playerOvrSettings = {rules->primaryPositionBoost, rules->secondaryPositionBoost,
                         rules->unacceptablePositionPunishment};
  if (settings.matchSettings) matchSettings = MatchSettingsWrapper(*settings.matchSettings);
}

}  // namespace model
