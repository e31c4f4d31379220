#pragma once

namespace football {

// Where the camera flies, as in all but one of them, H hides the stands.

// Matches of two AI teams, one after the other, from seeds that grow.
void LoadMatchSandbox();

// The beginnings of the game's highlights, played by two AI teams.
void LoadScenarioSandbox();

// What users of the game see of a match, attacking and defending.
void LoadCameraSandbox();

// From how far players tackle, and how often.
void LoadTacklingSandbox();

// Matches that are led to a goal that was chosen: after ten seconds player 6 looks for player 10, who scores.
void LoadSteeredSandbox();

// What slows the engine down, and how fast it is.
void LoadPerformanceSandbox();

}  // namespace football
