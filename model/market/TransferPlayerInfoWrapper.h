#pragma once

#include <memory>
#include <string>
#include <vector>

#include "wire/messages/Transfers.h"

namespace model {

class PlayerStatsWrapper;

// A player whom somebody else sells: at auction, or found by a scout.
class TransferPlayerInfoWrapper {
 public:
  using PositionOnPitch = Communication::PositionOnPitch;

  explicit TransferPlayerInfoWrapper(const Communication::TransferPlayerInfo& info);

  int64_t playerId;  // of the market; the user's players have texts instead
  std::string name;
  std::string firstName;
  std::string lastName;
  std::string head;  // the look of his head
  int32_t age;
  int32_t nationality;
  int32_t skinColor;
  int32_t playerBaseId;
  PositionOnPitch positionOnPitch;
  std::vector<PositionOnPitch> canPlay;
  std::vector<Communication::PlayerModifierData> ovrModifierData;

  const PlayerStatsWrapper& Stats() const { return *stats; }
  std::string Country() const;  // in the user's language
  Communication::PlayerRarity PlayerRarity() const;
  int32_t OVR() const;  // with all modifiers
  int32_t OVRWithoutModifiers() const;
  bool IsBuffed() const;

 private:
  std::shared_ptr<const PlayerStatsWrapper> stats;
};

}  // namespace model
