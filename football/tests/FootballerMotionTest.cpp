#include <gtest/gtest.h>

#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballPlayer.h"
#include "football/tests/ShippedLibrary.h"

namespace football {
namespace {

struct FootballerMotion : testing::Test {
  FootballerMotion() { match.Initialize(StadiumSetupData::WithoutScene(), kickOff); }

  DIdidizudDefaultDeploymentProvider kickOff;
  FootballMatch match{{.animationLibrary = ShippedLibrary()}};
  FootballMatchContext& context = match.MatchContext();
  FootballPlayer& Player(int32_t id) { return static_cast<FootballPlayer&>(*context.footballPlayers[PlayerId{id}]); }
};

TEST_F(FootballerMotion, RunsToAPointAndStopsThere) {
  struct Case {
    Vector3 way;
    float orientation;
    SpeedCategory speed;
  };
  for (const Case& wish : {Case{{12, 0, 5}, 0, SpeedCategory::Run}, Case{{-15, 0, -3}, -90, SpeedCategory::Sprint},
                           Case{{0, 0, -8}, 180, SpeedCategory::Jog}, Case{{4, 0, 9}, 45, SpeedCategory::Run}}) {
    FootballPlayer& player = Player(4);
    const Vector3 target = player.Position() + wish.way;
    const auto result = context.footballerCommandGenerator->ProcessLocomotionQuery(context.CurrentTime(),
                                                                                   {.footballPlayer = &player,
                                                                                    .position = target,
                                                                                    .shouldStop = true,
                                                                                    .orientation = wish.orientation,
                                                                                    .speed = wish.speed},
                                                                                   WarpingType::Offset);
    ASSERT_TRUE(result) << wish.way.x;
    player.AnimationController().SetCommand(result->command);
    match.Update(result->CompletionTime() + 1);
    EXPECT_LT(Distance(player.Position(), target), 0.02f) << wish.way.x;
    EXPECT_NEAR(base::DeltaAngle(player.Orientation(), wish.orientation), 0, 0.1f) << wish.way.x;
    EXPECT_TRUE(player.AnimationController().StateMachineContext().IsInStopState());
  }
}

}  // namespace
}  // namespace football
