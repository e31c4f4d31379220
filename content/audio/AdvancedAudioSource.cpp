#include "content/audio/AdvancedAudioSource.h"

#include "content/audio/AudioMath.h"
#include "core/helpers/NumberExtensions.h"
#include "platform/frame/FrameTime.h"
#include "platform/scene/SceneNode.h"

namespace content {
namespace {

constexpr float AtOnce = 5000;  // decibels in a second

// How far a fade has come; before its start it has not moved.
float Fraction(float sinceStart, float time) {
  return core::Approximately(time, 0.0f) ? 1 : std::clamp(sinceStart / time, 0.0f, 1.0f);
}

float MoveTowards(float from, float to, float step) { return from + std::clamp(to - from, -step, step); }

}  // namespace

AdvancedAudioSource& AdvancedAudioSource::Create(platform::SceneNode& sceneNode, float volume, float fadeInTime,
                                                 float fadeOutTime) {
  auto& source = sceneNode.AddComponent<AdvancedAudioSource>();
  source.SetVolume(volume);
  source.fadeInTime = fadeInTime;
  source.fadeOutTime = fadeOutTime;
  return source;
}

void AdvancedAudioSource::OnCreated() {
  baseAudioSource = Node().GetComponent<platform::AudioSource>();
  if (!baseAudioSource) baseAudioSource = &Node().AddComponent<platform::AudioSource>();
  baseAudioSource->Stop();
}

void AdvancedAudioSource::SetVolume(float value) {
  volume = value;
  SetTotalVolume();
}

void AdvancedAudioSource::SetDistanceVolume(float value) {
  distanceVolume = value;
  SetTotalVolume();
}

void AdvancedAudioSource::SetTotalVolume() {
  targetVolumeMaximumDeltaPerSecond = AtOnce;
  targetVolume = TotalVolume();
  if (currentFadeState == FadeState::None) baseAudioSource->SetVolume(TotalVolume());
}

void AdvancedAudioSource::Play(float delay) {
  const bool isFadingOut = currentFadeState == FadeState::FadeOut;
  if (IsPlaying() && !isFadingOut) return;

  if (!isFadingOut) baseAudioSource->SetVolume(0);
  fadeStartVolume = baseAudioSource->Volume();
  currentFadeState = FadeState::FadeIn;
  fadeStartTime = platform::Time().Now() + delay;
  if (IsPlaying()) return;

  baseAudioSource->Play(std::max(delay, 0.0f));
  if (delay <= 0) OnUpdate();  // full volume in this very frame, where nothing has to fade
}

void AdvancedAudioSource::Stop() {
  if (!IsPlaying() || currentFadeState == FadeState::FadeOut) return;
  currentFadeState = FadeState::FadeOut;
  fadeStartTime = platform::Time().Now();
  fadeStartVolume = baseAudioSource->Volume();
}

void AdvancedAudioSource::Fade(float volumeDeltaInDecibels, float time) {
  const float decibels = AudioMath::GetDecibelsFromPercentage(TotalVolume()) + volumeDeltaInDecibels;
  targetVolume = AudioMath::GetPercentageFromDecibels(decibels);
  targetVolumeMaximumDeltaPerSecond = time > 0 ? std::abs(volumeDeltaInDecibels) / time : AtOnce;
}

void AdvancedAudioSource::OnUpdate() {
  const auto sinceStart = float(platform::Time().Now() - fadeStartTime);
  switch (currentFadeState) {
    case FadeState::FadeOut: return StepFadeOut(sinceStart);
    case FadeState::FadeIn: return StepFadeIn(sinceStart);
    case FadeState::None: return StepToTarget();
  }
}

void AdvancedAudioSource::StepFadeOut(float sinceStart) {
  baseAudioSource->SetVolume(std::lerp(fadeStartVolume, 0.0f, Fraction(sinceStart, fadeOutTime)));
  if (sinceStart < fadeOutTime) return;
  currentFadeState = FadeState::None;
  StopPlayingImmediately();
}

void AdvancedAudioSource::StepFadeIn(float sinceStart) {
  if (sinceStart < 0) return;
  baseAudioSource->SetVolume(std::lerp(fadeStartVolume, TotalVolume(), Fraction(sinceStart, fadeInTime)));
  if (sinceStart >= fadeInTime) currentFadeState = FadeState::None;
}

void AdvancedAudioSource::StepToTarget() {
  const float decibels = MoveTowards(AudioMath::GetDecibelsFromPercentage(TotalVolume()),
                                     AudioMath::GetDecibelsFromPercentage(targetVolume),
                                     targetVolumeMaximumDeltaPerSecond * platform::Time().Delta());
  volume = AudioMath::GetPercentageFromDecibels(decibels);
  baseAudioSource->SetVolume(volume);
}

void AdvancedAudioSource::StopPlayingImmediately() {
  baseAudioSource->Stop();
  ClipEnded.Dispatch(*this);
}

void AdvancedAudioSource::Reset() {
  fadeInTime = fadeOutTime = 0;
  volume = distanceVolume = 0;
  fadeStartTime = 0;
  fadeStartVolume = targetVolume = 0;
  currentFadeState = FadeState::None;
}

}  // namespace content
