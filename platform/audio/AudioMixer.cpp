/*
 * Adds up the voices into stereo at the mixer's frequency and keeps the clock, which counts the
 * samples mixed so far. Mix does both under the lock: voices first, then the listener's volume,
 * and the clock last, as Play reckons starts and ends from where the buffer begins. Voices whose
 * isPlaying has gone false, by their end or by their AudioSource, leave the list in the next Mix.
 */
#include "platform/audio/AudioMixer.h"

#include <algorithm>

namespace platform {

float AudioMixer::ListenerVolume() const {
  const std::lock_guard lock(mutex);
  return listenerVolume;
}

void AudioMixer::SetListenerVolume(float value) {
  const std::lock_guard lock(mutex);
  listenerVolume = std::clamp(value, 0.0f, 1.0f);
}

double AudioMixer::Now() const {
  const std::lock_guard lock(mutex);
  return double(now) / Frequency;
}

// Takes no lock: the caller holds it already. A voice that is still in the list isn't added again,
// or it would sound twice.
void AudioMixer::Add(std::shared_ptr<AudioVoice> voice) {
  if (std::find(voices.begin(), voices.end(), voice) == voices.end()) voices.push_back(std::move(voice));
}

void AudioMixer::Mix(std::span<float> stereo) {
  std::fill(stereo.begin(), stereo.end(), 0.0f);
  const std::lock_guard lock(mutex);
  for (const auto& voice : voices) Play(*voice, stereo);
  std::erase_if(voices, [](const auto& voice) { return !voice->isPlaying; });
  // Clamped only after the sum and the volume, so a quiet listener also brings loud sums back into
  // range.
  for (float& value : stereo) value = std::clamp(value * listenerVolume, -1.0f, 1.0f);
  now += int64_t(stereo.size() / 2);
}

void AudioMixer::Play(AudioVoice& voice, std::span<float> stereo) {
  const AudioClip& clip = *voice.clip;
  const int count = clip.SampleCount();
  // How far the clip moves for each sample of output: 0.5 for a clip of 24000 Hz, so every other
  // sample lies halfway between two of the clip.
  const double step = double(clip.frequency) / Frequency;
  const int64_t length = int64_t(stereo.size() / 2);

  // A start 100 samples ahead leaves the first 100 of the buffer alone. One behind the buffer's
  // end plays nothing yet, and the voice stays in the list.
  for (int64_t i = std::max<int64_t>(voice.start - now, 0); i < length && voice.isPlaying; ++i) {
    const int sample = int(voice.position);
    // Behind the last sample comes the first one in a loop, and otherwise the last again, so
    // nothing is read past the end.
    const int next = sample + 1 < count ? sample + 1 : voice.isLooping ? 0 : sample;
    const auto part = float(voice.position - sample);
    for (int side = 0; side < 2; ++side) {
      // A clip with one channel gives it to both sides.
      const int channel = std::min(side, clip.channels - 1);
      const float a = clip.values[size_t(sample * clip.channels + channel)];
      const float b = clip.values[size_t(next * clip.channels + channel)];
      stereo[size_t(2 * i + side)] += (a + (b - a) * part) * voice.volume * voice.nearness;
    }
    voice.position += step;
    if (voice.position >= count) {
      // A loop keeps the fraction by which it overshot, so it doesn't drift. A sound that is over
      // goes back to 0, ready to be played again.
      voice.position = voice.isLooping ? voice.position - count : 0;
      voice.isPlaying = voice.isLooping;
    }
    // The end itself is no longer heard: with an end 10 samples after `now`, i runs from 0 to 9.
    // The position stays where it was.
    if (voice.end >= 0 && now + i + 1 >= voice.end) voice.isPlaying = false;
  }
}

void AudioMixer::Skip(double seconds) {
  // Sounds go on by whole samples; the rest is kept for the next call.
  skipped += seconds * Frequency;
  float silence[2 * 1024];
  while (skipped >= 1) {
    // 0.05 seconds are 2400 samples, mixed as 1024, 1024 and 352.
    const auto samples = std::min<size_t>(size_t(skipped), std::size(silence) / 2);
    Mix(std::span(silence, 2 * samples));
    skipped -= double(samples);
  }
}

}  // namespace platform
