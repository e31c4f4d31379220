#pragma once

#include <optional>
#include <vector>

#include "football/diagnostics/MotionCollectors.h"
#include "football/match/PlayerCommand.h"
#include "football/match/PlayerId.h"

// What the AI leaves behind for developers who watch it think. Nothing of it has an effect on the match.
namespace football {

class FootballPlayer;
struct PlayerActionContext;

struct FootballPlayerDebugInfo {
  std::optional<Vector3> focusPoint;                // where he stops the opponent on the ball
  std::optional<Vector3> supportPosition;           // where he would support the attack
  std::optional<Vector3> desiredFormationPosition;  // on the ground, within the pitch
};

struct FootballMatchDebugInfo {
  PerPlayer<FootballPlayerDebugInfo> playerDebugInfo = {};  // goalkeepers leave theirs alone
  DravelStateMachineTickCollector stateMachineTicks;
  DravelSolverCollector solvers;
};

// What a player's decisions are at, at the moment of asking.
struct HumanoidDebugInfo {
  const PlayerActionContext* context = nullptr;
  FootballPlayer* footballPlayer = nullptr;
  bool isTrapping = false;
  bool isKicking = false;      // he passes or shoots
  bool isInterfering = false;  // he tackles
  std::vector<PlayerCommand> playerCommands;
  PlayerCommand lastCommand;
};

}  // namespace football
