#pragma once

#include "football/ai/PlayerList.h"
#include "football/ai/rigging/RiggingTypes.h"
#include "football/match/Vectors.h"

namespace football {

class FEStateCollector;
class ForceSpotCalculator;
struct FootballMatchContext;

// Steers a scene towards an outcome that the game has chosen: who may shoot or pass, which pass has to arrive, who
// can't be tackled. It never moves a player itself; whoever decides asks it. A match that isn't rigged gets the answers
// below.
class ActionRiggingContext {
 public:
  ActionRiggingContext(FootballMatchContext& matchContext, FEStateCollector& collector);  // enters the context

  void Initialize(RiggingType riggingType);
  void Process();  // in each tick, before the teams think

  // --- Passes and shots
  bool AllowShooting() const { return true; }
  bool AllowPassing() const { return true; }
  bool AllowShortPasses() const { return false; }
  bool CheckBaseline() const { return true; }
  bool ShouldThroughPass() const { return true; }
  bool ShouldCheckForTackleDanger() const { return true; }
  bool ShouldSkipPassEvaluation(Vector3 /*target*/, Vector3 /*opponentGoal*/, PlayerId /*targetPlayer*/) const {
    return false;
  }
  PassOutcome NextPassOutcome() const { return PassOutcome::Neutral; }
  bool NextPassMustSucceed() const { return NextPassOutcome() == PassOutcome::Successful; }
  bool NextPassMustBeIntercepted() const { return NextPassOutcome() == PassOutcome::Intercepted; }
  PlayerId NextPassReceiverId() const { return {}; }
  float RiggedPassSafetyWindow() const { return -0.3f; }
  PlayerId NextShooterId() const { return {}; }
  football::ShootOutcome ShootOutcome() const { return football::ShootOutcome::Neutral; }
  ShootColliderUpdate ColliderUpdate() const { return ShootColliderUpdate::Neutral; }

  // --- Duels
  football::RigTackle RigTackle() const { return football::RigTackle::Neutral; }
  bool ForceSlidingTackle() const { return false; }
  bool ShouldPlayerAttemptFailedTackle(const Player&) const { return false; }
  bool ShouldPlayerSkipHunting(bool /*closeEnough*/) const { return false; }
  bool IsImmuneToStagger(PlayerId) const { return false; }
  void AddPlayerImmuneToStaggers(Player&) {}
  float GetBuffOpponentReactionTimeAddition() const { return 0; }  // milliseconds

  // --- Movement
  football::OpenUpForReceive OpenUpForReceive() const { return football::OpenUpForReceive::Neutral; }
  PlayerId OpenForReceivePlayerId() const { return {}; }
  bool ShouldOpenUpInAway(PlayerId player, football::OpenUpForReceive type) const {
    return player == OpenForReceivePlayerId() && type == OpenUpForReceive();
  }
  bool ShouldSkipSupportMovement(PlayerId) const { return false; }
  float GetFutureMsForOffsideLine(PlayerId) const { return 0; }
  // The place to which somebody is drawn, if he is, and how strongly.
  bool GetRiggingPosition(const Player&, Vector3& /*position*/) const { return false; }
  float GetUrgencyFactor(const Player&, Vector3 /*riggingPosition*/) const { return 0; }
  void AddForceSpotIfNeeded(const Player&, ForceSpotCalculator&, float /*powerMultiplier*/,
                            float /*futureSeconds*/) const {}
  float AddRiggingFactorsIfNeeded(float passRating, Vector3 /*targetPosition*/) const { return passRating; }

  // Players to whom a lane for a pass is left open.
  void RegisterBuffedPlayer(Player& player);
  bool IsPlayerBuffed(const Player& player) const;
  void ResetOnPlayerBuffs() { buffedPlayers.clear(); }

 private:
  PlayerList buffedPlayers;
};

}  // namespace football
