#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/Describe.h"
#include "wire/messages/Matches.h"

namespace backend {

// What the server remembers of a user's seasons and matches beyond what it tells him.
struct SeasonNotes {
  int32_t number = 0;           // of the season
  int32_t matchDay = -1;        // of the league, that the other clubs play next; -1 where only the table tells it
  bool isWaiting = false;       // until the league opens to the user, nobody plays
  bool isNew = false;           // the user hasn't logged in since it began
  bool isCupUntouched = false;  // he hasn't played a tie of it

  // Titles of his career.
  int32_t leagues = 0;
  int32_t cups = 0;
  int32_t championsLeagues = 0;
  int32_t doubleCrowns = 0;
  int32_t tripleCrowns = 0;

  // What he hadn't claimed and got by itself, until he is told.
  int64_t lateMoney = 0;
  int64_t lateTokens = 0;

  // What his fans have brought without a match of his, until he is told: names, or keys of texts.
  std::vector<std::string> gifts;

  // The match that the user is playing: only one that began can be finished, and only once.
  std::string playedMatch;
  int64_t playedFor = 0;  // milliseconds in which he was there while a round waited for its end
  std::string gameRun;    // on his device, in which he logged in last: it brings the result

  std::vector<int32_t> goalMinutes;  // of his last match, in which he has scored; a goal may be told twice

  std::vector<std::string> unreadLetters;  // to him alone; see Mailbox
};

inline void Describe(base::Description<SeasonNotes>& type) {
  using Self = SeasonNotes;
  type.Name("SeasonNotes")
      .Field<&Self::number>("number")
      .Field<&Self::isNew>("isNew")
      .Field<&Self::isWaiting>("isWaiting");
  type.Field<&Self::matchDay>("matchDay");
  type.Field<&Self::leagues>("leagues").Field<&Self::cups>("cups").Field<&Self::championsLeagues>("championsLeagues");
  type.Field<&Self::doubleCrowns>("doubleCrowns").Field<&Self::tripleCrowns>("tripleCrowns");
  type.Field<&Self::lateMoney>("lateMoney").Field<&Self::lateTokens>("lateTokens");
  type.Field<&Self::gifts>("gifts").Field<&Self::isCupUntouched>("isCupUntouched");
  type.Field<&Self::playedMatch>("playedMatch")
      .Field<&Self::playedFor>("playedFor")
      .Field<&Self::gameRun>("gameRun")
      .Field<&Self::goalMinutes>("goalMinutes");
  type.Field<&Self::unreadLetters>("unreadLetters");
}

}  // namespace backend
