/*
 * Times refreshes, mouse moves and layout on a large tree of plain controls. MakeScreen stacks the
 * rows that MakeRow builds, and most benchmarks here work on such a screen. Those that add
 * controls in their loop remove them again with the clock stopped, so that each iteration starts
 * from the same tree.
 */
#include <benchmark/benchmark.h>

#include "core/bench/Allocations.h"
#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using testing::UiWorld;

class Node : public Control {
 public:
  static void Describe(base::Description<Node>& type) { type.Name("Node").Base<Control>(); }
};

// Size and layout are set while the node has no parent yet.
std::shared_ptr<Node> MakeNode(const UiDimension& width, const UiDimension& height, const ILayout* layout) {
  auto node = Create<Node>();
  node->SetWidth(width);
  node->SetHeight(height);
  node->SetLayout(layout);
  return node;
}

// Five columns in a row, each with a header over nine cells and a margin: 1 + 5 * (1 + 10) controls.
std::shared_ptr<Node> MakeRow() {
  auto row = MakeNode(Percents(100), ScaledPixels(40), Layouts::Horizontal);
  for (int i = 0; i < 5; ++i) {
    const auto column = row->AddChild(MakeNode(Relative(1), Percents(100), Layouts::Vertical));
    column->SetPaddings(ScaledPixels(2));
    for (int j = 0; j < 10; ++j) {
      const auto cell = column->AddChild(MakeNode(Percents(90), Relative(1), Layouts::Alignment));
      cell->SetMargins(UiDimensionOffsets(ScaledPixels(1)));
    }
  }
  return row;
}

std::shared_ptr<Node> MakeScreen(int rows) {
  auto screen = MakeNode(Percents(100), Percents(100), Layouts::Vertical);
  for (int i = 0; i < rows; ++i) screen->AddChild(MakeRow());
  return screen;
}

// The screen itself and 36 rows of 56 controls: 1 + 36 * 56.
constexpr int Rows = 36;  // 2,017 controls

void SteadyFrame(benchmark::State& state) {
  UiWorld world;
  world.app->AddChild(MakeScreen(Rows));
  // Settles the new tree before the count starts, so the loop refreshes a screen on which nothing
  // changes.
  world.Frame();
  const int64_t before = Allocations();
  for (auto _ : state) world.infrastructure->Refresh(true);
  // A total over all iterations, so a single allocation in any of them shows.
  state.counters["allocations"] = double(Allocations() - before);
}
BENCHMARK(SteadyFrame)->Unit(benchmark::kMicrosecond);

// A finger on its way over the controls: each frame finds the one under it, and moves states and events to it.
void MoveFinger(benchmark::State& state) {
  UiWorld world;
  world.app->AddChild(MakeScreen(Rows));
  float y = 0;
  InputEventProcessor& input = world.app->InputEventProcessor();
  for (auto _ : state) {
    // Goes down by 7 until it reaches 903, then starts again from the top, while x stays at 500.
    y = y < 900 ? y + 7 : 0;
    input.ProcessMouse({500, y}, MouseInputEventType::Moved, KeyboardFlags::None, MouseButton::None);
  }
}
BENCHMARK(MoveFinger)->Unit(benchmark::kMicrosecond);

void LayOutScreen(benchmark::State& state) {
  UiWorld world;
  for (auto _ : state) {
    state.PauseTiming();
    const auto screen = MakeScreen(Rows);
    world.Frame();
    state.ResumeTiming();
    // The only timed call: the screen is built before it and destroyed after it with the clock
    // stopped.
    world.app->AddChild(screen);
    state.PauseTiming();
    screen->Destroy();
    world.Frame();
    state.ResumeTiming();
  }
}
BENCHMARK(LayOutScreen)->Unit(benchmark::kMillisecond);

// As when the window changes its width.
void LayOutAnew(benchmark::State& state) {
  UiWorld world;
  const auto screen = world.app->AddChild(MakeScreen(Rows));
  bool isNarrow = false;
  // The flag flips before it is read, so the widths alternate, 97% first. Setting the same width
  // twice would leave nothing to lay out.
  for (auto _ : state) screen->SetWidth((isNarrow = !isNarrow) ? Percents(97) : Percents(100));
}
BENCHMARK(LayOutAnew)->Unit(benchmark::kMillisecond);

void BuildRows(benchmark::State& state) {
  UiWorld world;
  const auto list = world.app->AddChild(MakeNode(Percents(100), Percents(100), Layouts::Vertical));
  for (auto _ : state) {
    {
      // The block ends before the clock stops, so whatever the release of the lock sets off is
      // timed as well.
      const auto lock = LayoutingManager::AutoLock();
      for (int i = 0; i < 40; ++i) list->AddChild(MakeRow());
    }
    state.PauseTiming();
    // Leaves the list empty for the next iteration; otherwise each one would add to a longer list.
    list->DestroyAllChildren();
    world.Frame();
    state.ResumeTiming();
  }
}
BENCHMARK(BuildRows)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace ui
