#pragma once

#include <memory>

#include "base/Handle.h"
#include "platform/audio/AudioSource.h"

namespace match {

struct HighlightActionAdded;

// What is heard of a match: the stadium all the time, kicks, and what the stands say to a goal. It is silent where the
// user wants no sound. Whoever owns the match starts it, after MatchEvents were made anew for it.
class SoundManager final : public platform::Behaviour {
 public:
  using Clip = std::shared_ptr<const platform::AudioClip>;

  base::Handle<platform::AudioSource> bgAudioSource;
  base::Handle<platform::AudioSource> effectsAudioSource;
  Clip ballKick;
  Clip chant;      // the home fans'
  Clip negation1;  // they groan
  Clip negation2;

  void LoadClips();  // those that the game ships with
  void InitializeAll();
  void OnExitFromMatch();

  void OnHighlightActionAdded(const HighlightActionAdded& event);
  void OnBallKicked();  // a pass
  void OnBallShot();
  void OnGoalScored(bool isHome);
  const Clip& GetNegation() const;  // either

 private:
  void OnDestroyed() override;

  bool listens = false;
};

}  // namespace match
