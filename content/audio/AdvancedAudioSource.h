#pragma once

#include "core/QvDelegate.h"
#include "platform/audio/AudioSource.h"

namespace content {

// A sound that fades in, out, and to other volumes. Volumes go from 0 to 1, times are seconds of game time.
class AdvancedAudioSource : public platform::Behaviour {
 public:
  enum class FadeState : int32_t { None, FadeIn, FadeOut };

  static AdvancedAudioSource& Create(platform::SceneNode& sceneNode, float volume = 1, float fadeInTime = 0,
                                     float fadeOutTime = 0);

  float FadeInTime() const { return fadeInTime; }
  void SetFadeInTime(float value) { fadeInTime = value; }
  float FadeOutTime() const { return fadeOutTime; }
  void SetFadeOutTime(float value) { fadeOutTime = value; }

  float Volume() const { return volume; }
  void SetVolume(float value);
  float DistanceVolume() const { return distanceVolume; }
  void SetDistanceVolume(float value);
  float TotalVolume() const { return volume * distanceVolume; }

  platform::AudioSource& BaseAudioSource() const { return *baseAudioSource; }
  FadeState GetCurrentFadeState() const { return currentFadeState; }
  bool IsPlaying() const { return baseAudioSource->IsPlaying(); }

  // Of a sound that is fading out, it brings the volume back without a new start.
  void Play(float delay = 0);
  void Stop();  // fades out; ClipEnded tells the end
  void Fade(float volumeDeltaInDecibels, float time);
  void StopPlayingImmediately();

  void ClearClipEndedEvent() { ClipEnded.Clear(); }
  void Reset();

  core::QvDelegate<AdvancedAudioSource&> ClipEnded{"ClipEnded"};

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  void SetTotalVolume();
  void StepFadeOut(float sinceStart);
  void StepFadeIn(float sinceStart);
  void StepToTarget();

  platform::AudioSource* baseAudioSource = nullptr;  // on the same node
  float fadeInTime = 0, fadeOutTime = 0;
  float volume = 0, distanceVolume = 1;
  double fadeStartTime = 0;
  float fadeStartVolume = 0;
  FadeState currentFadeState = FadeState::None;
  float targetVolume = 0;
  float targetVolumeMaximumDeltaPerSecond = 5;  // decibels
};

}  // namespace content
