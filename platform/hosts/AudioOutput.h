#pragma once

#include <cstdint>

#include "platform/audio/AudioMixer.h"

namespace platform {

// Plays what the mixer gives on the machine's loudspeakers. `mixer` must outlive it.
class AudioOutput {
 public:
  explicit AudioOutput(AudioMixer& mixer);
  ~AudioOutput();
  AudioOutput(const AudioOutput&) = delete;
  AudioOutput& operator=(const AudioOutput&) = delete;

  bool HasDevice() const { return device != 0; }
  void SetPaused(bool value);  // sounds stand still until it goes on

 private:
  uint32_t device = 0;
  bool isPaused = false;
};

}  // namespace platform
