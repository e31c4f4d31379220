#include "match/data/MatchData.h"

#include <gtest/gtest.h>

#include "match/data/MatchStats.h"

namespace match {
namespace {

using Communication::Match;
using Communication::MatchResult;
using Communication::New;

std::shared_ptr<const model::MatchWrapper> FirstLeg(int32_t home, int32_t away) {
  return std::make_shared<model::MatchWrapper>(
      Match{.result = New<MatchResult>({.goalsHome = home, .goalsAway = away})});
}

std::shared_ptr<Highlight> Penalty(bool isHome, bool isFinished) {
  return std::make_shared<Highlight>(
      Highlight{.highlightState = isFinished ? HighlightState::Finished : HighlightState::NotStarted,
                .isHomeAttacking = isHome,
                .isPenalty = true});
}

TEST(MatchData, TellsWhoWon) {
  const struct {
    MatchScore score;
    bool isUserHome, hasUserWon, isDraw;
  } cases[] = {
      {{2, 1}, true, true, false},        {{2, 1}, false, false, false},      {{1, 1}, true, false, true},
      {{1, 1, 3, 4}, true, false, false}, {{1, 1, 3, 4}, false, true, false},
  };
  for (const auto& [score, isUserHome, hasUserWon, isDraw] : cases) {
    MatchData match;
    match.matchScore = score;
    match.isUserHome = isUserHome;
    EXPECT_EQ(match.IsMyTeamWinner(), hasUserWon) << score.homeScore << ':' << score.awayScore;
    EXPECT_EQ(match.IsDraw(), isDraw) << score.homeScore << ':' << score.awayScore;
  }
}

TEST(MatchData, CompetitionsThatNeedAWinnerHavePenalties) {
  using enum MatchType;
  const auto leg = FirstLeg(2, 1);
  const struct {
    MatchType type;
    MatchScore score;
    model::MatchInfo info;
    bool hasPenalties;
  } cases[] = {
      {League, {1, 1}, {}, false},
      {Stadium, {1, 1}, {}, true},
      {Stadium, {2, 1}, {}, false},
      {Cup, {1, 1}, {}, false},
      {Cup, {1, 1}, {.isFinalRound = true}, true},
      {Cup, {2, 1}, {leg}, true},
      {Cup, {3, 2}, {leg}, true},
      {Cup, {1, 1}, {leg}, false},
      {ChampionsLeague, {2, 1}, {leg, false, true}, true},
      {ChampionsLeague, {3, 2}, {leg, false, true}, false},  // more goals away
      {ChampionsLeague, {2, 1}, {leg}, false},
      {ChampionsLeague, {0, 0}, {nullptr, true}, true},
  };
  for (const auto& [type, score, info, hasPenalties] : cases) {
    MatchData match;
    match.type = type;
    match.matchScore = score;
    match.matchInfo = info;
    EXPECT_EQ(match.ShouldPlayPenalties(), hasPenalties)
        << base::ToText(type) << ' ' << score.homeScore << ':' << score.awayScore;
    match.highlightData.highlights = {std::make_shared<Highlight>()};
    EXPECT_FALSE(match.ShouldPlayPenalties()) << "the match isn't over";
  }
}

TEST(MatchData, AShootOutEndsWhenOneSideCannotDrawLevel) {
  const auto isFinished = [](int32_t home, int32_t away, int32_t openHome, int32_t openAway) {
    MatchData match;
    match.matchScore = {1, 1, home, away};
    match.highlightData.highlights = {Penalty(true, true), Penalty(false, true)};
    for (int32_t i = 0; i < openHome; ++i) match.highlightData.highlights.push_back(Penalty(true, false));
    for (int32_t i = 0; i < openAway; ++i) match.highlightData.highlights.push_back(Penalty(false, false));
    return match.IsPenaltyShootingFinished();
  };
  EXPECT_TRUE(MatchData().IsPenaltyShootingFinished());
  EXPECT_TRUE(isFinished(3, 1, 0, 1));
  EXPECT_FALSE(isFinished(3, 1, 0, 2));
  EXPECT_TRUE(isFinished(0, 2, 1, 2));
  EXPECT_FALSE(isFinished(2, 2, 0, 1));
  EXPECT_TRUE(isFinished(2, 2, 0, 0));
}

TEST(MatchStats, CountWhatWasDone) {
  using enum HighlightActionType;
  const auto action = [](HighlightActionType type, bool isHome, float x, int64_t time) {
    return HighlightAction{.highlightActionType = type, .isHomeTeamAction = isHome, .position = {x}, .timestamp = time};
  };
  MatchData match;
  match.isUserHome = false;
  match.highlightData.highlights = {
      std::make_shared<Highlight>(
          Highlight{.startTimestamp = 500,
                    .highlightActions = {action(PassStarted, false, 10, 1000), action(Pass, false, 20, 2000),
                                         action(Shot, false, 32.5f, 3500), action(Goal, false, 52.5f, 4250)}}),
      std::make_shared<Highlight>(
          Highlight{.highlightActions = {action(Shot, true, -20, 1000), action(Shot, true, -40, 2000),
                                         action(Missed, true, -53, 3000)}})};
  std::string text;
  for (const auto& stat : MatchStats::Of(match).stats) text += stat.Home() + "-" + stat.Away() + " ";
  EXPECT_EQ(text, "2-1 32.5m-20m /-3.75s 0-1 ");
}

}  // namespace
}  // namespace match
