#pragma once

namespace football {

class RevaziroVivariHostraRunner;

// Loads a pitch with two goals, 22 players and a camera that follows the ball. It needs a host. The match begins in the
// next frame; until then its runner takes settings.
RevaziroVivariHostraRunner& LoadMatchScene();

}  // namespace football
