#include <gtest/gtest.h>

#include "base/Exception.h"
#include "platform/audio/AudioSource.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/render/Camera.h"

namespace platform {
namespace {

struct AudioTest : testing::Test {
  // Each sample is worth a hundredth of its number.
  static std::shared_ptr<AudioClip> Ramp(int samples, int frequency = AudioMixer::Frequency) {
    auto clip = std::make_shared<AudioClip>();
    clip->frequency = frequency;
    for (int i = 0; i < samples; ++i) clip->values.push_back(float(i) / 100);
    return clip;
  }

  std::vector<float> Left(int samples) {
    std::vector<float> stereo(size_t(2 * samples)), left;
    Audio().Mix(stereo);
    for (int i = 0; i < samples; ++i) left.push_back(std::round(stereo[size_t(2 * i)] * 1000) / 10);
    return left;
  }

  HeadlessHost host;
  AudioSource& source = Scenes().Create("Source").AddComponent<AudioSource>();
};

TEST_F(AudioTest, PlaysFromItsStartToItsEnd) {
  source.SetClip(Ramp(4));
  source.SetPosition(1);
  source.Play(2.0f / AudioMixer::Frequency);
  EXPECT_TRUE(source.IsPlaying());  // although it waits
  EXPECT_EQ(Left(7), (std::vector<float>{0, 0, 1, 2, 3, 0, 0}));
  EXPECT_FALSE(source.IsPlaying());

  source.SetLooping(true);
  source.SetVolume(0.5f);
  source.Play();
  source.SetScheduledEnd(Audio().Now() + 6.0 / AudioMixer::Frequency);
  EXPECT_EQ(Left(8), (std::vector<float>{0, 0.5f, 1, 1.5f, 0, 0.5f, 0, 0}));
}

TEST_F(AudioTest, PlaysEveryClipAtItsOwnSpeed) {
  source.SetClip(Ramp(3, AudioMixer::Frequency / 2));
  source.Play();
  EXPECT_EQ(Left(7), (std::vector<float>{0, 0.5f, 1, 1.5f, 2, 2, 0}));
}

TEST_F(AudioTest, KeepsTimeWithoutLoudspeakers) {
  source.SetClip(Ramp(AudioMixer::Frequency));
  source.Play();
  host.RunFor(0.9f);
  EXPECT_TRUE(source.IsPlaying());
  EXPECT_NEAR(source.PositionSeconds(), 0.9f, 0.02f);
  host.RunFor(0.2f);
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(AudioTest, FallsSilentWithItsNode) {
  source.SetClip(Ramp(50));
  source.Play();
  source.PlayOneShot(Ramp(50));
  EXPECT_EQ(Left(2), (std::vector<float>{0, 2}));
  source.Node().DestroyNow();
  EXPECT_EQ(Left(2), (std::vector<float>{0, 0}));
}

TEST_F(AudioTest, GrowsQuietWithTheDistanceIfItShould) {
  SceneNode& camera = Scenes().Create("Camera");
  camera.SetTag("MainCamera");
  camera.AddComponent<Camera>();
  source.SetClip(std::make_shared<AudioClip>(AudioClip{.values = std::vector<float>(9000, 0.4f)}));
  source.minDistance = 2;
  source.maxDistance = 8;
  const struct {
    float distance, blend, heard;
  } cases[] = {{4, 0, 40}, {1, 1, 40}, {4, 1, 20}, {4, 0.5f, 30}, {100, 1, 10}};
  for (const auto& [distance, blend, heard] : cases) {
    source.Node().SetPosition({distance, 0, 0});
    source.spatialBlend = blend;
    source.Play();
    EXPECT_EQ(Left(1)[0], heard) << distance << " m, blend " << blend;
  }
  source.Node().SetPosition({1, 0, 0});  // it comes near while it sounds
  host.RunFor(0.05f);
  EXPECT_EQ(Left(1)[0], 40);
}

TEST(AudioClip, RefusesWhatIsNoSound) {
  const std::string header = "RIFF....WAVEfmt \x10";
  const std::string format("\0\0\0\x01\0\x01\0\x80\xBB\0\0\0\x77\x01\0\x02\0\x10\0", 19);
  const std::string samples("data\x05\0\0\0\0\x40\0\xC0\x7F", 13);
  const auto read = [](std::string_view file) {
    return AudioClip::FromWav("Horn.wav", std::as_bytes(std::span(file)));
  };

  const auto clip = read(header + format + samples);
  EXPECT_EQ(clip->frequency, 48000);
  EXPECT_EQ(clip->values, (std::vector<float>{0.5f, -0.5f}));
  for (const std::string& broken : {std::string(), std::string("RIFF"), header, header + format, header + samples})
    EXPECT_THROW(read(broken), base::IOException);
}

}  // namespace
}  // namespace platform
