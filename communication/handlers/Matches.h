/*
 * Ties the codes for playing and scheduling matches to their record types. A match is framed by a
 * start call and a finish call, and each kind of match has its own pair with its own records, so
 * the two calls for one match have to be picked from the same pair. The remaining definitions move
 * the season or schedule along, report a goal or deliver a scheduled match, and AllOfMatches
 * gathers them all.
 */
#pragma once

#include "communication/session/HandlerDefinition.h"
#include "wire/messages/General.h"
#include "wire/messages/MatchRequests.h"
#include "wire/messages/Matches.h"

namespace communication::Handlers {

// Neither a request nor a reply carries data, so the caller learns nothing here about the day that
// was processed.
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> ProcessSeasonDay(3043);
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage>
    RescheduleNextScheduledMatch(3102);
// The only definition here without a request: it is received, not called.
inline constexpr UnicastDefinition<Communication::ScheduledMatchInformation> ScheduledMatchBroadcast(78);
inline constexpr HandlerDefinition<Communication::SetMatchesPlayedRequest, Communication::EmptyMessage>
    SetMatchesPlayedHandler(3106);
// The constant has the same name as its request type. Inside this namespace plain GoalAction means
// the constant, so the record has to be written as Communication::GoalAction.
inline constexpr HandlerDefinition<Communication::GoalAction, Communication::EmptyMessage> GoalAction(3070);
// Belongs to StartStadiumMatch despite the shorter name, as its records show. The other kinds of
// match have finish calls of their own.
inline constexpr HandlerDefinition<Communication::FinishStadiumMatchRequest, Communication::FinishStadiumMatchResponse>
    FinishMatch(3001);
inline constexpr HandlerDefinition<Communication::StartStadiumMatchRequest, Communication::StartStadiumMatchResponse>
    StartStadiumMatch(3022);
// For tutorial, league, cup and Champions League matches the finish code is the start code plus
// one, here 3110 and 3111. The stadium pair breaks this with 3022 and 3001, so a finish code can't
// be worked out from a start code.
inline constexpr HandlerDefinition<Communication::StartTutorialMatchRequest, Communication::StartTutorialMatchResponse>
    StartTutorialMatch(3110);
inline constexpr HandlerDefinition<Communication::FinishTutorialMatchRequest,
                                   Communication::FinishTutorialMatchResponse>
    FinishTutorialMatch(3111);
inline constexpr HandlerDefinition<Communication::StartLeagueMatchRequest, Communication::StartLeagueMatchResponse>
    StartLeagueMatch(3025);
inline constexpr HandlerDefinition<Communication::FinishLeagueMatchRequest, Communication::FinishLeagueMatchResponse>
    FinishLeagueMatch(3026);
inline constexpr HandlerDefinition<Communication::StartCupMatchRequest, Communication::StartCupMatchResponse>
    StartCupMatch(3030);
inline constexpr HandlerDefinition<Communication::FinishCupMatchRequest, Communication::FinishCupMatchResponse>
    FinishCupMatch(3031);
inline constexpr HandlerDefinition<Communication::StartChampionsLeagueMatchRequest,
                                   Communication::StartChampionsLeagueMatchResponse>
    StartChampionsLeagueMatch(3033);
inline constexpr HandlerDefinition<Communication::FinishChampionsLeagueMatchRequest,
                                   Communication::FinishChampionsLeagueMatchResponse>
    FinishChampionsLeagueMatch(3034);

// The entries follow the order of the definitions above, which makes a forgotten one easy to spot.
// Nothing else checks that the two agree.
inline constexpr const HandlerDefinitionBase* AllOfMatches[] = {&ProcessSeasonDay,
                                                                &RescheduleNextScheduledMatch,
                                                                &ScheduledMatchBroadcast,
                                                                &SetMatchesPlayedHandler,
                                                                &GoalAction,
                                                                &FinishMatch,
                                                                &StartStadiumMatch,
                                                                &StartTutorialMatch,
                                                                &FinishTutorialMatch,
                                                                &StartLeagueMatch,
                                                                &FinishLeagueMatch,
                                                                &StartCupMatch,
                                                                &FinishCupMatch,
                                                                &StartChampionsLeagueMatch,
                                                                &FinishChampionsLeagueMatch};

}  // namespace communication::Handlers
