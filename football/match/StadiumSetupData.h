#pragma once

#include <array>
#include <memory>
#include <vector>

#include "football/animation/DravelFootballerAnimationController.h"
#include "football/animation/DravelGoalkeeperAnimationController.h"
#include "football/ball/BallController.h"
#include "football/match/PlayerId.h"

namespace football {

// All that moves in a match: the bodies of its players, by number, the ball, the nets, and the goals that stop the
// ball. A scene that shows them shares them.
struct StadiumSetupData {
  PitchDescription pitchDescription;
  std::shared_ptr<football::BallController> ballController;
  std::array<std::shared_ptr<DravelGoalkeeperAnimationController>, 2> goalkeepers;  // one a team, or none
  PerPlayer<std::shared_ptr<DravelFootballerAnimationController>> footballers;      // none at goalkeepers' numbers
  std::vector<std::shared_ptr<AnimationEngine::Animated>> netAnimationComponents;
  std::vector<std::shared_ptr<PhysicalCollider>> goalColliders;

  // For matches that nobody looks at: with both goals and so many players a team, the goalkeeper among them.
  static StadiumSetupData WithoutScene(const PitchDescription& pitch = {}, int32_t playersInTeam = PlayersInTeam);

  DravelAnimationController* AnimationController(PlayerId player) const;  // none where nobody plays

  // Hands everything over to a match. Throws where something that a match needs is missing.
  void Apply(FootballMatchContext& match, FEStateCollector& collector);
  // The match is over: the ball runs into nothing any more, and nobody reports anything. Goals and nets may already
  // belong to the next one when this is called again.
  void Dispose();
  // The match is gone: what a scene still shows must not ask it.
  void Release();

 private:
  bool isDisposed = false;
};

}  // namespace football
