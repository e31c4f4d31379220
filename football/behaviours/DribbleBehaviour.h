#pragma once

#include "football/behaviours/BasePlayerBehaviour.h"

namespace football {

// Runs with the ball.
class DribbleBehaviour final : public BasePlayerBehaviour {
 public:
  using BasePlayerBehaviour::BasePlayerBehaviour;

  void HandleDribble(PlayerCommandQueue& queue);
  void AddDribbleCommand(PlayerCommandQueue& queue, const InputVelocity& input);

  // Before that time he doesn't look for another touch.
  float NextDribbleResolveTime() const { return resolverState.nextDribbleResolveTime; }
  void SetNextDribbleResolveTime(float value) { resolverState.nextDribbleResolveTime = value; }

  // None where no dribble fits the movement.
  static std::shared_ptr<DribbleOption> CreateDribbleOptionFromMovement(Player& player,
                                                                        const PlayerCommand& movementCommand,
                                                                        bool allowForceInterrupt);
};

}  // namespace football
