#include "content/download/DownloadManager.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "content/AnalyticsOutlet.h"
#include "content/download/BaseDownloadManager.h"
#include "content/download/DownloadManagerSettings.h"
#include "content/tests/ContentWorld.h"
#include "core/registry/IoCContainer.h"
#include "platform/packing/Crc32.h"
#include "platform/packing/Gzip.h"
#include "platform/packing/Zip.h"
#include "platform/tests/FullDisk.h"

namespace content {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Downloads end when the test says so.
struct HeldDownloads : BaseDownloadManager {
  explicit HeldDownloads(std::shared_ptr<content::FileCache> cache) : BaseDownloadManager("HeldDownloads", cache) {}
  void StartDownload(const Context& context) override { running.push_back(context); }
  void Finish(const std::string& address) {
    const auto found = std::find_if(running.begin(), running.end(),
                                    [&](const Context& each) { return each->url.absoluteUrl == address; });
    const Context context = *found;
    running.erase(found);
    context->task->Finish(std::make_shared<DownloadedItem>(context->url));
    FinishDownload(context, {});
  }
  std::vector<std::string> Running() const {
    std::vector<std::string> addresses;
    for (const auto& each : running) addresses.push_back(each->url.absoluteUrl);
    return addresses;
  }
  std::vector<Context> running;
};

struct QueueTest : testing::Test {
  ContentWorld world;
  std::shared_ptr<HeldDownloads> manager = std::make_shared<HeldDownloads>(world.MakeCache());
  const DownloadParameters low = DownloadParameters::LowPriority(), high = DownloadParameters::HighPriority();
};

TEST_F(QueueTest, LeavesHalfOfThePlacesToHighPriority) {
  for (const char* address : {"low1", "low2", "low3"}) manager->Download(address, low);
  EXPECT_THAT(manager->Running(), ElementsAre("low1"));
  manager->Download("high1", high);
  manager->Download("high2", high);
  EXPECT_THAT(manager->Running(), ElementsAre("low1", "high1"));
  manager->Download("low3", high);  // moves up
  manager->Finish("low1");
  manager->Finish("high1");
  EXPECT_THAT(manager->Running(), ElementsAre("high2", "low3"));
  manager->Finish("high2");
  EXPECT_THAT(manager->Running(), ElementsAre("low3", "low2"));

  manager->SetMaxParallelDownloads(0);
  EXPECT_THAT(world.game.log.Take(), ElementsAre(testing::HasSubstr("Max parallel download count cannot be < 1.")));
  manager->StopAllDownloads();
  manager->SetMaxParallelDownloads(1);
  manager->Download("low4", low);
  manager->Download("high3", high);
  manager->Finish("low3");  // stopped before: it frees no place
  EXPECT_THAT(manager->Running(), ElementsAre("low2", "low4"));
  manager->Finish("low4");
  EXPECT_THAT(manager->Running(), ElementsAre("low2", "high3"));
}

TEST_F(QueueTest, SharesADownloadUntilTheLastCallerGivesUp) {
  manager->SetAbortCanceledDownloads(true);
  std::vector<float> first, second;
  const auto a = manager->Download("x", [&](const DownloadProgress& progress) { first.push_back(progress.progress); });
  const auto b = manager->Download("x", [&](const DownloadProgress& progress) { second.push_back(progress.progress); });
  ASSERT_EQ(manager->running.size(), 1u);
  const auto context = manager->running[0];
  context->ReportProgress(1, 1000, 250, -1);
  a->Cancel();
  world.game.Frame();
  context->ReportProgress(1, 0, 250, -1);
  EXPECT_THAT(first, ElementsAre(0.25f));
  EXPECT_THAT(second, ElementsAre(0.25f, 0));
  EXPECT_TRUE(context->task->IsInProgress());
  b->Cancel();
  world.game.Frame();
  EXPECT_TRUE(context->task->IsCanceled());

  // Another version is another download, and the end of the old one leaves it alone.
  const auto old = manager->Download(Url::CreateVersioned("y{0}", 1, "y"));
  const auto other = manager->Download(Url::CreateVersioned("y{0}", 2, "y"));
  manager->SetMaxParallelDownloads(9);
  manager->Finish("y1");
  manager->Download(Url::CreateVersioned("y{0}", 2, "y"));
  EXPECT_THAT(manager->Running(), ElementsAre("x", "y2"));
  EXPECT_TRUE(manager->Download(Url())->IsFailed());
}

TEST(Url, KnowsItsVersionAndKey) {
  const Url versioned = Url::CreateVersioned("http://a/{0}/b{0}", 7);
  EXPECT_EQ(versioned.absoluteUrl, "http://a/7/b7");
  EXPECT_EQ(versioned.cacheKey, "http://a/7/b7");
  EXPECT_EQ(Url::Create("a", "key", 5, CompressionMethod::GZip), Url::Create("a", "key"));
  EXPECT_NE(Url::Create("a", "key"), Url("a"));
  EXPECT_EQ(Url::Create("a", "key", {}, CompressionMethod::None, CacheStrategy::DontCache).cacheKey, "");
  EXPECT_FALSE(Url(" "));
  EXPECT_ANY_THROW(Url::Create(" "));
}

// All kinds of download managers, against a server.
struct TransportTest : testing::TestWithParam<DownloadManagerImplementations> {
  TransportTest() {
    core::InjectionMapper::RegisterInstance<AnalyticsOutlet>(outlet);
    DownloadManagerSettings settings;
    settings.implementation = GetParam();
    settings.cacheUpdateIntervalSeconds = 0;
    DownloadManager::Init(cache, settings);
  }

  struct Outlet : AnalyticsOutlet {
    Build GetBuild() const override { return {"1.0", "Linux", 9}; }
    void Track(int32_t eventId, const Parameters& parameters) override {
      if (eventId == 488)
        errors.push_back(std::get<std::string>(parameters[1].second));
      else
        last = parameters;
    }
    std::vector<std::string> errors;
    Parameters last;
  };

  std::shared_ptr<core::ITask<Downloaded>> Download(const Url& url) {
    const auto task = DownloadManager::I()->Download(url);
    EXPECT_TRUE(world.RunUntil([&] { return !task->IsInProgress(); }));
    world.RunUntil([&] {
      return outlet->last[0].second == AnalyticsOutlet::Value("finishedSuccessful") ||
             outlet->last[0].second == AnalyticsOutlet::Value("finishedFailed");
    });
    world.game.Frame();  // errors of the worker thread may come a frame after the end
    return task;
  }
  size_t TemporaryFiles() const { return world.FilesIn(world.services.folders.temporaryCache); }

  ContentWorld world;
  ContentServer server;
  std::shared_ptr<Outlet> outlet = std::make_shared<Outlet>();
  std::shared_ptr<FileCache> cache = world.MakeCache();
  const std::string content = std::string(300'000, 'x') + "end";
  const uint32_t crc = platform::Crc32(BytesOf(content));
};

TEST_P(TransportTest, KeepsWhatItUnpackedAndChecked) {
  server.Set("/plain", content);
  server.Set("/gzip", TextOf(platform::PackGzip(BytesOf(content))));
  server.Set("/zip",
             TextOf(platform::PackZip({{"texts", {BytesOf(content).begin(), BytesOf(content).end()}}, {"more", {}}})));
  const std::pair<const char*, CompressionMethod> kinds[] = {
      {"/plain", CompressionMethod::None}, {"/gzip", CompressionMethod::GZip}, {"/zip", CompressionMethod::Zip}};
  for (const auto& [path, method] : kinds) {
    const Url kept = Url::CreateVersioned(server.Address(path), 5, path, crc, method);
    const auto item = Download(kept)->Result();
    EXPECT_EQ(item->path, cache->GetDescriptor(path)->AbsolutePath());
    EXPECT_EQ(TextOf(*item->Data()), content) << path;
    EXPECT_EQ(Download(kept)->Result()->path, item->path);
    EXPECT_EQ(server.Requests(path), 1) << path;

    const Url unkept = Url::Create(server.Address(path), "", crc, method, CacheStrategy::DontCache);
    const auto inMemory = Download(unkept)->Result();
    EXPECT_EQ(inMemory->path, "");
    EXPECT_EQ(TextOf(*inMemory->Data()), content) << path;
  }
  EXPECT_THAT(outlet->errors, IsEmpty());
  EXPECT_EQ(outlet->last.size(), 11u) << "with the speed";
  EXPECT_EQ(TemporaryFiles(), 0u);
}

TEST_P(TransportTest, FailsWithoutKeepingAnything) {
  std::string damaged = TextOf(platform::PackGzip(BytesOf(content)));
  damaged[damaged.size() / 2] ^= 0x55;
  server.Set("/busy", "", 503);
  server.Set("/wrong", "something else");
  server.Set("/cut", "half", 200, 8);
  server.Set("/damaged", damaged);
  const bool isHostra = GetParam() == DownloadManagerImplementations::Hostra;
  const struct {
    const char* path;
    CompressionMethod method;
    int requests;
  } cases[] = {{"/missing", CompressionMethod::None, 1},
               {"/busy", CompressionMethod::None, 3},
               {"/wrong", CompressionMethod::None, 3},
               {"/cut", CompressionMethod::None, isHostra ? 3 : 1},
               {"/damaged", CompressionMethod::GZip, isHostra ? 1 : 3}};
  for (const auto& each : cases) {
    outlet->errors.clear();
    const auto task = Download(Url::Create(server.Address(each.path), each.path, crc, each.method));
    EXPECT_TRUE(task->IsFailed()) << each.path;
    EXPECT_EQ(server.Requests(each.path), each.requests) << each.path;
    EXPECT_EQ(int(outlet->errors.size()), each.requests) << each.path;
    EXPECT_FALSE(cache->FileExists(each.path)) << each.path;
  }
  EXPECT_EQ(TemporaryFiles(), 0u);
  EXPECT_TRUE(Download("http://127.0.0.1:1/nobody")->IsFailed());

  std::filesystem::remove_all(world.services.folders.persistentData);  // nothing can be kept any more
  server.Set("/right", content);
  EXPECT_TRUE(Download(Url::Create(server.Address("/right"), "right", crc))->IsFailed());
  EXPECT_EQ(TemporaryFiles(), 0u);
}

TEST_P(TransportTest, GivesUpOnAFullDisk) {
  std::optional<platform::FullDisk> full(100'000);
  server.Set("/large", content);
  const auto task = Download(Url::Create(server.Address("/large"), "large", crc));
  full.reset();
  EXPECT_TRUE(task->IsFailed());
  EXPECT_TRUE(task->Exception());
  EXPECT_EQ(server.Requests("/large"), 1);
  EXPECT_FALSE(cache->FileExists("large"));
  EXPECT_EQ(TemporaryFiles(), 0u);
  EXPECT_TRUE(Download(Url::Create(server.Address("/large"), "large", crc))->IsSuccessful());
}

TEST_P(TransportTest, EndsAtOnceWhenItIsStopped) {
  server.Set("/held", "half", 200, 1 << 20);
  const auto task = DownloadManager::I()->Download(server.Address("/held"));
  world.RunUntil([&] { return server.Requests("/held") > 0; });
  DownloadManager::Shutdown();
  EXPECT_TRUE(task->IsCanceled());
  world.game.Frame();
  EXPECT_EQ(DownloadManager::I(), nullptr);
}

INSTANTIATE_TEST_SUITE_P(, TransportTest,
                         testing::Values(DownloadManagerImplementations::Hostra, DownloadManagerImplementations::Web,
                                         DownloadManagerImplementations::Http));

}  // namespace
}  // namespace content
