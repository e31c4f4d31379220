#pragma once

#include <optional>

#include "base/Handle.h"
#include "content/audio/AdvancedAudioSource.h"
#include "content/audio/AudioClipLoader.h"
#include "core/Pool.h"

namespace content {

struct PlayOptions {
  float volume = 1;
  bool loop = false;
  std::optional<float> stopAfter = {};  // seconds from its start
  std::optional<int32_t> startingSample = {};
  float delay = 0;
  std::optional<int32_t> endingSample = {};  // where `stopAfter` doesn't say when
  float fadeInTime = 0, fadeOutTime = 0;
};

// Plays sounds by their names.
//
//   player.PlayWithPredefinedVolume("whistle");
//   auto crowd = player.Play("crowd", {.volume = 0.5f, .loop = true, .fadeInTime = 2, .fadeOutTime = 0.5f});
//   if (crowd) crowd->Stop();
//
// All return none where the sound is missing or the player has switched sounds off. A source that has stopped is used
// again for other sounds: let go of it then. For the main thread.
class AudioPlayer {
 public:
  using Source = base::Handle<AdvancedAudioSource>;

  explicit AudioPlayer(std::shared_ptr<IAudioClipLoader> clipLoader);
  ~AudioPlayer();
  AudioPlayer(const AudioPlayer&) = delete;
  AudioPlayer& operator=(const AudioPlayer&) = delete;

  Source Play(const std::string& clipName, const PlayOptions& options = {});
  Source Play(const IAudioClipLoader::Clip& clip, const PlayOptions& options = {});

  // As loud as the clip's metadata says, and from where they say; the volume of the options doesn't count.
  Source PlayWithPredefinedVolume(const std::string& clipName, PlayOptions options = {});
  Source PlayWithChangedVolume(const std::string& clipName, float volumeDiffInDecibels, PlayOptions options = {});
  Source PlayWithPredefinedVolumeStartingTime(const std::string& clipName, float startingTime,
                                              PlayOptions options = {});

  void StopAllSources();  // each fades out in its own time
  const std::vector<Source>& GetPlayingSources() const { return playingSources; }
  const std::shared_ptr<IAudioClipLoader>& AudioClipLoader() const { return clipLoader; }

  // The player's choice, kept between runs.
  static bool SoundsEnabled();
  static void SetSoundsEnabled(bool value);

  static float GlobalVolume();  // of everything that sounds
  static void SetGlobalVolume(float value);

 private:
  bool CanPlay() const { return clipLoader && SoundsEnabled(); }
  Source CreateSource() const;
  void Update();

  std::shared_ptr<IAudioClipLoader> clipLoader;
  base::Handle<platform::SceneNode> audioSourceHolder;
  std::unique_ptr<core::Pool<Source>> audioSourcePool;
  std::vector<Source> playingSources;
};

}  // namespace content
