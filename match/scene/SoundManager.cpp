#include "match/scene/SoundManager.h"

#include "core/helpers/RandomUtil.h"
#include "match/data/MatchEvents.h"
#include "model/audio/AudioManager.h"
#include "platform/Services.h"
#include "platform/storage/Assets.h"

namespace match {

void SoundManager::LoadClips() {
  const auto clip = [](const char* name) {
    return platform::Resources().Load<platform::AudioClip>(std::string("Sounds/Match/") + name);
  };
  ballKick = clip("kick");
  chant = clip("chant");
  negation1 = clip("negation1");
  negation2 = clip("negation2");
  if (!bgAudioSource) return;
  bgAudioSource->SetClip(clip("stadium"));
  bgAudioSource->SetLooping(true);
}

void SoundManager::InitializeAll() {
  if (!std::exchange(listens, true))
    MatchEvents::I().OnHighlightActionAdded += {this, &SoundManager::OnHighlightActionAdded};
  for (const auto& source : {bgAudioSource, effectsAudioSource})
    if (source) source->SetVolume(model::AudioManager::SoundOn() ? 1 : 0);
  if (bgAudioSource) bgAudioSource->Play();
}

void SoundManager::OnExitFromMatch() {
  if (bgAudioSource) bgAudioSource->Stop();
}

void SoundManager::OnDestroyed() {
  if (listens) MatchEvents::I().OnHighlightActionAdded -= {this, &SoundManager::OnHighlightActionAdded};
}

void SoundManager::OnHighlightActionAdded(const HighlightActionAdded& event) {
  switch (event.highlightAction.highlightActionType) {
    case HighlightActionType::Shot: return OnBallShot();
    case HighlightActionType::PassStarted: return OnBallKicked();
    case HighlightActionType::Goal: return OnGoalScored(event.highlightAction.isHomeTeamAction);
    default: return;
  }
}

void SoundManager::OnBallKicked() {
  if (effectsAudioSource) effectsAudioSource->PlayOneShot(ballKick, 0.5f);
}

void SoundManager::OnBallShot() {
  if (effectsAudioSource) effectsAudioSource->PlayOneShot(ballKick, 1);
}

void SoundManager::OnGoalScored(bool isHome) {
  if (effectsAudioSource) effectsAudioSource->PlayOneShot(isHome ? chant : GetNegation(), 0.7f);
}

const SoundManager::Clip& SoundManager::GetNegation() const {
  return core::RandomUtil::GetRandomBool() ? negation1 : negation2;
}

}  // namespace match
