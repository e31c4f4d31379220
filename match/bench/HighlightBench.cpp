/*
 * Measures what a highlight costs in three places: its setup, a single tick, and the decision on a
 * pass. All three report their time by hand, so that building, tearing down and playing up to the
 * right moment don't count. The seeds start at 1 and count up, so each run goes through the same
 * ones.
 */
#include <benchmark/benchmark.h>

#include "core/bench/Allocations.h"
#include "football/animation/AnimationEngineResources.h"
#include "match/tests/PlayedHighlight.h"

namespace match {
namespace {

struct MeasuredHighlight {
  MeasuredHighlight(HighlightStage& stage, const HighlightKind& kind) : stage(stage), setup(kind) {}
  // The context is disposed of first; then the stage's game gets a frame without duration before
  // another highlight is built on the same stage.
  ~MeasuredHighlight() {
    context->Dispose();
    stage.game.Frame(0);
  }

  HighlightStage& stage;
  HighlightSetup setup;
  // Stands after setup because members are initialised in the order of their declaration, and this
  // one reads setup.
  std::shared_ptr<HighlightContext> context = std::make_shared<HighlightContext>(setup.highlight, setup.matchData);
};

// When the match's scene has been built, and with it the clips were read.
void SetUpHighlight(benchmark::State& state) {
  HighlightStage stage;
  football::AnimationEngineResources::I().Library();
  int32_t seed = 0;
  for (auto _ : state) {
    const MeasuredHighlight highlight(stage, {.seed = ++seed});
    const auto start = std::chrono::steady_clock::now();
    highlight.context->Initialize();
    // The library expects seconds.
    state.SetIterationTime(Milliseconds(start) / 1000);
  }
}
BENCHMARK(SetUpHighlight)->UseManualTime()->Unit(benchmark::kMillisecond);

// One iteration is a tick, while both sides play.
void PlayTick(benchmark::State& state) {
  HighlightStage stage;
  std::optional<MeasuredHighlight> highlight;
  std::optional<HighlightPlayer> player;
  int32_t seed = 0;
  int64_t ticksThatAllocate = 0;
  for (auto _ : state) {
    // A call of Tick may leave the match's time where it is. The loop then goes on until a tick
    // has really passed, and the time of the last call is the one that counts.
    for (int32_t ticks = 0; ticks == 0;) {
      if (!highlight || highlight->context->IsFinished()) {
        // The player was made from the old context, so he goes before emplace destroys it.
        player.reset();
        highlight.emplace(stage, HighlightKind{.seed = ++seed, .isUserAttacking = seed % 2 == 0});
        highlight->context->Initialize();
        player.emplace(*highlight->context, seed);
      }
      HighlightContext& context = *highlight->context;
      // The count before the call is subtracted here and the one after it added below: -120 + 121
      // leaves 1.
      ticks = -context.AnimationTime().ticks;
      const int64_t before = Allocations();
      const auto start = std::chrono::steady_clock::now();
      context.Tick(football::TickDuration);
      state.SetIterationTime(Milliseconds(start) / 1000);
      ticks += context.AnimationTime().ticks;
      // Read before the player acts, so that his own allocations aren't blamed on the tick.
      ticksThatAllocate += ticks > 0 && Allocations() > before;
      player->Act(football::TickDuration);
    }
  }
  // 50 allocating ticks out of 5000 give 0.01.
  state.counters["share that allocates"] = double(ticksThatAllocate) / double(state.iterations());
}
BENCHMARK(PlayTick)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(5000);

// From the tap to the ball's way, with the defenders who may get it.
void DecideOnPass(benchmark::State& state) {
  HighlightStage stage;
  int32_t seed = 0;
  for (auto _ : state) {
    const MeasuredHighlight highlight(stage, {.seed = ++seed});
    HighlightContext& context = *highlight.context;
    // Plays on, unmeasured, until time stands still for the user or the highlight is over.
    context.Initialize();
    while (!context.IsTimeFrozen() && !context.IsFinished()) context.Tick(football::TickDuration);
    const PlayerId passer = context.VeskDesignatedPlayerId();
    auto pass = std::make_shared<PassInputData>();
    pass->position = context.GetPlayerPosition(context.GetClosestPlayerId(0, context.BallPosition(), passer));
    // Of the 100 iterations, the 50 with an even seed ask for a lofted pass.
    pass->isLofted = seed % 2 == 0;
    const UserInputData input = {{{passer, pass}}};
    const auto start = std::chrono::steady_clock::now();
    context.SetUserInput(input);
    state.SetIterationTime(Milliseconds(start) / 1000);
  }
}
BENCHMARK(DecideOnPass)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(100);

}  // namespace
}  // namespace match
