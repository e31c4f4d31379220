/*
 * Builds passes, shots, dribbles and tackles on a real match without a scene, and checks how they
 * become commands, when they count as valid and whether a pass survives a stored tick. The fixture
 * sets up the match for each test and makes up animation results, which the options share by
 * pointer, so that a test can change a command and ask the option again. Kick data then wraps such
 * a result or option and is judged by what the players' animation controllers and the ball do.
 */
#include "football/match/ActionOptions.h"

#include <gtest/gtest.h>

#include "base/Exception.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"

namespace football {
namespace {

struct ActionOptions : testing::Test {
  ActionOptions() { match.Initialize(StadiumSetupData::WithoutScene(), kickOff); }

  // An animation that touches the ball then and there.
  std::shared_ptr<FootballerAnimationQueryResult> Contact(float time, Vector3 position, BallContactType type) {
    auto result = context.memory.New<FootballerAnimationQueryResult>();
    result->isPossible = true;
    result->command = context.memory.New<DravelFootballerAnimationCommand>();
    // The single entry and completionTime get the same time, so durations in the tests are plain
    // differences of the times passed in.
    result->command->AddEntry(time, {.speed = SpeedCategory::Run, .ballContactType = type});
    result->command->completionTime = time;
    result->command->reachedPosition = position;
    return result;
  }
  FootballPlayer& Player(int32_t id) { return static_cast<FootballPlayer&>(*context.footballPlayers[PlayerId{id}]); }

  DIdidizudDefaultDeploymentProvider kickOff;
  FootballMatch match{{}};
  // This refers into match, so match has to be declared before it.
  FootballMatchContext& context = match.MatchContext();
};

TEST_F(ActionOptions, LetTheReceiverWaitForThePass) {
  const auto kick = Contact(1, {1, 0, 0}, BallContactType::Kick);
  const auto receive = Contact(2.25f, {4, 0, 4}, BallContactType::Trap);
  PassOption option(7, PassType::ShortPass, BallContactKickType::Kick, receive, kick, false);
  // Making the option has already changed the receiver's command, which now depends on the very
  // command of the kick.
  EXPECT_EQ(receive->command->ballContactDependency, kick->command);
  // The kick at 1 and the trap at 2.25 are 1.25 apart; from (1, 0, 0) to (4, 0, 4) it is the root
  // of 9 + 16, so 5.
  EXPECT_EQ(option.PassDuration(), 1.25f);
  EXPECT_EQ(option.PassDistance(), 5);
  EXPECT_TRUE(option.Validate());
  // The trap now ends at the moment of the kick, which leaves the ball no time to travel. Validate
  // sees this because the command is shared.
  receive->command->completionTime = 1;
  EXPECT_FALSE(option.Validate());
}

TEST_F(ActionOptions, BecomeCommandsInTheOrderOfPreference) {
  PlayerCommandQueue queue(context);
  EXPECT_EQ(queue.FirstOrEmpty().id, 1);
  EXPECT_EQ(queue.FirstOrEmpty().desiredFunctionType, e_FunctionType::Movement);
  // A null option is skipped and leaves no command behind.
  queue.Add(std::shared_ptr<PassOption>());
  EXPECT_TRUE(queue.PlayerCommands().empty());

  const auto touch = Contact(1, {}, BallContactType::Dribble);
  queue.Add(context.memory.New<DribbleOption>(&Player(3), touch));
  queue.Add(context.memory.New<TackleOption>(&Player(3), &Player(14), touch, true, TackleOutcome::Any));
  // The dribble was added first and stays in front; its speed comes from the entry that Contact
  // made.
  EXPECT_EQ(queue.FirstOrEmpty().id, 3);
  EXPECT_EQ(queue.FirstOrEmpty().desiredSpeedCategory, SpeedCategory::Run);
  EXPECT_EQ(queue.PlayerCommands()[1].desiredFunctionType, e_FunctionType::SlidingTackle);
  EXPECT_THROW(TackleOption(&Player(3), nullptr, touch, true, TackleOutcome::Any), base::Exception);
}

TEST_F(ActionOptions, PassesCountWhileTheReceiverGoesForTheBall) {
  auto option = context.memory.New<PassOption>(7, PassType::HighPass, BallContactKickType::Kick,
                                               Contact(2, {}, BallContactType::Trap),
                                               Contact(1, {}, BallContactType::Kick), false);
  const auto pass = context.memory.New<PassData>(&Player(3), &Player(7), option);
  EXPECT_FALSE(pass->IsValid());
  // The receiver now plays the command that the option holds, but that alone isn't enough while
  // the ball hasn't been kicked.
  Player(7).AnimationController().SetCommand(option->receiveQueryResult->command);
  EXPECT_FALSE(pass->IsValid());  // the passer won't kick
  pass->ballWasKicked = true;
  EXPECT_TRUE(pass->IsValid());
  // Once the ball is on its way the pass stands or falls with the receiver, so giving up his
  // contact ends it.
  Player(7).AnimationController().AbortBallContact();
  EXPECT_FALSE(pass->IsValid());
}

TEST_F(ActionOptions, ShotsCountWhileTheBallMovesTowardsTheGoal) {
  ShootData shot(&Player(9), Contact(1, {}, BallContactType::Kick), 0);
  EXPECT_FALSE(shot.IsValid());
  shot.ballWasKicked = true;
  const auto isValidWith = [&](Vector3 velocity) {
    context.ballController->SetVelocity(velocity);
    return shot.IsValid();
  };
  // Only the sign of x differs in kind here: 5 leads to the goal player 9 shoots at, -1 away from
  // it, and 0 merely lifts the ball.
  EXPECT_TRUE(isValidWith({5, 3, 4}));
  EXPECT_FALSE(isValidWith({-1, 0, 4}));
  EXPECT_FALSE(isValidWith({0, 6, 0}));
}

TEST_F(ActionOptions, ComeBackFromAStoredTick) {
  auto option = context.memory.New<PassOption>(7, PassType::HighPass, BallContactKickType::Kick,
                                               Contact(2, {3, 0, 1}, BallContactType::Trap),
                                               Contact(1, {}, BallContactType::Kick), false);
  context.passContext->BufferKick(context.memory.New<PassData>(&Player(3), &Player(7), option));
  const auto stored = match.Instrumentation().CollectCurrentState();
  // Without clearing, the pass read below could be the one buffered above instead of the restored
  // one.
  context.passContext->Clear();
  stored.ApplyTo(TickState(match.Instrumentation().StateCollector().GetCollectedData().states), context);
  const auto read = std::dynamic_pointer_cast<PassData>(context.passContext->GetKickData(0));
  ASSERT_TRUE(read);
  EXPECT_EQ(read->receiver, &Player(7));
  // Both results must share one kick command again; an equal copy would fail this comparison of
  // pointers.
  EXPECT_EQ(read->ReceiverResult()->command->ballContactDependency, read->KickResult()->command);
  EXPECT_EQ(match.Instrumentation().CollectCurrentState().HashValue(), stored.HashValue());
}

}  // namespace
}  // namespace football
