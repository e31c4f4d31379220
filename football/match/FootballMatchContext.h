#pragma once

#include "football/animation/AnimationTypes.h"
#include "football/match/GuardedErrors.h"
#include "football/match/MatchMemory.h"
#include "football/match/PitchDescription.h"
#include "football/match/PlayerMotions.h"
#include "football/match/Possession.h"
#include "football/match/RandomGenerator.h"
#include "football/match/Time.h"

namespace football {

class ActionRiggingContext;
class AISystem;
class AnimationEngine;
class AnimationLibrary;
class BallAuthority;
class BallController;
class BaseFootballPlayer;
class DebugService;
class DecisionSystem;
class FootballerAnimationCommandGenerator;
class FootballMatch;
class FootballMatchEventHub;
class FootballMatchTracker;
class FootballPlayer;
class GoalkeeperAnimationCommandGenerator;
class MatchPassContext;
class PlayerCollisionSystem;
class StatsTrackingEventHub;
struct FootballMatchConfig;
struct FootballMatchDebugInfo;
struct GoalkeeperSaveDecision;
struct PitchDeploymentData;
struct ProxyAiSettings;
struct StadiumSetupData;

// How the systems of a match reach each other. The match owns them all and fills this in while it is set up; every
// system holds a reference to the one context and reads what it needs when it needs it, not in its constructor.
// A system that this match doesn't have (one without AI, without diagnostics) is null.
struct FootballMatchContext {
  FootballMatch* match = nullptr;
  const FootballMatchConfig* config = nullptr;
  const ProxyAiSettings* proxyAiSettings = nullptr;
  StadiumSetupData* stadiumSetupData = nullptr;
  PitchDeploymentData* pitchDeploymentData = nullptr;
  PitchDescription pitchDescription;

  MatchMemory memory;
  MatchTime time;
  RandomGenerator randomGenerator;
  int32_t lastPlayerCommandId = 0;  // commands are numbered from 1 on
  GuardedErrors guardedErrors;

  FootballMatchEventHub* eventHub = nullptr;
  StatsTrackingEventHub* statsTrackingEventHub = nullptr;

  BallController* ballController = nullptr;
  BallAuthority* ballAuthority = nullptr;
  MatchPassContext* passContext = nullptr;

  Possession possession;
  PerPlayer<BaseFootballPlayer*> footballPlayers = {};
  PlayerMotions playerMotions;

  const AnimationLibrary* animationLibrary = nullptr;
  AnimationEngine* animationEngine = nullptr;
  FootballerAnimationCommandGenerator* footballerCommandGenerator = nullptr;
  GoalkeeperAnimationCommandGenerator* goalkeeperCommandGenerator = nullptr;

  AISystem* aiMaster = nullptr;
  ActionRiggingContext* actionRiggingContext = nullptr;
  DecisionSystem* decisionSystem = nullptr;
  PlayerCollisionSystem* playerCollisionSystem = nullptr;

  GoalkeeperSaveDecision* goalkeeperSaveDecision = nullptr;  // the outcome that the game forces, if it does

  FootballMatchDebugInfo* debugInfo = nullptr;
  DebugService* debugService = nullptr;
  FootballMatchTracker* matchTracker = nullptr;
  bool isDisposed = false;

  FootballMatchContext() = default;
  FootballMatchContext(const FootballMatchContext&) = delete;
  FootballMatchContext& operator=(const FootballMatchContext&) = delete;

  const AnimationTime& CurrentTime() const { return time.currentAnimationTime; }

  FootballPlayer* PlayerWithBall() const;  // none also while a goalkeeper holds it
  PlayerId GetSetPieceTaker() const;       // nobody where the match began without a set piece

  // None for a number under which nobody plays.
  BaseFootballPlayer* GetFootballPlayer(PlayerId player) const {
    return player.id >= 0 && player.id < PlayersInMatch ? footballPlayers[player] : nullptr;
  }
};

}  // namespace football
