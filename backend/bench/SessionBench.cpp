#include <benchmark/benchmark.h>

#include "backend/tests/TestClient.h"
#include "communication/handlers/Wallet.h"
#include "wire/messages/Wallet.h"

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

// What it costs to change an account: it is saved before the answer leaves.
void AThousandChangesOfAnAccount(benchmark::State& state) {
  TestClient client;
  client.Connect();
  client.LoginAsGuest();
  for (auto _ : state) {
    int answered = 0;
    for (int i = 0; i < 1000; ++i)
      communication::Handlers::AddCurrency.Send({.currencyType = Communication::CurrencyType::Soft, .amount = 1},
                                                [&](const auto& answer) { answered += answer != nullptr; });
    client.WaitFor([&] { return answered == 1000; });
  }
}
BENCHMARK(AThousandChangesOfAnAccount)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
}  // namespace backend
