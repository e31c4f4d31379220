#pragma once

#include <memory>

#include "content/audio/AudioPlayer.h"
#include "core/QvDelegate.h"
#include "platform/scene/Component.h"

namespace ui {
class Application;
class EventArgument;
}  // namespace ui

namespace model {

// Whether the game sounds, as the user has chosen, and the music behind its menus: it plays from when the main screen
// shows until a match starts. One of them lives in the scene of the game, after the UI's runner.
class AudioManager : public platform::Behaviour {
 public:
  static bool SoundOn();  // kept between runs
  static void SetSoundOn(bool value);
  static void SetSoundSettings();  // makes the choice heard

  inline static core::QvDelegate<> MatchStarted{"MatchStarted"};  // raised by whoever shows the match

 protected:
  void OnStart() override;
  void OnDestroyed() override;

 private:
  void OnChangeGamePart(ui::EventArgument& argument);
  void PlayBackgroundMusic();
  void StopBackgroundMusic();
  void OnMatchStarted();

  std::weak_ptr<ui::Application> app;
  content::AudioPlayer::Source backgroundMusic;
  int32_t backgroundMusicSamples = 0;  // how far it had come when a match last started
};

}  // namespace model
