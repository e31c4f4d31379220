#pragma once

#include "football/ball/BallControllerView.h"
#include "football/match/StadiumSetupData.h"

namespace football {

// Lets a match play with the goals and nets that stand in the scene, and shows its ball there. Throws where there is
// none to show it.
void UseObjectsOfScene(StadiumSetupData& stadium, BallControllerView* ball);

}  // namespace football
