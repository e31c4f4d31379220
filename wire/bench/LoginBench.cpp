// How fast a login's answer is written and read, beside the code that protoc makes of the same schema.

#include <benchmark/benchmark.h>

#include "wire/Serializer.h"
#include "wire/messages/Login.h"
#include "wire/schema/Login.pb.h"
#include "world/sample/Account.h"

namespace Communication {
namespace {

const Bytes& Login() {
  static const Bytes bytes = Serializer().Serialize(*SampleAccount(1'800'000'000'000));
  return bytes;
}

void Count(benchmark::State& state) { state.SetBytesProcessed(int64_t(state.iterations() * Login().size())); }

void Read(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(Serializer().Deserialize<CleanLoginResponse>(Login()));
  Count(state);
}

void ReadByStockRuntime(benchmark::State& state) {
  for (auto _ : state) {
    wire::CleanLoginResponse response;
    benchmark::DoNotOptimize(response.ParseFromArray(Login().data(), int(Login().size())));
  }
  Count(state);
}

// As its good users do: all messages of a response in one arena, which may have memory that it knows already.
void ReadByStockRuntimeInArena(benchmark::State& state) {
  std::vector<char> memory(size_t(state.range(0)) << 10);
  google::protobuf::ArenaOptions options;
  options.initial_block = memory.data();
  options.initial_block_size = memory.size();
  for (auto _ : state) {
    google::protobuf::Arena arena(options);
    auto* response = google::protobuf::Arena::CreateMessage<wire::CleanLoginResponse>(&arena);
    benchmark::DoNotOptimize(response->ParseFromArray(Login().data(), int(Login().size())));
  }
  Count(state);
}

void Write(benchmark::State& state) {
  const auto response = Serializer().Deserialize<CleanLoginResponse>(Login());
  for (auto _ : state) benchmark::DoNotOptimize(Serializer().Serialize(*response));
  Count(state);
}

void WriteByStockRuntime(benchmark::State& state) {
  wire::CleanLoginResponse response;
  response.ParseFromArray(Login().data(), int(Login().size()));
  for (auto _ : state) benchmark::DoNotOptimize(response.SerializeAsString());
  Count(state);
}

BENCHMARK(Read);
BENCHMARK(ReadByStockRuntime);
BENCHMARK(ReadByStockRuntimeInArena)->ArgName("reusedKb")->Arg(0)->Arg(256);
BENCHMARK(Write);
BENCHMARK(WriteByStockRuntime);

}  // namespace
}  // namespace Communication
