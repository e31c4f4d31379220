#include <benchmark/benchmark.h>

#include "football/ball/BallPredictions.h"
#include "football/ball/PhysicalBallSimulation.h"
#include "football/ball/PhysicalBallSolver.h"

namespace football {
namespace {

const KickDescriptor LongBall({20, 12, 3}, {5, 20, -5}, {}, SimulationParams::DefaultWithMagnus());

// A tick of the match: the ball moves, and 180 positions ahead are known. Kicked anew every five seconds.
void BallTick(benchmark::State& state) {
  PhysicalBall ball;
  BallPredictions predictions;
  int tick = 0;
  for (auto _ : state) {
    if (tick++ % 300 == 0) ball.KickFromPosition({0, BallRadius, 0}, LongBall);
    ball.Step();
    predictions.Update(ball);
    benchmark::DoNotOptimize(&predictions.Positions());
  }
}
BENCHMARK(BallTick);

// The same when somebody touches or carries the ball in every tick, so that nothing of the last one holds.
void BallTickWhileTouched(benchmark::State& state) {
  PhysicalBall ball;
  BallPredictions predictions;
  for (auto _ : state) {
    ball.KickFromPosition({0, BallRadius, 0}, LongBall);
    ball.Step();
    predictions.Update(ball);
    benchmark::DoNotOptimize(&predictions.Positions());
  }
}
BENCHMARK(BallTickWhileTouched);

void LookAhead(benchmark::State& state) {
  PhysicalBall ball;
  ball.Kick(LongBall);
  PhysicalBallSimulation simulation;
  for (auto _ : state) {
    simulation.LoadBallState(ball);
    benchmark::DoNotOptimize(simulation[299]);
  }
}
BENCHMARK(LookAhead);

void GroundPass(benchmark::State& state) {
  for (auto _ : state)
    benchmark::DoNotOptimize(
        PhysicalBallSolver::CalculateKickForGroundPass({0, BallRadius, 0}, {18, BallRadius, 9}, 0, 1.4f, {2, 4, 2}));
}
BENCHMARK(GroundPass);

void HighPass(benchmark::State& state) {
  for (auto _ : state)
    benchmark::DoNotOptimize(PhysicalBallSolver::CalculateKickForHighBallWithTimeToContactUsingSimulation(
        {0, BallRadius, 0}, {30, 1, 12}, 2, {2, 4, 2}));
}
BENCHMARK(HighPass);

void Shot(benchmark::State& state) {
  for (auto _ : state)
    benchmark::DoNotOptimize(PhysicalBallSolver::CalculateKickForHighBallWithInitialSpeedUsingSimulation(
        {0, BallRadius, 0}, {20, 2, 3}, 28, {2, 4, 2}));
}
BENCHMARK(Shot);

}  // namespace
}  // namespace football
