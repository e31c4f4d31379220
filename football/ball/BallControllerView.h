#pragma once

#include <memory>

#include "football/ball/BallController.h"
#include "platform/scene/Component.h"

namespace football {

// Shows the ball of a match in a scene: its node follows the ball.
class BallControllerView final : public platform::Component {
 public:
  void Init(std::weak_ptr<BallController> value) { ballController = std::move(value); }
  std::shared_ptr<BallController> Controller() const { return ballController.lock(); }

  // Between the last two ticks, from 0 to 1. Nothing once the match is gone.
  void ApplyStateToSceneNodes(float t);

 private:
  std::weak_ptr<BallController> ballController;
};

}  // namespace football
