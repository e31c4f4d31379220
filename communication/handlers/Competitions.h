/*
 * Ties the numeric codes of the league, cup, Champions League and division calls to the record
 * types they carry. A HandlerDefinition names the request first and the response second, while a
 * UnicastDefinition names the single message it delivers. Both kinds convert to
 * HandlerDefinitionBase, which lets AllOfCompetitions list them together for code that has to go
 * through them without knowing their types. The constants hold no changing state, so the order in
 * which they are used is up to the caller.
 */
#pragma once

#include "communication/session/HandlerDefinition.h"
#include "wire/messages/ChampionsLeague.h"
#include "wire/messages/Cup.h"
#include "wire/messages/Divisions.h"
#include "wire/messages/General.h"
#include "wire/messages/League.h"
#include "wire/messages/Payments.h"

namespace communication::Handlers {

// Empty both ways: the reply can confirm the call but carries no new state, so whoever needs the
// result has to get it from another message. The same goes for the other calls here with two
// EmptyMessages.
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> FinishLeagueRound(3027);
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> CreateCup(3029);
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> FinishCupRound(3032);
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> CreateChampionsLeague(
    3036);
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage> FinishChampionsLeagueRound(
    3037);
// The four claims from here on send nothing and share one response type. Only the code, 3039 to
// 3042, tells which reward is meant, so a mixed-up code would still compile and parse.
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::ClaimPreviousCompetitionRewardResponse>
    ClaimPreviousLeagueReward(3039);
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::ClaimPreviousCompetitionRewardResponse>
    ClaimPreviousCupReward(3040);
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::ClaimPreviousCompetitionRewardResponse>
    ClaimPreviousChampionsLeagueReward(3041);
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::ClaimPreviousCompetitionRewardResponse>
    ClaimTripleCrownReward(3042);
inline constexpr HandlerDefinition<Communication::GetAllDivisionsRequest, Communication::GetAllDivisionsResponse>
    GetAllDivisionsHandler(3017);
// The reverse of the claims: the request carries the data and the reply is empty. Triple and
// double crown have request types of their own, so these two can't be swapped unnoticed.
inline constexpr HandlerDefinition<Communication::GiveTripleCrownRewardRequest, Communication::EmptyMessage>
    GiveTripleCrownReward(3096);
inline constexpr HandlerDefinition<Communication::GiveDoubleCrownRewardRequest, Communication::EmptyMessage>
    GiveDoubleCrownReward(3097);
inline constexpr HandlerDefinition<Communication::GetLeagueRequest, Communication::GetLeagueResponse> GetLeague(3023);
// Unlike the claims, the three WinMatches calls each have their own response type. Their codes
// don't follow the order of the definitions: the cup has 3099, the league 3100 and the Champions
// League 3101.
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::WinMatchesInLeagueRoundResponse>
    WinMatchesInLeagueRound(3100);
// No request belongs to this one, so code that wants it has to listen for it rather than wait for
// a reply. The round messages are numbered 79 for the cup, 80 for the league and 81 for the
// Champions League, each with its own record type.
inline constexpr UnicastDefinition<Communication::HomeScreenLeagueInformation> LeagueRoundFinished(80);
inline constexpr UnicastDefinition<Communication::PreviousSeasonMultipleCrownsResult> MultipleCrownBroadcast(82);
// The reply doesn't repeat the division, so the caller has to remember what it asked for.
inline constexpr HandlerDefinition<Communication::SetDivisionForUserRequest, Communication::EmptyMessage>
    SetDivisionForUserHandler(3098);
inline constexpr HandlerDefinition<Communication::GetCupRequest, Communication::GetCupResponse> GetCup(3028);
inline constexpr UnicastDefinition<Communication::HomeScreenCupInformation> CupRoundFinished(79);
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::WinMatchesInCupRoundResponse>
    WinMatchesInCupRound(3099);
inline constexpr HandlerDefinition<Communication::GetChampionsLeagueRequest, Communication::GetChampionsLeagueResponse>
    GetChampionsLeague(3035);
inline constexpr HandlerDefinition<Communication::EmptyMessage, Communication::WinMatchesInChampionsLeagueRoundResponse>
    WinMatchesInChampionsLeagueRound(3101);
inline constexpr UnicastDefinition<Communication::HomeScreenChampionsLeagueInformation> ChampionsLeagueRoundFinished(
    81);

// Kept by hand: a definition left out here still compiles and can be used by name, but is missed
// by code that walks the table. Because the definitions are inline, their addresses are the same
// in every source file, and an entry can be compared with a definition by pointer.
inline constexpr const HandlerDefinitionBase* AllOfCompetitions[] = {&FinishLeagueRound,
                                                                     &CreateCup,
                                                                     &FinishCupRound,
                                                                     &CreateChampionsLeague,
                                                                     &FinishChampionsLeagueRound,
                                                                     &ClaimPreviousLeagueReward,
                                                                     &ClaimPreviousCupReward,
                                                                     &ClaimPreviousChampionsLeagueReward,
                                                                     &ClaimTripleCrownReward,
                                                                     &GetAllDivisionsHandler,
                                                                     &GiveTripleCrownReward,
                                                                     &GiveDoubleCrownReward,
                                                                     &GetLeague,
                                                                     &WinMatchesInLeagueRound,
                                                                     &LeagueRoundFinished,
                                                                     &MultipleCrownBroadcast,
                                                                     &SetDivisionForUserHandler,
                                                                     &GetCup,
                                                                     &CupRoundFinished,
                                                                     &WinMatchesInCupRound,
                                                                     &GetChampionsLeague,
                                                                     &WinMatchesInChampionsLeagueRound,
                                                                     &ChampionsLeagueRoundFinished};

}  // namespace communication::Handlers
