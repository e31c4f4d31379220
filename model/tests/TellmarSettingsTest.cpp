/*
 * Checks where TellmarSettingsFetcher takes its settings from: the bundle shipped with the game, a
 * newer one from the network, or the shipped one again when the network fails. The fixture points
 * the settings address at a local test server and notes each answer as "yes" or "no" with the
 * address it came from. Fetch starts the fetcher and runs the world until such an answer arrives.
 * MetaSettings then shows which values are in force.
 */
#include <gmock/gmock.h>

#include "communication/settings/SettingsSchemaClean.h"
#include "content/resources/QvResources.h"
#include "content/resources/ResourceResolver.h"
#include "content/tests/ContentWorld.h"
#include "model/settings/MetaSettings.h"
#include "platform/packing/Zip.h"

namespace model {
namespace {

struct TellmarSettingsTest : testing::Test {
  TellmarSettingsTest() {
    core::SettingsKeeper::Init<communication::SettingsSchemaClean>();
    communication::LocationSettingsClean::I()->cdnAddressForTellmarSettings = server.Address("/");
    content::DownloadManager::Init(world.MakeCache());
    content::QvResources::AddResolver(std::make_shared<content::StreamingAssetResolver>());
    TellmarSettingsFetcher::Instance().OnSettingsFetched += [this](bool isSuccess, const content::Url& url) {
      answers.push_back((isSuccess ? "yes " : "no ") + url.absoluteUrl);
    };
  }
  ~TellmarSettingsTest() {
    content::QvResources::ClearResolvers();
    core::SettingsKeeper::Reset();
  }

  // Makes a zip entry out of a name and plain text, to be packed by the caller.
  static platform::ZipFile Pack(const std::string& name, std::string_view text) {
    const auto bytes = content::BytesOf(text);
    return {name, {bytes.begin(), bytes.end()}};
  }
  std::string Fetch() {
    TellmarSettingsFetcher::Instance().Fetch();
    TellmarSettingsFetcher::Instance().Fetch();  // one that runs is enough
    EXPECT_TRUE(world.RunUntil([this] { return !answers.empty(); }));
    return std::exchange(answers, {}).front();
  }

  // The 57 is the settings version that the tests set, so both must be changed together.
  const std::string path = "/57/StandaloneLinux64/settings_bundle.gzip";
  std::vector<std::string> answers;
  content::ContentWorld world{platform::ShippedFolder()};
  content::ContentServer server;
};

TEST_F(TellmarSettingsTest, ComeWithTheGameUnlessTheNetworkHasNewerOnes) {
  // There is no bundle before the first fetch, and asking for the settings throws.
  EXPECT_THROW(MetaSettings::Instance(), base::Exception);
  EXPECT_EQ(Fetch(), "yes embedded");
  EXPECT_EQ(MetaSettings::Instance().ovrRange, 15);
  EXPECT_EQ(Fetch(), "yes complete_already");

  // The download is a zip within a zip: the outer one has a single entry, "settings_bundle", whose
  // bytes are the archive with the assets.
  const auto bundle = platform::PackZip({Pack("MetaSettings.asset", R"({"OvrRange": 99})")});
  server.Set(path, content::TextOf(platform::PackZip({{"settings_bundle", bundle}})));
  communication::VersionSettingsClean::I()->tellmarSettingsVersion = 57;
  // Without this the fetcher would find its bundle loaded and answer "complete_already" again.
  TellmarSettingsFetcher::Instance().UnloadMechanics();
  EXPECT_EQ(Fetch(), "yes " + server.Address(path));
  EXPECT_EQ(MetaSettings::Instance().ovrRange, 99);
  // The downloaded asset doesn't mention this field, which still has a value.
  EXPECT_EQ(MetaSettings::Instance().squadOVRRange, 5);
}

TEST_F(TellmarSettingsTest, FallBackToThoseOfTheGame) {
  communication::VersionSettingsClean::I()->tellmarSettingsVersion = 57;
  // The first round leaves the server without the file, and the second serves a zip that has no
  // settings bundle in it.
  for (const std::string& content :
       {std::string(), content::TextOf(platform::PackZip({Pack("bundle", "no bundle")}))}) {
    if (!content.empty()) server.Set(path, content);
    const int before = server.Requests(path);
    EXPECT_EQ(Fetch(), "no " + server.Address(path));
    // Either failure is tried three times before the fetcher gives up. The count is a difference
    // because both rounds share one server.
    EXPECT_EQ(server.Requests(path) - before, 3);
    EXPECT_EQ(MetaSettings::Instance().ovrRange, 15);
    TellmarSettingsFetcher::Instance().UnloadMechanics();
  }
  // With the resolvers gone the shipped bundle can't be found either, so nothing is left to fall
  // back on.
  content::QvResources::ClearResolvers();
  communication::VersionSettingsClean::I()->tellmarSettingsVersion = -1;
  EXPECT_EQ(Fetch(), "no embedded");
}

}  // namespace
}  // namespace model
