#include <benchmark/benchmark.h>

#include "football/match/Time.h"
#include "football/tests/ShippedLibrary.h"

namespace football {
namespace {

void ReadAllClips(benchmark::State& state) {
  const platform::AssetReaders readers;
  const platform::ResourceFolder shipped(platform::ShippedFolder() / "Resources", readers);
  for (auto _ : state) benchmark::DoNotOptimize(AnimationLibrary(shipped).FootballerNodes().size());
}
BENCHMARK(ReadAllClips)->Unit(benchmark::kMillisecond);

DravelNodeContext Started(const FootballerAnimationNode& node) {
  DravelNodeContext context;
  context.animationSequence.StartAtTime(node.Animation(), 0, 1, node.Mirrored(), node.Metadata().loop);
  return context;
}

// What solvers do tens of thousands of times: copy a player's context, and move it on by a tick.
void CopyAndTick(benchmark::State& state, const char* clip) {
  const FootballerAnimationNode& node = *ShippedLibrary()->FindFootballerNode(clip);
  const AccelerationContext acceleration;
  const DravelFootballerStateMachineParameters parameters;
  const DravelNodeContext living = Started(node);
  DravelNodeContext context;
  int tick = 0;
  for (auto _ : state) {
    if (tick++ % 30 == 0) context = living;
    DravelNodeContext copy = context;
    node.Tick(TickDuration, &acceleration, copy, parameters);
    benchmark::DoNotOptimize(copy);
    context = copy;
  }
}
BENCHMARK_CAPTURE(CopyAndTick, run, "fwd_s05_a000");
BENCHMARK_CAPTURE(CopyAndTick, turn, "fwd_s0505_a090");
BENCHMARK_CAPTURE(CopyAndTick, kick, "kick_s0505_a000_h00_flat");

}  // namespace
}  // namespace football
