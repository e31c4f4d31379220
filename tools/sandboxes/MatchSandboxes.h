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

// What slows the engine down, and how fast it is.
void LoadPerformanceSandbox();

}  // namespace football
