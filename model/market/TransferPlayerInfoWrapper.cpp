/*
 * Copies a market player out of the server's message and works out his rating from his stats and
 * modifiers.
 */
#include "model/market/TransferPlayerInfoWrapper.h"

#include <algorithm>

#include "content/text/QvLocalization.h"
#include "model/squad/PlayerDataWrapper.h"

namespace model {

using Communication::PlayerModifierType;

// Missing stats become empty ones, so the pointer is never null and Stats() can always follow it.
// Goalkeepers are marked as such for the stats.
TransferPlayerInfoWrapper::TransferPlayerInfoWrapper(const Communication::TransferPlayerInfo& info)
    : playerId(info.playerId),
      name(info.name),
      firstName(info.firstName),
      lastName(info.lastName),
      head(info.head),
      age(info.age),
      nationality(info.nationality),
      skinColor(info.skinColor),
      playerBaseId(info.basePlayerId),
      positionOnPitch(info.position),
      canPlay(info.canPlay),
      stats(std::make_shared<PlayerStatsWrapper>(info.stats ? *info.stats : Communication::PlayerStats(),
                                                 info.position == PositionOnPitch::GK)) {
  // Empty entries are dropped here, so OVR and IsBuffed needn't check for them.
  for (const auto& modifier : info.modifierData)
    if (modifier) ovrModifierData.push_back(*modifier);
}

std::string TransferPlayerInfoWrapper::Country() const {
  // Nationality 7 looks up the text "country_7".
  return content::QvLocalization::Get("country_" + std::to_string(nationality));
}

Communication::PlayerRarity TransferPlayerInfoWrapper::PlayerRarity() const { return stats->rarity; }

int32_t TransferPlayerInfoWrapper::OVR() const {
  int32_t ovr = stats->ovr;
  // Modifiers add up: 70 with +5 and -2 gives 73.
  for (const auto& modifier : ovrModifierData) ovr += modifier.Value;
  return ovr;
}

int32_t TransferPlayerInfoWrapper::OVRWithoutModifiers() const { return stats->ovr; }

bool TransferPlayerInfoWrapper::IsBuffed() const {
  // One modifier of type Buffed is enough; others may change the OVR without making him buffed.
  return std::ranges::count(ovrModifierData, PlayerModifierType::Buffed, &Communication::PlayerModifierData::Type) > 0;
}

}  // namespace model
