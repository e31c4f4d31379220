#include "football/ball/BallControllerView.h"

#include "platform/scene/SceneNode.h"

namespace football {

void BallControllerView::ApplyStateToSceneNodes(float t) {
  const auto ball = ballController.lock();
  if (!ball) return;
  const BallFrameState& from = ball->PreviousBallState();
  const BallFrameState& to = ball->CurrentBallState();
  Node().SetPosition(base::Lerp(from.position, to.position, t));
  Node().SetRotation(base::Lerp(from.rotation, to.rotation, t));
}

}  // namespace football
