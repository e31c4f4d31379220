/*
 * Ties the two leaderboard calls to their codes and record types, and lists them in one table.
 */
#pragma once

#include "communication/session/HandlerDefinition.h"
#include "wire/messages/Leaderboards.h"

namespace communication::Handlers {

inline constexpr HandlerDefinition<Communication::GetLeaderboardsRequest, Communication::GetLeaderboardsResponse>
    GetLeaderboards(3003);
inline constexpr HandlerDefinition<Communication::GetLegendsLeaderboardRequest,
                                   Communication::GetLegendsLeaderboardResponse>
    GetLegendsLeaderboard(3038);

// Only pointers to the base are kept, so the record types can't be read from the table's element
// type.
inline constexpr const HandlerDefinitionBase* AllOfLeaderboards[] = {&GetLeaderboards, &GetLegendsLeaderboard};

}  // namespace communication::Handlers
