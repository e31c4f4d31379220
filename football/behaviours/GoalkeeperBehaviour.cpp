#include "football/behaviours/GoalkeeperBehaviour.h"

namespace football {

void GoalkeeperBehaviour::HandleGoalkeeping(PlayerCommandQueue& queue) {
  TryGoalkeeperSave(queue);
  TryGoalkeeperCollect(queue);
  TryGoalkeeperPositioning(queue);
}

void GoalkeeperBehaviour::TryGoalkeeperSave(PlayerCommandQueue&) {}

void GoalkeeperBehaviour::TryGoalkeeperCollect(PlayerCommandQueue&) {}

void GoalkeeperBehaviour::TryGoalkeeperPositioning(PlayerCommandQueue&) {}

bool GoalkeeperBehaviour::IsBallHeadingForMyGoal() const { return false; }

}  // namespace football
