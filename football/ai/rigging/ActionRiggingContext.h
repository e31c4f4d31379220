#pragma once

#include <optional>

#include "football/ai/PitchZone.h"
#include "football/ai/PlayerList.h"
#include "football/ai/rigging/RiggingPhases.h"
#include "football/ai/rigging/RiggingScenarioSetup.h"
#include "football/animation/AnimationTypes.h"
#include "football/match/MatchTypes.h"

namespace football {

class AISystem;
class FEStateCollector;
class Team;
class UtilityCalculator;
struct BallEvent;
struct FootballMatchContext;
struct PassEvent;

// What developers want to see of the rigging in this tick.
struct RiggingSystemLog {
  std::optional<Vector3> assistantDesiredPosition;
  std::optional<Vector3> shooterDesiredPosition;
  bool shooterIsCloseToShootPoint = false;
  bool shooterIsCloseToShootPointX = false;
  bool shooterIsNotFarFromOpponentGoal = false;
  bool assistantIsCloseToShooter = false;
  bool passerCanPassToAssistant = false;
};

// Steers a scene towards a move that the game has chosen: an assistant passes to a shooter, who scores, while the rest
// looks like any other play. It never moves a player itself. It knows who may shoot or pass, which pass has to arrive
// and who can't be tackled, and whoever decides asks it. In a match that isn't rigged nothing is ever forbidden or
// forced.
class ActionRiggingContext {
 public:
  ActionRiggingContext(FootballMatchContext& matchContext, FEStateCollector& collector);  // enters the context

  void Initialize(RiggingType riggingType);  // all systems of the match are there; throws for an unknown type
  void Process();                            // in each tick, before the teams think

  // Another move than that of the settings. Its success is judged anew.
  void SetRiggingSetup(const RiggingScenarioSetup& value);
  RiggingPhaseId CurrentPhase() const { return state.currentPhase; }
  const RiggingScenarioSetup& Setup() const { return riggingSetup; }
  std::string RiggingSetupDump() const { return riggingSetup.ToString(); }
  const ScenarioAssistantShooter& RiggingStatus() const { return status; }
  const football::RiggingSystemLog& RiggingSystemLog() const { return log; }

  // --- Passes and shots
  bool AllowShooting() const { return Phase().AllowShooting(*this); }
  bool AllowPassing() const { return Phase().AllowPassing(); }
  bool AllowShortPasses() const { return Phase().AllowShortPasses(); }
  bool CheckBaseline() const { return Phase().CheckTacticalBaseline(); }
  bool ForceThroughPass() const { return state.forceThroughPass; }
  bool ShouldThroughPass() const { return state.forceThroughPass || Phase().ShouldThroughPass(*this); }
  bool ShouldCross(const Player& target, const Player& passer) const {
    return Phase().ShouldCross(target, passer, *this);
  }
  bool ShouldCheckForTackleDanger() const { return Phase().ShouldCheckForTackleDanger(); }
  // While a receiver is named, nobody of either team passes to another player.
  bool ShouldSkipPassEvaluation(Vector3 target, Vector3 opponentGoal, PlayerId targetPlayer) const;
  PassOutcome NextPassOutcome() const { return state.nextPassOutcome; }
  bool NextPassMustSucceed() const { return NextPassOutcome() == PassOutcome::Successful; }
  bool NextPassMustBeIntercepted() const { return NextPassOutcome() == PassOutcome::Intercepted; }
  PlayerId NextPassReceiverId() const { return state.nextPassReceiverId; }  // the only one, if there is one
  float RiggedPassSafetyWindow() const { return -0.3f * (GetUrgencyFactor() + 1); }
  PlayerId NextShooterId() const { return state.nextShooterId; }  // the only one, if there is one
  football::ShootOutcome ShootOutcome() const { return state.shootOutcome; }
  ShootColliderUpdate ColliderUpdate() const { return state.colliderUpdate; }

  // --- Duels
  football::RigTackle RigTackle() const { return state.rigTackle; }
  bool ForceSlidingTackle() const { return Phase().ForceSlidingTackle(); }
  PlayerList& TackleAttempters() { return state.tackleAttempters; }
  bool ShouldPlayerAttemptFailedTackle(const Player& player) const;
  bool ShouldPlayerSkipHunting(bool closeEnough) const;
  bool IsImmuneToStagger(PlayerId player) const;
  void AddPlayerImmuneToStaggers(Player& player);     // until the next trap
  float GetBuffOpponentReactionTimeAddition() const;  // milliseconds
  bool GkRushAllowed() const { return Phase().AllowGKRush(); }

  // --- Movement
  football::OpenUpForReceive OpenUpForReceive() const { return state.openUpForReceive; }
  PlayerId OpenForReceivePlayerId() const { return state.openForReceivePlayerId; }
  bool ShouldOpenUpInAway(PlayerId player, football::OpenUpForReceive type) const {
    return player == OpenForReceivePlayerId() && type == OpenUpForReceive();
  }
  bool ShouldSkipSupportMovement(PlayerId player) const;
  float GetFutureMsForOffsideLine(PlayerId player) const;
  // The place to which somebody is drawn, if he is, and how strongly.
  std::optional<Vector3> ForcedPosition(PlayerId player) const;
  bool GetRiggingPosition(const Player& player, Vector3& position) const;
  float GetUrgencyFactor(const Player& player, Vector3 riggingPosition) const;
  void AddForceSpotIfNeeded(const Player& player, ForceSpotCalculator& spots, float powerMultiplier) const;
  void AddRiggingFactorsIfNeeded(UtilityCalculator& passRating, Vector3 targetPosition) const;

  // Players to whom a lane for a pass is left open.
  void RegisterBuffedPlayer(Player& player);
  bool IsPlayerBuffed(const Player& player) const;
  void ResetOnPlayerBuffs() { state.buffedPlayers.clear(); }

  // --- For the phases
  AISystem& AI() const;
  FootballMatchContext& MatchContext() const { return matchContext; }
  float CurrentTime() const;  // of the match
  Team& RiggedTeam() const;
  Player& Shooter() const;
  Player* Assistant() const;          // or none
  Vector3 AssistantPosition() const;  // the ball's where there is none
  bool OpponentTeamHasTheBall() const;

  void TransitionToPhase(RiggingPhaseId phase);
  void RigKeepingThePossession();
  void RigLoosingPossession();                            // until the ball has changed sides
  void RigNextReceiver(PlayerId player);                  // whom the next pass has to reach
  void RigTackleUntilTheNext(football::RigTackle value);  // after which nobody tackles any more
  void RigGoalkeeper(GoalkeeperDefendOutcome outcome, GoalkeeperBallContactType contactType,
                     GoalkeeperDeflectType deflectType);
  // Of the shooter, until it is taken.
  void RigShootAtGoal(football::ShootOutcome shootOutcome, GoalkeeperDefendOutcome outcome,
                      GoalkeeperBallContactType contactType, GoalkeeperDeflectType deflectType);
  void SetForceThroughPass(bool value) { state.forceThroughPass = value; }
  // Then he makes himself free, and stays near a little longer.
  void SetAssistantIsNear(bool value);
  float AssistantHysteresis() const { return state.assistantIsNear ? 2 : 1; }
  void DetermineShooterAssistantSetup();  // finds a place for each
  void SetupForShoot();                   // finds another one for the shooter
  football::RiggingSystemLog& Log() { return log; }

  // The places that were last rated for the two, as for a team that attacks towards +x. None where nothing is rigged.
  const PitchZoneGrid* AssistantGrid() const { return assistantGrid ? &*assistantGrid : nullptr; }
  const PitchZoneGrid* ShooterGrid() const { return shooterGrid ? &*shooterGrid : nullptr; }

 private:
  struct ActionRiggingContextState {
    RiggingPhaseId currentPhase = RiggingPhaseId::NoRiggingPhase;
    std::optional<Vector3> assistantPosition;
    std::optional<Vector3> shooterPosition;
    PlayerId nextShooterId;
    football::ShootOutcome shootOutcome = football::ShootOutcome::Neutral;
    ShootColliderUpdate colliderUpdate = ShootColliderUpdate::Neutral;
    PlayerList playersImmuneToStaggers;
    PlayerList buffedPlayers;
    PlayerList tackleAttempters;
    BuffOpponent buffOpponent = BuffOpponent::Neutral;
    PassOutcome nextPassOutcome = PassOutcome::Neutral;
    PlayerId nextPassReceiverId;
    bool forceThroughPass = false;
    AttentionToOffside attentionToOffside = AttentionToOffside::Neutral;
    football::OpenUpForReceive openUpForReceive = football::OpenUpForReceive::Neutral;
    PlayerId openForReceivePlayerId;
    bool assistantIsNear = false;
    football::RigTackle rigTackle = football::RigTackle::Neutral;
    RigHunt rigHunt = RigHunt::Neutral;

    // What ends with the next event of its kind.
    bool awaitsPossession = false;
    bool awaitsTackle = false;
    bool awaitsShot = false;
    bool awaitsSave = false;

    void VisitFields(StateFields& fields);
  };

  const BaseRiggingPhase& Phase() const { return PhaseOf(state.currentPhase); }
  float GetUrgencyFactor() const;  // from 0.7 when the move may begin to 1 when it should be done
  void DetermineShooterPosition(Vector3 assistantPosition);

  void HandleBallEvent(const BallEvent& event);
  void HandlePass(const PassEvent& event);
  void HandleTrap();
  void HandleOpponentTeamTookTheBall();
  void HandleTackle();
  void HandleShotFinished();

  FootballMatchContext& matchContext;
  RiggingScenarioSetup riggingSetup;
  ScenarioAssistantShooter status;
  ActionRiggingContextState state;
  football::RiggingSystemLog log;
  // Only where the match is rigged.
  std::optional<PitchZoneGrid> assistantGrid;
  std::optional<PitchZoneGrid> shooterGrid;
};

}  // namespace football
