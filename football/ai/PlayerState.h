#pragma once

#include <optional>

#include "base/FixedList.h"
#include "football/behaviours/CooldownStopwatch.h"
#include "football/behaviours/MovementTypes.h"
#include "football/match/PlayerSetupData.h"

// What the AI remembers of a player from tick to tick. Times in milliseconds are those of the AI, the others those of
// the match.
namespace football {

class MentalImage;

// Whom the game makes a player mark, and how. What is left out is as always.
struct ForcedMarking {
  std::optional<float> minDistanceFromAttacker;
  PlayerId opponent;
  std::optional<float> bias;

  void VisitFields(StateFields& fields);
};

struct PlayerState {
  float desiredTimeToBall_ms = 0;  // a wish to be there by then, which wears off
  bool isActive = false;
  float lastTouchTime_ms = 0;
  float fatigueFactorInv = 1;  // 1 when fresh
  float previousTimeNeeded_ms = 0;
  base::FixedList<Vector3, 16> positionHistoryPerSecond;  // the oldest first
  PlayerId manMarkingId;
  bool attackingRunEnabled = false;
  FormationPositionData dynamicFormationPositionData;
  bool hasPossession = false;
  bool hasBestPossession = false;
  bool hasUniquePossession = false;
  float possessionDuration_ms = 0;
  float timeNeededToGetToBall_ms = 1000;
  float timeNeededToGetToBall_optimistic_ms = 1000;
  float positionHistoryTime = 0;
  int32_t controllerId = -1;
  std::optional<InputVelocity> previousStrategyInput;
  ForcedMarking forcedMarking;
  Vector3 forceMoveTarget;
  float forceRunTimer = -1500;

  // What he knows in a tick. The rigging still asks about it at the beginning of the next.
  float reactionTime_ms = 0;                 // how old the image is that he acts on
  const MentalImage* mentalImage = nullptr;  // that one; none until it was looked for in this tick
  float possessionAmount = 0;

  void VisitFields(StateFields& fields);
};

// What the behaviours of one player share.
struct PlayerCommandResolverState {
  bool huntingEnabled = false;
  bool isAttackingRunInProgress = false;
  float lastAttackingRunTime = 0;
  CooldownStopwatch attackingRunPerPlayerCooldown;
  bool isSupportRunInProgress = false;
  float supportPlayerDesire = 0;
  float lastTimeInJockeyZone = -10;
  float nextSolveTime = 0;
  float nextTrapResolveTime = 0;
  float nextDribbleResolveTime = 0;
  float lastGoalkeeperSaveSolveMs = 0;
  bool needsCollectResolve = true;

  void VisitFields(StateFields& fields);
};

}  // namespace football
