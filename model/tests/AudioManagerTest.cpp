#include "model/audio/AudioManager.h"

#include <gtest/gtest.h>

#include "content/audio/AudioSystem.h"
#include "platform/Services.h"
#include "platform/scene/Scenes.h"
#include "platform/storage/TemporaryFolder.h"
#include "ui/tests/UiWorld.h"

namespace model {
namespace {

struct Songs : content::AudioClipLoader {
  Clip GetAudioClip(const std::string& name) override { return name == "background_music" ? song : nullptr; }
  void LoadAudioClips() override {}

  const Clip song = std::make_shared<platform::AudioClip>(
      platform::AudioClip{.frequency = 100, .values = std::vector<float>(10'000, 0.5f)});
};

struct AudioManagerTest : testing::Test {
  AudioManagerTest() {
    platform::MakeFolders(services.folders);
    content::AudioSystem::Initialize(std::make_shared<content::AudioPlayerAudioSystem>(player, nullptr));
  }
  ~AudioManagerTest() { content::AudioSystem::Initialize(nullptr); }

  void Open(const char* screen) { world.app->SceneHolder().Open(ui::Create<ui::Control>(), screen, true); }
  void Pass(float seconds) {
    for (int i = 0; i < int(seconds * 10 + 0.5f); ++i) world.Frame(0.1f);
  }
  int Position() const { return player->GetPlayingSources().at(0)->BaseAudioSource().Position(); }

  platform::TemporaryFolder folder;
  ui::testing::UiWorld world;
  platform::Services services{platform::FolderPaths::Under("", folder.path)};
  std::shared_ptr<content::AudioPlayer> player = std::make_shared<content::AudioPlayer>(std::make_shared<Songs>());
};

TEST_F(AudioManagerTest, PlaysItsMusicBetweenMatches) {
  auto& manager = platform::Scenes().Create("Audio").AddComponent<AudioManager>();
  Pass(0.1f);
  Open("LoginScreen");
  EXPECT_TRUE(player->GetPlayingSources().empty());
  Open("MainScreen");
  EXPECT_EQ(Position(), 0);
  Pass(20);
  Open("Shop");
  Pass(20);
  EXPECT_GT(Position(), 3900);

  AudioManager::MatchStarted.Dispatch();
  Pass(1);
  EXPECT_TRUE(player->GetPlayingSources().empty());
  const auto whistle = player->Play(Songs().song);  // by the source that the music had
  Open("MainScreen");
  Pass(1);
  EXPECT_TRUE(whistle->IsPlaying());
  ASSERT_EQ(player->GetPlayingSources().size(), 2u);
  EXPECT_LT(player->GetPlayingSources()[1]->BaseAudioSource().Position(), 2200);

  manager.Destroy();
  Pass(1);
  EXPECT_EQ(player->GetPlayingSources().size(), 1u);
  Open("MainScreen");
  EXPECT_EQ(player->GetPlayingSources().size(), 1u);
}

TEST_F(AudioManagerTest, IsSilentWhereTheUserWantsItSo) {
  EXPECT_TRUE(AudioManager::SoundOn());
  AudioManager::SetSoundOn(false);
  platform::Scenes().Create("Audio").AddComponent<AudioManager>();
  Pass(0.1f);
  EXPECT_EQ(content::AudioPlayer::GlobalVolume(), 0);
  AudioManager::SetSoundOn(true);
  AudioManager::SetSoundSettings();
  EXPECT_EQ(content::AudioPlayer::GlobalVolume(), 1);
}

}  // namespace
}  // namespace model
