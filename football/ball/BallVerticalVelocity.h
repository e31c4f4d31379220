#pragma once

namespace football {

// The vertical speed with which a ball has to start at one height to be at another after a time, preferably coming
// down. From a table over a grid, which the build works out with the ball as it is. Throws outside the grid.
//
//   GetInitialVerticalVelocity(BallRadius, BallRadius, 1.5f);
//
// The arrival lies between 0.1 and 3.5 m, the start between 0.11 and 2.5 m, the time between 0.2 and 7 s.
float GetInitialVerticalVelocity(float finalHeight, float initialHeight, float time);

}  // namespace football
