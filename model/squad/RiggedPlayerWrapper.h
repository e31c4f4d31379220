#pragma once

#include "wire/messages/Packs.h"

namespace model {

// A player whom a quest, a deal or a pack promises. His rating has the buff of the week in which he was wrapped.
struct RiggedPlayerWrapper {
  explicit RiggedPlayerWrapper(const Communication::RiggedPlayer& player);

  int32_t ovr;
  Communication::PlayerRarity playerRarity;
  Communication::PositionOnPitch positionOnPitch;
  std::string firstName;
  std::string lastName;
  int32_t nationalityId;
  std::string head;
  Communication::FeaturedPlayerType featuredPlayerType;
  bool isBuffed;

  bool IsEqual(const RiggedPlayerWrapper& other) const;  // buffed or not
  bool IsFeaturedReward() const;                         // a season deal ends with him
};

using RiggedPlayers = std::vector<std::shared_ptr<const RiggedPlayerWrapper>>;

// The one who is new in the second list: the first that the old one lacks, or its first. Null where one list is absent
// or the new one is empty.
std::shared_ptr<const RiggedPlayerWrapper> FindDifferentPlayer(const RiggedPlayers* oldList,
                                                               const RiggedPlayers* newList);

}  // namespace model
