#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "content/AnalyticsOutlet.h"
#include "content/download/CdnAssetFetcher.h"
#include "content/download/DownloadManagerSettings.h"
#include "content/resources/AssetBundleResolver.h"
#include "content/resources/AssetBundleSettings.h"
#include "content/resources/AssetBundlesConfiguration.h"
#include "content/resources/QvResources.h"
#include "content/resources/ResourceResolver.h"
#include "content/tests/ContentWorld.h"
#include "core/json/JsonMapper.h"
#include "core/registry/IoCContainer.h"
#include "platform/packing/Crc32.h"
#include "platform/packing/Delta.h"
#include "platform/packing/Gzip.h"
#include "platform/packing/Zip.h"

namespace content {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

std::string Bundle(const std::string& coin) {
  const std::string padding(20'000, '.');
  const auto file = [](std::string_view text) {
    return std::vector<std::byte>(BytesOf(text).begin(), BytesOf(text).end());
  };
  return TextOf(platform::PackZip({{"assets/assetbundles/ui/icons/coin.txt", file(coin)},
                                   {"assets/assetbundles/ui/icons/padding.txt", file(padding)}}));
}

// Makes what the build makes, with a shipped folder of its own.
struct Shipped {
  Shipped() {
    Write("Resources/DataAssetSingletons/AssetBundlesConfiguration.json",
          R"({"BuildVersion": 41, "Configs": [{"Name": "ui"}, {"Name": "base", "IsEmbedded": true}]})");
    Write("Resources/ResourcesFiles.txt", "UI/plain\nBoth/text\n");
    Write("Resources/StreamingFiles.txt", "Settings/data.json\nBundles/base\n");
    Write("Resources/BundleFiles.json", R"({"UI/Icons": ["ui"], "Both": ["base"]})");
    Write("Resources/UI/plain.txt", "plain");
    Write("Resources/Both/text.txt", "shipped");
    Write("StreamingAssets/Settings/data.json", "data");
    Write("StreamingAssets/Bundles/base",
          TextOf(platform::PackZip({{"assets/assetbundles/both/text.txt", {}},
                                    {"assets/assetbundles/both/other.txt", {}},
                                    {"assets/assetbundles/both/other.txt.sum", std::vector<std::byte>(8)}})));
  }
  void Write(const std::string& path, std::string_view text) const {
    platform::MakeFolder((folder.path / path).parent_path());
    platform::WriteFile(folder.path / path, text);
  }
  platform::TemporaryFolder folder;
};

struct AssetBundlesTest : testing::Test {
  AssetBundlesTest() {
    DownloadManagerSettings settings;
    settings.cacheUpdateIntervalSeconds = 0;
    DownloadManager::Init(cache, settings);
    AssetBundleSettings::I().cdnAddress = server.Address("/");
    AssetBundleSettings::I().downloadRetries = 3;
    QvResources::ClearResolvers();
    QvResources::AddResolver(std::make_shared<ResourceResolver>());
    QvResources::AddResolver(std::make_shared<StreamingAssetResolver>());
    QvResources::AddResolver(std::make_shared<AssetBundleResolver>());
    QvResources::AddResolver(std::make_shared<FileCacheResolver>(cache));
  }
  ~AssetBundlesTest() {
    QvResources::ClearResolvers();
    core::SettingsKeeper::Reset();
  }

  static std::string Folder(int version) { return "/AssetBundles/" + std::to_string(version) + "/StandaloneLinux64/"; }
  void Publish(int version, const CdnManifest& manifest) {
    AssetBundleSettings::I().version = version;
    server.Set(Folder(version) + "manifest.json", core::JsonMapper::ToJson(manifest));
  }
  CdnFileData BundleData(const std::string& content, std::vector<PatchDefinition> patches = {}) {
    return {.assetName = "ui", .crc = platform::Crc32(BytesOf(content)), .availablePatchVersions = patches};
  }
  std::shared_ptr<core::ITask<>> FetchManifest() {
    const auto task = CdnAssetFetcher::FetchCdnManifest();
    EXPECT_TRUE(world.RunUntil([&] { return !task->IsInProgress(); }));
    return task;
  }
  bool Fetch(const std::vector<std::string>& names) {
    progress.clear();
    const auto task = CdnAssetFetcher::FetchAssets(names, [this](float value) { progress.push_back(value); });
    EXPECT_TRUE(world.RunUntil([&] { return !task->IsInProgress(); }));
    return task->IsSuccessful();
  }
  static std::string Read(const std::string& path) {
    const auto bytes = QvResources::LoadBytes(path);
    return bytes ? TextOf(*bytes) : "none";
  }

  Shipped shipped;
  ContentWorld world{shipped.folder.path};
  ContentServer server;
  std::shared_ptr<FileCache> cache = world.MakeCache();
  std::vector<float> progress;
};

TEST_F(AssetBundlesTest, FindsAssetsWhereverTheyLie) {
  cache->Write("Raw/of41.txt", BytesOf("raw"), 41);
  cache->Write("Raw/of40.txt", BytesOf("raw"), 40);
  cache->Write("Raw/any.txt", BytesOf("raw"), 0);
  const std::pair<const char*, const char*> cases[] = {{"UI/plain.png", "plain"},    {"UI/plain", "plain"},
                                                       {"ui/plain", "none"},         {"Settings/data.json", "data"},
                                                       {"Settings/data", "data"},    {"settings/data", "none"},
                                                       {"Both/text.txt", "shipped"}, {"Both/OTHER", ""},
                                                       {"Both/other.txt", ""},       {"both/other", "none"},
                                                       {"Raw/of41.txt", "raw"},      {"Raw/of40.txt", "none"},
                                                       {"Raw/any.txt", "raw"},       {"", "none"},
                                                       {"UI/Icons/coin", "none"},    {"../secret", "none"}};
  for (const auto& [path, content] : cases) EXPECT_EQ(Read(path), content) << path;
  EXPECT_EQ(QvResources::GetRelativePath("C:\\p\\Assets\\Resources\\UI\\x.png"), "UI/x.png");
}

TEST_F(AssetBundlesTest, FetchesOnlyWhatChanged) {
  const std::string first = Bundle("one"), second = Bundle("two"), third = Bundle("three");
  Publish(41, {.bundleData = {BundleData(first)}, .assetBundlePaths = {{"UI/Icons", {"ui"}}}});
  server.Set(Folder(41) + "Bundles/ui", first);
  EXPECT_TRUE(FetchManifest()->IsSuccessful());
  EXPECT_EQ(Read("UI/Icons/coin"), "none") << "not here yet";
  EXPECT_TRUE(Fetch({"ui", "unknown"}));
  EXPECT_EQ(progress.back(), 1);
  EXPECT_EQ(Read("UI/Icons/coin"), "one");
  EXPECT_TRUE(Fetch({"ui"}));
  EXPECT_TRUE(Fetch({}));
  EXPECT_EQ(server.Requests(Folder(41) + "Bundles/ui"), 1);

  // By a patch; then without any download, because nothing changed.
  Publish(42, {.bundleData = {BundleData(second, {{40, PatchType::Copy}, {41, PatchType::Compressed}})}});
  server.Set(Folder(42) + "Bundles/ui-41-42.patch",
             TextOf(platform::PackGzip(platform::MakeDelta(BytesOf(first), BytesOf(second)))));
  EXPECT_TRUE(FetchManifest()->IsSuccessful());
  EXPECT_TRUE(Fetch({"ui"}));
  EXPECT_EQ(server.Requests(Folder(42) + "Bundles/ui"), 0);
  EXPECT_EQ(TextOf(*cache->GetFileData("Bundles/ui")), second);
  Publish(43, {.bundleData = {BundleData(second, {{42, PatchType::Copy}})}});
  EXPECT_TRUE(FetchManifest()->IsSuccessful());
  EXPECT_TRUE(Fetch({"ui"}));
  EXPECT_TRUE(cache->FileWithVersionExists("Bundles/ui", 43));

  // Patches that are broken, or give something else, end in a whole download.
  const std::string wrong = TextOf(platform::MakeDelta(BytesOf(second), BytesOf("something else")));
  int version = 44;
  for (const std::string& patch : {std::string("garbage"), wrong, wrong.substr(0, wrong.size() / 2)}) {
    const std::string& next = version % 2 == 0 ? third : second;
    Publish(version, {.bundleData = {BundleData(next, {{version - 1, PatchType::Uncompressed}})}});
    server.Set(Folder(version) + "Bundles/ui-" + std::to_string(version - 1) + "-" + std::to_string(version) + ".patch",
               patch);
    server.Set(Folder(version) + "Bundles/ui", next);
    EXPECT_TRUE(FetchManifest()->IsSuccessful());
    EXPECT_TRUE(Fetch({"ui"})) << version;
    EXPECT_EQ(TextOf(*cache->GetFileData("Bundles/ui")), next) << version;
    ++version;
  }
  EXPECT_EQ(world.FilesIn(world.services.folders.temporaryCache), 0u);
}

TEST_F(AssetBundlesTest, FetchesAgainWhatWasDamagedOnTheDisk) {
  const std::string bundle = Bundle("one");
  Publish(41, {.bundleData = {BundleData(bundle)}, .assetBundlePaths = {{"UI/Icons", {"ui"}}}});
  server.Set(Folder(41) + "Bundles/ui", bundle);
  EXPECT_TRUE(FetchManifest()->IsSuccessful());
  EXPECT_TRUE(Fetch({"ui"}));
  platform::WriteFile(cache->GetDescriptor("Bundles/ui")->AbsolutePath(), std::string_view("damaged"));
  EXPECT_EQ(Read("UI/Icons/coin"), "none");
  EXPECT_TRUE(Fetch({"ui"}));
  EXPECT_EQ(Read("UI/Icons/coin"), "one");
  EXPECT_EQ(server.Requests(Folder(41) + "Bundles/ui"), 2);
}

// As when the user logs in again before all has come.
TEST_F(AssetBundlesTest, AFetchKeepsItsManifestWhenAnotherOneComes) {
  struct Outlet : AnalyticsOutlet {
    Build GetBuild() const override { return {}; }
    void Track(int32_t eventId, const Parameters& parameters) override {
      if (eventId == 519) unpatched.push_back(std::get<std::string>(parameters[0].second));
    }
    std::vector<std::string> unpatched;
  };
  const auto outlet = std::make_shared<Outlet>();
  core::InjectionMapper::RegisterInstance<AnalyticsOutlet>(outlet);
  const std::string name = "stadium-of-the-champions", first = Bundle("one"), second = Bundle("two");
  cache->Write("Bundles/" + name, BytesOf(first), 41);
  CdnFileData file = BundleData(second, {{41, PatchType::Uncompressed}});
  file.assetName = name;
  Publish(42, {.bundleData = {file}});
  server.Set(Folder(42) + "Bundles/" + name + "-41-42.patch", "garbage");
  server.Set(Folder(42) + "Bundles/" + name, second);
  EXPECT_TRUE(FetchManifest()->IsSuccessful());

  const auto task = CdnAssetFetcher::FetchAssets({name});
  AssetBundlesConfiguration::I().SetManifest(std::make_shared<CdnManifest>());
  EXPECT_TRUE(world.RunUntil([&] { return !task->IsInProgress(); }));
  EXPECT_TRUE(task->IsSuccessful());
  EXPECT_THAT(outlet->unpatched, ElementsAre(name));
}

TEST_F(AssetBundlesTest, TriesABrokenManifestAgain) {
  AssetBundleSettings::I().version = 41;
  const std::string address = Folder(41) + "manifest.json";
  for (const char* manifest : {"{\"BundleData\": [", "{\"BundleData\": 5}", ""}) {
    const int before = server.Requests(address);
    server.Set(address, manifest);
    EXPECT_TRUE(FetchManifest()->IsFailed()) << manifest;
    EXPECT_EQ(server.Requests(address) - before, 3) << manifest;
  }
  Publish(41, {});
  EXPECT_TRUE(FetchManifest()->IsSuccessful());
  server.Set(address, "gone");
  EXPECT_TRUE(FetchManifest()->IsSuccessful()) << "it is in the cache";
}

}  // namespace
}  // namespace content
