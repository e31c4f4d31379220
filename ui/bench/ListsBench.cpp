/*
 * Times a ScrollList of text items: scrolling it, scrolling it while a ray is cast into it, and
 * filling and emptying it. LongList builds the world, the list and its data and runs one frame, so
 * the loops start from a list that is already set up.
 */
#include <benchmark/benchmark.h>

#include "core/bench/Allocations.h"
#include "ui/input/Raycaster.h"
#include "ui/lists/ScrollList.h"
#include "ui/lists/TextListItem.h"
#include "ui/tests/DrawnWorld.h"

namespace ui {
namespace {

using testing::DrawnWorld;

struct LongList {
  explicit LongList(int rows) {
    list->SetSize({1080, 1500});
    list->SetItemInstantiator(ListItemInstantiator::Get<TextListItem>());
    Fill(rows);
    world.Frame();
  }
  void Fill(int rows) {
    const auto elements = std::make_shared<DataList>();
    for (int i = 0; i < rows; ++i) elements->emplace_back(i);
    list->SetDataProvider(elements);
  }

  // Must stay declared before the list, whose initializer adds it to this world's app.
  DrawnWorld world{1080, 1920};
  std::shared_ptr<ScrollList> list = world.app->AddChild<ScrollList>();
};

void ScrollLongList(benchmark::State& state) {
  LongList shown(int(state.range(0)));
  const int64_t before = Allocations();
  float progress = 0;
  for (auto _ : state) {
    // Moves on by a ten-thousandth of the way and starts again past 0.9, so one pass takes about
    // 9,000 frames.
    progress = progress > 0.9f ? 0 : progress + 0.0001f;
    shown.list->SetProgress({0, progress});
    shown.world.Frame();
  }
  state.counters["allocations"] =
      benchmark::Counter(double(Allocations() - before), benchmark::Counter::kAvgIterations);
  state.counters["drawCalls"] = shown.world.TheBatcher().NumberOfDrawCalls();
}
BENCHMARK(ScrollLongList)->Arg(100)->Arg(10000)->Unit(benchmark::kMicrosecond);

// The mouse moves over the list while its wheel turns.
void ScrollLongListUnderMouse(benchmark::State& state) {
  LongList shown(int(state.range(0)));
  Raycaster raycaster(*shown.world.app);
  float progress = 0;
  for (auto _ : state) {
    progress = progress > 0.9f ? 0 : progress + 0.0001f;
    shown.list->SetProgress({0, progress});
    // Keeps the compiler from dropping the cast, as nothing uses its result.
    benchmark::DoNotOptimize(raycaster.Cast({300, 700}));
    shown.world.Frame();
  }
}
BENCHMARK(ScrollLongListUnderMouse)->Arg(100)->Arg(10000)->Unit(benchmark::kMicrosecond);

void FillLongList(benchmark::State& state) {
  LongList shown(0);
  for (auto _ : state) {
    shown.Fill(int(state.range(0)));
    shown.world.Frame();
    // Empties the list so that the next iteration fills it from nothing again; this is timed too.
    shown.Fill(0);
    shown.world.Frame();
  }
}
BENCHMARK(FillLongList)->Arg(1000)->Arg(10000)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace ui
