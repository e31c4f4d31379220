/*
 * Measures moving animated players and the queries that plan their movements. Each benchmark
 * builds its own MotionBench, a match without a scene but with the shipped clips. Only
 * TickAnimatedPlayers moves that match on; the others put their question to a command generator
 * again and again at the same match time. What they need, such as orders or a kicked ball, is
 * therefore set up before the query.
 */
#include <benchmark/benchmark.h>

#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/animation/GoalkeeperAnimationCommandGenerator.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"
#include "football/match/Goalkeeper.h"
#include "football/tests/ShippedLibrary.h"

namespace football {
namespace {

// The members are built in the order they are declared: the context is bound to a finished match,
// and only then does the constructor's body initialize it with kickOff. Keep match above context.
struct MotionBench {
  MotionBench() { match.Initialize(StadiumSetupData::WithoutScene(), kickOff); }

  // The cast is unchecked, so the id must belong to someone whose body is a FootballPlayer.
  // GiveOrders leaves goalkeepers out before it calls this.
  FootballPlayer& Player(int32_t id) { return static_cast<FootballPlayer&>(*context.footballPlayers[PlayerId{id}]); }
  // Everybody runs somewhere else every second.
  void GiveOrders() {
    for (const auto& player : context.footballPlayers) {
      if (player->Id().IsGoalkeeper()) continue;
      auto command = context.memory.New<DravelFootballerAnimationCommand>();
      // Gives whole degrees from -179 to 180. The first order is 37 - 179 = -142, the tenth 370 %
      // 360 - 179 = -169. As 37 and 360 share no factor, 360 orders in a row go through all the
      // directions.
      const int32_t turn = ++orders * 37 % 360 - 179;
      // Orders was raised a line earlier: the first order has category 1, the fifth category 0.
      command->AddEntry(0, {.speed = SpeedCategory(orders % 5), .orientation = float(turn)});
      Player(player->Id().id).AnimationController().SetCommand(command);
    }
  }

  int32_t orders = 0;
  DIdidizudDefaultDeploymentProvider kickOff;
  FootballMatch match{{.animationLibrary = ShippedLibrary()}};
  FootballMatchContext& context = match.MatchContext();
};

// A tick of 22 players who run, turn and stop all the time.
void TickAnimatedPlayers(benchmark::State& state) {
  MotionBench bench;
  int32_t tick = 0;
  for (auto _ : state) {
    // Tick 0 gives orders as well, so nobody is measured without them. The cost of giving them is
    // included.
    if (tick++ % 60 == 0) bench.GiveOrders();
    bench.match.Tick();
  }
}
BENCHMARK(TickAnimatedPlayers)->Unit(benchmark::kMicrosecond);

// What solvers do all day: copy a player and tick the copy for a second.
void SimulatePlayerForASecond(benchmark::State& state) {
  MotionBench bench;
  // Must come before the query is built, as the query takes his current command at that moment.
  bench.GiveOrders();
  const FootballPlayer& player = bench.Player(4);
  const CommandSimulationQuery query = {
      .footballPlayer = &player, .command = player.AnimationController().CurrentCommand(), .duration = 1};
  for (auto _ : state) {
    benchmark::DoNotOptimize(
        bench.context.footballerCommandGenerator->ProcessCommandSimulationQuery(bench.context.CurrentTime(), query));
  }
}
BENCHMARK(SimulatePlayerForASecond)->Unit(benchmark::kMicrosecond);

// To a point 15 m away: past it, or to a stop.
void RunToAPoint(benchmark::State& state) {
  MotionBench bench;
  FootballPlayer& player = bench.Player(4);
  // The offset is 15 long, since 12 * 12 + 9 * 9 = 225. Argument 0 lets him run past the point,
  // argument 1 makes him stop there.
  const LocomotionQuery query = {.footballPlayer = &player,
                                 .position = player.Position() + Vector3{12, 0, 9},
                                 .shouldStop = state.range(0) != 0,
                                 .orientation = 0,
                                 .speed = SpeedCategory::Run};
  for (auto _ : state) {
    benchmark::DoNotOptimize(bench.context.footballerCommandGenerator->ProcessLocomotionQuery(
        bench.context.CurrentTime(), query, WarpingType::Offset));
  }
}
BENCHMARK(RunToAPoint)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

void GetToTheBall(benchmark::State& state) {
  MotionBench bench;
  // One kick is enough: the ball isn't moved on in the loop, so each pass meets the same flight
  // from its start.
  bench.context.ballController->Kick(KickDescriptor({9, 4, 3}));
  for (auto _ : state) {
    benchmark::DoNotOptimize(
        bench.context.footballerCommandGenerator->GetToBallMovement(bench.Player(4), SpeedCategory::Sprint));
  }
}
BENCHMARK(GetToTheBall)->Unit(benchmark::kMicrosecond);

// Balls that pass a player from all sides: on the run or standing, on the ground or in the air.
void MeetBalls(benchmark::State& state) {
  MotionBench bench;
  FootballPlayer& player = bench.Player(4);
  const bool isHigh = state.range(1) != 0;
  int32_t n = 0;
  for (auto _ : state) {
    // Placing and kicking the ball stay out of the measurement; only the query is timed.
    state.PauseTiming();
    n = (n + 1) % 12;
    // Twelve directions, 30 degrees apart: n = 1 gives -149, n = 11 gives 151 and n = 0 gives
    // -179.
    const Vector3 way = GFUtil::ConvertOrientationToDirection(float(n * 30 - 179));
    // At a right angle to way on the ground: way.x * way.z - way.z * way.x is 0.
    const Vector3 aside = {way.z, 0, -way.x};
    // The ball starts 14 m away and comes towards him at 11, so it needs about 1.3 s if nothing
    // slows it. The sideways part of 0, 1 or 2 makes some balls miss him. It has to be put back
    // before the kick, or it would start where the last pass left it.
    bench.context.ballController->ResetState(player.Position() - way * 14 + Vector3{0, 0.11f, 0});
    bench.context.ballController->Kick(
        KickDescriptor(way * 11 + aside * float(n % 3) + Vector3{0, isHigh ? 7.0f : 0.0f, 0}));
    BallContactQuery query = {.footballPlayer = &player,
                              .ballOutgoingVelocity = {1, 0, 0},
                              .speedBeforeContact = SpeedCategory(state.range(0)),
                              .speedAfterContact = SpeedCategory::Run,
                              .isHighBall = isHigh,
                              .contactType = BallContactType::Trap,
                              .tolerablePositionalErrorPerSecond = 2};
    state.ResumeTiming();
    benchmark::DoNotOptimize(
        bench.context.footballerCommandGenerator->ProcessBallContactQuery(bench.context.CurrentTime(), query));
  }
}
// Four runs: the first argument is his speed before the contact, the second is 1 for a high ball.
BENCHMARK(MeetBalls)
    ->ArgsProduct({{int(SpeedCategory::Stop), int(SpeedCategory::Run)}, {0, 1}})
    ->Unit(benchmark::kMicrosecond);

// A shot that takes a second.
void DiveForAShot(benchmark::State& state) {
  MotionBench bench;
  auto& goalkeeper = static_cast<Goalkeeper&>(*bench.context.footballPlayers[PlayerId{0}]);
  const Vector3 goal = goalkeeper.MyGoalPosition();
  // He stands 1 m in front of the middle of his goal, and the ball 22 m in front of it. With -22
  // along x it arrives after about a second, some 2.5 m to the side.
  goalkeeper.AnimationController().SetInitialPosition(goal + Vector3{1, 0, 0}, 90, false);
  bench.context.ballController->SetPosition(goal + Vector3{22, 0, 0});
  bench.context.ballController->Kick(KickDescriptor({-22, 5, 2.5f}));
  const DiveQuery query = {
      .goalkeeper = &goalkeeper, .ball = &bench.context.ballController->PhysicalBall(), .goalPosition = goal};
  for (auto _ : state) {
    benchmark::DoNotOptimize(
        bench.context.goalkeeperCommandGenerator->ProcessDiveQuery(bench.context.CurrentTime(), query));
  }
}
BENCHMARK(DiveForAShot)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace football
