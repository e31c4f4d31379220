// Writes what is heard in a stadium into a folder: the crowd as it murmurs, sings after a goal and groans, and a kick.

#include <cmath>
#include <cstdio>
#include <functional>
#include <numbers>
#include <random>

#include "assets/sounds/Wav.h"

namespace {

constexpr int Frequency = 32000;
using Samples = std::vector<float>;

// The phase is counted in turns, not radians: 0.25 gives 1.
double Wave(double phase) { return std::sin(2 * std::numbers::pi * phase); }

// Lets only what lies around a pitch pass, as a mouth does that forms a vowel.
class Formant {
 public:
  // A resonator with two poles. The radius stays below 1 for a positive width, so that ringing
  // dies away, and the sooner the wider it is: a width of 130 gives about 0.987.
  Formant(double pitch, double width) {
    const double radius = std::exp(-std::numbers::pi * width / Frequency);
    first = 2 * radius * std::cos(2 * std::numbers::pi * pitch / Frequency);
    second = -radius * radius;
    gain = 1 - radius;
  }
  // Each output depends on the two before it, so a formant belongs to one voice and must get its
  // samples in order, one call for each.
  double operator()(double in) {
    const double out = gain * in + first * before + second * earlier;
    earlier = before;
    before = out;
    return out;
  }

 private:
  double first, second, gain, before = 0, earlier = 0;
};

// Many people who sing, each a little beside the tune and never quite together. `tune` gives the pitch at a time, or 0
// for silence; `loud` how loud they are.
Samples Choir(double seconds, int people, const std::function<double(double)>& tune,
              const std::function<double(double)>& loud, std::mt19937& random) {
  std::uniform_real_distribution<double> chance(-1, 1);
  Samples samples(size_t(seconds * Frequency));
  for (int i = 0; i < people; ++i) {
    // Up to 0.06 seconds early or late, up to 3 percent off the pitch, and between 0.2 and 1 in
    // volume. Every third one sings an octave higher.
    const double delay = 0.06 * chance(random), detuned = 1 + 0.03 * chance(random),
                 volume = 0.6 + 0.4 * chance(random);
    const double octave = i % 3 == 0 ? 2 : 1, waver = 4 + chance(random);
    double phase = chance(random);
    Formant open(560 + 60 * chance(random), 130), bright(980 + 120 * chance(random), 190);
    for (size_t at = 0; at < samples.size(); ++at) {
      // Somebody who is early would otherwise ask for the tune before its beginning, and tunes
      // turn the time into an index.
      const double t = double(at) / Frequency, pitch = tune(std::max(t + delay, 0.0));
      // The phase is summed up step by step instead of being computed from the time, so it doesn't
      // jump where the pitch changes.
      phase += pitch * octave * detuned * (1 + 0.008 * Wave(waver * t)) / Frequency;
      phase -= std::floor(phase);
      // A sawtooth from -1 to 1 has many overtones for the formants to choose from. In silence
      // they are fed 0 and ring out instead of breaking off.
      const double voice = pitch > 0 ? phase * 2 - 1 : 0;
      samples[at] += float((open(voice) + 0.5 * bright(voice)) * volume * loud(t));
    }
  }
  return samples;
}

// What many voices become that nobody can make out.
void AddMurmur(Samples& samples, double volume, const std::function<double(double)>& loud, std::mt19937& random) {
  std::uniform_real_distribution<double> chance(-1, 1);
  Formant low(320, 260), middle(640, 420), high(1300, 900);
  for (size_t i = 0; i < samples.size(); ++i) {
    const double noise = chance(random);
    samples[i] += float(volume * loud(double(i) / Frequency) * (low(noise) * 1.3 + middle(noise) + high(noise) * 0.5));
  }
}

// The end of a loop goes over into its beginning.
void CloseLoop(Samples& samples, double seconds) {
  const auto length = size_t(seconds * Frequency), start = samples.size() - length;
  for (size_t i = 0; i < length; ++i) {
    const double share = double(i) / double(length);
    // The squares of both weights add up to 1, which keeps unrelated sounds equally loud
    // throughout. The first sample becomes the one at start, which is just what followed the last
    // sample that is kept, so the seam isn't heard.
    samples[i] = float(samples[i] * std::sqrt(share) + samples[start + i] * std::sqrt(1 - share));
  }
  samples.resize(start);
}

void Level(Samples& samples, float loudest) {
  float peak = 0;
  for (const float sample : samples) peak = std::max(peak, std::abs(sample));
  // At least one sample must differ from 0, as the peak is the divisor.
  for (float& sample : samples) sample *= loudest / peak;
}

// Rises evenly during rise, stays at 1 and falls to 0 over the last 45 percent: with a length of
// 2.4 the fall begins at 1.32.
double Swell(double t, double rise, double length) {
  return std::min(t / rise, 1.0) * std::min(std::max(length - t, 0.0) / (length * 0.45), 1.0);
}

Samples Stadium(std::mt19937& random) {
  constexpr double Seconds = 14;
  Samples samples(size_t(Seconds * Frequency));
  AddMurmur(
      samples, 1, [](double t) { return 1 + 0.16 * Wave(t / 3.7) + 0.1 * Wave(t / 1.9 + 0.3); }, random);
  constexpr double Notes[] = {196, 196, 220, 196, 165, 0, 196, 220, 247, 220, 196, 0};
  // Twelve notes of half a second make 6 seconds. CloseLoop leaves 12 of the 14 seconds, two full
  // rounds, so the tune fits at the seam too. Another length or tempo has to keep that.
  const Samples song = Choir(
      Seconds, 14, [&](double t) { return Notes[size_t(t / 0.5) % std::size(Notes)]; },
      [](double t) { return 0.5 + 0.4 * Wave(t / 13); }, random);
  for (size_t i = 0; i < samples.size(); ++i) samples[i] += 0.05f * song[i];
  CloseLoop(samples, 2);
  Level(samples, 0.45f);
  return samples;
}

Samples Chant(std::mt19937& random) {
  constexpr double Seconds = 6.5;
  constexpr double Notes[] = {262, 262, 330, 392, 392, 330, 349, 294, 262, 262, 330, 262, 262};
  Samples samples = Choir(
      Seconds, 34,
      [&](double t) { return t < 1.1 ? 300 + 90 * t : Notes[size_t((t - 1.1) / 0.42) % std::size(Notes)]; },
      [](double t) { return Swell(t, 0.12, Seconds); }, random);
  // The choir's peak depends on how the voices happen to meet. Bringing it to 1 first gives the
  // murmur a fixed share; the second Level then sets the final peak for both.
  Level(samples, 1);
  AddMurmur(
      samples, 3.2, [](double t) { return Swell(t, 0.1, Seconds) * (t < 2 ? 1.3 : 0.8); }, random);
  Level(samples, 0.9f);
  return samples;
}

Samples Groan(double from, double to, std::mt19937& random) {
  constexpr double Seconds = 2.4;
  Samples samples = Choir(
      Seconds, 26, [=](double t) { return from + (to - from) * std::min(t / 1.5, 1.0); },
      [](double t) { return Swell(t, 0.15, Seconds); }, random);
  Level(samples, 1);
  AddMurmur(
      samples, 1.5, [](double t) { return Swell(t, 0.2, Seconds); }, random);
  Level(samples, 0.8f);
  return samples;
}

Samples Kick(std::mt19937& random) {
  std::uniform_real_distribution<double> chance(-1, 1);
  Samples samples(size_t(0.22 * Frequency));
  Formant leather(1100, 700);
  double phase = 0;
  for (size_t i = 0; i < samples.size(); ++i) {
    const double t = double(i) / Frequency;
    // The thump drops quickly from 225 towards 75 turns a second. The noise of the leather fades
    // faster still, so it is heard only at the impact.
    phase += (75 + 150 * std::exp(-t * 60)) / Frequency;
    samples[i] = float(Wave(phase) * std::exp(-t * 26) + 2.2 * leather(chance(random)) * std::exp(-t * 90));
  }
  Level(samples, 0.95f);
  return samples;
}

}  // namespace

int main(int count, char** arguments) try {
  if (count != 2) return std::fputs("generate_match_sounds FOLDER\n", stderr), 2;
  // The fixed seed gives the same files on each run. All sounds draw from this one generator, so a
  // change to one of them, or to their order, alters those that come after it.
  std::mt19937 random(11);
  const std::string folder = std::string(arguments[1]) + "/";
  WriteWav(folder + "stadium.wav", Stadium(random), Frequency);
  WriteWav(folder + "kick.wav", Kick(random), Frequency);
  WriteWav(folder + "chant.wav", Chant(random), Frequency);
  WriteWav(folder + "negation1.wav", Groan(300, 190, random), Frequency);
  WriteWav(folder + "negation2.wav", Groan(250, 165, random), Frequency);
} catch (const std::exception& error) {
  std::fprintf(stderr, "Can't write %s\n", error.what());
  return 1;
}
