#include "model/video/UiVideoPlayer.h"

#include <gmock/gmock.h>

#include "communication/settings/LocationSettings.h"
#include "communication/settings/SettingsSchemaClean.h"
#include "content/download/DownloadManagerSettings.h"
#include "content/tests/ContentWorld.h"
#include "core/registry/IoCContainer.h"

namespace model {
namespace {

// Shows no picture. It keeps the text of the film file to tell films apart, and isReady lets a
// test hold back the moment at which a film counts as prepared.
struct Projector : IVideoPlayer {
  void Prepare(const platform::Path& film) override {
    content = platform::ReadText(film);
    isPlaying = false;
  }
  bool IsPrepared() const override { return isReady; }
  void Play() override { isPlaying = true; }
  void Stop() override { isPlaying = false; }
  std::shared_ptr<platform::Texture> Picture() const override { return nullptr; }

  std::string content;
  bool isReady = true, isPlaying = false;
};

struct UiVideoPlayerTest : testing::Test {
  UiVideoPlayerTest() {
    content::DownloadManager::Init(world.MakeCache(), content::DownloadManagerSettings());
    communication::LocationSettings::I().cdnAddress = server.Address("/");
    core::InjectionMapper::Register<IVideoPlayer>([this] { return projector; });
    server.Set("/videos/1/kick", "a kick");
    player = &platform::Scenes().Create("Film").AddComponent<UiVideoPlayer>();
    player->OnVideoFileLoaded = [this](bool success) { ++(success ? loads : failures); };
  }
  ~UiVideoPlayerTest() { core::SettingsKeeper::Reset(); }

  content::ContentWorld world;
  content::ContentServer server;
  const std::shared_ptr<Projector> projector = std::make_shared<Projector>();
  UiVideoPlayer* player = nullptr;
  int loads = 0, failures = 0;
};

TEST_F(UiVideoPlayerTest, FetchesAFilmOnceAndShowsTheLastOneAskedFor) {
  for (int i = 0; i < 2; ++i) {
    player->LoadAndPlayVideoFromCDN("missing", false, 0);  // that it is may be known at once
    player->LoadAndPlayVideoFromCDN("kick", true, 0);
    // Read after both calls, since the failure of "missing" may be reported within the call
    // itself. A failure counted from here on would come from a request that "kick" has replaced.
    const int failuresSoFar = failures;
    ASSERT_TRUE(world.RunUntil([&] { return projector->isPlaying; }));
    EXPECT_EQ(failures, failuresSoFar) << "nobody waits for the missing one any more";
    EXPECT_EQ(loads, i + 1);
    EXPECT_EQ(projector->content, "a kick");
    EXPECT_TRUE(projector->isLooping);
    player->StopEverything();
  }
  // Both rounds asked for the film, so the second one was served without the server.
  EXPECT_EQ(server.Requests("/videos/1/kick"), 1);
  const int failuresSoFar = failures;
  player->LoadAndPlayVideoFromCDN("missing", false, 0);
  ASSERT_TRUE(world.RunUntil([&] { return failures == failuresSoFar + 1; }));
  EXPECT_EQ(loads, 2);
  EXPECT_FALSE(projector->isPlaying);
}

TEST_F(UiVideoPlayerTest, RestsAfterEachRoundAlsoWhileTheGameStandsStill) {
  platform::Time().SetScale(0);
  platform::WriteFile(world.folder / "film", content::BytesOf("x"));
  projector->isReady = false;
  player->LoadAndPlayVideoFromFilePath(world.folder / "film", true, 2);
  world.game.Frame();
  EXPECT_FALSE(projector->isPlaying);
  projector->isReady = true;
  world.game.Frame();
  EXPECT_TRUE(projector->isPlaying);
  projector->LoopPointReached.Dispatch();
  // The rest lasts 2 seconds: 19 frames of 0.1 make 1.9, so the film still stands at speed 0, and
  // three more make 2.2. The scale of time is 0 throughout, so the rest has to be counted in
  // unscaled time.
  for (int i = 0; i < 19; ++i) world.game.Frame(0.1f);
  EXPECT_EQ(projector->playbackSpeed, 0);
  for (int i = 0; i < 3; ++i) world.game.Frame(0.1f);
  EXPECT_EQ(projector->playbackSpeed, 1);
}

}  // namespace
}  // namespace model
