/*
 * Times Refresh on lists of rows with 50 widgets each, when the whole content scrolls, when one
 * row is reused with new texts, and when a single picture moves. List builds a clipping window,
 * the content in it and the rows in that. The benchmarks refresh at least once before they note
 * the allocation count, so that the work of the first refresh stays out of it, and afterwards they
 * report draw calls, widgets and allocations.
 */
#include <benchmark/benchmark.h>

#include "core/bench/Allocations.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/tests/DrawnWorld.h"

namespace ui {
namespace {

using testing::DrawnWorld;

class Group : public Control {
 public:
  static void Describe(base::Description<Group>& type) { type.Name("Group").Base<Control>(); }
};

template <class T>
std::shared_ptr<T> Add(Control& parent, UiBounds bounds) {
  // Layout is switched off and the bounds are set before the control joins its parent, so it
  // arrives in its final place.
  auto control = Create<T>();
  control->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
  control->SetBounds(bounds);
  return parent.AddChild(control);
}

constexpr int Rows = 40;
constexpr float RowHeight = 140;

// A player's card: a panel, badges, bars and texts in three fonts; 50 widgets.
std::shared_ptr<Group> AddRow(Control& list, int index) {
  constexpr const char* Fonts[] = {"Fonts/Qanelas/Qanelas-Heavy SDF", "Fonts/Qanelas/Qanelas-ExtraBold SDF",
                                   "Fonts/Qanelas/Qanelas-SemiBold SDF"};
  auto row = Add<Group>(list, UiBounds::At(0, float(index) * RowHeight, 1080, RowHeight - 10));
  row->SetIsRenderSortingParent(true);
  const auto panel = Add<Image>(*row, UiBounds::At(0, 0, 1080, RowHeight - 10));
  panel->SetBorderRadius(12);
  for (int i = 0; i < 32; ++i) {
    // Two lines of sixteen pictures, 64 apart across and 60 apart down: i = 17 lands at x = 84, y
    // = 70.
    const auto picture = Add<Image>(*row, UiBounds::At(float(i % 16) * 64 + 20, float(i / 16) * 60 + 10, 40, 40));
    // With i up to 31 the red stays at or below 217 and the blue at or above 45, both within a
    // byte.
    picture->SetColor(UiColor::FromBytes(i * 7, 90, 200 - i * 5));
    picture->SetGrayscale(i % 16 == 3 ? 1.0f : 0);
  }
  for (int i = 0; i < 17; ++i) {
    const auto label = Add<Label>(*row, UiBounds::At(float(i) * 60 + 20, 40, 58, 40));
    // Neighbouring labels differ in font, since i % 3 goes round the three names.
    label->SetFont(Fonts[i % 3]);
    label->SetFontSize(22);
    label->SetText(std::to_string(index * 17 + i));
  }
  return row;
}

struct List {
  explicit List(bool isGroup) {
    // Held until the constructor ends, so the whole tree is built under one lock.
    const auto lock = LayoutingManager::AutoLock();
    window = Add<Group>(*world.app, UiBounds::At(0, 200, 1080, 1500));
    window->SetHasClipping(true);
    content = Add<Group>(*window, UiBounds::At(0, 0, 1080, Rows * RowHeight));
    // The only difference between the two runs of ScrollList.
    content->SetIsRenderGroup(isGroup);
    for (int i = 0; i < Rows; ++i) rows.push_back(AddRow(*content, i));
  }

  // Call it after the loop, with the count taken just before the loop: the difference is divided
  // by the number of iterations.
  void Report(benchmark::State& state, int64_t allocationsBefore) {
    state.counters["drawCalls"] = world.TheBatcher().NumberOfDrawCalls();
    state.counters["widgets"] = world.TheBatcher().NumberOfWidgets();
    state.counters["allocations"] =
        benchmark::Counter(double(Allocations() - allocationsBefore), benchmark::Counter::kAvgIterations);
  }

  DrawnWorld world{1080, 1920};
  std::shared_ptr<Group> window, content;
  std::vector<std::shared_ptr<Group>> rows;
};

void ScrollList(benchmark::State& state) {
  List list(state.range(0));
  for (int i = 0; i < 3; ++i) list.world.infrastructure->Refresh(true), list.content->SetY(float(i));
  const int64_t before = Allocations();
  float y = 0;
  for (auto _ : state) {
    // After 429 steps of 7 the content is at -3003 and jumps back to 0. That stays within its
    // height of 5,600, of which the window shows 1,500.
    list.content->SetY(y = y < -3000 ? 0 : y - 7);
    list.world.infrastructure->Refresh(true);
  }
  list.Report(state, before);
}
BENCHMARK(ScrollList)->ArgName("asGroup")->Arg(1)->Arg(0)->Unit(benchmark::kMicrosecond);

// The row that left at the top comes back at the bottom, with other texts.
void RecycleRow(benchmark::State& state) {
  List list(true);
  list.world.infrastructure->Refresh(true);
  const int64_t before = Allocations();
  int next = Rows;
  for (auto _ : state) {
    // Rows take turns: 40 picks row 0 and puts it at 40 * 140 = 5,600, right below the last one.
    Group& row = *list.rows[size_t(next % Rows)];
    row.SetY(float(next) * RowHeight);
    // The new text is a number from 10 to 99, so it has two digits each time.
    for (const auto& child : row.Children())
      if (auto* label = dynamic_cast<Label*>(child.get())) label->SetText(std::to_string(next % 90 + 10));
    list.content->SetY(-float(++next) * RowHeight);
    list.world.infrastructure->Refresh(true);
  }
  list.Report(state, before);
}
BENCHMARK(RecycleRow)->Unit(benchmark::kMicrosecond);

void MoveOneControl(benchmark::State& state) {
  DrawnWorld world(1080, 1920);
  {
    const auto lock = LayoutingManager::AutoLock();
    for (int i = 0; i < 20; ++i) AddRow(*world.app, i);
  }
  world.Frame();
  Control& row = *world.app->GetChild(world.app->ChildCount() - 1);
  // Child 0 is the panel, so child 20 is the picture made with i = 19, one of the two grey ones in
  // its row.
  Control& picture = *row.GetChild(20);
  world.infrastructure->Refresh(true);
  const int64_t before = Allocations();
  float x = 0;
  for (auto _ : state) {
    picture.SetX(x = x > 30 ? 0 : x + 1);
    world.infrastructure->Refresh(true);
  }
  state.counters["drawCalls"] = world.TheBatcher().NumberOfDrawCalls();
  state.counters["widgets"] = world.TheBatcher().NumberOfWidgets();
  // The total of the run and not an average, so that even a single allocation shows.
  state.counters["allocations"] = double(Allocations() - before);
}
BENCHMARK(MoveOneControl)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace ui
