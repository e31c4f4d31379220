#include <benchmark/benchmark.h>

#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "football/tests/ThinkingMatch.h"

namespace football {
namespace {

// A second of a match of 22 players who neither think nor play clips. The ball is kicked anew every five seconds.
void MatchSecond(benchmark::State& state) {
  FootballMatch match({});
  DIdidizudDefaultDeploymentProvider kickOff;
  FootballMatchContext& context = match.Initialize(StadiumSetupData::WithoutScene(), kickOff);
  float time = 0;
  for (auto _ : state) {
    if (int(time) % 5 == 0) context.ballController->Kick(KickDescriptor({10, 5, 3}, {5, 20, -5}));
    match.Update(time += 1);
    if (time == 3600) {  // single precision: later seconds would be longer than they seem
      context.time = {};
      time = 0;
    }
  }
  state.counters["times_real_time"] = benchmark::Counter(double(state.iterations()), benchmark::Counter::kIsRate);
}
BENCHMARK(MatchSecond)->Unit(benchmark::kMicrosecond);

// The same with clips and teams that think.
void ThinkingMatchSecond(benchmark::State& state) {
  ThinkingMatch thinking;
  float time = 0;
  for (auto _ : state) thinking.match.Update(time += 1);
  state.counters["times_real_time"] = benchmark::Counter(double(state.iterations()), benchmark::Counter::kIsRate);
}
BENCHMARK(ThinkingMatchSecond)->Unit(benchmark::kMicrosecond);

// Setting up a match: solvers and tests start thousands.
void MatchSetUp(benchmark::State& state) {
  for (auto _ : state) {
    FootballMatch match({});
    DIdidizudDefaultDeploymentProvider kickOff;
    benchmark::DoNotOptimize(match.Initialize(StadiumSetupData::WithoutScene(), kickOff));
  }
}
BENCHMARK(MatchSetUp)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace football
