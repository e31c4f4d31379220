#pragma once

#include <memory>

#include "football/match/Time.h"
#include "platform/scene/Component.h"

namespace football {

class DravelAnimationController;

// Shows a player of a match in a scene: his figure moves as his body does. The match and its set-up know this much.
class IDravelAnimationControllerView : public platform::Behaviour {
 public:
  bool enableHeadLook = true;

  virtual void AssignDravelAnimationController(std::shared_ptr<DravelAnimationController> controller) = 0;
  // Between the last two ticks, from 0 to 1.
  virtual void ApplyStateToSceneNodes(const AnimationTime& time, float t) = 0;
};

}  // namespace football
