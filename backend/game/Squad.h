#pragma once

#include <algorithm>

#include "backend/game/Requests.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Players.h"

namespace backend {

// Throws where the user has no such player.
Communication::PlayerData& PlayerOf(const Turn& turn, const std::string& playerId);

std::shared_ptr<Communication::PlayerData> NewPlayer(const Turn& turn, int32_t ovr,
                                                     Communication::PositionOnPitch position);
Communication::PlayerData& AddPlayer(const Turn& turn, std::shared_ptr<Communication::PlayerData> player);

// Whether enough remain for a match. The lineup fills up from the substitutes.
bool RemovePlayer(const Turn& turn, const std::string& playerId);

// Skills and rarity go with the rating; and prices, where he is the user's.
void SetRating(Communication::PlayerStats& stats, int32_t ovr);
void SetRating(const Turn& turn, Communication::PlayerData& player, int32_t ovr);

// What others pay for him, and what raises his maximum.
void Appraise(const Account& account, Communication::PlayerData& player);

// Gives back the stamina of the hours that have passed.
void AdvanceStamina(Communication::SquadData& squad, int64_t now);

// What a match costs those who played.
void TireOut(const Turn& turn, const std::vector<std::string>& playerIds);

// Whether that star is among the players.
template <class Players>
bool Holds(const Players& players, const Communication::RiggedPlayer& star) {
  return std::ranges::any_of(players, [&](const auto& player) {
    return player->firstName == star.firstName && player->lastName == star.lastName &&
           player->featuredPlayerType == star.featuredPlayerType;
  });
}

}  // namespace backend
