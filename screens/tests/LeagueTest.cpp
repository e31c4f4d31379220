#include <gtest/gtest.h>

#include <algorithm>

#include "model/user/UserModel.h"
#include "screens/leaderboards/LeaderboardControl.h"
#include "screens/league/LeaderboardUpdatePopup.h"
#include "screens/league/LeagueListDivider.h"
#include "screens/league/LeagueTableControl.h"
#include "screens/league/SampleLeague.h"
#include "screens/packs/PackInfoBubblePopup.h"
#include "screens/profile/UserProfilePopup.h"
#include "screens/teams/MatchListItem.h"
#include "screens/tests/ScreenWorld.h"
#include "ui/motion/Animation.h"

namespace screens {
namespace {

class LeagueScreens : public ::testing::Test {
 protected:
  LeagueScreens() {
    ui::QvAnimator::Init();
    world.LogIn<model::UserModel>();
  }

  testing::ScreenWorld world;
};

LeagueTableControl::Clubs Table(size_t size, int32_t lastPromoted, int32_t firstRelegated, int32_t mine) {
  LeagueTableControl::Clubs clubs;
  for (const auto& sample : SampleLeagueTable()) {
    if (clubs.size() == size) break;
    auto club = std::make_shared<model::LeagueUserInfoWrapper>(*sample);
    club->maxPromotionPosition = lastPromoted;
    club->minRelegationPosition = firstRelegated;
    club->isMe = club->position == mine;
    clubs.push_back(std::move(club));
  }
  return clubs;
}

TEST_F(LeagueScreens, TablesShowWhereTheirZonesEnd) {
  struct Case {
    size_t clubs;
    int32_t lastPromoted, firstRelegated;
    std::string rows;  // "+" and "-" are the borders
  };
  const auto table = ui::Create<LeagueTableControl>();
  world.app->SceneHolder().AddChild(table);
  for (const Case& each : std::vector<Case>{
           {6, 2, 5, "12+34-56"}, {5, 3, 4, "123+-45"}, {4, 0, 9, "1234"}, {3, 3, 1, "123"}, {1, 1, 2, "1"}}) {
    table->SetData(Table(each.clubs, each.lastPromoted, each.firstRelegated, 0));
    std::string rows;
    for (const base::Value& row : *table->GetById<ui::ScrollList>("leagueList")->DataProvider()) {
      const auto* club = ui::FindData<model::LeagueUserInfoWrapper>(row);
      const auto* border = ui::FindData<LeagueListDivider::LeagueListDividerData>(row);
      rows += club ? std::to_string(club->Position()) : border->isPromotion ? "+" : "-";
    }
    EXPECT_EQ(rows, each.rows);
  }
}

TEST_F(LeagueScreens, PacksInTheTableTellWhatTheyHold) {
  const auto row = ui::Create<LeagueListItem>();
  world.app->SceneHolder().AddChild(row);
  row->SetData(*SampleLeagueTable().front());
  row->GetById("rewardGroup")->Dispatch(ui::MouseEvents::Click);
  EXPECT_TRUE(world.app->Popups().TopControl<PackInfoBubblePopup>());
}

TEST_F(LeagueScreens, TheUsersRowStaysInView) {
  const auto table = ui::Create<LeagueTableControl>();
  world.app->SceneHolder().AddChild(table);
  auto& list = *table->GetById<ui::ScrollList>("leagueList");
  const auto& mine = *table->GetById<LeagueListItem>("myTeamRenderer");
  for (const int32_t place : {0, 17}) {
    table->SetData(Table(18, 3, 16, place));
    world.Frame();
    for (const float progress : {0.0f, 1.0f}) {
      list.SetProgress({0, progress});
      world.Frame();
      EXPECT_GE(mine.Y(), list.Y());
      EXPECT_LE(mine.Y() + mine.Size().height, list.Y() + list.Size().height + 1);
    }
  }
}

// Also from one that lies below the rows that fit.
TEST_F(LeagueScreens, ClimbersComeFromTheirOldPlace) {
  const auto popup = world.app->Popups().Open<LeaderboardUpdatePopup>(Table(14, 3, 12, 1), 13);
  const auto ranks = [&] {
    std::vector<std::pair<float, std::string>> rows;
    const auto& table = *popup->GetById<ui::ListControl>("leagueList");
    for (int row = 0; row < table.ItemCount(); ++row)
      rows.emplace_back(table.GetListItem(row)->Y(), table.GetListItem(row)->GetById<ui::Label>("rank")->Text());
    std::ranges::sort(rows);
    std::string text;
    for (const auto& [y, rank] : rows) text += rank + " ";
    return text;
  };
  world.Frame();
  EXPECT_EQ(ranks(), "2 3 4 5 6 13 ");
  for (int frame = 0; frame < 180; ++frame) world.Frame();
  EXPECT_EQ(ranks(), "2 3 4 5 6 7 ");
}

TEST_F(LeagueScreens, ResultsAreToldFromTheUsersSide) {
  struct Case {
    int64_t home, away;
    int32_t goalsHome, goalsAway;
    ui::UiColor color;
  };
  const int64_t me = model::UserModel::Instance().Data()->userId;
  const auto row = ui::Create<MatchListItem>();
  world.app->SceneHolder().AddChild(row);
  for (const Case& each : std::vector<Case>{{me, 7, 3, 1, MatchListItem::WonColor},
                                            {7, me, 3, 1, MatchListItem::LostColor},
                                            {7, me, 0, 1, MatchListItem::WonColor},
                                            {me, 7, 2, 2, MatchListItem::RealDrawColor},
                                            {7, 8, 3, 1, MatchListItem::DrawColor}}) {
    const auto side = [](int64_t userId) {
      return std::make_shared<Communication::MatchParticipant>(Communication::MatchParticipant{
          .userInfo = std::make_shared<Communication::UserInfo>(Communication::UserInfo{.userId = userId}),
          .clubInfo = std::make_shared<Communication::ClubInfo>()});
    };
    const Communication::Match match{.home = side(each.home),
                                     .away = side(each.away),
                                     .result = std::make_shared<Communication::MatchResult>(Communication::MatchResult{
                                         .goalsHome = each.goalsHome, .goalsAway = each.goalsAway})};
    row->SetData(MatchListItem::MatchListItemData{std::make_shared<model::MatchWrapper>(match)});
    EXPECT_EQ(row->GetById<ui::Image>("resultImage")->Color(), each.color) << each.goalsHome << each.goalsAway;
  }
}

TEST_F(LeagueScreens, LeaderboardsTellWhereClubsAreLeftOut) {
  const auto leaderboard = ui::Create<LeaderboardControl>();
  world.app->SceneHolder().AddChild(leaderboard);
  const auto club = [](int32_t position, int64_t userId) {
    return std::make_shared<Communication::LeaderboardUserInfo>(Communication::LeaderboardUserInfo{
        .user = std::make_shared<Communication::UserInfo>(Communication::UserInfo{.userId = userId}),
        .position = position});
  };
  const int64_t me = model::UserModel::Instance().Data()->userId;
  leaderboard->RefreshData({club(0, 7), club(1, 8), club(33, 9), club(34, me), club(40, 10)});

  std::string rows;
  for (const base::Value& row : *leaderboard->GetById<ui::ScrollList>("lstLeaderboard")->DataProvider())
    rows += ui::FindData<int32_t>(row) ? "." : "x";
  EXPECT_EQ(rows, "xx.xxx");
  EXPECT_EQ(leaderboard->GetById("myTeamRenderer")->GetById<ui::Label>("positionLabel")->Text(), "35");
}

TEST_F(LeagueScreens, RowsOfLeaderboardsComeToTheirPlaceAlsoWhenNewDataComesMeanwhile) {
  const auto leaderboard = ui::Create<LeaderboardControl>();
  world.app->SceneHolder().AddChild(leaderboard);
  std::vector<std::shared_ptr<Communication::LeaderboardUserInfo>> clubs;
  for (int32_t position = 0; position < 5; ++position)
    clubs.push_back(std::make_shared<Communication::LeaderboardUserInfo>(Communication::LeaderboardUserInfo{
        .user = std::make_shared<Communication::UserInfo>(Communication::UserInfo{.userId = 7 + position}),
        .position = position}));
  for (const int frames : {20, 120}) {
    leaderboard->RefreshData(clubs);
    for (int frame = 0; frame < frames; ++frame) world.Frame();
  }
  const auto& list = *leaderboard->GetById<ui::ScrollList>("lstLeaderboard");
  const auto placeOf = [&](int row) { return list.GetListItem(row)->Y(); };
  for (int row = 2; row < 5; ++row) EXPECT_NEAR(placeOf(row) - placeOf(row - 1), placeOf(1) - placeOf(0), 0.5f) << row;
}

TEST_F(LeagueScreens, ProfilesTellWhatIsKnownOfTheClub) {
  const auto popup = ui::Create<UserProfilePopup>();
  world.app->SceneHolder().AddChild(popup);
  const auto info = std::make_shared<Communication::UserSquadInfo>();
  info->clubInfo = std::make_shared<Communication::ClubInfo>();
  popup->SetUserProfileData({.userSquadInfo = info, .rank = 4, .fans = 12'340});  // nobody is in his lineup
  EXPECT_EQ(popup->GetById("fansStat")->GetById<ui::Label>("statValueLabel")->Text(), "12.34K");
  EXPECT_TRUE(popup->GetById("rankStat")->VisibleAndIncludeInLayout());
  EXPECT_FALSE(popup->GetById("leaguePointsStat")->VisibleAndIncludeInLayout());
}

}  // namespace
}  // namespace screens
