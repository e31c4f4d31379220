/*
 * Measures the checksum and the making and applying of deltas, on made-up bytes. The data is
 * prepared before the timed loops, and each benchmark reports its speed in bytes of the checked
 * block or of the new version.
 */
#include <benchmark/benchmark.h>

#include <random>

#include "platform/packing/Crc32.h"
#include "platform/packing/Delta.h"
#include "platform/storage/TemporaryFolder.h"

namespace platform {
namespace {

// The fixed seed gives the same bytes in every run, so that results can be compared.
std::vector<std::byte> Noise(size_t size) {
  std::mt19937 random(1);
  std::vector<std::byte> bytes(size);
  for (std::byte& byte : bytes) byte = std::byte(random());
  return bytes;
}

void Crc32OfABlock(benchmark::State& state) {
  const auto bytes = Noise(64 << 10);
  for (auto _ : state) benchmark::DoNotOptimize(Crc32(bytes));
  state.SetBytesProcessed(int64_t(state.iterations() * bytes.size()));
}
BENCHMARK(Crc32OfABlock);

// A bundle of 64 MB in which a byte has changed every so often.
struct Versions {
  // `target` copies `source`, which must therefore be declared before it. Flipping a bit makes
  // sure that each chosen byte really differs: a distance of 10,000 changes 6,711 of the
  // 67,108,864 bytes.
  explicit Versions(size_t distance) : source(Noise(64 << 20)), target(source) {
    for (size_t i = 0; i < target.size(); i += distance) target[i] ^= std::byte(1);
    WriteFile(folder / "old", source);
  }
  TemporaryFolder folder;
  std::vector<std::byte> source, target;
};

// The delta is made once, outside the timing. Opening the new file is timed along with applying,
// as each round writes it from the start.
void ApplyingADelta(benchmark::State& state) {
  const Versions versions{size_t(state.range(0))};
  const auto delta = MakeDelta(versions.source, versions.target);
  // Declared after `versions`, so it is gone before the folder is.
  const File source(versions.folder / "old", File::Mode::Read);
  for (auto _ : state) {
    File target(versions.folder / "new", File::Mode::Write);
    ApplyDelta(source, delta, target);
  }
  state.SetBytesProcessed(int64_t(state.iterations() * versions.target.size()));
}
// The distances between changed bytes, from many small differences to 68 in the whole bundle.
BENCHMARK(ApplyingADelta)->Arg(100)->Arg(10'000)->Arg(1'000'000)->Unit(benchmark::kMillisecond);

void MakingADelta(benchmark::State& state) {
  const Versions versions{10'000};
  for (auto _ : state) benchmark::DoNotOptimize(MakeDelta(versions.source, versions.target));
  state.SetBytesProcessed(int64_t(state.iterations() * versions.target.size()));
}
BENCHMARK(MakingADelta)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace platform
