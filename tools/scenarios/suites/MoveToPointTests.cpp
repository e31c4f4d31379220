/*
 * Sends a player from the origin to one or more points, each with a time and a spot to look at,
 * and checks where he ends up and which way he faces. A test is a list of small script steps that
 * one helper injects into the player's script in order. On the way the asserts of a step are often
 * turned off, since he may be sent on before he has arrived; the last step or a closing assert
 * then gives the verdict. Orientation 0 is along +z, 90 along +x, and negative values are towards
 * -x.
 */
#include <array>

#include "football/match/FootballMath.h"
#include "tools/scenarios/TestBuilder.h"
#include "tools/scenarios/suites/Suites.h"

// A player who runs to a point, stops there and looks at another one.
namespace football {
namespace {

constexpr Vector3 Origin = {};

TestBuilder PlayerAtOrigin(float orientation, const std::vector<AIOption>& movements) {
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, DeploymentPosition::Abs(Origin), e_PlayerRole::CF, false, orientation)
      .ScriptBegin(0, 9)
      .Inject(movements)
      .ScriptEnd();
}

AIOption MoveToPoint(Vector3 target, float seconds, Vector3 lookAt, bool applyAsserts = true) {
  return [=](AIOptionBuilder& src) { src.MoveToPoint(target, seconds, lookAt, applyAsserts); };
}

std::shared_ptr<IntegrationTest> MoveToPointNear(float angleOfPoint, float pointDistance) {
  // The spot to look at is on the same line, ten times as far, so on arrival he keeps facing the
  // way he came. For angle 90 and distance 3 he runs to (3, 0, 0) and looks at (30, 0, 0). As he
  // starts at orientation 0, the angle is also how far he has to turn.
  const Vector3 target = GFUtil::ConvertOrientationToDirection(angleOfPoint) * pointDistance;
  return PlayerAtOrigin(0, {MoveToPoint(target, 4, target * 10)}).SetDynamicDuration(30).Build();
}

// He is on his way, or stopping, when he is told to look to the other side.
std::shared_ptr<IntegrationTest> MoveToPointChangeLookAt(float distance, float changeTime) {
  constexpr float Duration = 5;
  const Vector3 target = {distance, 0, 0};
  // The first step has no asserts, because he may not have arrived when it ends; the second has
  // them. Together they last 5 seconds: a change at 1.2 leaves 3.8, and the test gets one second
  // on top.
  return PlayerAtOrigin(0, {MoveToPoint(target, changeTime, {distance, 0, 10}, false),
                            MoveToPoint(target, Duration - changeTime, {3, 0, -10})})
      .SetDynamicDuration(Duration + 1)
      .Build();
}

std::shared_ptr<IntegrationTest> ChangeLookAtContinuosly() {
  std::vector<AIOption> turns;
  // The target stays the origin, so he only turns on the spot, a second for each look. The last
  // one, {-1, 0, -1}, lies halfway between -x and -z, which is the -135 asserted below.
  for (const Vector3 lookAt : {Vector3{1, 0, 0}, {1, 0, 1}, {-1, 0, 0}, {-1, 0, -1}})
    turns.push_back(MoveToPoint(Origin, 1, lookAt));
  turns.push_back([](AIOptionBuilder& src) { src.AssertPlayerOrientation(-135); });
  return PlayerAtOrigin(90, turns).SetDynamicDuration(30).Build();
}

struct Waypoint {
  Vector3 position;
  float time;
  std::optional<Vector3> lookAt = {};  // far along his way, where there is none
};

std::vector<AIOption> GenerateWaypointMovement(const std::vector<Waypoint>& waypoints) {
  std::vector<AIOption> movements;
  Vector3 previous = Origin;
  for (const Waypoint& waypoint : waypoints) {
    // Continues the line he came by for another 100: from the origin to {5, 0, 0} it gives {105,
    // 0, 0}. At that distance a small error in his position hardly changes the way he faces.
    const Vector3 ahead = waypoint.position + GetNormalized(waypoint.position - previous) * 100;
    movements.push_back(MoveToPoint(waypoint.position, waypoint.time, waypoint.lookAt.value_or(ahead), false));
    previous = waypoint.position;
  }
  return movements;
}

// He must end at the last waypoint, facing that way.
std::shared_ptr<IntegrationTest> RunThrough(const std::vector<Waypoint>& waypoints, float finalOrientation) {
  std::vector<AIOption> movements = GenerateWaypointMovement(waypoints);
  // The list must not be empty, as back() needs an element. The position is copied, so the lambda
  // below can keep it after the waypoints are gone.
  const Vector3 end = waypoints.back().position;
  movements.push_back(
      [=](AIOptionBuilder& src) { src.AssertPlayerOrientation(finalOrientation).AssertPlayerPosition(end, 0.25f); });
  // The six seconds have to cover all the waypoints, with the asserts coming after them:
  // MovingForward takes 5.3 and Sidestepping 5.2. A longer path needs a longer duration here.
  return PlayerAtOrigin(90, movements).SetDuration(6).Build();
}

std::shared_ptr<IntegrationTest> BackAndForth() {
  const Vector3 there = {5, 0, 0};
  // The short legs turn him round again and again, and the last one leaves him 3 seconds to
  // settle. It comes from the origin, so without a look of its own it ends facing +x, the 90
  // below. All legs together take 7.9 of the 10 seconds.
  std::vector<AIOption> movements = GenerateWaypointMovement({{Origin, 1},
                                                              {there, 0.8f},
                                                              {Origin, 0.5f},
                                                              {there, 0.8f},
                                                              {Origin, 0.5f},
                                                              {there, 0.8f},
                                                              {Origin, 0.5f},
                                                              {there, 3}});
  movements.push_back([](AIOptionBuilder& src) { src.AssertPlayerOrientation(90); });
  return PlayerAtOrigin(90, movements).SetDynamicDuration(10).Build();
}

std::shared_ptr<IntegrationTest> MovingForward(std::optional<Vector3> lookAt, float finalOrientation) {
  // Without a look he faces along each leg, and the last one, from {11, 0, 2} to {12, 0, 2}, leads
  // to 90. With one, he keeps looking at that same spot while the path goes on.
  return RunThrough({{Origin, 1, lookAt},
                     {{5, 0, 0}, 0.8f, lookAt},
                     {{7.5f, 0, 0}, 1, lookAt},
                     {{11, 0, 2}, 0.5f, lookAt},
                     {{12, 0, 2}, 2, lookAt}},
                    finalOrientation);
}

std::shared_ptr<IntegrationTest> Sidestepping() {
  const Vector3 up = {0, 0, 100};
  const Vector3 down = {0, 0, -100};
  // The look flips from up to down at the fourth waypoint, in the middle of the run. At the end,
  // from (7, 2) to (0, -100), it is -7 in x and -102 in z, about 3.9 degrees short of straight
  // down on the -x side, hence -176.
  return RunThrough(
      {{Origin, 1, up}, {{3, 0, 0}, 1, up}, {{2.5f, 0, 0}, 0.6f, up}, {{4, 0, 2}, 0.6f, down}, {{7, 0, 2}, 2, down}},
      -176);
}

}  // namespace

void AddMoveToPointTests(ScenarioCatalogue& catalogue) {
  TestBatch batch(catalogue, "Movement Tests/Move To Point Tests");
  const ScenarioTraits smoke = {.useForSmokeTesting = true};

  // The text goes into the name without its decimal point, so 25 is the distance 2.5. Of these 20
  // tests just one, distance 3 at angle 0, is marked for smoke testing.
  for (const auto& [text, distance] : {std::pair{"3", 3.0f}, {"2", 2.0f}, {"25", 2.5f}, {"1", 1.0f}})
    for (const int32_t angle : {0, 45, 90, 135, 180})
      batch.Add(
          "MoveToPointWithGetVelocityNear" + std::string(text) + "_" + std::to_string(angle),
          [=, distance = distance] { return MoveToPointNear(float(angle), distance); },
          distance == 3 && angle == 0 ? smoke : ScenarioTraits());

  struct LookChange {
    std::string_view name;
    float distance;
    float changeTime;
    std::string_view moment;
  };
  // Each distance comes twice, with a later and an earlier change: at 3 metres he is told after
  // 1.2 seconds, when he is stopping, or after 0.5, when he is still running.
  for (const LookChange& change : {LookChange{"3_0", 3, 1.2f, "while finalizing the stop"},
                                   {"2_0", 2, 0.7f, "while finalizing the stop"},
                                   {"1_0", 1, 0.5f, "while finalizing the stop"},
                                   {"Fast3_0", 3, 0.5f, "while moving"},
                                   {"Fast2_0", 2, 0.5f, "while moving"},
                                   {"Fast1_0", 1, 0.2f, "while moving"}})
    batch.Add("MoveToPointWithChangeLookAt" + std::string(change.name),
              [=] { return MoveToPointChangeLookAt(change.distance, change.changeTime); },
              {.tooltip = "Move to a point on right (" + std::to_string(int32_t(change.distance)) +
                          "m) and stop, and " + std::string(change.moment) + " change the target orientation to 180."});

  batch.Add("ChangeLookAtContinuosly", &ChangeLookAtContinuosly);
  batch.Add("ComplexMovement_BackAndForth", &BackAndForth, smoke);
  batch.Add(
      "ComplexMovement_ContinuouslyMovingForward", [] { return MovingForward({}, 90); }, smoke);
  batch.Add(
      "ComplexMovement_ContinuouslyMovingForwardSide",
      [] {
        // From his last waypoint (12, 2) to this spot it is -12 in x and -102 in z, about 6.7
        // degrees off straight down on the -x side, so he ends at about -173. Moving the waypoint
        // or the spot changes this number.
        return MovingForward(Vector3{0, 0, -100}, -173);
      },
      smoke);
  batch.Add("ComplexMovement_ContinuouslySidesteping", &Sidestepping, smoke);
}

}  // namespace football
