#pragma once

#include "base/Handle.h"
#include "content/audio/AudioClipLoader.h"
#include "platform/audio/AudioSource.h"

namespace content {

// Plays a list of music in random order, over and over. For the main thread.
class MusicPlayer {
 public:
  explicit MusicPlayer(std::shared_ptr<IAudioClipLoader> clipLoader);
  ~MusicPlayer();
  MusicPlayer(const MusicPlayer&) = delete;
  MusicPlayer& operator=(const MusicPlayer&) = delete;

  const std::vector<std::string>& Playlist() const { return playlist; }
  void SetPlaylist(std::vector<std::string> clipNames);  // an empty one stops the music

  void StartMusic(const std::string& musicPath);
  void StopMusic();

  // What the music moves to. Each clip begins with its own.
  float Volume() const { return volume; }
  void SetVolume(float value) { volume = value; }
  float maximumVolumeChangePerSecond = 0.2f;

  // The player's choice, kept between runs.
  static bool BackgroundMusicEnabled();
  static void SetBackgroundMusicEnabled(bool value);

 private:
  void Update();

  const std::shared_ptr<IAudioClipLoader> audioClipLoader;
  base::Handle<platform::AudioSource> audioSource;
  std::vector<std::string> playlist;
  size_t currentIndex = 0;
  std::string currentlyPlayingMusicPath;
  float volume = 0;
};

}  // namespace content
