#pragma once

#include "platform/audio/AudioMixer.h"
#include "platform/scene/Component.h"

namespace platform {

// Plays a clip. It falls silent with its node.
//
//   auto& source = node.AddComponent<AudioSource>();
//   source.SetClip(Resources().Load<AudioClip>("Sounds/whistle"));
//   source.Play();
class AudioSource : public Behaviour {
 public:
  AudioSource();

  // How its distance from the main camera counts, in metres: nearer than the minimum it has its full volume, at twice
  // that distance half of it, and so on up to the maximum.
  float minDistance = 1, maxDistance = 500;
  float spatialBlend = 0;  // 0: heard everywhere alike, 1: by its distance alone

  std::shared_ptr<const AudioClip> Clip() const;
  void SetClip(std::shared_ptr<const AudioClip> clip);  // stops the one before

  float Volume() const;
  void SetVolume(float value);
  void SetLooping(bool value);

  // Where in the clip it is; may be set before it plays. Beyond the ends counts as the nearest end.
  int Position() const;  // in samples of the clip
  void SetPosition(int sample);
  float PositionSeconds() const;

  // Does nothing without a clip. It counts as playing from now on, also while it waits.
  void Play(float delaySeconds = 0);
  void Stop();  // and back to the clip's beginning
  bool IsPlaying() const;

  // On the clock of Audio().Now().
  void SetScheduledEnd(double time);

  // Plays another clip once, beside its own.
  void PlayOneShot(std::shared_ptr<const AudioClip> clip, float volume = 1);

 protected:
  void OnLateUpdate() override;
  void OnDisabled() override;

 private:
  float Nearness() const;

  std::shared_ptr<AudioVoice> voice;
  std::vector<std::weak_ptr<AudioVoice>> oneShots;
};

}  // namespace platform
