/*
 * Measures opening and querying a large file cache, patching a big bundle and looking up a text
 * with parameters. Each cache benchmark first builds a World, which sets up time, events and a
 * temporary folder, and then works on a real FileCache in that folder. World has to be declared
 * before the cache, so that the folder is still there when the cache is destroyed.
 */
#include <benchmark/benchmark.h>

#include "content/download/CdnAssetFetcher.h"
#include "content/download/FileCache.h"
#include "content/download/Unpacking.h"
#include "content/text/QvLocalization.h"
#include "core/AppEvents.h"
#include "core/QvTime.h"
#include "core/QvTimer.h"
#include "core/registry/GenericSingleton.h"
#include "core/registry/IoCContainer.h"
#include "platform/Services.h"
#include "platform/packing/Crc32.h"
#include "platform/packing/Delta.h"
#include "platform/storage/TemporaryFolder.h"

namespace content {
namespace {

struct World {
  World() {
    core::SimpleTimeProvider::Init();
    // The clock and the events are set up before any cache exists.
    core::QvTime::Init(std::make_shared<core::SimpleTimeProvider>());
    core::AppEvents::Init();
    platform::MakeFolders(services.folders);
  }
  std::string Root() const { return services.folders.persistentData.string(); }

  platform::TemporaryFolder folder;
  // Declared after the folder because its initializer reads folder.path. It is also destroyed
  // before it.
  platform::Services services{platform::FolderPaths::Under("", folder.path)};
};

constexpr int Entries = 20'000;

void Fill(FileCache& cache) {
  cache.SetUpdateIntervalSeconds(1000);
  // Empty files keep the weight on the cache's bookkeeping, not on moving bytes. Version 1 is what
  // the lookup below asks for.
  for (int i = 0; i < Entries; ++i) cache.Write("Offers/picture " + std::to_string(i) + ".png", {}, 1, 1);
}

void OpenCacheOf20000Files(benchmark::State& state) {
  const World world;
  {
    // The block closes this cache before the timing starts, so the loop opens what it left on
    // disk.
    FileCache cache(world.Root(), false, 0);
    Fill(cache);
  }
  for (auto _ : state) {
    auto cache = std::make_unique<FileCache>(world.Root(), true, 20);
    state.PauseTiming();
    // An open that found nothing would look wonderfully fast, so it is reported as an error. The
    // check and the closing are not timed.
    if (!cache->FileExists("Offers/picture 7.png")) state.SkipWithError("It is empty");
    cache.reset();
    state.ResumeTiming();
  }
}
BENCHMARK(OpenCacheOf20000Files)->Unit(benchmark::kMillisecond);

void HitInCacheOf20000Files(benchmark::State& state) {
  const World world;
  FileCache cache(world.Root(), true, 0);
  Fill(cache);
  int i = 0;
  for (auto _ : state)
    benchmark::DoNotOptimize(
        cache.FileWithVersionExists("Offers/picture " + std::to_string(i++ % Entries) + ".png", 1));
}
BENCHMARK(HitInCacheOf20000Files)->Unit(benchmark::kMicrosecond);

void PatchBundleOf50MB(benchmark::State& state) {
  const World world;
  FileCache cache(world.Root(), true, 0);
  std::vector<std::byte> old(50 << 20);
  uint32_t random = 1;
  // The fixed start value gives the same bytes on each run, so results can be compared.
  for (std::byte& byte : old) byte = std::byte((random = random * 1664525 + 1013904223) >> 24);
  std::vector<std::byte> next = old;
  // Puts in 100 bytes at every 500,000th position, 105 times in all, so most of the old data turns
  // up again at a shifted offset.
  for (size_t i = 0; i + 5000 < next.size(); i += 500'000) next.insert(next.begin() + long(i), 100, std::byte(7));
  const auto patch = platform::MakeDelta(old, next);
  const uint32_t crc = platform::Crc32(next);
  for (auto _ : state) {
    state.PauseTiming();
    // ApplyPatch replaces the cached file, so the old bundle has to be put back before each round.
    cache.Write("bundle", old, 1, 1);
    state.ResumeTiming();
    ApplyPatch(cache, "bundle", patch, 2, crc);
  }
  state.SetBytesProcessed(int64_t(state.iterations() * next.size()));
}
// Wall time, since waiting for the disk doesn't show up as processor time.
BENCHMARK(PatchBundleOf50MB)->Unit(benchmark::kMillisecond)->UseRealTime();

struct Texts : Localizator {
  std::string Get(const std::string& key, Parameters parameters) const override {
    // The result is used unchecked, so ask only for keys that are in the vocabulary.
    return FillPlaceholders(*vocabulary.Get(key), parameters);
  }
  Vocabulary vocabulary;
};

void TextWithTwoParameters(benchmark::State& state) {
  std::string file;
  for (int i = 0; i < 2000; ++i) file += "SomePopup_Label" + std::to_string(i) + "=Text {0} of many {1}\n";
  Texts texts;
  texts.vocabulary.Init(std::as_bytes(std::span(file)), nullptr);
  // The pointer has an empty owner: it refers to the local object and deletes nothing. The object
  // must outlive each use of it.
  core::InjectionMapper::Register<ILocalizationStrategy>(
      [&] { return std::shared_ptr<ILocalizationStrategy>(std::shared_ptr<void>(), &texts); });
  // The key is one of the 2000 above, and the text becomes "Text 12 of many players".
  for (auto _ : state) benchmark::DoNotOptimize(QvLocalization::Get("SomePopup_Label1234", 12, "players"));
  // Singletons go while the local texts still exist, as one of them may refer to them.
  core::Singletons::Clear();
}
BENCHMARK(TextWithTwoParameters)->Unit(benchmark::kNanosecond);

}  // namespace
}  // namespace content
