/*
 * Separates what the game calls from what makes the sound. Game code uses the static AudioSystem,
 * which forwards to whichever IAudioSystem was given to Initialize, and AudioPlayerAudioSystem is
 * one such implementation, made of a player for sounds and one for music. Exceptions of the
 * implementation pass through AudioSystem uncaught, so with AudioPlayerAudioSystem installed a
 * call such as SetSwitch throws instead of returning false.
 */
#pragma once

#include <limits>
#include <memory>
#include <span>
#include <string>

#include "base/Callback.h"
#include "content/audio/AudioPlayer.h"
#include "content/audio/MusicPlayer.h"

namespace content {

// Turns events of the game into sound.
class IAudioSystem {
 public:
  using LoadFinished = base::Callback<void(const std::string& name, bool success)>;
  using SceneNode = platform::SceneNode;

  virtual ~IAudioSystem() = default;
  // AudioSystem asks this before each call it forwards, so it should be cheap and may change over
  // time.
  virtual bool Initialized() const = 0;
  virtual uint32_t PostEvent(const std::string& eventName, SceneNode* sourceSceneNode) = 0;
  virtual bool SetSwitch(const std::string& switchGroup, const std::string& switchState,
                         SceneNode* sourceSceneNode) = 0;
  virtual void Load(const std::string& name, LoadFinished callback) = 0;
  // Takes the content from memory and answers at once, unlike the overload above, which reports
  // through its callback.
  virtual bool Load(const std::string& name, std::span<const std::byte> data) = 0;
  virtual void Unload(const std::string& name) = 0;
  virtual void UnloadAll() = 0;
  virtual bool SetParameter(const std::string& parameterName, float value, SceneNode* sourceSceneNode) = 0;
  virtual float GetParameter(const std::string& parameterName, SceneNode* sourceSceneNode) = 0;
  // Called by AudioSystem::Terminate if Initialized() is true at that moment, just before it lets
  // go of its pointer.
  virtual void Terminate() = 0;
  virtual void StopAll(SceneNode* sourceSceneNode) = 0;
};

// The sound of the game, for whoever has an event to post.
//
//   AudioSystem::PostEvent("goal");
//
// Until a system is installed nothing sounds: calls return 0, false, or not-a-number. For the main thread.
class AudioSystem {
 public:
  using SceneNode = platform::SceneNode;

  // Shares ownership of the system. Installing a second one without Terminate in between is a
  // fatal error.
  static void Initialize(std::shared_ptr<IAudioSystem> audioSystem);
  static bool IsInitialized();
  // Refers to the slot itself: it is null before Initialize and turns null on Terminate, even for
  // a caller who kept the reference. Copy the pointer to hold on to the system.
  static const std::shared_ptr<IAudioSystem>& UnderlyingAudioSystem();
  static void Terminate();

  inline static bool OnlyDebugEvents = false;  // events that are not posted as such stay silent

  static uint32_t PostEvent(const std::string& eventName, SceneNode* sourceSceneNode = nullptr,
                            bool debugEvent = false);
  static bool SetSwitch(const std::string& switchGroup, const std::string& switchState,
                        SceneNode* sourceSceneNode = nullptr);
  static void Load(const std::string& name, IAudioSystem::LoadFinished callback = nullptr);
  static bool Load(const std::string& name, std::span<const std::byte> data);
  static void Unload(const std::string& name);
  static void UnloadAll();
  static void SetParameter(const std::string& parameterName, float value, SceneNode* sourceSceneNode = nullptr);
  static float GetParameter(const std::string& parameterName, SceneNode* sourceSceneNode = nullptr);
  static void StopAll(SceneNode* sourceSceneNode = nullptr);
};

// An event plays the sound of its name. What else audio systems may offer throws a NotImplementedException.
class AudioPlayerAudioSystem : public IAudioSystem {
 public:
  // Both players are used without a check, so neither may be null.
  AudioPlayerAudioSystem(std::shared_ptr<content::AudioPlayer> audioPlayer,
                         std::shared_ptr<content::MusicPlayer> musicPlayer)
      : audioPlayer(std::move(audioPlayer)), musicPlayer(std::move(musicPlayer)) {}

  // Within this class the method's name hides the type's, which is why the types are written with
  // their namespace.
  const std::shared_ptr<content::AudioPlayer>& AudioPlayer() const { return audioPlayer; }
  const std::shared_ptr<content::MusicPlayer>& MusicPlayer() const { return musicPlayer; }

  // Ready from construction on, so AudioSystem forwards to it as soon as it is installed.
  bool Initialized() const override { return true; }
  uint32_t PostEvent(const std::string& eventName, SceneNode* sourceSceneNode) override;
  void StopAll(SceneNode* sourceSceneNode) override;
  // The players are silenced but not destroyed, as others may share them.
  void Terminate() override { StopAll(nullptr); }

  bool SetSwitch(const std::string&, const std::string&, SceneNode*) override;
  void Load(const std::string&, LoadFinished) override;
  bool Load(const std::string&, std::span<const std::byte>) override;
  void Unload(const std::string&) override;
  void UnloadAll() override;
  bool SetParameter(const std::string&, float, SceneNode*) override;
  float GetParameter(const std::string&, SceneNode*) override;

 private:
  const std::shared_ptr<content::AudioPlayer> audioPlayer;
  const std::shared_ptr<content::MusicPlayer> musicPlayer;
};

}  // namespace content
