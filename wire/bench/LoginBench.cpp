// How fast a login's answer is written and read, beside the code that protoc makes of the same schema.

#include <benchmark/benchmark.h>

#include "wire/Serializer.h"
#include "wire/messages/Login.h"
#include "wire/schema/Login.pb.h"
#include "wire/tests/StockPeer.h"

namespace Communication {
namespace {

const std::string& Login() {
  static const std::string bytes = StockPeer().RandomMessage(CleanLoginResponse::Info)->SerializeAsString();
  return bytes;
}

void Count(benchmark::State& state) { state.SetBytesProcessed(int64_t(state.iterations() * Login().size())); }

void Read(benchmark::State& state) {
  for (auto _ : state)
    benchmark::DoNotOptimize(Serializer().Deserialize<CleanLoginResponse>(std::as_bytes(std::span(Login()))));
  Count(state);
}

void ReadByStockRuntime(benchmark::State& state) {
  for (auto _ : state) {
    wire::CleanLoginResponse response;
    benchmark::DoNotOptimize(response.ParseFromString(Login()));
  }
  Count(state);
}

void Write(benchmark::State& state) {
  const auto response = Serializer().Deserialize<CleanLoginResponse>(std::as_bytes(std::span(Login())));
  for (auto _ : state) benchmark::DoNotOptimize(Serializer().Serialize(*response));
  Count(state);
}

void WriteByStockRuntime(benchmark::State& state) {
  wire::CleanLoginResponse response;
  response.ParseFromString(Login());
  for (auto _ : state) benchmark::DoNotOptimize(response.SerializeAsString());
  Count(state);
}

BENCHMARK(Read);
BENCHMARK(ReadByStockRuntime);
BENCHMARK(Write);
BENCHMARK(WriteByStockRuntime);

}  // namespace
}  // namespace Communication
