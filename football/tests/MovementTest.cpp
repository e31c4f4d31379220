#include <gtest/gtest.h>

#include "football/ai/SupportPlayer.h"
#include "football/ai/TeamAIController.h"
#include "football/ai/strategies/GoalieDefaultStrategy.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/behaviours/AttackingRunBaseMovementBehavior.h"
#include "football/behaviours/DribbleMovementBehaviour.h"
#include "football/behaviours/HuntBaseMovementBehaviour.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/behaviours/PlayerController.h"
#include "football/behaviours/SupportPlayerBaseMovementBehavior.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/tests/ThinkingMatch.h"

namespace football {
namespace {

// Stands and watches the ball.
struct StandingController final : PlayerController {
  void RequestCommand(PlayerCommandQueue& queue) override { queue.Add(CreateIdleStateCommand()); }
};

// Looks for the ball's way and nothing else.
struct BallSeeker final : BaseMovementBehaviour {
  using BaseMovementBehaviour::BaseMovementBehaviour;
  using BaseMovementBehaviour::GetToBallMovement;

  MovementBehaviourType Type() const override { return MovementBehaviourType::None; }
  bool TryMovement(const InputVelocity&, PlayerCommand&, bool) override { return false; }
};

// All are far away from what a test is about. Team 0 has its goal at negative x.
struct MovementTest : testing::Test {
  MovementTest() {
    for (int32_t id = 0; id < PlayersInMatch; ++id)
      Place(id, {id < PlayersInTeam ? -51.0f : 51.0f, 0, float(id % PlayersInTeam) * 3 - 15});
  }

  void Place(int32_t id, Vector3 position, Vector3 velocity = {}, Vector3 direction = {1, 0, 0}) {
    thinking.context.footballPlayers[PlayerId{id}]->BaseAnimationController().SetInitialPosition(
        position, GFUtil::ConvertDirectionToOrientation(direction), false);
    thinking.Place(id, position, velocity);
    thinking.context.playerMotions.direction[size_t(id)] = direction;
  }
  // Long enough for all to have seen it.
  void Think(Vector3 ball, Vector3 ballVelocity = {}, float seconds = 0.5f) {
    if (const auto* carrier = thinking.context.PlayerWithBall())
      thinking.context.ballAuthority->ReleaseTheBall(thinking.Body(carrier->Id().id).AnimationController());
    thinking.context.ballController->ResetState(ball);
    if (ballVelocity != Vector3()) thinking.context.ballController->Kick(KickDescriptor(ballVelocity));
    for (float time = 0; time < seconds; time += TickDuration) ai.Process();
  }
  void GiveBallTo(int32_t id) {
    Think(thinking.Body(id).Position() + thinking.context.playerMotions.direction[size_t(id)] * 0.5f, {}, 0);
    thinking.context.ballAuthority->TakeTheBall(thinking.Body(id).AnimationController());
    for (float time = 0; time < 0.5f; time += TickDuration) ai.Process();
  }

  ThinkingMatch thinking;
  AISystem& ai = thinking.AI();
};

TEST_F(MovementTest, MeetsTheBallOnItsWay) {
  struct Case {
    const char* what;
    Vector3 position, ball, ballVelocity, direction;
    float earliest_ms, latest_ms;
  };
  for (const Case& c : {
           Case{"it lies still", {6, 0, 0}, {0, 0.11f, 0}, {}, {-1, 0, 0}, 700, 1600},
           Case{"it rolls past him", {10, 0, 6}, {0, 0.11f, 0}, {9, 0, 0}, {0, 0, -1}, 900, 2000},
           Case{"it flies over him and comes down", {6, 0, 0}, {0, 0.11f, 0}, {8, 10, 0}, {1, 0, 0}, 1700, 2300},
           Case{"it rolls out", {40, 0, 10}, {40, 0.11f, 30}, {0, 0, 12}, {0, 0, 1}, 0, 500},
       }) {
    Place(5, c.position);
    Think(c.ball, c.ballVelocity);
    const BallSeeker seeker(thinking.AIPlayer(5), thinking.AIPlayer(5).ResolverState());
    const GetToBallResult way = seeker.GetToBallMovement({0, 0, 1}, SpeedCategory::Sprint, true);
    EXPECT_GT(Dot(way.direction, c.direction), 0.9f) << c.what << way.direction.x << " " << way.direction.z;
    EXPECT_GT(way.timeToBall, c.earliest_ms) << c.what;
    EXPECT_LT(way.timeToBall, c.latest_ms) << c.what;
  }
}

TEST_F(MovementTest, TurnsToTheBallButNotWhereItIsAtHisFeet) {
  for (const auto& [distance, speed, turn] : {std::tuple{0.15f, SpeedCategory::Stop, 0.0f},
                                              {0.5f, SpeedCategory::Stop, 1.0f},
                                              {1.2f, SpeedCategory::Jog, 1.0f},
                                              {5, SpeedCategory::Sprint, 1.0f}}) {
    Place(5, {});
    Think({0, 0.11f, distance});
    GoForTheBallBaseMovementBehaviour behaviour(thinking.AIPlayer(5), thinking.AIPlayer(5).ResolverState());
    const PlayerCommand command = behaviour.CreateBallControlMovementCommand(0);
    EXPECT_EQ(command.desiredSpeedCategory, speed) << distance;
    EXPECT_NEAR(command.desiredDirection.z, turn, 0.01f) << distance;
  }
}

TEST_F(MovementTest, LeavesABallThatIsOutToOthers) {
  Place(5, {53.4f, 0, 0});
  Think({58, 0.11f, 0});
  GoForTheBallBaseMovementBehaviour behaviour(thinking.AIPlayer(5), thinking.AIPlayer(5).ResolverState());
  EXPECT_EQ(behaviour.CreateBallControlMovementCommand(7).desiredSpeedCategory, SpeedCategory::Stop);
}

TEST_F(MovementTest, HuntsWithTheNearestOnly) {
  Place(20, {-10, 0, 0}, {}, {-1, 0, 0});
  Place(5, {-8, 0, 1});  // overtaken
  Place(6, {-2, 0, 4});
  Place(7, {-14, 0, 0});  // already between him and the goal
  GiveBallTo(20);
  ai.GetTeam(0).SetHuntingPlayersNum(2);
  for (const int32_t id : {5, 6, 7}) thinking.AIPlayer(id).SetManMarkingId({});
  const auto hunts = [&](int32_t id) {
    PlayerCommand command;
    return thinking.AIPlayer(id).MainMovementBehaviour().HuntMovement().TryMovement({}, command, false);
  };
  EXPECT_TRUE(hunts(5));
  EXPECT_FALSE(hunts(6)) << "two are nearer";
  EXPECT_FALSE(hunts(7)) << "he has no need to run";
  EXPECT_FALSE(hunts(19)) << "it's his team's ball";

  thinking.AIPlayer(5).SetManMarkingId({18});
  EXPECT_FALSE(hunts(5)) << "he marks somebody else";
  thinking.AIPlayer(5).SetManMarkingId({20});
  EXPECT_TRUE(hunts(5));
  ai.GetTeam(0).SetHuntingPlayersNum(0);
  EXPECT_FALSE(hunts(5));
}

TEST_F(MovementTest, GetsBetweenTheCarrierAndTheGoalAndFacesHim) {
  Place(20, {-10, 0, 0}, {}, {-1, 0, 0});
  Place(5, {-14, 0, 6});
  GiveBallTo(20);
  ApproachAndMirrorBaseMovementBehaviour& behaviour =
      thinking.AIPlayer(5).MainMovementBehaviour().ApproachAndMirrorMovement();
  PlayerCommand command;
  ASSERT_TRUE(behaviour.TryMovement({}, command, true));
  EXPECT_LT(command.desiredDirection.z, -0.7f) << "towards the line from him to the goal";
  EXPECT_LT(Dot((command.desiredLookAt - Vector3{-14, 0, 6}).Normalized(), {0, 0, 1}), -0.7f);
  EXPECT_TRUE(command.isDefensiveMovement);

  Place(5, {-40, 0, 6});
  const float exit = thinking.context.proxyAiSettings->timeToExitJockeyStance;
  for (const auto& [seconds, stays] : {std::pair{exit / 2, true}, {exit, false}}) {
    for (float time = 0; time < seconds; time += TickDuration) ai.Process();
    behaviour.TryMovement({}, command, true);
    EXPECT_EQ(command.isDefensiveMovement, stays) << "after " << seconds;
  }
}

TEST_F(MovementTest, DribblesToTheGoalAndAwayFromTrouble) {
  struct Case {
    const char* what;
    Vector3 position, opponent, direction;
  };
  for (const Case& c : {Case{"nobody is near", {0, 0, 0}, {50, 0, 0}, {1, 0, 0}},
                        Case{"one comes from the side", {0, 0, 0}, {3, 0, 3}, {0, 0, -1}},
                        Case{"at the side line", {10, 0, 33}, {50, 0, 0}, {0.2f, 0, -0.98f}}}) {
    Place(5, c.position);
    Place(20, c.opponent);
    GiveBallTo(5);
    const InputVelocity way = thinking.AIPlayer(5).DribbleMovementBehaviour().GetBestDribbleMovement();
    EXPECT_GT(Dot(way.inputDirection, c.direction), 0.8f)
        << c.what << way.inputDirection.x << " " << way.inputDirection.z;
    EXPECT_GE(way.inputVelocityFloat, 4.2f) << c.what << ": who stands sets out";
  }
}

TEST_F(MovementTest, SeesWhichBallsAreBoundForHisGoal) {
  struct Case {
    const char* what;
    Vector3 ball, velocity;
    float judgement;  // the goalkeeper's
    bool isBound;
  };
  const GoalieDefaultStrategy& strategy = thinking.AIPlayer(0).GoalieStrategy();
  Place(0, {-51, 0, 0});
  for (const Case& c : {Case{"into the corner", {-35, 0.11f, 0}, {-18, 0, 3.4f}, 1, true},
                        Case{"a little wide", {-35, 0.11f, 0}, {-18, 0, 4.4f}, 1, false},
                        Case{"but he can't tell", {-35, 0.11f, 0}, {-18, 0, 4.4f}, 0, true},
                        Case{"far wide", {-35, 0.11f, 0}, {-18, 0, 9}, 0, false},
                        Case{"too weak", {-35, 0.11f, 0}, {-4, 0, 0}, 0, false},
                        Case{"from too far away", {-10, 0.11f, 0}, {-25, 0, 0}, 0, false}}) {
    thinking.context.footballPlayers[PlayerId{0}]->SetStats(
        {.goalkeeperPositioning = c.judgement, .goalkeeperMentalVision = c.judgement});
    Think(c.ball, c.velocity);
    Vector3 crossing;
    EXPECT_EQ(strategy.CheckIfBallIsBoundForGoal(ai.GetMentalImage(0), crossing), c.isBound) << c.what;
    const float z = c.ball.z + c.velocity.z / c.velocity.x * (-52.5f - c.ball.x);
    EXPECT_NEAR(crossing.z, c.isBound ? z : 0, 0.3f) << c.what;
  }
}

TEST_F(MovementTest, NarrowsTheAngle) {
  struct Case {
    Vector3 keeper, ball, direction;
  };
  for (const Case& c : {Case{{-52, 0, 0}, {20, 0.11f, 0}, {1, 0, 0}},     // the ball is far away: ten metres out
                        Case{{-51, 0, -3}, {-40, 0.11f, 15}, {0, 0, 1}},  // to the post on the ball's side
                        Case{{-51, 0, 3}, {-40, 0.11f, -15}, {0, 0, -1}}}) {
    Place(0, c.keeper);
    Think(c.ball);
    const InputVelocity way = thinking.AIPlayer(0).GoalieStrategy().RequestInput(ai.GetMentalImage(0));
    EXPECT_GT(Dot(way.inputDirection, c.direction), 0.8f)
        << c.ball.x << way.inputDirection.x << " " << way.inputDirection.z;
    EXPECT_GT(way.inputVelocityFloat, 1) << c.ball.x;
  }
}

TEST_F(MovementTest, MarksFromTheGoalSide) {
  Place(20, {-30, 0, 10});
  Place(21, {-10, 0, -20}, {}, {-1, 0, 0});
  Place(3, {-25, 0, 0});
  GiveBallTo(21);
  PlayerBehaviourStrategy& strategy = thinking.AIPlayer(3).GetActiveStrategy();
  strategy.ForceDefensiveComponent(2.0f, {20}, 1.0f);
  const Vector3 place = strategy.RequestInput(thinking.AIPlayer(3).MentalImage()).desiredPoint;
  const Vector3 goal = ai.GetTeam(0).MyGoalPosition();
  const Vector3 toGoal = goal - Vector3{-30, 0, 10};
  EXPECT_GT(Dot((place - Vector3{-30, 0, 10}).Normalized(), toGoal.Normalized()), 0.8f) << place.x << " " << place.z;
  EXPECT_LT(Distance(place, goal), toGoal.Length());
}

TEST_F(MovementTest, SendsFewRunnersAndCallsThemBack) {
  Place(5, {14, 0, 0});  // near enough to the goal for runs
  for (const int32_t id : {7, 8, 9, 10}) Place(id, {15, 0, 8 * float(id) - 68});
  for (int32_t id = 12; id < PlayersInMatch; ++id) Place(id, {30, 0, float(id - 12) * 6 - 27});
  GiveBallTo(5);
  const auto runners = [&] {
    std::vector<int32_t> ids;
    for (const Player* player : ai.GetTeam(0).AllPlayers())
      if (player->MainMovementBehaviour().AttackingRunMovement().IsInProgress()) ids.push_back(player->Id().id);
    return ids;
  };
  EXPECT_EQ(runners(), std::vector<int32_t>()) << "nobody in the first second";
  thinking.match.Update(1.05f);
  EXPECT_EQ(runners().size(), 2u);
  GiveBallTo(13);
  EXPECT_EQ(runners(), std::vector<int32_t>()) << "the ball is lost";
}

TEST_F(MovementTest, OffersHimselfAndStaysThere) {
  PerPlayer<StandingController> standing;
  for (int32_t id = 0; id < PlayersInMatch; ++id)
    if (!PlayerId{id}.IsGoalkeeper()) thinking.AIPlayer(id).SetExternalController(&standing[size_t(id)]);
  Place(5, {-10, 0, 0});
  Place(8, {2, 0, 3});
  Place(20, {5, 0, 5});
  thinking.AIPlayer(8).SetExternalController(nullptr);
  GiveBallTo(5);
  SupportPlayerBaseMovementBehavior& support = thinking.AIPlayer(8).MainMovementBehaviour().SupportPlayerMovement();
  const float start = thinking.context.CurrentTime().time;
  thinking.match.Update(start + 1);
  EXPECT_TRUE(support.IsInProgress());
  thinking.match.Update(start + 6);
  const Vector3 place = thinking.Body(8).Position();
  EXPECT_GT(Distance(place, thinking.Body(20).Position()), 6);
  thinking.match.Update(start + 8);
  EXPECT_LT(Distance(place, thinking.Body(8).Position()), 0.5f);

  // He is still the team's supporter when the ball is lost, and yet finds a place to stand.
  GiveBallTo(20);
  EXPECT_FALSE(support.IsInProgress());
  ASSERT_EQ(ai.GetTeam(0).TeamAIController().SupportPlayerTeamController().ChosenSupportPlayer(),
            &thinking.AIPlayer(8));
  InputVelocity way;
  for (int i = 0; i < 20; ++i) {
    way = thinking.AIPlayer(8).GetActiveStrategy().RequestInput(thinking.AIPlayer(8).MentalImage());
    thinking.Place(8, way.desiredPoint);
  }
  EXPECT_LT(way.inputVelocityFloat, 1);

  thinking.context.eventHub->OnPass(PassEvent());
  EXPECT_EQ(ai.GetTeam(0).TeamAIController().SupportPlayerTeamController().ChosenSupportPlayer(), nullptr);
}

}  // namespace
}  // namespace football
