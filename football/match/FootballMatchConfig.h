#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "football/ai/AISwitches.h"
#include "football/diagnostics/FootballMatchTracker.h"
#include "football/match/DiagnosticSystem.h"
#include "football/match/GoalkeeperSaveDecision.h"
#include "football/match/IMatchAI.h"

namespace platform {
class InputState;
}

namespace football {

class AnimationLibrary;
struct AIDifficulty;
struct GoalkeeperHeuristicsHolder;
struct ProxyAiSettings;

// What a match is played with. Settings and difficulties are shared by many matches and outlive them.
struct FootballMatchConfig {
  int32_t randomSeed = 0;
  std::shared_ptr<IMatchAI> ai;  // what thinks for the teams, made for this match; without it nobody does anything
  std::shared_ptr<const AnimationLibrary> animationLibrary;          // the players' clips; without them nobody moves
  const GoalkeeperHeuristicsHolder* goalkeeperHeuristics = nullptr;  // what goalkeepers reach; there is a plain default
  const ProxyAiSettings* proxyAiSettings = nullptr;
  const AIDifficulty* humanTeamAIDifficulty = nullptr;
  const AIDifficulty* aITeamAIDifficulty = nullptr;
  std::shared_ptr<IDecisionProvider> decisionProvider;  // asked once, when the match is set up

  // With which a developer plays team 0 where the settings have a human gamer; without it his player does nothing.
  const platform::InputState* input = nullptr;

  AISwitches switches;  // with which it begins
  std::vector<std::shared_ptr<IGameSystem>> gameSystems;
  std::vector<std::shared_ptr<DiagnosticSystem>> diagnosticSystems;
  std::optional<FootballMatchTrackerConfig> trackingConfig;  // the match has a tracker where there is one
  bool statCollectionMovement = false;
  bool statCollectionSupportPlayers = false;
  bool enableStateLoggingAndReplaying = false;  // keeps the state of every tick: some hundred megabytes a minute
};

}  // namespace football
