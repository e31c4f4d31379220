/*
 * Keeps one audio source playing through a shuffled list. The constructor hooks Update into the
 * frame loop, and from then on each frame starts the next clip when the source has gone silent and
 * moves the volume a small step towards its target. Without a playlist Update does nothing, so a
 * clip begun directly by StartMusic then plays without being followed up.
 */
#include "content/audio/MusicPlayer.h"

#include "core/AppEvents.h"
#include "core/helpers/ListExtensions.h"
#include "core/storage/PlayerPrefVariables.h"
#include "platform/frame/FrameTime.h"
#include "platform/scene/Scenes.h"

namespace content {
namespace {

auto& MusicPreference() { return core::PlayerPrefVariables::GetInt("BackgroundMusicEnabled"); }

}  // namespace

// A player who has made no choice yet gets music.
bool MusicPlayer::BackgroundMusicEnabled() { return MusicPreference().GetValueOrDefault(1) == 1; }
void MusicPlayer::SetBackgroundMusicEnabled(bool value) { MusicPreference().SetValue(value ? 1 : 0); }

MusicPlayer::MusicPlayer(std::shared_ptr<IAudioClipLoader> clipLoader) : audioClipLoader(std::move(clipLoader)) {
  platform::SceneNode& node = platform::Scenes().Create("MusicSource");
  // The node has to survive scene changes, or the music would end with the scene.
  node.KeepAcrossLoads();
  audioSource = &node.AddComponent<platform::AudioSource>();
  core::AppEvents::Update += {this, &MusicPlayer::Update};
}

MusicPlayer::~MusicPlayer() {
  // Without this the event would go on calling a destroyed object.
  core::AppEvents::Update -= {this, &MusicPlayer::Update};
  if (audioSource) audioSource->Node().Destroy();
}

void MusicPlayer::SetPlaylist(std::vector<std::string> clipNames) {
  StopMusic();
  playlist = std::move(clipNames);
  if (playlist.empty()) return;
  core::Shuffle(playlist, true);
  // The place in the list carries over and is wrapped to fit: index 4 with 3 clips becomes 1.
  currentIndex %= playlist.size();
  if (BackgroundMusicEnabled()) StartMusic(playlist[currentIndex]);
}

void MusicPlayer::StartMusic(const std::string& musicPath) {
  if (!audioSource) return;
  // Repeating the same clip skips the loading and leaves a volume set meanwhile as it is.
  if (!audioSource->Clip() || musicPath != currentlyPlayingMusicPath) {
    currentlyPlayingMusicPath = musicPath;
    audioSource->SetClip(audioClipLoader->GetAudioClip(musicPath));
    volume = audioClipLoader->GetAudioClipVolume(musicPath);
    audioSource->SetVolume(volume);
  }
  audioSource->Play();
}

void MusicPlayer::StopMusic() {
  if (audioSource) audioSource->Stop();
}

void MusicPlayer::Update() {
  if (playlist.empty() || !audioSource) return;
  if (!BackgroundMusicEnabled()) return StopMusic();
  if (!audioSource->IsPlaying()) {
    // A list of one clip comes back to index 0 and repeats it.
    currentIndex = (currentIndex + 1) % playlist.size();
    StartMusic(playlist[currentIndex]);
  }
  const float step = maximumVolumeChangePerSecond * platform::Time().Delta();
  const float now = audioSource->Volume();
  // With 0.2 per second and a frame of 0.5 s the step is 0.1, so 0.3 on the way to 1 becomes 0.4.
  // The clamp needs a step that isn't negative.
  audioSource->SetVolume(now + std::clamp(volume - now, -step, step));
}

}  // namespace content
