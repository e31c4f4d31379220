#pragma once

namespace football {

// A goalkeeper who dives as he is told, or saves shots.
void LoadGoalkeeperSandbox();

// A ball that is launched with any velocity, spin and physics.
void LoadBallSandbox();

// A ball that repeats a kick's flight.
void LoadRecordedKickSandbox();

// Shots as the AI solves them.
void LoadShootingSandbox();

// Two boxes that collide.
void LoadBoxSandbox();

}  // namespace football
