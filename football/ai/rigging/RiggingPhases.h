#pragma once

#include "football/ai/rigging/RiggingTypes.h"
#include "football/match/PlayerId.h"
#include "football/match/Vectors.h"

namespace football {

class ActionRiggingContext;
class ForceSpotCalculator;
class Player;

// One step of a rigged move: it answers most of what the others ask the rigging, and knows when the next step begins.
// Phases keep nothing, so all matches share them:
//
//   PhaseOf(RiggingPhaseId::ShootPhase).AllowPassing();
class BaseRiggingPhase {
 public:
  virtual ~BaseRiggingPhase() = default;

  virtual RiggingPhaseId PhaseTypeId() const = 0;
  virtual void EnterPhase(ActionRiggingContext& context) const = 0;
  virtual void TickPhase(ActionRiggingContext& context) const = 0;
  virtual void RequestedPassHappened(ActionRiggingContext&) const {}  // the pass to the receiver that it named

  virtual bool ShouldCheckForTackleDanger() const { return false; }
  virtual bool ShouldFocusPassingToAssistant() const { return false; }
  virtual bool AllowPassing() const { return true; }
  virtual bool AllowShortPasses() const { return false; }
  virtual bool AllowShooting(const ActionRiggingContext&) const { return false; }
  virtual bool AllowGKRush() const { return false; }
  virtual bool ForceSlidingTackle() const { return false; }
  virtual bool CheckTacticalBaseline() const { return true; }
  virtual bool ShouldSkipPassEvaluation(Vector3 /*target*/, Vector3 /*opponentGoal*/) const { return false; }
  virtual bool ShouldSkipSupportMovement(const Player&, const ActionRiggingContext&) const { return false; }
  virtual bool ShouldThroughPass(const ActionRiggingContext&) const { return true; }
  virtual bool ShouldCross(const Player& /*target*/, const Player& /*passer*/, const ActionRiggingContext&) const {
    return false;
  }
  virtual void AddForceSpotIfNeeded(const Player&, ForceSpotCalculator&, float /*powerMultiplier*/,
                                    const ActionRiggingContext&) const {}
  virtual bool IsImmuneToStagger(const ActionRiggingContext&, bool shouldBeImmune, PlayerId) const {
    return shouldBeImmune;
  }
};

const BaseRiggingPhase& PhaseOf(RiggingPhaseId phase);  // throws for one that doesn't exist

}  // namespace football
