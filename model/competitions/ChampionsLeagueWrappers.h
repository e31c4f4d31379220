#pragma once

#include <optional>

#include "model/competitions/CupWrappers.h"
#include "wire/messages/ChampionsLeague.h"

// What the client makes of the champions league's records. Rounds count from 0, through groups and knockout rounds.
namespace model {

using ChampionsLeagueKnockoutTieWrapper = CupTieWrapper;
using ChampionsLeagueKnockoutRoundWrapper = CupRoundWrapper;
using ChampionsLeagueRoundRecapWrapper = CupRoundRecapWrapper;
using PreviousCLResultWrapper = PreviousCupResultWrapper;

// A row of a group's table.
struct ChampionsLeagueParticipantWrapper {
  ChampionsLeagueParticipantWrapper(const Communication::ChampionsLeagueParticipant& participant, int32_t position,
                                    bool isMe);

  std::shared_ptr<Communication::ClubInfo> clubInfo;
  std::shared_ptr<Communication::UserInfo> userInfo;
  int32_t ovr;
  int32_t points;
  int32_t matchesPlayed;
  int32_t wins;
  int32_t draws;
  int32_t losses;
  int32_t goalDifference;
  int32_t position;  // from 0
  bool isMe;
  bool hasBuffedPlayers;

  int32_t EmblemId() const;
  std::string ClubName() const;
  std::string UserName() const;
  int64_t UserId() const;
};

struct ChampionsLeagueGroupTableWrapper {
  explicit ChampionsLeagueGroupTableWrapper(const Communication::ChampionsLeagueGroupTable& table);

  std::vector<std::shared_ptr<const ChampionsLeagueParticipantWrapper>> participants;  // the first place first

  int32_t UserPosition() const;  // from 0; -1 where the user isn't in it
};

struct ChampionsLeagueGroupRoundWrapper {
  explicit ChampionsLeagueGroupRoundWrapper(const Communication::ChampionsLeagueGroupRound& round);

  int32_t roundIndex;
  base::DateTime expiresAt;
  MatchList matches;
};

struct ChampionsLeagueGroupWrapper {
  ChampionsLeagueGroupWrapper(const Communication::ChampionsLeagueGroup& group, int32_t groupIndex);

  int32_t groupIndex;
  std::shared_ptr<const ChampionsLeagueGroupTableWrapper> table;
  std::vector<std::shared_ptr<const ChampionsLeagueGroupRoundWrapper>> rounds;
};

// What happened while the user was away.
struct ChampionsLeagueRecapWrapper : CupRecapWrapper {
  int32_t TotalPoints() const;  // of matches in the group
};

// How the user's last champions league ended. Who didn't get beyond his group had no tie.
struct ChampionsLeaguePreviousSeasonResultWrapper : PreviousCLResultWrapper {
  explicit ChampionsLeaguePreviousSeasonResultWrapper(const Communication::ChampionsLeaguePreviousSeasonResult& result);

  std::shared_ptr<const ChampionsLeagueGroupTableWrapper> lastTable;  // or null
};

// The champions league and the user's place in it.
struct ChampionsLeagueDataWrapper {
  using ChampionsLeaguePhase = Communication::ChampionsLeaguePhase;
  using GroupRoundPtr = std::shared_ptr<const ChampionsLeagueGroupRoundWrapper>;
  using TiePtr = std::shared_ptr<const ChampionsLeagueKnockoutTieWrapper>;

  // What the home screen shows: no groups, rounds, matches or recap.
  explicit ChampionsLeagueDataWrapper(const Communication::HomeScreenChampionsLeagueInformation& championsLeague);
  // Everything. The old recap is one that the user hasn't seen yet, or null. Nothing for a null record.
  ChampionsLeagueDataWrapper(const std::shared_ptr<Communication::ChampionsLeagueData>& championsLeague,
                             const std::shared_ptr<const ChampionsLeagueRecapWrapper>& oldRecap);

  bool isInShort = false;  // what the home screen shows, and no more
  std::string id;          // empty where the user takes no part
  int32_t roundIndex = 0;
  int32_t myRoundIndex = 0;       // the user's latest one
  int32_t myPositionInGroup = 0;  // from 0; -1 where he has no group
  base::DateTime expirationTime;
  base::DateTime expirationTimeForPhase;
  std::shared_ptr<const MatchWrapper> nextMatch;             // of the user
  std::shared_ptr<const MatchWrapper> nextMatchInNextRound;  // likewise
  ChampionsLeaguePhase phase = ChampionsLeaguePhase::CHAMPIONS_LEAGUE_GROUP_PHASE;
  std::vector<std::shared_ptr<const ChampionsLeagueGroupWrapper>> groups;
  std::vector<std::shared_ptr<const ChampionsLeagueKnockoutRoundWrapper>> knockoutRounds;
  std::shared_ptr<const ChampionsLeagueGroupWrapper> myGroup;
  GroupRoundPtr myCurrentRoundInGroup;
  GroupRoundPtr myNextRoundInGroup;
  GroupRoundPtr myLastRoundInGroup;
  TiePtr myTieInCurrentRound;
  TiePtr myTieInNextRound;
  TiePtr myLastTie;
  std::shared_ptr<const ChampionsLeagueRecapWrapper> recap;                                // until the user has seen it
  std::shared_ptr<const ChampionsLeaguePreviousSeasonResultWrapper> previousSeasonResult;  // until it is claimed
  int32_t userOldPosition = 0;                  // in his group, before his last match
  std::optional<base::DateTime> nextMatchTime;  // once the server has chosen it
  int32_t roundsCount = 0;                      // of groups and knockout rounds
  std::shared_ptr<const DivisionInfoWrapper> currentDivision;

  bool IsGroupPhase() const { return phase == ChampionsLeaguePhase::CHAMPIONS_LEAGUE_GROUP_PHASE; }
  bool IsKnockoutPhase() const { return phase == ChampionsLeaguePhase::CHAMPIONS_LEAGUE_KNOCKOUT_PHASE; }
  bool IsParticipating() const { return !id.empty(); }
  bool IsFinalRound() const { return myTieInCurrentRound && myTieInCurrentRound->isFinalRound; }
  int32_t UserCurrentPosition() const { return myGroup ? myGroup->table->UserPosition() : -1; }
  std::shared_ptr<const MatchParticipantWrapper> Winner() const;  // null until the final is played
  std::optional<base::DateTime> RoundExpiringTime() const;        // only where the rounds are known
  static bool IsRoundGroupStage(int32_t roundIndex) { return roundIndex < 3; }

 private:
  int32_t GroupRoundsCount() const;
  void FindMyGroupRounds();
  void FindMyTies();
};

}  // namespace model
