/*
 * Makes match configurations and turns them into initialized matches without a scene. The
 * overloads build on each other: one difficulty for both teams leads to the general form, and the
 * rigged form changes a finished default.
 */
#include "tools/scenarios/MatchSetup.h"

#include "football/ai/AIAssets.h"
#include "football/ai/MatchAI.h"
#include "football/animation/AnimationEngineResources.h"

namespace football {

FootballMatchConfig CreateDefaultMatchConfig(int32_t randomSeed) {
  const AIDifficulty& difficulty = AIAssets::I().GetAiVsAIDifficulty();
  return CreateDefaultMatchConfig(randomSeed, difficulty, difficulty);
}

// The config keeps the addresses of both difficulties, so they must outlive it and the match made
// from it; don't pass temporaries. Each call makes its own MatchAI, but copies of one config share
// it.
FootballMatchConfig CreateDefaultMatchConfig(int32_t randomSeed, const AIDifficulty& homeTeam,
                                             const AIDifficulty& awayTeam) {
  FootballMatchConfig config = {.randomSeed = randomSeed,
                                .ai = std::make_shared<MatchAI>(),
                                .proxyAiSettings = &AIAssets::I().DefaultProxyAiSettings(),
                                .humanTeamAIDifficulty = &homeTeam,
                                .aITeamAIDifficulty = &awayTeam,
                                .trackingConfig = FootballMatchTrackerConfig()};
  AnimationEngineResources::I().Equip(config);
  return config;
}

FootballMatchConfig CreateRiggingMatchConfig(int32_t randomSeed, const AIDifficulty& homeTeam,
                                             const AIDifficulty& awayTeam) {
  FootballMatchConfig config = CreateDefaultMatchConfig(randomSeed, homeTeam, awayTeam);
  // Replaced after the default is complete, so seed, difficulties and animation resources stay the
  // same.
  config.proxyAiSettings = &AIAssets::I().RiggingProxyAiSettings();
  return config;
}

std::unique_ptr<FootballMatch> CreateMatch(FootballMatchConfig config, PitchDeploymentProvider& deployment,
                                           int32_t playersInTeam) {
  auto match = std::make_unique<FootballMatch>(std::move(config));
  match->Initialize(StadiumSetupData::WithoutScene({}, playersInTeam), deployment);
  return match;
}

}  // namespace football
