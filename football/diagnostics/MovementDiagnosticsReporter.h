#pragma once

#include <memory>
#include <string>
#include <vector>

#include "football/behaviours/MovementTypes.h"
#include "football/match/PlayerCommand.h"

namespace football {

class BaseFootballPlayer;

// A run behind the opponents' line that might be worth while.
struct AttackingRunPositionIdea {
  Vector3 targetPosition;
  float rating = -1;  // until somebody has rated it
};

// How a player came to move as he does. Times are those of the match.
struct MovementLogData {
  BaseFootballPlayer* player = nullptr;
  MovementBehaviourType movementBehavior = MovementBehaviourType::None;
  PlayerCommand playerMovementCommand;
  bool isApplied = false;  // his animation does it
  float lastTimeMovementChanged = 0;
  float time = 0;

  // What the behaviours that were asked leave behind.
  std::optional<PlayerCommand> ballControlMovementCommand;
  bool shouldHunt = false;
  std::optional<Vector3> defendPosition;
  std::optional<AutoMovement> autoMovement;
  std::optional<Vector3> manualMovement;
  std::optional<Vector3> resultingMovement;
  float approachAndMirrorMarkingBias = 0;
  Vector3 apprachHuntTarget;
  bool shouldApproachAndMirror = false;
  float approachAndMirrorBias = 0;
  std::vector<AttackingRunPositionIdea> attackingRunPositionIdeas;
  std::optional<AttackingRunPositionIdea> bestIdea;
  MarkingLogData markingLogData;

  float TimeSinceChange() const { return time - lastTimeMovementChanged; }
  std::string ToString() const;  // throws without a player
};

struct MovementMetrics {
  int32_t requestedMovementCount = 0;
  int32_t appliedMovementCount = 0;
};

// Keeps for each player what his AI asked for in this tick, and what his animation has taken up last. It exists only
// while somebody wants to know; the records are shared with those who add to them.
class MovementDiagnosticsReporter {
 public:
  using Logs = PerPlayer<std::shared_ptr<MovementLogData>>;

  std::vector<std::shared_ptr<MovementLogData>> selectedMovementLogData;  // chosen by whoever watches

  const Logs& RequestedMovementLogs() const { return requestedMovementLogs; }
  const Logs& AppliedMovementLogs() const { return appliedMovementLogs; }

  void Clear() { requestedMovementLogs = {}; }  // before each tick of the AI
  void ReportRequestedMovement(BaseFootballPlayer& player, MovementBehaviourType behaviour,
                               const PlayerCommand& command, float currentTime);
  // Throws for a player for whom nothing was requested in this tick.
  void ReportAppliedMovement(BaseFootballPlayer& player, const PlayerCommand& command, float currentTime,
                             float lastTimeMovementChanged);

  MovementMetrics CalculateMetrics() const;

 private:
  Logs requestedMovementLogs;
  Logs appliedMovementLogs;
};

}  // namespace football
