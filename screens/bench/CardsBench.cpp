#include <benchmark/benchmark.h>

#include "core/bench/Allocations.h"
#include "model/squad/SquadModel.h"
#include "platform/render/PictureStream.h"
#include "screens/cards/PlayerCardControl.h"
#include "screens/tests/ScreenWorld.h"
#include "ui/lists/ScrollList.h"

namespace screens {
namespace {

// A list of player cards as large as a transfer market, four in a row.
struct Cards {
  Cards() {
    world.LogIn<model::SquadModel>();
    const auto& squad = model::SquadModel::Instance().AllPlayers();
    for (size_t i = 0; i < 500; ++i) players->emplace_back(squad[i % squad.size()]);
    Open(players);  // what all cards share is there from the first one on
  }

  void Open(const std::shared_ptr<ui::DataList>& data) {
    list = world.app->Popups().AddChild<ui::ScrollList>();
    list->SetSize({1000, 1500});
    const auto grid = std::make_shared<ui::GridContainerSettings>();
    grid->SetCellsPerLine(4);
    grid->SetCellHeight(ui::ScaledPixels(210));
    list->ContentHolder().SetContainerSettings(grid);
    list->SetItemInstantiator(ui::ListItemInstantiator::Get<PlayerCardControl>());
    list->SetDataProvider(data);
    world.Frame();
  }
  void Close() {
    list->Destroy();
    world.Frame();
  }

  testing::ScreenWorld world;
  std::shared_ptr<ui::DataList> players = std::make_shared<ui::DataList>();
  std::shared_ptr<ui::ScrollList> list;
};

// Until its first picture is ready to be drawn.
void OpenCards(benchmark::State& state) {
  Cards cards;
  const size_t before = Allocations();
  size_t ofClosing = 0;
  for (auto _ : state) {
    state.PauseTiming();
    const size_t open = Allocations();
    cards.Close();
    ofClosing += Allocations() - open;
    state.ResumeTiming();
    cards.Open(cards.players);
  }
  state.counters["allocations"] =
      benchmark::Counter(double(Allocations() - before - ofClosing), benchmark::Counter::kAvgIterations);
  state.counters["widgets"] = cards.world.TheBatcher().NumberOfWidgets();
  state.counters["drawCalls"] = cards.world.TheBatcher().NumberOfDrawCalls();
}
BENCHMARK(OpenCards)->Unit(benchmark::kMillisecond);

void ScrollCards(benchmark::State& state) {
  Cards cards;
  float progress = 0;
  for (auto _ : state) {
    progress = progress > 0.9f ? 0 : progress + 0.0005f;
    cards.list->SetProgress({0, progress});
    cards.world.Frame();
  }
}
BENCHMARK(ScrollCards)->Unit(benchmark::kMicrosecond);

// A whole page of them, in a window: every picture is drawn anew in each frame.
void FadeCards(benchmark::State& state) {
  const platform::PictureStream stream;
  Cards cards;
  const auto coming = core::HostraProxy::StartFrameRoutine(platform::PictureStream::AllThere());
  while (coming.IsRunning()) cards.world.TakePicture();
  float alpha = 1;
  for (auto _ : state) {
    alpha = alpha < 0.5f ? 1 : alpha - 0.01f;
    cards.list->SetAlpha(alpha);
    cards.world.Frame();
  }
}
BENCHMARK(FadeCards)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace screens
