#include <benchmark/benchmark.h>

#include <atomic>
#include <cstdlib>
#include <new>

#include "core/QvDelegate.h"
#include "core/QvTimer.h"
#include "core/Task.h"
#include "core/tests/TestWorld.h"

namespace {
std::atomic<int64_t> allocations = 0;
}

[[gnu::noinline]] void* operator new(size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace core {
namespace {

void CountAllocations(benchmark::State& state, int64_t before) {
  state.counters["allocations"] = double(allocations - before) / double(state.iterations());
}

void DispatchToOneHandler(benchmark::State& state) {
  int64_t sum = 0;
  QvDelegate<int> event;
  event += [&sum](int value) { sum += value; };
  const int64_t before = allocations;
  for (auto _ : state) event.Dispatch(1);
  CountAllocations(state, before);
  benchmark::DoNotOptimize(sum);
}
BENCHMARK(DispatchToOneHandler);

void IdleFrameWithSleepingTimers(benchmark::State& state) {
  TestWorld world;
  for (int i = 0; i < state.range(0); ++i) QvTimer::Starter().Start(1e6f, [] {});
  const int64_t before = allocations;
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
