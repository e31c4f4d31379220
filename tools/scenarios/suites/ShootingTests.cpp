/*
 * Puts a shooter before the right goal, lets a script or his own AI shoot, and in most scenes
 * counts the shots and goals afterwards. ShootAlone holds the set-up that the undefended shots
 * share and returns an open builder, to which the callers add a duration and asserts. The other
 * scenes add defenders, a passer or a curved shot. The goal line lies at x = 52.5, and the targets
 * are given in the same units.
 */
#include "tools/scenarios/ScenarioAssertBuilder.h"
#include "tools/scenarios/suites/PassingScene.h"
#include "tools/scenarios/suites/Suites.h"

// Shots: at the goal's frame and inside it, against defenders, first time, and with a curve.
namespace football {
namespace {

using enum e_PlayerRole;

// Two scales are in use below: Norm goes with numbers up to about one, Abs with pitch coordinates
// such as 38 or 40. Swapping them without converting the numbers moves the player or the ball
// elsewhere.
DeploymentPosition Norm(float x, float z) { return DeploymentPosition::Norm(x, z); }
DeploymentPosition Abs(float x, float z) { return DeploymentPosition::Abs(x, z); }

// The shot is counted even where no goal is wanted, so that a shooter who never shoots can't pass
// for one who hit the post.
Predicates OneShot(int32_t goals) {
  return ScenarioAssertBuilder().AssertNumberOfShots(1).AssertNumberOfGoals(goals).Done();
}

// Nobody is in the goal.
TestBuilder ShootAlone(DeploymentPosition shooter, DeploymentPosition ball, Vector3 target, float seconds,
                       const AIOption& afterwards = {}) {
  auto builder = TestBuilder::CreateBuilder();
  builder.SetBallPosition(ball)
      .AddPlayerToLeftTeam(9, shooter, CF, true, 90)
      .ScriptBegin(0, 9)
      .BeIdle(0.5f)
      .ShootAt({}, target, 1, seconds)
      .Inject(afterwards)
      .ScriptEnd();
  // Not built yet, so that callers can still choose a fixed or a dynamic duration and their own
  // asserts.
  return builder;
}

std::shared_ptr<IntegrationTest> ShootingAtCrossbarCorners() {
  const PitchDescription pitch;
  // Aims 0.1 below the bar and 0.1 inside the post, on the goal line. With a half width of 3.66,
  // for example, z would be 3.56. The margin keeps the aim off the frame, and a goal is expected.
  const Vector3 corner = {pitch.HalfSizeX(), pitch.goalFrameHeight - 0.1f, pitch.GoalFrameHalfWidth() - 0.1f};
  return ShootAlone(Abs(38, 10), Abs(40, 10), corner, 1).SetDuration(4).AddScenarioAsserts(OneShot(1)).Build();
}

std::shared_ptr<IntegrationTest> Penalty() {
  // With a dynamic duration the scene ends with its scripts. This second of idling after the 0.3
  // seconds of the shot keeps it going while the ball flies to the goal.
  const AIOption wait = [](AIOptionBuilder& src) { src.BeIdle(1); };
  return ShootAlone(Norm(0.74f, 0), Norm(0.78f, 0), {52.5f, 2, 0.5f}, 0.3f, wait)
      .SetDynamicDuration(5)
      .AddScenarioAsserts(OneShot(1))
      .Build();
}

// The shooter decides himself, in front of a wall of players who never move.
std::shared_ptr<IntegrationTest> LongShootingTest() {
  struct Defender {
    int32_t id;
    Vector2 position;
    e_PlayerRole role;
  };
  auto builder = TestBuilder::CreateBuilder();
  builder.AddGkToRightTeam();
  for (const auto& [id, position, role] : {Defender{1, {35, 2}, RB},
                                           {2, {35, 1}, CB},
                                           {3, {35, -1}, CB},
                                           {4, {35, -2}, LB},
                                           {5, {40, 1.7f}, DM},
                                           {6, {40, -1.5f}, DM}})
    AddOpponent(builder, id, position, role, [](AIOptionBuilder& src) { src.BeIdle(); });
  // The shooter has no script whose end could close the scene, so its length is fixed.
  return builder.AddPlayerToLeftTeam(9, Norm(0.3f, 0), CF, true)
      .SetBallPosition(Norm(0.31f, 0))
      .SetDuration(10)
      .Build();
}

// Shooter, blocker and the centre of the goal are all at z = 0, so the straight shot has to pass
// the blocker. His 3 seconds of idling outlast the shooter's script of 2 seconds, which keeps him
// in place for the block.
std::shared_ptr<IntegrationTest> ShotBlockTest() {
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(3, Norm(0.8f, 0), CF, true)
      .SetBallPosition(Norm(0.8f, 0))
      .ScriptBegin(0, 3)
      .ShootAtCenterOfRightGoal({}, 1, 1)
      .BeIdle(1)
      .ScriptEnd()
      .AddPlayerToRightTeam(5, Norm(0.9f, 0), CM)
      .ScriptBegin(1, 5)
      .BeIdle(3)
      .ScriptEnd()
      .SetDynamicDuration(5)
      .AddScenarioAsserts(ScenarioAssertBuilder().AssertNumberOfShots(1).AssertNumberOfBlocksFromPlayers(1).Done())
      .Build();
}

std::shared_ptr<IntegrationTest> OneTouchShootFromPass() {
  const AIOption passing = [](AIOptionBuilder& src) { src.BeIdle(0.1f).SchedulePassTo({8}, PassType::ShortPass); };
  // Starts at the same moment as the pass, with the ball still 15 away, so that the shot is
  // already wanted when the ball arrives and the first touch can be the shot.
  const AIOption shooting = [](AIOptionBuilder& src) { src.BeIdle(0.1f).ShootAt({}, {52.5f, 2, 0}, 1, 1); };
  return PassingScene({{43, -15}, 90, passing}, {{42, 0}, 180, shooting})
      .AddScenarioAsserts(ScenarioAssertBuilder()
                              .AssertNumberOfGoals(1)
                              .AssertNumberOfOneTouchShots(1)
                              .AssertNumberOfAllPasses(1)
                              .Done())
      .SetDynamicDuration(5)
      .Build();
}

std::shared_ptr<IntegrationTest> CurvedShooting() {
  // The target is on the far side from the shooter: he starts at z = 15, and z = -3.5 is just 0.16
  // inside the post at -3.66.
  const AIShootingIdea idea = {.id = 1,
                               .style = ShootingStyle::Finesse,
                               .targetPosition = {52.5f, 2.2f, -3.5f},
                               .desiredPower = 1,
                               .desiredCurve = {0, -100, 0}};
  auto builder = TestBuilder::CreateBuilder();
  builder.SetBallPosition(Abs(30.35f, 15));
  AddAttacker(builder, 9,
              {{30, 15},
               90,
               [=](AIOptionBuilder& src) {
                 // Dribbling, shooting and idling are given 0.5, 0.5 and 1 second, so the fixed 3
                 // seconds leave one more for the ball.
                 src.DribbleDown(SpeedCategory::Jog, 0.5f).ShootWithIdea(idea, true, 0.5f).BeIdle(1);
               }},
              true);
  return builder.AddScenarioAsserts(OneShot(1)).SetDuration(3).Build();
}

}  // namespace

void AddShootingTests(ScenarioCatalogue& catalogue) {
  struct Target {
    std::string_view name;
    Vector3 point;
    int32_t goals;
  };

  TestBatch random(catalogue, "Shooting Tests/Random Shooting Tests");
  random.Add("ShootingAtCrossbarCorners", &ShootingAtCrossbarCorners);
  random.Add("Penalty", &Penalty);
  // The first three targets lie on the frame and must not count, the others inside it must: at a
  // height of 0.3, z = 3.66 is the post and z = 3.2 a goal. The lambda copies point and goals,
  // since the rows are gone when the scene is built.
  for (const auto& [name, point, goals] : {Target{"TestingGoalPostLeft", {52.5f, 0.3f, 3.66f}, 0},
                                           {"TestingGoalPostRight", {52.5f, 0.3f, -3.66f}, 0},
                                           {"TestingGoalTopBar", {52.5f, 2.5f, 0}, 0},
                                           {"TestingGoalColliderLow", {52.5f, 0.3f, 3.2f}, 1},
                                           {"TestingGoalColliderHigh", {52.5f, 2, 2.5f}, 1},
                                           {"TestingGoalColliderCenter", {52.5f, 1, 0}, 1}})
    random.Add(name, [point = point, goals = goals] {
      return ShootAlone(Norm(0.65f, 0), Norm(0.78f, 0), point, 1)
          .SetDynamicDuration(5)
          .AddScenarioAsserts(OneShot(goals))
          .Build();
    });
  random.Add("LongShootingTest", &LongShootingTest);
  random.Add("ShotBlockTest", &ShotBlockTest);

  // The batches can be temporaries, because what they add is stored in the catalogue and not in
  // them.
  TestBatch(catalogue, "Shooting Tests/One Touch Shooting Tests").Add("OneTouchShootFromPass", &OneTouchShootFromPass);
  TestBatch(catalogue, "Shooting Tests/Curved Shooting Tests").Add("CurvedShooting", &CurvedShooting);
}

}  // namespace football
