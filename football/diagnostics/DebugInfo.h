#pragma once

#include <optional>

#include "football/match/PlayerId.h"
#include "football/match/Vectors.h"

// What the AI leaves behind for developers who watch it think. Nothing of it has an effect on the match.
namespace football {

struct FootballPlayerDebugInfo {
  std::optional<Vector3> focusPoint;
  Vector3 lastLookAt;
  std::optional<Vector3> supportPosition;           // where he would support the attack
  std::optional<Vector3> desiredFormationPosition;  // on the ground, within the pitch
};

struct FootballMatchDebugInfo {
  PerPlayer<FootballPlayerDebugInfo> playerDebugInfo = {};  // goalkeepers leave theirs alone
};

}  // namespace football
