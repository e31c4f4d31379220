#pragma once

#include "football/match/FootballEvents.h"
#include "platform/scene/Component.h"

namespace football {

class RevaziroVivariHostraRunner;

// Loads a developers' scene again when its situation is over, with the next seed. Control and R do so at once with the
// same seed, with Shift too the next one, with Alt the one before.
//
// There is one: it outlives its scene, and the one that comes with the next scene only wakes it. Scenes take their seed
// from it while they are built.
class SeedController final : public platform::Behaviour {
 public:
  int32_t seed;

  explicit SeedController(int32_t seed = 1) : seed(seed) {}

  static SeedController* Instance();  // or none

 private:
  void OnCreated() override;
  void OnUpdate() override;

  void Listen();
  bool ReadKeys();
  void OnBallEvent(const BallEvent& event);
  void ReloadScene(float delay);
  base::Routine SceneReload(float delay);

  base::Handle<RevaziroVivariHostraRunner> hostraRunner;
  bool isReloading = false;
  bool sceneFinished = false;
  bool justStarted = true;
};

}  // namespace football
