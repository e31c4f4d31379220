/*
 * Plays the menu music and applies the user's sound setting. The component listens to two signals:
 * a scene change to the main screen starts the music, and the start of a match stops it after
 * noting how far it had come. That position then limits where the next playback may begin.
 */
#include "model/audio/AudioManager.h"

#include "content/audio/AudioSystem.h"
#include "core/helpers/RandomUtil.h"
#include "core/storage/PlayerPrefVariables.h"
#include "ui/tree/Application.h"

namespace model {
namespace {

constexpr const char* MainScreen = "MainScreen";

// Stored as a number, 1 for on and 0 for off; a device without a saved choice counts as on.
auto& SoundPreference() { return core::PlayerPrefVariables::GetInt("SOUND_ON"); }

// Null when the underlying system is of another kind; the music is then simply not started.
std::shared_ptr<content::AudioPlayer> Player() {
  const auto system =
      std::dynamic_pointer_cast<content::AudioPlayerAudioSystem>(content::AudioSystem::UnderlyingAudioSystem());
  return system ? system->AudioPlayer() : nullptr;
}

}  // namespace

bool AudioManager::SoundOn() { return SoundPreference().GetValueOrDefault(1) == 1; }
// Only saves the choice; the volume changes once SetSoundSettings is called.
void AudioManager::SetSoundOn(bool value) { SoundPreference().SetValue(value ? 1 : 0); }
void AudioManager::SetSoundSettings() { content::AudioPlayer::SetGlobalVolume(SoundOn() ? 1 : 0); }

void AudioManager::OnStart() {
  if (ui::Application* current = ui::Application::CurrentApp()) {
    app = ui::Weak(current);
    current->SceneHolder().SceneChanged() += {this, &AudioManager::OnChangeGamePart};
  }
  MatchStarted += {this, &AudioManager::OnMatchStarted};
  SetSoundSettings();
}

void AudioManager::OnDestroyed() {
  // MatchStarted is static and outlives this component, so a handler left behind would be called
  // on a destroyed object.
  MatchStarted -= {this, &AudioManager::OnMatchStarted};
  // The application may have gone first, hence the weak pointer and the check before
  // unsubscribing.
  if (const auto current = app.lock(); current && !current->IsDestroyed())
    current->SceneHolder().SceneChanged() -= {this, &AudioManager::OnChangeGamePart};
  StopBackgroundMusic();
}

void AudioManager::OnChangeGamePart(ui::EventArgument& argument) {
  const auto* holder = argument.OriginalTarget<ui::SceneHolder>();
  if (holder && holder->CurrentSceneName() == MainScreen) PlayBackgroundMusic();
}

void AudioManager::OnMatchStarted() {
  // The position must be read before the stop below, which lets go of the source. If nothing is
  // playing, the earlier position stays.
  if (backgroundMusic && backgroundMusic->IsPlaying())
    backgroundMusicSamples = backgroundMusic->BaseAudioSource().Position();
  StopBackgroundMusic();
}

// The player uses a stopped source for other sounds, so it must not be stopped twice.
void AudioManager::StopBackgroundMusic() {
  if (const auto music = std::exchange(backgroundMusic, nullptr)) music->Stop();
}

void AudioManager::PlayBackgroundMusic() {
  // Entering the main screen again while music plays replaces it, so two tracks don't overlap.
  StopBackgroundMusic();
  // The start is drawn from the first half of what was heard: after 400000 samples, from 0 to
  // about 200000. Before any match it is the beginning.
  if (const auto player = Player())
    backgroundMusic = player->Play("background_music",
                                   {.volume = 0.35f,
                                    .loop = true,
                                    .startingSample = core::RandomUtil::GetRandomInt(0, backgroundMusicSamples / 2),
                                    .fadeInTime = 2,
                                    .fadeOutTime = 0.5f});
}

}  // namespace model
