#include <benchmark/benchmark.h>

#include "core/bench/Allocations.h"
#include "match/clash/CardClashDataMocker.h"
#include "match/clash/VodaRarezedaSettings.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/scenarios/MatchDataHelper.h"
#include "model/traits/TraitsModel.h"
#include "screens/match/VeskMatchScreen.h"
#include "screens/tests/ScreenWorld.h"

namespace screens {
namespace {

using match::MatchDataHelper;

// All that shows over a match while the user chooses what to do: the match itself stands still.
void ShowHud(benchmark::State& state) {
  testing::ScreenWorld world;
  auto& teams = match::VodaRarezedaSettings::I();
  teams.homeTeam = match::CardClashDataMocker::GetRandomTeamData(true);
  teams.awayTeam = match::CardClashDataMocker::GetRandomTeamData(false);
  model::TraitsModel::Instance().SetDefaultValues(teams.homeTeam.Ovr(), teams.awayTeam.Ovr());
  const auto data = MatchDataHelper::CreateDummyMatchData(match::MatchType::PlaySession, {}, 4, false);
  data->highlightData = MatchDataHelper::CreateHighlightData({.matchType = data->type}).first;
  auto* screen = world.app->OpenScene<VeskMatchScreen>(true);
  screen->Initialize(std::make_shared<match::MatchModel>(data));
  const auto isChoosing = [] {
    const auto* context = match::HighlightContextBase::I();
    return context && context->IsTimeFrozen();
  };
  for (int frame = 0; frame < 2000 && !isChoosing(); ++frame) world.Frame(1 / 60.0f);
  for (int frame = 0; frame < 200; ++frame) world.Frame(1 / 60.0f);  // until all of it has come in

  size_t allocations = 0;
  for (auto _ : state) {
    state.PauseTiming();
    world.game.Frame(1 / 60.0f);
    const size_t before = Allocations();
    state.ResumeTiming();
    world.infrastructure->Refresh(true);
    state.PauseTiming();
    allocations += Allocations() - before;
    state.ResumeTiming();
  }
  state.counters["allocations"] = benchmark::Counter(double(allocations), benchmark::Counter::kAvgIterations);
  state.counters["widgets"] = world.TheBatcher().NumberOfWidgets();
  if (!isChoosing()) state.SkipWithError("The match went on");
}
BENCHMARK(ShowHud)->Iterations(600)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace screens
