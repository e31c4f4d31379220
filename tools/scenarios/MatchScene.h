#pragma once

#include "match/stadium/StadiumScene.h"

namespace football {

class RevaziroVivariHostraRunner;

// Loads a stadium with 22 players and a camera that follows the ball. It needs a host. The match begins in the
// next frame; until then its runner takes settings.
RevaziroVivariHostraRunner& LoadMatchScene(const match::StadiumLook& look = {});

}  // namespace football
