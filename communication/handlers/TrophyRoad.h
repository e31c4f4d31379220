/*
 * Ties the trophy road messages to their numbers and gathers the definitions, three with a reply
 * and one without, in a table of base pointers.
 */
#pragma once

#include "communication/session/HandlerDefinition.h"
#include "wire/messages/TrophyRoad.h"

namespace communication::Handlers {

inline constexpr UnicastDefinition<Communication::TrophyRoadProgress> TrophyRoadBroadcast(91);
inline constexpr HandlerDefinition<Communication::ClaimTrophyRoadRewardRequest,
                                   Communication::ClaimTrophyRoadRewardResponse>
    ClaimTrophyRoadReward(3002);
// This, ClaimTrophyRoadReward and AddFans have identical message types, so the compiler can't
// notice if one is used for another; the number is the only difference.
inline constexpr HandlerDefinition<Communication::ClaimTrophyRoadRewardRequest,
                                   Communication::ClaimTrophyRoadRewardResponse>
    AddFansAndClaimTrophyRoadMilestones(3065);
inline constexpr HandlerDefinition<Communication::ClaimTrophyRoadRewardRequest,
                                   Communication::ClaimTrophyRoadRewardResponse>
    AddFans(3073);

inline constexpr const HandlerDefinitionBase* AllOfTrophyRoad[] = {&TrophyRoadBroadcast, &ClaimTrophyRoadReward,
                                                                   &AddFansAndClaimTrophyRoadMilestones, &AddFans};

}  // namespace communication::Handlers
