#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

#include "platform/audio/AudioClip.h"

namespace platform {

// One sound that plays or waits to. Positions count the clip's samples, times the mixer's.
struct AudioVoice {
  std::shared_ptr<const AudioClip> clip;
  double position = 0;
  float volume = 1;
  float nearness = 1;  // what its distance leaves of the volume
  bool isLooping = false;
  bool isPlaying = false;  // from the call to its end, so also while it waits for its start
  int64_t start = 0;
  int64_t end = -1;  // none
};

// Adds up all sounds into what the loudspeakers play. The device asks for it from a thread of its own; on a machine
// without sound the host lets the same time pass in silence.
class AudioMixer {
 public:
  static constexpr int Frequency = 48000;

  // Of all sounds, from 0 to 1.
  float ListenerVolume() const;
  void SetListenerVolume(float value);

  // Seconds of sound so far: the clock for exact starts and ends.
  double Now() const;

  // The next samples, left and right in turn.
  void Mix(std::span<float> stereo);

  // Lets time pass without a device.
  void Skip(double seconds);

 private:
  friend class AudioSource;
  void Add(std::shared_ptr<AudioVoice> voice);
  void Play(AudioVoice& voice, std::span<float> stereo);

  mutable std::mutex mutex;  // guards all below and what the voices hold
  std::vector<std::shared_ptr<AudioVoice>> voices;
  float listenerVolume = 1;
  int64_t now = 0;
  double skipped = 0;
};

AudioMixer& Audio();  // of the running game

}  // namespace platform
