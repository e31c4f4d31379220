/*
 * Checks what TeamControl and SmallTeamControl show for a team that comes from a match, from a
 * user or from a tie still to be decided. Side builds the match participants; each test logs a
 * user in, puts one control into the scene and feeds it several teams in turn. Since the control
 * is kept, the later steps also prove that nothing of the team before is left, so their order
 * matters.
 */
#include <gtest/gtest.h>

#include "model/squad/SquadDataWrapper.h"
#include "model/tutorials/TutorialModel.h"
#include "model/user/UserModel.h"
#include "screens/teams/SmallTeamControl.h"
#include "screens/teams/TeamControl.h"
#include "screens/tests/ScreenWorld.h"

namespace screens {
namespace {

using TeamData = TeamControl::TeamControlData;

// The club's name is in lower case and starts with a letter outside ASCII, so the ČELIK expected
// below proves that capitals work for such letters, too.
std::shared_ptr<model::MatchParticipantWrapper> Side(int64_t userId, int32_t tripleCrowns, bool isBuffed) {
  Communication::MatchParticipant side{.ovr = 87, .buffed = isBuffed};
  side.userInfo = std::make_shared<Communication::UserInfo>();
  side.userInfo->userId = userId;
  side.userInfo->name = "ada";
  side.clubInfo = std::make_shared<Communication::ClubInfo>();
  side.clubInfo->Name = "čelik";
  side.clubInfo->EmblemId = 3;
  side.clubInfo->tripleCrowns = tripleCrowns;
  return std::make_shared<model::MatchParticipantWrapper>(side);
}

template <class T>
class TeamControls : public ::testing::Test {};
using Sizes = ::testing::Types<TeamControl, SmallTeamControl>;
TYPED_TEST_SUITE(TeamControls, Sizes);

// Runs once for each type in Sizes, so both controls need parts with the ids that are looked up
// here.
TYPED_TEST(TeamControls, ShowNothingOfTheTeamBefore) {
  testing::ScreenWorld world;
  world.LogIn<model::UserModel>();
  const auto control = ui::Create<TypeParam>();
  world.app->SceneHolder().AddChild(control);
  // The type of control depends on TypeParam, so "template" has to stand before GetById; without
  // it the compiler would read the < as less-than.
  const auto text = [&](const char* id) { return control->template GetById<ui::Label>(id)->Text(); };
  const auto isVisible = [&](const char* id) { return control->GetById(id)->Visible(); };

  // Two triple crowns bring the star, and rank 5 brings the rank group of the home half. The id is
  // the logged-in user's, which the flipped dash depends on.
  control->SetData(TeamData{
      .matchParticipant = Side(model::UserModel::Instance().Data()->userId, 2, true), .rank = 5, .isHome = true});
  EXPECT_EQ(text("teamlabel"), "ČELIK");
  EXPECT_EQ(text("homeOvrLabel"), "87");
  EXPECT_EQ(text("homeLeagueRankLabel"), "5");
  EXPECT_TRUE(isVisible("starImage") && isVisible("homeLeagueRankGroup") && isVisible("homeOvrGroup"));
  EXPECT_FALSE(isVisible("awayLeagueRankGroup") || isVisible("awayOvrGroup") || isVisible("unknownOpponentLabel"));
  EXPECT_EQ(control->template GetById<ui::Image>("homeOvrDash")->FlipDirection(), ui::FlipDirection::Horizontal);

  // A copy, so that the squad set on the next line doesn't end up in the model's own user.
  const auto me = std::make_shared<model::UserDataWrapper>(*model::UserModel::Instance().Data());
  me->squad = std::make_shared<model::SquadDataWrapper>(Communication::SquadData(), nullptr, false);
  control->SetData(TeamData{.user = me, .isHome = true});
  EXPECT_EQ(control->template GetById<ui::Image>("homeOvrDash")->FlipDirection(), ui::FlipDirection::Horizontal)
      << "his own team is blue after a match, too";

  // Neither a participant nor a user: the opponent is still unknown. isHome is left out, so the
  // away half is used, and rank -1 keeps the rank groups of both halves hidden.
  control->SetData(TeamData{.rank = -1, .tieGroupId = "B2"});
  EXPECT_EQ(text("teamlabel"), "Winner of tie B2");
  EXPECT_EQ(text("awayOvrLabel"), "??");
  EXPECT_TRUE(isVisible("unknownOpponentLabel") && isVisible("awayOvrGroup"));
  EXPECT_FALSE(isVisible("starImage") || isVisible("homeLeagueRankGroup") || isVisible("awayLeagueRankGroup"));
  EXPECT_EQ(control->template GetById<ui::Image>("emblemImg")->Color(), ui::UiColor::Black);
  EXPECT_EQ(control->template GetById<ui::Image>("awayOvrDash")->FlipDirection(), ui::FlipDirection::None);
}

TEST(TeamControl, BurnsForBuffedTeamsOnceTheLessonsAreOver) {
  testing::ScreenWorld world;
  world.LogIn<model::UserModel, model::TutorialModel>();
  const auto control = ui::Create<TeamControl>();
  world.app->SceneHolder().AddChild(control);
  const auto burns = [&](const char* id) { return control->GetById(id)->Visible(); };

  control->SetData(TeamData{.matchParticipant = Side(7, 0, true), .isHome = true});
  EXPECT_TRUE(burns("homeBuffedPlayerVfx"));
  EXPECT_FALSE(burns("awayBuffedPlayerVfx"));
  EXPECT_EQ(control->GetById<ui::Label>("homeOvrLabel")->Color(), ui::UiColor::White);

  // Same half, but not buffed: the effect that the step before switched on has to go out.
  control->SetData(TeamData{.matchParticipant = Side(8, 0, false), .isHome = true});
  EXPECT_FALSE(burns("homeBuffedPlayerVfx"));
  EXPECT_EQ(control->GetById<ui::Label>("homeOvrLabel")->Color(), ui::UiColor::White);

  model::TutorialModel::Instance().Clear();  // as for somebody who is still learning
  // The same team as in the first step, where it burned; what differs is the cleared lessons.
  control->SetData(TeamData{.matchParticipant = Side(7, 0, true), .isHome = true});
  EXPECT_FALSE(burns("homeBuffedPlayerVfx"));
}

}  // namespace
}  // namespace screens
