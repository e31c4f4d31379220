/*
 * Builds sixteen bars from sine waves and a little noise, all calculated in code. The Add
 * functions each hand Track::Add a formula from seconds to loudness, and it sums the results into
 * one ring of samples. PlaySong keeps chords and plucks on one track and bass and drums on
 * another, so that the echo reaches the first alone. It then mixes the two and scales the sum, and
 * main writes that to the file.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <numbers>
#include <utility>
#include <vector>

#include "assets/sounds/Wav.h"

// Writes the game's music as a WAV file. It is a loop: what still sounds at its end goes on at its beginning.
namespace {

constexpr int Frequency = 32000;
constexpr double BeatsPerMinute = 92, BeatsPerBar = 4;
constexpr int Bars = 16;

// Semitones above C. Each chord lasts a bar.
using Chord = std::array<int, 3>;
// The root stands first, since the bass plays chord[0].
constexpr Chord C = {0, 4, 7}, G = {-5, -1, 2}, A = {-3, 0, 4}, F = {-7, -3, 0}, D = {2, 5, 9}, E = {-8, -5, -1};
constexpr std::array<Chord, Bars> Song = {C, G, A, F, C, G, A, F, A, F, C, G, D, A, F, G};

// Twelve semitones double the frequency: 0 gives 261.63 Hz, 12 gives 523.26 and -3 about 220.
double Pitch(double semitones) { return 261.63 * std::exp2(semitones / 12); }
double Wave(double phase) { return std::sin(2 * std::numbers::pi * phase); }

class Track {
 public:
  // 64 beats at 92 a minute last about 41.74 seconds, which makes 1335652 samples.
  Track() : samples(size_t(Bars * BeatsPerBar * 60 / BeatsPerMinute * Frequency)) {}

  // `sound` gets the seconds since its beginning.
  template <class Sound>
  void Add(double beat, double seconds, Sound sound) {
    // Counted from the start of the song, so that rounding down doesn't add up from note to note.
    const auto start = size_t(beat * 60 / BeatsPerMinute * Frequency);
    for (size_t i = 0; i < size_t(seconds * Frequency); ++i) {
      const double t = double(i) / Frequency;
      const double fade = std::min((seconds - t) / 0.02, 1.0);  // an end at once would click
      // The index wraps around: the pad of the last bar outlasts it by 0.8 seconds, and these land
      // on the first bar.
      samples[(start + i) % samples.size()] += float(sound(t) * fade);
    }
  }

  // Each repetition is softer.
  void AddEcho(double beats, float volume) {
    const auto delay = size_t(beats * 60 / BeatsPerMinute * Frequency);
    // The echo reads from a copy, since the loop below changes the samples and would otherwise
    // pick up echoes already added.
    const std::vector<float> dry = samples;
    // The size is added before the subtraction because size_t can't go below zero. Early samples
    // thus get the echo of the loop's end.
    const auto at = [&](size_t i, size_t before) { return dry[(i + dry.size() - before) % dry.size()]; };
    for (size_t i = 0; i < samples.size(); ++i)
      samples[i] += volume * at(i, delay) + volume * volume * at(i, 2 * delay);
  }

  void Normalise(float loudest) {
    // The track must hold some sound, as the peak is a divisor.
    float peak = 0;
    for (const float sample : samples) peak = std::max(peak, std::abs(sample));
    for (float& sample : samples) sample *= loudest / peak;
  }

  std::vector<float> samples;
};

void AddPad(Track& track, double beat, const Chord& chord) {
  const double length = BeatsPerBar * 60 / BeatsPerMinute;
  // Each note sounds twice, 0.12 semitones apart. Around middle C that is about 1.8 Hz, heard as a
  // slow swell.
  for (const int note : chord)
    for (const double detune : {-0.06, 0.06})
      track.Add(beat, length + 0.8, [=](double t) {
        // The last 0.8 seconds fade out while the next bar's pad rises, so chords flow into each
        // other.
        const double envelope = std::min({t / 0.5, 1.0, (length + 0.8 - t) / 0.8});
        const double phase = t * Pitch(note + detune);
        return 0.05 * envelope * (Wave(phase) + 0.4 * Wave(2 * phase) + 0.15 * Wave(3 * phase));
      });
}

void AddPluck(Track& track, double beat, int note) {
  track.Add(beat, 1.2, [=](double t) {
    const double phase = t * Pitch(note + 12);
    // The overtone dies away faster than the note itself, so the pluck starts bright and turns
    // mellow.
    return 0.14 * std::min(t / 0.004, 1.0) * std::exp(-4 * t) *
           (Wave(phase) + 0.5 * std::exp(-6 * t) * Wave(2 * phase));
  });
}

void AddBass(Track& track, double beat, int note) {
  track.Add(beat, 0.9, [=](double t) {
    const double phase = t * Pitch(note - 24);
    return 0.3 * std::min(t / 0.01, 1.0) * std::exp(-3 * t) * (Wave(phase) + 0.3 * Wave(2 * phase));
  });
}

void AddKick(Track& track, double beat) {
  // The pitch is the slope of the phase, 48 + 89.6 * exp(-28 * t): it falls from about 138 Hz to
  // 48.
  track.Add(beat, 0.35,
            [](double t) { return 0.5 * std::exp(-11 * t) * Wave(48 * t + 3.2 * (1 - std::exp(-28 * t))); });
}

void AddHat(Track& track, double beat, double volume) {
  uint32_t noise = 1;
  double before = 0;
  // The noise state lives in the closure, so this relies on Add calling it once per sample, in
  // order. Each hat starts from the same seed and sounds alike.
  track.Add(beat, 0.08, [=](double t) mutable {
    noise = noise * 1664525 + 1013904223;
    const double now = double(noise) / 4294967296.0 - 0.5;
    // Taking the difference from the sample before weakens the low frequencies and leaves a hiss.
    return volume * std::exp(-60 * t) * (now - std::exchange(before, now));
  });
}

Track PlaySong() {
  Track melody, rhythm;
  constexpr int Order[] = {0, 1, 2, 1, 0, 2, 1, 2};  // of the chord's notes, in eighths
  for (int bar = 0; bar < Bars; ++bar) {
    const Chord& chord = Song[size_t(bar)];
    const double beat = bar * BeatsPerBar;
    const bool isFull = bar >= 4;
    AddPad(melody, beat, chord);
    // In every second bar the last three eighths go up an octave.
    for (int i = 0; i < 8; ++i)
      AddPluck(melody, beat + i / 2.0, chord[size_t(Order[i])] + (i >= 5 && bar % 2 == 1 ? 12 : 0));
    for (const double at : {0.0, 1.5, 2.0, 3.5}) AddBass(rhythm, beat + at, chord[0]);
    for (const double at : {0.0, 2.0}) AddKick(rhythm, beat + at);
    for (int i = 0; isFull && i < 8; ++i) AddHat(rhythm, beat + i / 2.0, i % 2 == 1 ? 0.22 : 0.1);
  }
  melody.AddEcho(0.75, 0.35f);
  for (size_t i = 0; i < melody.samples.size(); ++i) melody.samples[i] += rhythm.samples[i];
  // This comes after mixing, because overlapping sounds can add up to more than 1, and WriteWav
  // doesn't clamp.
  melody.Normalise(0.8f);
  return melody;
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 2) return std::fputs("generate_sounds FILE.wav\n", stderr), 2;
  try {
    WriteWav(arguments[1], PlaySong().samples, Frequency);
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "Can't write %s\n", error.what());
    return 1;
  }
}
