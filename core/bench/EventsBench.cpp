#include <benchmark/benchmark.h>

#include "core/QvDelegate.h"
#include "core/QvTimer.h"
#include "core/Task.h"
#include "core/bench/Allocations.h"
#include "core/tests/TestWorld.h"

namespace core {
namespace {

void CountAllocations(benchmark::State& state, int64_t before) {
  state.counters["allocations"] = double(Allocations() - before) / double(state.iterations());
}

void DispatchToOneHandler(benchmark::State& state) {
  int64_t sum = 0;
  QvDelegate<int> event;
  event += [&sum](int value) { sum += value; };
  const int64_t before = Allocations();
  for (auto _ : state) event.Dispatch(1);
  CountAllocations(state, before);
  benchmark::DoNotOptimize(sum);
}
BENCHMARK(DispatchToOneHandler);

void IdleFrameWithSleepingTimers(benchmark::State& state) {
  TestWorld world;
  for (int i = 0; i < state.range(0); ++i) QvTimer::Starter().Start(1e6f, [] {});
  const int64_t before = Allocations();
  for (auto _ : state) {
    AppEvents::EarlyUpdate.Dispatch();
    AppEvents::Update.Dispatch();
    AppEvents::LateUpdate.Dispatch();
    AppEvents::FrameEnded.Dispatch();
  }
  CountAllocations(state, before);
}
BENCHMARK(IdleFrameWithSleepingTimers)->Arg(0)->Arg(1000)->Unit(benchmark::kMicrosecond);

void PostToTheNextUpdate(benchmark::State& state) {
  TestWorld world;
  for (auto _ : state) {
    AppEvents::InvokeOnNextUpdate([] {}, state.range(0));
    AppEvents::Update.Dispatch();
  }
}
BENCHMARK(PostToTheNextUpdate)->ArgName("withStack")->Arg(0)->Arg(1);

void FinishATaskWithOneHandler(benchmark::State& state) {
  TestWorld world;
  for (auto _ : state) {
    const auto task = std::make_shared<Task<int>>();
    task->OnSuccess([](const int&) {});
    task->Finish(1);
  }
}
BENCHMARK(FinishATaskWithOneHandler);

}  // namespace
}  // namespace core
