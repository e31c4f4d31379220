/*
 * Runs a local web server over the shipped Server folder and downloads from it through the real
 * download and resource singletons. Asset files are fetched for two consecutive versions, then a
 * texture is loaded through the resource layer and a zipped locale is read as a vocabulary. The
 * singletons carry state between these steps, so their order matters.
 */
#include <gtest/gtest.h>

#include "backend/web/WebServer.h"
#include "content/download/CdnAssetFetcher.h"
#include "content/download/DownloadManagerSettings.h"
#include "content/resources/AssetBundleResolver.h"
#include "content/resources/AssetBundleSettings.h"
#include "content/resources/AssetBundlesConfiguration.h"
#include "content/resources/QvResources.h"
#include "content/tests/ContentWorld.h"
#include "content/text/Vocabulary.h"
#include "platform/render/Texture.h"

namespace backend {
namespace {

using content::AssetBundleSettings;
using content::CdnAssetFetcher;
using content::DownloadManager;
using content::QvResources;

// The content that this build made, from the server to the game, through both of its versions.
TEST(Downloads, ArriveAndGrowByPatches) {
  content::ContentWorld world(platform::ShippedFolder());
  const WebServer server(platform::ShippedFolder() / "Server");
  DownloadManager::Init(world.MakeCache(), content::DownloadManagerSettings());
  // Clearing first leaves the bundle resolver as the only one registered, so no earlier resolver
  // can answer the emblem load below.
  QvResources::ClearResolvers();
  QvResources::AddResolver(std::make_shared<content::AssetBundleResolver>());
  AssetBundleSettings::I().cdnAddress = server.Address("content/tellmar/PRODUCTION/");
  const auto wait = [&](const auto& task) { return world.RunUntil([&] { return !task->IsInProgress(); }); };

  const int32_t newest = content::AssetBundlesConfiguration::I().buildVersion;
  // The older version must come first, so that the newer one has files to patch. With a
  // buildVersion of 7, the passes are 6 and then 7.
  for (const int32_t version : {newest - 1, newest}) {
    AssetBundleSettings::I().version = version;
    const auto manifest = CdnAssetFetcher::FetchCdnManifest();
    ASSERT_TRUE(wait(manifest));
    ASSERT_TRUE(manifest->IsSuccessful()) << version;
    const auto files = CdnAssetFetcher::FetchAssets({"season", "Season/News.txt"});
    ASSERT_TRUE(wait(files));
    ASSERT_TRUE(files->IsSuccessful()) << version;
    // The equality checks both directions: no URL may end in .patch on the older pass, and every
    // URL must on the newest.
    for (const auto& file : files->Result())
      EXPECT_EQ(file->url.absoluteUrl.ends_with(".patch"), version == newest) << file->url.absoluteUrl;
  }
  const auto emblem = QvResources::Load<platform::Texture>("UI/Season/Emblem.png");
  ASSERT_TRUE(emblem);
  EXPECT_EQ(emblem->Width(), 256);

  const auto texts = DownloadManager::I()->Download(
      content::Url::Create(server.Address("content/tellmar/locales/v180/hostra/tr_TR.zip"), "locales/tr_TR", {},
                           content::CompressionMethod::Zip));
  ASSERT_TRUE(wait(texts));
  EXPECT_EQ(*content::Vocabulary(*texts->Result()->Data(), nullptr).Get("YesNoPopup_YesButton"), "Evet");
  // Resolvers and settings are global, so they are reset to keep this server's address and version
  // out of later tests.
  QvResources::ClearResolvers();
  core::SettingsKeeper::Reset();
}

}  // namespace
}  // namespace backend
