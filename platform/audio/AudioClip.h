#pragma once

#include <cstddef>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace platform {

// A sound: what the loudspeakers play, between -1 and 1. One sample below means one for each channel.
struct AudioClip {
  int frequency = 48000;
  int channels = 1;
  std::vector<float> values = {};  // the channels' samples in turn

  int SampleCount() const { return int(values.size()) / channels; }
  float Length() const { return float(SampleCount()) / float(frequency); }  // in seconds

  // Reads a WAV file of 16 bits or floats. Throws with the path where it is none.
  static std::shared_ptr<AudioClip> FromWav(const std::string& path, std::span<const std::byte> file);
};

}  // namespace platform
