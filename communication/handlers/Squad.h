/*
 * Ties the codes for reading and changing a squad to their record types. Many of the changes
 * return SquadData, so their replies can all be taken in by one routine, while reading the squad,
 * updating the lineup, fetching fillers and resting players have responses of their own. The
 * setters for single attributes go further and share the request too, which leaves the code as the
 * only difference between them.
 */
#pragma once

#include "communication/session/HandlerDefinition.h"
#include "wire/messages/General.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Players.h"
#include "wire/messages/Squad.h"

namespace communication::Handlers {

inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> MarkNewPlayersAsSeen(3052);
// Named like its record: inside this namespace plain SquadBroadcast is the constant, and the type
// needs Communication:: in front.
inline constexpr UnicastDefinition<Communication::SquadBroadcast> SquadBroadcast(84);
inline constexpr HandlerDefinition<Communication::GetUserSquadInfoRequest, Communication::GetUserSquadInfoResponse>
    GetUserSquadInfo(3015);
inline constexpr HandlerDefinition<Communication::UpdateUserSquadLineupRequest,
                                   Communication::UpdateUserSquadLineupResponse>
    UpdateUserSquadLineup(3061);
inline constexpr HandlerDefinition<Communication::GetSquadFillersRequest, Communication::GetSquadFillersResponse>
    GetSquadFillers(3068);
inline constexpr HandlerDefinition<Communication::RestPlayersRequest, Communication::RestPlayersResponse> RestPlayers(
    3060);
// Sends nothing and gets the squad back, as do the two calls below that lower stamina and contract
// matches. None of the three can say which player is meant.
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::SquadData> RefreshSquadRequest(3062);
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::SquadData> LowerStaminaForWholeSquad(
    3063);
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::SquadData>
    LowerContractMatchesForRandomPlayer(3064);
// Not the same as SetOvrForPlayers: this one is 3077 and takes a LevelUpLineupRequest, that one is
// 3092 and takes the shared attribute request.
inline constexpr HandlerDefinition<Communication::LevelUpLineupRequest, Communication::SquadData> SetOvrForLineup(3077);
inline constexpr HandlerDefinition<Communication::RiggedPlayer, Communication::SquadData> AddRandomPlayerRequest(3054);
// The seven setters from here on share both record types, and the request doesn't tell by its type
// which attribute it sets. The code does: 3089 is age, 3090 nationality and so on up to 3095 for
// contract matches. A value sent with the wrong code would compile and change another attribute.
inline constexpr HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData> SetAgeForPlayers(
    3089);
inline constexpr HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData>
    SetNationalityForPlayers(3090);
inline constexpr HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData>
    SetCurrentXpForPlayers(3091);
inline constexpr HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData> SetOvrForPlayers(
    3092);
inline constexpr HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData>
    SetMaxOvrForPlayers(3093);
inline constexpr HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData>
    SetStaminaForPlayers(3094);
inline constexpr HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData>
    SetContractMatchesForPlayers(3095);

// Lists every definition above once. A new setter has to be added here too, since a missing entry
// gives no compile error.
inline constexpr const HandlerDefinitionBase* AllOfSquad[] = {&MarkNewPlayersAsSeen,
                                                              &SquadBroadcast,
                                                              &GetUserSquadInfo,
                                                              &UpdateUserSquadLineup,
                                                              &GetSquadFillers,
                                                              &RestPlayers,
                                                              &RefreshSquadRequest,
                                                              &LowerStaminaForWholeSquad,
                                                              &LowerContractMatchesForRandomPlayer,
                                                              &SetOvrForLineup,
                                                              &AddRandomPlayerRequest,
                                                              &SetAgeForPlayers,
                                                              &SetNationalityForPlayers,
                                                              &SetCurrentXpForPlayers,
                                                              &SetOvrForPlayers,
                                                              &SetMaxOvrForPlayers,
                                                              &SetStaminaForPlayers,
                                                              &SetContractMatchesForPlayers};

}  // namespace communication::Handlers
