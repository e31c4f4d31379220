#pragma once

#include "match/stadium/StadiumScene.h"

namespace football {

class RevaziroVivariHostraRunner;

// Loads a stadium with 22 players and a camera that follows the ball. It needs a host. The match begins in the
// next frame; until then its runner takes settings.
RevaziroVivariHostraRunner& LoadMatchScene(const match::StadiumLook& look = {});

// The same within a scene that is being built. Its "Camera" follows the ball until somebody else takes care of it.
RevaziroVivariHostraRunner& BuildMatchScene(const match::StadiumLook& look = {});
void StopFollowingTheBall(platform::SceneNode& camera);

}  // namespace football
