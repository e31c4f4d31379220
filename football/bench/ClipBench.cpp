/*
 * Measures what clips cost: reading the whole library, moving one animation context on by a tick,
 * and copying such a context. The last two begin from a context that Started has put at the
 * beginning of a clip.
 */
#include <benchmark/benchmark.h>

#include "football/match/Time.h"
#include "football/tests/ShippedLibrary.h"

namespace football {
namespace {

void ReadAllClips(benchmark::State& state) {
  const platform::AssetReaders readers;
  const platform::ResourceFolder shipped(platform::ShippedFolder() / "Resources", readers);
  // The library is built anew in every pass, while the readers and the folder are made once and
  // stay outside the measurement.
  for (auto _ : state) benchmark::DoNotOptimize(AnimationLibrary(shipped).FootballerNodes().size());
}
BENCHMARK(ReadAllClips)->Unit(benchmark::kMillisecond);

DravelNodeContext Started(const FootballerAnimationNode& node) {
  DravelNodeContext context;
  context.animationSequence.StartAtTime(node.Animation(), 0, 1, node.Mirrored(), node.Metadata().loop);
  return context;
}

// What solvers do tens of thousands of times: they move a copy of a player on by a tick.
void Tick(benchmark::State& state, const char* clip) {
  const FootballerAnimationNode& node = *ShippedLibrary()->FindFootballerNode(clip);
  const AccelerationContext acceleration;
  const DravelFootballerStateMachineParameters parameters;
  const DravelNodeContext living = Started(node);
  DravelNodeContext context;
  int tick = 0;
  for (auto _ : state) {
    // Tick 0 counts too, so the context is filled before its first use. After that it starts over
    // every 30 ticks, and that copy is part of the measured time.
    if (tick++ % 30 == 0) context = living;
    node.Tick(TickDuration, &acceleration, context, parameters);
    benchmark::DoNotOptimize(context);
  }
}
BENCHMARK_CAPTURE(Tick, run, "fwd_s05_a000");
BENCHMARK_CAPTURE(Tick, turn, "fwd_s0505_a090");
BENCHMARK_CAPTURE(Tick, kick, "kick_s0505_a000_h00_flat");

void Copy(benchmark::State& state) {
  const DravelNodeContext living = Started(*ShippedLibrary()->FindFootballerNode("fwd_s05_a000"));
  DravelNodeContext context;
  for (auto _ : state) {
    // Assigns to the same context each time, so constructing one isn't measured.
    context = living;
    benchmark::DoNotOptimize(context);
  }
}
BENCHMARK(Copy);

}  // namespace
}  // namespace football
