#include <benchmark/benchmark.h>

#include "backend/tests/TestClient.h"

namespace backend {
namespace {

// 10,000 small requests with their answers over one session, both sides in this process. CPU time is what counts.
void TenThousandRequests(benchmark::State& state) {
  TestClient client;
  client.Connect();
  const int together = int(state.range(0));
  for (auto _ : state) {
    int answered = 0;
    for (int sent = 0; sent < 10'000; sent += together) {
      for (int i = 0; i < together; ++i) {
        const Communication::GetServerTimeRequest request;
        client.Session().Send(-1001, &request, [&](int32_t, const auto& answer) { answered += answer != nullptr; });
      }
      client.WaitFor([&] { return answered == sent + together; });
    }
  }
}
BENCHMARK(TenThousandRequests)
    ->Arg(1)
    ->Arg(10)
    ->Arg(100)
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1);

}  // namespace
}  // namespace backend
