/*
 * Sets up passes from a scripted passer to a receiver and registers them in one batch. One group
 * puts an opponent near the line of the pass, the other has the receiver trap the ball towards a
 * given direction. Scripts are handed around as AIOption lambdas that capture by copy, since the
 * scenes are built after the registering function has returned. The names tell what to look for;
 * the code here adds no asserts of its own.
 */
#include "football/match/FootballMath.h"
#include "tools/scenarios/suites/PassingScene.h"
#include "tools/scenarios/suites/Suites.h"

// How a pass is received: with an opponent near, and into another direction.
namespace football {
namespace {

using enum SpeedCategory;

// Gives back a step for a script, not a pass: nothing happens until a builder runs the lambda,
// which holds its own copies of idleTime and type.
AIOption PassAfter(float idleTime, PassType type) {
  return [=](AIOptionBuilder& src) { src.BeIdle(idleTime).SchedulePassTo({8}, type, 2); };
}

struct Contest {
  std::string_view name;
  Vector2 receiver;
  Vector2 opponent;
  float passerIdleTime;
  AIOption opponentMovement;
  AIOption receiverMovement;
};

std::shared_ptr<IntegrationTest> ReceiveNearOpponent(const Contest& contest) {
  TestBuilder builder = PassingScene({{0, 0}, 90, PassAfter(contest.passerIdleTime, PassType::ShortPass)},
                                     {contest.receiver, -90, contest.receiverMovement});
  AddOpponent(builder, 1, contest.opponent, e_PlayerRole::CF, contest.opponentMovement);
  return builder.SetDynamicDuration(10).Build();
}

// The passer starts his pass after 0.5 seconds and the receiver his trap after 1, so the receiver
// stands still for the first half second of the pass and turns only then.
std::shared_ptr<IntegrationTest> ReceiveInto(Vector3 direction, SpeedCategory speed, Vector2 receiver, PassType type) {
  const AIOption trapping = [=](AIOptionBuilder& src) { src.BeIdle(1).Trap(direction, speed, false, 5); };
  return PassingSceneFacingReceiver({.script = PassAfter(0.5f, type)}, {receiver, -90, trapping})
      .SetDynamicDuration(10)
      .Build();
}

}  // namespace

void AddReceiveResolveTests(ScenarioCatalogue& catalogue) {
  const auto trapDown = [](SpeedCategory speed) -> AIOption {
    // Down is towards negative z. An opponent at z = 6 thus heads for a receiver at z = -2, while
    // one at z = 25 has the same course but starts 19 further off.
    return [=](AIOptionBuilder& src) { src.Trap({0, 0, -1}, speed, false, 20); };
  };
  const AIOption sprintUp = [](AIOptionBuilder& src) { src.MoveWithDirection({0, 0, 1}, Sprint, 20); };
  const AIOption trap = [](AIOptionBuilder& src) { src.MoveAndTrapWithDefaultAI(20); };
  const AIOption trapLater = [](AIOptionBuilder& src) { src.BeIdle(0.5f).MoveAndTrapWithDefaultAI(20); };
  const AIOption wait = [](AIOptionBuilder& src) { src.BeIdle(15); };

  TestBatch batch(catalogue, "Passing Tests/Receive Resolve Tests");
  // The first row names its type because the braced list takes its element type from there. The
  // lambda below copies the whole contest; a reference would dangle once the loop and its list are
  // gone.
  for (const Contest& contest : {
           Contest{"ReceiverShouldIntercept0", {25, -2}, {20, 6}, 0, trapDown(Stop), {}},
           {"ReceiverShouldIgnoreOpponent", {25, -2}, {20, 25}, 0, trapDown(Stop), {}},
           {"ReceiverShouldInterceptSprint", {15, -20}, {10, 20}, 2, trapDown(Sprint), sprintUp},
           {"ReceiverShouldInterceptSprint2", {10, -10}, {4, 13}, 1, trapDown(Sprint), sprintUp},
           {"ReceiverShouldInterceptOpponentBehindAttemptsIntercept", {13, 0}, {17, 0}, 0, trapLater, trap},
           {"ReceiverShouldInterceptOpponentLeftAttemptsIntercept", {13, 0}, {14, 4}, 0, trapLater, trap},
           {"ReceiverShouldInterceptOpponentBehindSitsStill", {13, 0}, {17, 0}, 0, wait, wait},
           {"ReceiverShouldInterceptOpponentLeftSitsStill", {13, 0}, {14, 4}, 0, wait, trap},
           {"ReceiverShouldInterceptLongPassOpponentDiagonalAttemptsIntercept", {15, 15}, {18, 18}, 0, trap, trap},
           {"ReceiverShouldInterceptLongPassOpponentDiagonalSitsStill", {15, 15}, {18, 18}, 0, wait, wait},
           {"ReceiverShouldInterceptThroughPassOpponentDiagonalAttemptsIntercept", {15, 15}, {17, 17}, 0, trap, trap},
           {"ReceiverShouldInterceptThroughPassOpponentDiagonalSitsStill", {15, 15}, {17, 17}, 0, wait, trap},
       })
    batch.Add(contest.name, [=] { return ReceiveNearOpponent(contest); });

  // Being constexpr and passed by value, it can be used in the lambdas below without a capture.
  constexpr auto Short = PassType::ShortPass;
  batch.Add("ReceiverChangeDirectionSprint180", [] { return ReceiveInto({0, 0, -1}, Sprint, {15, -15}, Short); });
  batch.Add("ReceiverChangeDirectionRun180", [] { return ReceiveInto({0, 0, -1}, Run, {15, -15}, Short); });
  batch.Add("ReceiverChangeDirectionRun90", [] { return ReceiveInto({1, 0, 0}, Run, {15, -15}, Short); });
  batch.Add("ReceiverChangeDirectionRun270", [] { return ReceiveInto({-1, 0, 1}, Run, {15, -10}, Short); });
  // One entry makes eight situations, one for each angle, and values[0] is the angle of the one
  // being built.
  batch.Add("ReceiverChangeDirectionRunThrough270", {{"angle", {0, 45, 90, 135, 180, -135, -90, -45}}},
            [](auto values) {
              const Vector3 direction = GFUtil::ConvertOrientationToDirection(float(values[0]));
              return ReceiveInto(direction, Sprint, {-10, -15}, PassType::PassInDirection);
            });
}

}  // namespace football
