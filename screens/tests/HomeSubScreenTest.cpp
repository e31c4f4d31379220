#include "screens/home/HomeSubScreen.h"

#include <gtest/gtest.h>

#include "screens/tests/ScreenWorld.h"

namespace screens {
namespace {

using Communication::MatchType;

TEST(HomeCompetitionControl, TellsWhereTheUserStands) {
  testing::ScreenWorld world;
  const base::DateTime later = platform::UtcNow() + base::TimeSpan::FromDays(2);
  struct Case {
    CompetitionPreviewData data;
    std::string title, next;
  };
  const CompetitionPreviewData cup = {.competitionType = MatchType::Cup,
                                      .divisionId = 1,
                                      .roundEndTime = later,
                                      .seasonEndTime = later,
                                      .maxRounds = 4};
  const auto with = [](CompetitionPreviewData data, auto change) {
    change(data);
    return data;
  };
  const CompetitionPreviewData playedLeague = {.divisionId = 1,
                                               .tableRank = 1,
                                               .myRoundIndex = 3,
                                               .wonLastTie = false,
                                               .seasonEndTime = later,
                                               .matchesInRound = 5,
                                               .matchesPlayedInThisRound = 5,
                                               .maxRounds = 4};
  const Case cases[] = {
      {playedLeague, "", "2 days"},  // others may still pass him
      {with(playedLeague, [](auto& each) { each.wonLastTie = true; }), "home_sub_screen_competition_winner", ""},
      {{.competitionType = MatchType::League, .isLocked = true}, "home_sub_screen_competition_locked", ""},
      {{.competitionType = MatchType::ChampionsLeague, .isQualified = false},
       "home_sub_screen_competition_qualify",
       ""},
      {with(cup, [](auto& each) { each.matchesInRound = 2; }), "CupGameMode_Round0Label", "Matches left: 2"},
      {with(cup, [](auto& each) { each.matchesInRound = each.matchesPlayedInThisRound = 2; }),
       "CupGameMode_Round0Label", "2 days"},
      {with(cup,
            [](auto& each) {
              each.matchesInRound = each.matchesPlayedInThisRound = 2;
              each.wonLastTie = false;
            }),
       "home_sub_screen_competition_knocked_out", "2 days"},
      {cup, "home_sub_screen_competition_knocked_out", "2 days"},
      {with(cup,
            [](auto& each) {
              each.myRoundIndex = 3;
              each.matchesInRound = each.matchesPlayedInThisRound = 1;
              each.wonLastTie = true;
            }),
       "home_sub_screen_competition_winner", ""},
      {with(cup,
            [&](auto& each) {
              each.myRoundIndex = 3;
              each.matchesInRound = each.matchesPlayedInThisRound = 1;
              each.nextMatchTime = later;
            }),
       "CompetitionEndPopup_RunnerUpLabel", "2 days"},
  };
  for (const Case& each : cases) {
    const auto panel = world.app->SceneHolder().AddChild<HomeCompetitionControl>();
    panel->SetInfo(each.data);
    EXPECT_EQ(panel->GetById<ui::Label>("titleLabel")->Key(), each.title);
    const auto* next = panel->GetById<ui::Label>("matchTimeLabel");
    EXPECT_EQ(next->GloballyVisible() ? next->Text() : "", each.next) << each.title;
    panel->Destroy();
  }
}

TEST(HomeCompetitionControl, LetsTheUserPlayWhenHisMatchBegins) {
  testing::ScreenWorld world;
  const auto panel = world.app->SceneHolder().AddChild<HomeCompetitionControl>();
  panel->SetInfo({.competitionType = MatchType::ChampionsLeague,
                  .nextMatchTime = platform::UtcNow() + base::TimeSpan::FromSeconds(62),
                  .matchesInRound = 2,
                  .maxRounds = 7});
  const auto* button = panel->GetById<ui::Label>("buttonLabel");
  EXPECT_EQ(button->Key(), "home_sub_screen_competition_enter");
  for (int frame = 0; frame < 4 * 60; ++frame) world.Frame();
  EXPECT_EQ(button->Key(), "home_sub_screen_competition_play");
}

TEST(HomeCompetitionControl, AsksWhatCameOfARoundThatEndedWithMatchesLeft) {
  testing::ScreenWorld world;
  const auto panel = world.app->SceneHolder().AddChild<HomeCompetitionControl>();
  panel->SetInfo({.competitionType = MatchType::Cup,
                  .roundEndTime = platform::UtcNow() + base::TimeSpan::FromSeconds(2),
                  .seasonEndTime = platform::UtcNow() + base::TimeSpan::FromDays(2),
                  .matchesInRound = 2,
                  .maxRounds = 4});
  bool hasAsked = false;
  model::CupModel::Instance().ModelUpdated += [&] { hasAsked |= model::CupModel::Instance().IsLoading(); };
  for (int frame = 0; frame < 60; ++frame) world.Frame();
  EXPECT_FALSE(hasAsked);
  for (int frame = 0; frame < 3 * 60; ++frame) world.Frame();
  EXPECT_TRUE(hasAsked);
}

TEST(HomeSubScreen, ShowsWhichSeasonOfTheClubItIs) {
  for (const auto& [leagueId, season] : {std::pair("league-3-12", 12), {"league-1-1", 1}, {"league", 1}, {"", 1}})
    EXPECT_EQ(HomeSubScreen::SeasonOfClub(leagueId), season) << leagueId;
}

}  // namespace
}  // namespace screens
