#pragma once

#include <memory>

#include "football/match/FootballMatch.h"

// Matches that nobody looks at, for tools that play many of them. They need the game's services (platform::Services),
// for the files that the engine ships with.
//
//   const auto match = CreateMatch(CreateDefaultMatchConfig(seed), kickOff);
//   match->Update(90);
namespace football {

// Two teams that think for themselves. Without difficulties both play as well as the AI does against itself.
FootballMatchConfig CreateDefaultMatchConfig(int32_t randomSeed);
FootballMatchConfig CreateDefaultMatchConfig(int32_t randomSeed, const AIDifficulty& homeTeam,
                                             const AIDifficulty& awayTeam);
// The same, and the game steers their scenes towards goals.
FootballMatchConfig CreateRiggingMatchConfig(int32_t randomSeed, const AIDifficulty& homeTeam,
                                             const AIDifficulty& awayTeam);

// Ready to be ticked. The deployment is only asked now.
std::unique_ptr<FootballMatch> CreateMatch(FootballMatchConfig config, PitchDeploymentProvider& deployment,
                                           int32_t playersInTeam = PlayersInTeam);

}  // namespace football
