#include <gtest/gtest.h>

#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"
#include "football/tests/ShippedLibrary.h"

namespace football {
namespace {

TEST(ContactQuery, AnswersWithACommandThatTouchesTheBallThen) {
  struct Case {
    const char* what;
    int32_t player;
    BallContactType type;
    SpeedCategory before, after;
    Vector3 ball, kick;  // from the player; none for one who has it
    bool hasBall;
  };
  for (const Case& c : {
           Case{"kicks his own ball", 9, BallContactType::Kick, SpeedCategory::Stop, SpeedCategory::Stop, {}, {}, true},
           Case{"dribbles off", 9, BallContactType::Dribble, SpeedCategory::Run, SpeedCategory::Run, {}, {}, true},
           Case{"meets a rolling ball",
                4,
                BallContactType::Trap,
                SpeedCategory::Run,
                SpeedCategory::Run,
                {12, 0, 3},
                {-5, 0, 0},
                false},
           Case{"kicks a ball that lies there",
                4,
                BallContactType::Kick,
                SpeedCategory::Run,
                SpeedCategory::Run,
                {8, 0, 0},
                {},
                false},
       }) {
    FootballMatch match({.animationLibrary = ShippedLibrary()});
    DIdidizudDefaultDeploymentProvider kickOff;
    FootballMatchContext& context = match.Initialize(StadiumSetupData::WithoutScene(), kickOff);
    auto& player = static_cast<FootballPlayer&>(*context.footballPlayers[PlayerId{c.player}]);
    if (!c.hasBall) {
      auto& holder = static_cast<FootballPlayer&>(*context.footballPlayers[PlayerId{9}]);
      context.ballAuthority->ReleaseTheBall(holder.AnimationController());
      context.ballController->ResetState(player.Position() + c.ball + Vector3{0, 0.11f, 0});
      context.ballController->Kick(KickDescriptor(c.kick));
    }

    BallContactQuery query = {.footballPlayer = &player,
                              .ballOutgoingVelocity = {14, 0, 2},
                              .speedBeforeContact = c.before,
                              .speedAfterContact = c.after,
                              .contactType = c.type,
                              .tolerablePositionalErrorPerSecond = 2};
    const auto result = context.footballerCommandGenerator->ProcessBallContactQuery(context.CurrentTime(), query);
    ASSERT_TRUE(result) << c.what;
    result->command->kickDescriptor = context.memory.New<KickDescriptor>(Vector3{14, 0, 2});
    std::optional<float> touched;
    const auto onContact = [&](BaseFootballPlayer& who, const AnimationEvent&, const BallContactDescriptor& contact) {
      if (touched || &who != &player || contact.ballContactType != c.type) return;
      touched = context.CurrentTime().time;
      EXPECT_TRUE(contact.isSuccessfulContact) << c.what;
    };
    context.eventHub->OnBallAnimationEvent += onContact;
    player.AnimationController().SetCommand(result->command);
    match.Update(result->CompletionTime() + 0.2f);
    ASSERT_TRUE(touched) << c.what;
    EXPECT_NEAR(*touched, result->CompletionTime(), 2 * TickDuration) << c.what;
  }
}

}  // namespace
}  // namespace football
