#pragma once

#include <optional>

#include "base/DateTime.h"
#include "model/competitions/ChampionsLeagueModel.h"
#include "model/competitions/CupModel.h"
#include "model/competitions/LeagueModel.h"

namespace screens {

// A competition as the home tab shows it. Rounds count from 0.
struct CompetitionPreviewData {
  Communication::MatchType competitionType = Communication::MatchType::League;
  int32_t divisionId = 0;  // 0 while it is locked
  int32_t tableRank = 0;   // from 1 in the league
  int32_t myRoundIndex = 0;
  int32_t competitionRoundIndex = 0;
  std::optional<bool> wonLastTie = {};  // or the league
  base::DateTime roundEndTime = {}, seasonEndTime = {};
  std::optional<base::DateTime> nextMatchTime = {};  // of the user
  bool isKickOffOpen = false;                        // that is only the end of the round before it
  int32_t matchesInRound = 0;                        // of the user
  int32_t matchesPlayedInThisRound = 0;
  int32_t maxRounds = 0;
  bool isLocked = false;
  bool isQualified = true;

  bool IsOpen() const { return !isLocked && isQualified; }
  bool PlayedAllMatchesInLastRound() const;
  bool IsKnockedOut() const;
  bool IsWinner() const { return wonLastTie.value_or(false); }
  bool CanStartNextMatch() const;  // of the champions league, whose matches begin by the clock

  static CompetitionPreviewData FromLeague(const model::LeagueModel& league);
  static CompetitionPreviewData FromCup(const model::CupDataWrapper* cup);                        // null: locked
  static CompetitionPreviewData FromChampionsLeague(const model::ChampionsLeagueDataWrapper* cl,  // likewise
                                                    int64_t userId);
};

}  // namespace screens
