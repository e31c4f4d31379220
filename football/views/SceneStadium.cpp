/*
 * Connects a match's stadium data with the objects of the loaded scene: the ball's view shares its
 * controller with the match, and goal colliders and nets are collected from their views.
 */
#include "football/views/SceneStadium.h"

#include "base/Exception.h"
#include "football/ball/AnimateWave.h"
#include "football/ball/PhysicalColliderView.h"
#include "platform/scene/Scenes.h"

namespace football {

void UseObjectsOfScene(StadiumSetupData& stadium, BallControllerView* ball) {
  if (!ball) throw base::Exception("The scene has no ball");
  if (!stadium.ballController) stadium.ballController = std::make_shared<BallController>();
  ball->Init(stadium.ballController);

  // Emptied first, so that a second call doesn't list the same goals twice.
  stadium.goalColliders.clear();
  for (auto* view : platform::Scenes().All<PhysicalColliderView>()) {
    view->Initialize();
    stadium.goalColliders.push_back(view->Collider());
  }
  stadium.netAnimationComponents.clear();
  for (auto* net : platform::Scenes().All<AnimateWave>()) stadium.netAnimationComponents.push_back(net->Animation());
}

}  // namespace football
