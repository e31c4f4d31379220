/*
 * Steers one voice that it shares with the mixer, and starts further ones for one-shots. The mixer
 * may read a voice on the device's thread at any moment, so changes to it are made under the
 * mixer's mutex. That mutex can't be locked twice by one thread: methods that lock it must not be
 * called while it is held. Play puts the voice into the mixer's list; Stop only marks it, and the
 * next Mix takes it out.
 */
#include "platform/audio/AudioSource.h"

#include <algorithm>

#include "base/Rounding.h"
#include "platform/render/Camera.h"
#include "platform/scene/SceneNode.h"

namespace platform {

namespace {

int64_t ToSamples(double seconds) { return base::ToNearestAway<int64_t>(seconds * AudioMixer::Frequency); }

}  // namespace

AudioSource::AudioSource() : voice(std::make_shared<AudioVoice>()) {}

// Needs no lock, as the mixer only reads which clip it is.
std::shared_ptr<const AudioClip> AudioSource::Clip() const { return voice->clip; }

void AudioSource::SetClip(std::shared_ptr<const AudioClip> clip) {
  // Setting the same clip again lets it play on.
  if (clip == voice->clip) return;
  // Before the lock, as Stop takes it too. It also sets the position to 0, which might otherwise
  // lie beyond the end of a shorter clip.
  Stop();
  const std::lock_guard lock(Audio().mutex);
  voice->clip = std::move(clip);
}

float AudioSource::Volume() const {
  const std::lock_guard lock(Audio().mutex);
  return voice->volume;
}

void AudioSource::SetVolume(float value) {
  const std::lock_guard lock(Audio().mutex);
  voice->volume = std::clamp(value, 0.0f, 1.0f);
}

void AudioSource::SetLooping(bool value) {
  const std::lock_guard lock(Audio().mutex);
  voice->isLooping = value;
}

int AudioSource::Position() const {
  const std::lock_guard lock(Audio().mutex);
  return int(voice->position);
}

void AudioSource::SetPosition(int sample) {
  const std::lock_guard lock(Audio().mutex);
  // In a clip of 1000 samples, 5000 becomes 999. Without a clip only 0 is left.
  const int last = voice->clip ? std::max(voice->clip->SampleCount() - 1, 0) : 0;
  voice->position = std::clamp(sample, 0, last);
}

float AudioSource::PositionSeconds() const {
  return voice->clip ? float(Position()) / float(voice->clip->frequency) : 0;
}

// Goes on from the position that is set and doesn't rewind, not even when it is playing already.
// It forgets a scheduled end, so SetScheduledEnd has to come after it.
void AudioSource::Play(float delaySeconds) {
  AudioMixer& mixer = Audio();
  const std::lock_guard lock(mixer.mutex);
  if (!IsActive() || !voice->clip || voice->clip->values.empty()) return;
  voice->nearness = Nearness();
  voice->start = mixer.now + ToSamples(delaySeconds);
  voice->end = -1;
  voice->isPlaying = true;
  mixer.Add(voice);
}

void AudioSource::Stop() {
  const std::lock_guard lock(Audio().mutex);
  voice->isPlaying = false;
  voice->position = 0;
}

bool AudioSource::IsPlaying() const {
  const std::lock_guard lock(Audio().mutex);
  return voice->isPlaying;
}

void AudioSource::SetScheduledEnd(double time) {
  const std::lock_guard lock(Audio().mutex);
  voice->end = ToSamples(time);
}

// Each call makes a voice of its own, so several can overlap. Its start of 0 is never ahead of the
// clock, and it is heard from the next Mix on.
void AudioSource::PlayOneShot(std::shared_ptr<const AudioClip> clip, float volume) {
  AudioMixer& mixer = Audio();
  const std::lock_guard lock(mixer.mutex);
  if (!IsActive() || !clip || clip->values.empty()) return;
  // The mixer alone keeps these voices alive. Once it has dropped one, the weak pointer here has
  // expired and can go.
  std::erase_if(oneShots, [](const auto& shot) { return shot.expired(); });
  const auto shot = std::make_shared<AudioVoice>(
      AudioVoice{.clip = std::move(clip), .volume = volume, .nearness = Nearness(), .isPlaying = true});
  oneShots.push_back(shot);
  mixer.Add(shot);
}

// Takes no lock, so it may be called with or without it. With a minimum of 1 metre, a distance of
// 4 gives 1/4; a spatialBlend of 0.5 makes that 1 + (0.25 - 1) * 0.5 = 0.625. Beyond the maximum
// it stays at the value reached there and doesn't fall to 0.
float AudioSource::Nearness() const {
  const Camera* listener = spatialBlend > 0 ? Camera::Main() : nullptr;
  if (!listener) return 1;
  const float distance = (Node().Position() - listener->Node().Position()).Length();
  // Keeps the division below from 0 / 0 when both the minimum and the distance are 0.
  const float nearest = std::max(minDistance, 0.01f);
  const float byDistance = nearest / std::clamp(distance, nearest, std::max(maxDistance, nearest));
  return 1 + (byDistance - 1) * std::min(spatialBlend, 1.0f);
}

// Only the source's own voice follows the distance; one-shots keep the nearness that they started
// with.
void AudioSource::OnLateUpdate() {
  const float nearness = Nearness();
  const std::lock_guard lock(Audio().mutex);
  voice->nearness = nearness;
}

void AudioSource::OnDisabled() {
  // Takes the lock itself, so it has to come before the one below.
  Stop();
  const std::lock_guard lock(Audio().mutex);
  for (const auto& shot : oneShots)
    if (const auto playing = shot.lock()) playing->isPlaying = false;
}

}  // namespace platform
