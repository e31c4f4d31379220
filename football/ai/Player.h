#pragma once

#include <array>
#include <memory>

#include "football/ai/PlayerState.h"
#include "football/match/ActionOptions.h"
#include "football/match/PlayerMotions.h"

namespace football {

class ActionRiggingContext;
class AISystem;
class BaseFootballPlayer;
class DefaultDefenseStrategy;
class DefaultMidfieldStrategy;
class DefaultOffenseStrategy;
class DribbleBehaviour;
class DribbleMovementBehaviour;
class FEStateCollector;
class ForceSpotCalculator;
class GoalieDefaultStrategy;
class GoalkeeperBehaviour;
class InterceptBehaviour;
class MainMovementBehaviour;
class MentalImage;
class PassBehaviour;
class PassReceiveBehaviour;
class PhysicalCapsuleCollider;
class PlayerBehaviourStrategy;
class PlayerController;
class PlayerSensorSystem;
class ProtoHumanoid;
class ShootBehaviour;
class ShootData;
class SupportPlayerCalculator;
class TackleBehaviour;
class Team;
struct FootballMatchContext;

// The AI's half of a footballer: how he sees the world, how soon he reaches the ball, who controls him, and what he
// would like to do. Whatever he is like and does belongs to him and lives as long as the match.
//
// Where he is and how he moves is that of the beginning of the tick.
class Player {
 public:
  enum class ControllerId : int32_t { Undefined = -1, Scenario, Ravik, CornerKick, FreeKick };

  Player(football::Team& team, football::PlayerId registrationId, FEStateCollector& collector);
  ~Player();
  Player(const Player&) = delete;
  Player& operator=(const Player&) = delete;

  // Set-up, in this order. The scenario's controller may be none, and the AI's own then decides.
  void Activate(PlayerController* scenarioController, const FormationPositionData& formationPositionData);
  void Deactivate();
  void SetFootballPlayer(BaseFootballPlayer& value);
  void OnPostInitialization(FEStateCollector& collector);  // all players of both teams are there

  // In each tick.
  void Process();
  void UpdateCollider(const ShootData* shot);  // at a goal, if there is one in flight
  void UpdatePossessionStats();                // once all players were processed

  // --- Who he is
  football::PlayerId Id() const { return id; }
  football::Team& Team() const { return team; }
  int32_t GetTeamID() const { return id.TeamId(); }
  football::AISystem& AISystem() const;
  FootballMatchContext& MatchContext() const { return matchContext; }
  BaseFootballPlayer& FootballPlayer() const;  // throws before he has a body
  ProtoHumanoid& Humanoid() const;
  bool IsGoalkeeper() const { return id.IsGoalkeeper(); }
  bool IsActive() const { return state.isActive; }

  // --- Where he is
  Vector3 Position() const { return motions.position[size_t(id.id)]; }
  Vector3 GetDirection() const { return motions.direction[size_t(id.id)]; }
  Vector3 GetMovement() const { return motions.velocity[size_t(id.id)]; }  // m/s
  float GetSpeed() const { return GetMovement().Length(); }
  float GetMaxVelocity() const { return 7; }
  float GetVelocityTo(Vector3 target, bool isUrgent = false) const;  // with which he would set out for it
  bool IsOnTeamHalf() const;                                         // so is the centre line
  bool IsOnOpponentHalf() const { return !IsOnTeamHalf(); }
  bool IsInFront(const Player& player) const;  // nearer to the opponents' goal line
  bool IsPlayerCloserToOpponentGoalByMeters(const Player& player, float meters) const;
  float GetDirectionAngleRelativeTo(const Player& player) const;  // from 0 to 180 degrees
  float GetAverageVelocity(float timePeriod_sec) const;           // of the last 15 seconds at most

  // --- He and the ball
  bool HasBall() const;
  bool IsTeamDesignatedPlayer() const;
  bool IsMatchDesignatedPlayer() const;
  bool IsSetPieceTaker() const;
  bool IsPassReceiver() const;
  bool HasPossession() const { return state.hasPossession; }
  bool HasBestPossession() const { return state.hasBestPossession; }
  bool HasUniquePossession() const { return state.hasUniquePossession; }
  float PossessionAmount() const { return state.possessionAmount; }  // above 1: he is there before the opponents
  float GetPossessionDuration_ms() const { return state.possessionDuration_ms; }
  float GetPossessionDuration_s() const { return state.possessionDuration_ms / 1000; }
  float GetTimeNeededToGetToBall_ms() const { return state.timeNeededToGetToBall_ms; }
  float GetTimeNeededToGetToBall_optimistic_ms() const { return state.timeNeededToGetToBall_optimistic_ms; }
  float GetDesiredTimeToBall() const;
  void SetDesiredTimeToBall(float value) { state.desiredTimeToBall_ms = value; }
  float GetLastTouchTime_ms() const { return state.lastTouchTime_ms; }
  void SetLastTouchTime_ms(float value) { state.lastTouchTime_ms = value; }
  float GetLastTouchBias(float decay_ms, float time_ms = 0) const;  // 1 at the touch, 0 when it has decayed
  bool WillOpponentTrapTheBallFirst() const;
  // A limit of -1 is none.
  TimeNeeded CalculateTimeNeededForDistance_ms(Vector3 targetPos, float maxTime_ms = -1) const;

  // --- His part in the team
  FormationPositionData GetFormationPositionData() const;
  void SetFormationPositionData(const FormationPositionData& value);
  const FormationPositionData& GetDynamicFormationPositionData() const { return state.dynamicFormationPositionData; }
  void SetDynamicFormationPositionData(const FormationPositionData& value) {
    state.dynamicFormationPositionData = value;
  }
  float GetDynamicRoleMindset() const { return GetMindSet(state.dynamicFormationPositionData.role); }
  float GetDynamicRoleMindsetInverted() const { return 1 - GetDynamicRoleMindset(); }
  bool EligibleForThroughPass() const;
  football::PlayerId GetManMarkingId() const { return state.manMarkingId; }
  void SetManMarkingId(football::PlayerId value) { state.manMarkingId = value; }
  float TacticalRating() const;
  float ForwardRating() const;
  float GetFatigueFactorInv() const { return state.fatigueFactorInv; }
  bool AttackingRunEnabled() const { return state.attackingRunEnabled; }
  void DisableAttackingRun() { state.attackingRunEnabled = false; }
  bool IsForcedRunInProgress() const;  // ordered by the game
  void SetForcedRun(Vector3 target);

  // --- What he sees: some tenths of a second old, and another image in each tick
  const football::MentalImage& MentalImage() const;
  football::PlayerSensorSystem& PlayerSensorSystem() const { return base::Deref(playerSensorSystem); }

  // --- Who controls him
  PlayerController& GetController() const;              // the external one before his own
  PlayerController& GetAiController() const;            // his own
  void SetController(ControllerId id);                  // throws where there is none
  void SetExternalController(PlayerController* value);  // none gives him back to his own

  // --- Rigging
  ActionRiggingContext& RiggingContext() const;
  bool IsImmuneToStagger() const;
  // His opponents leave the pass to him alone.
  void FreePassLine(Vector3 passEvaluationWorstInterceptPoint);
  Vector3 PotentialInterceptionPoint() const { return potentialInterceptionPoint; }

  // --- What he can do
  football::ForceSpotCalculator& ForceSpotCalculator() const { return *forceSpotCalculator; }
  football::MainMovementBehaviour& MainMovementBehaviour() const { return *mainMovementBehaviour; }
  football::DribbleMovementBehaviour& DribbleMovementBehaviour() const { return *dribbleMovementBehaviour; }
  football::PassBehaviour& PassBehaviour() const { return *passBehaviour; }
  football::ShootBehaviour& ShootBehaviour() const { return *shootBehaviour; }
  football::PassReceiveBehaviour& PassReceiveBehaviour() const { return *passReceiveBehaviour; }
  football::InterceptBehaviour& InterceptBehaviour() const { return *interceptBehaviour; }
  football::TackleBehaviour& TackleBehaviour() const { return *tackleBehaviour; }
  football::DribbleBehaviour& DribbleBehaviour() const { return *dribbleBehaviour; }
  football::GoalkeeperBehaviour& GoalkeeperBehaviour() const { return *goalkeeperBehaviour; }
  football::SupportPlayerCalculator& SupportPlayerCalculator() const { return base::Deref(supportPlayerCalculator); }
  PlayerBehaviourStrategy& GetActiveStrategy() const;  // by the line in which he plays at present
  GoalieDefaultStrategy& GoalieStrategy() const { return *goalieStrategy; }
  PhysicalCapsuleCollider& PlayerCollider() const { return *playerCollider; }
  PlayerState& State() { return state; }
  PlayerCommandResolverState& ResolverState() { return resolverState; }
  const PlayerCommandResolverState& ResolverState() const { return resolverState; }

 private:
  void OnBallCollision();
  void CalculateSituation();
  void UpdatePositionHistory();
  void UpdateFatigue();
  void EstimateTimeToBall(bool isPassingOrShooting);
  bool CalculateBallPossession() const;

  football::Team& team;
  FootballMatchContext& matchContext;
  const PlayerMotions& motions;
  const football::PlayerId id;
  BaseFootballPlayer* footballPlayer = nullptr;
  PlayerState state;
  PlayerCommandResolverState resolverState;

  Vector3 potentialInterceptionPoint;

  std::unique_ptr<football::ForceSpotCalculator> forceSpotCalculator;
  std::unique_ptr<football::MainMovementBehaviour> mainMovementBehaviour;
  std::unique_ptr<football::DribbleMovementBehaviour> dribbleMovementBehaviour;
  std::unique_ptr<football::PassBehaviour> passBehaviour;
  std::unique_ptr<football::ShootBehaviour> shootBehaviour;
  std::unique_ptr<football::PassReceiveBehaviour> passReceiveBehaviour;
  std::unique_ptr<football::InterceptBehaviour> interceptBehaviour;
  std::unique_ptr<football::TackleBehaviour> tackleBehaviour;
  std::unique_ptr<football::DribbleBehaviour> dribbleBehaviour;
  std::unique_ptr<football::GoalkeeperBehaviour> goalkeeperBehaviour;
  std::unique_ptr<DefaultDefenseStrategy> defenseStrategy;
  std::unique_ptr<DefaultMidfieldStrategy> midfieldStrategy;
  std::unique_ptr<DefaultOffenseStrategy> offenseStrategy;
  std::unique_ptr<GoalieDefaultStrategy> goalieStrategy;
  std::unique_ptr<football::PlayerSensorSystem> playerSensorSystem;
  std::unique_ptr<football::SupportPlayerCalculator> supportPlayerCalculator;
  std::shared_ptr<PhysicalCapsuleCollider> playerCollider;  // with which his body stops shots

  std::array<PlayerController*, 4> controllers = {};  // by ControllerId; the first is the scenario's
  std::array<std::unique_ptr<PlayerController>, 3> ownControllers;
  PlayerController* externalController = nullptr;
};

void VisitField(StateFields& fields, Player*& player);

}  // namespace football
