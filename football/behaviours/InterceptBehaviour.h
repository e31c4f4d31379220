#pragma once

#include "football/behaviours/BasePlayerBehaviour.h"

namespace football {

class PassData;
class ShootData;

// Steps into the opponents' passes and takes loose balls.
class InterceptBehaviour final : public BasePlayerBehaviour {
 public:
  using BasePlayerBehaviour::BasePlayerBehaviour;

  void HandleIntercept(PlayerCommandQueue& queue);
  // Whether there is a ball to take, and the kick that it comes from; a loose ball comes from none.
  std::pair<bool, std::shared_ptr<IKickData>> TryGetInterceptionTarget();

 private:
  // No answer means that it is a ball like any other.
  std::optional<bool> ShouldTrap(const IKickData* kick) const;
  std::optional<bool> ShouldTrapPass(const PassData& pass) const;
  std::optional<bool> ShouldTrapShoot(const ShootData& shot) const;
  bool ShouldTakeLooseBall() const;
};

}  // namespace football
