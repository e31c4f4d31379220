#pragma once

#include "wire/messages/Squad.h"

// What analytics hears of the user's squad.
namespace model {

class PlayerDataWrapper;

void TrackSwap(const std::string& outPlayerId, const std::string& inPlayerId);  // before the lineup changes
void TrackFormationsChange(Communication::SquadFormation oldFormation, Communication::SquadFormation newFormation);

void TrackRest(const PlayerDataWrapper* player, int32_t hardCurrencyUsed, int32_t boostersUsed,
               int32_t previousStamina);
void TrackRestAllPlayers(int32_t hardCurrencyUsed, int32_t boostersUsed, int32_t previousStamina);

// How fit for a match the squad is when the user wants to play one. Each button has its event.
void TrackPlayPressed(int32_t eventId, const std::string& competition = "");

// After he got it. Those who got it together have the same group.
void TrackPlayerTrainingExpChange(const PlayerDataWrapper* player, int32_t trainXp, const std::string& reason,
                                  const std::string& groupEventId);

}  // namespace model
