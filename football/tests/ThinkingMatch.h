#pragma once

#include "football/ai/AIAssets.h"
#include "football/ai/AISystem.h"
#include "football/ai/MatchAI.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballPlayer.h"
#include "football/tests/ShippedLibrary.h"

namespace football {

// The settings that the game ships with, read once for all tests of a program.
inline AIAssets& ShippedAIAssets() {
  static platform::AssetReaders readers;
  static platform::ResourceFolder files(platform::ShippedFolder() / "Resources", readers);
  static AIAssets assets(files);
  return assets;
}

// A match whose two teams think for themselves, at kick-off unless it is given another beginning:
//
//   ThinkingMatch thinking;
//   thinking.match.Update(5);
//   EXPECT_EQ(thinking.Errors(), "");
struct ThinkingMatch {
  explicit ThinkingMatch(FootballMatchConfig config = {}, PitchDeploymentProvider* beginning = nullptr)
      : match(Complete(std::move(config))) {
    DIdidizudDefaultDeploymentProvider kickOff;
    match.Initialize(StadiumSetupData::WithoutScene(), beginning ? *beginning : kickOff);
  }

  static FootballMatchConfig Complete(FootballMatchConfig config) {
    if (!config.ai) config.ai = std::make_shared<MatchAI>();
    if (!config.animationLibrary) config.animationLibrary = ShippedLibrary();
    if (!config.goalkeeperHeuristics) config.goalkeeperHeuristics = &ShippedGoalkeeperHeuristics();
    if (!config.proxyAiSettings) config.proxyAiSettings = &ShippedAIAssets().DefaultProxyAiSettings();
    if (!config.humanTeamAIDifficulty) config.humanTeamAIDifficulty = &ShippedAIAssets().GetAiVsAIDifficulty();
    if (!config.aITeamAIDifficulty) config.aITeamAIDifficulty = &ShippedAIAssets().GetAiVsAIDifficulty();
    return config;
  }

  AISystem& AI() { return *context.aiMaster; }
  Player& AIPlayer(int32_t id) { return *AI().GetPlayer({id}); }
  FootballPlayer& Body(int32_t id) { return static_cast<FootballPlayer&>(*context.footballPlayers[PlayerId{id}]); }

  // Where the AI sees a player, until the next tick of the match. AI().Process() alone lets it think about that.
  void Place(int32_t id, Vector3 position, Vector3 velocity = {}) {
    context.playerMotions.position[size_t(id)] = position;
    context.playerMotions.velocity[size_t(id)] = velocity;
  }

  // What the guards have swallowed, or nothing.
  std::string Errors() const {
    const GuardedErrors& errors = context.guardedErrors;
    return errors.Count() ? std::to_string(errors.Count()) + " errors, the first: " + errors.First() : "";
  }

  FootballMatch match;
  FootballMatchContext& context = match.MatchContext();
};

}  // namespace football
