#pragma once

#include <memory>
#include <optional>

#include "football/ai/PlayerList.h"
#include "football/ai/TeamTactics.h"
#include "football/ai/rigging/RiggingTypes.h"

namespace football {

class AISystem;
class AttackingRunTeamController;
class FEStateCollector;
class SupportPlayerTeamController;
class Team;
struct FormationShape;
struct MinMaxValueOneBased;

// An opponent, and how dangerous he is from 0 to 1.
struct TacticalOpponentInfo {
  Player* player = nullptr;
  float dangerFactor = 0;
};

// The mind of a team: where its formation stands, who takes whose place, who marks whom, how it presses, and who runs.
// Times in milliseconds are those of the AI.
class TeamAIController {
 public:
  using Opponents = base::FixedList<TacticalOpponentInfo, PlayersInTeam>;

  TeamAIController(Team& team, FEStateCollector& collector);
  ~TeamAIController();

  void OnPostInitialization(FEStateCollector& collector);
  void Process();                // in each tick
  void CalculateDynamicRoles();  // field players swap places where that brings all of them nearer
  void CalculateManMarking();

  // --- The formation
  const TeamTacticsProperties& LiveTeamTactics() const { return state.liveTeamTactics; }
  // Where the player's place is at this moment, over the ground: that of the formation, or that which he has swapped
  // for.
  Vector3 GetAdaptedFormationPosition(const Player& player, bool useDynamicFormationPosition) const;
  // Nobody stands deeper than this, but for a little that he is let through.
  float OffsideTrapX() const { return state.offsideTrapX; }
  Vector3 ApplyOffsideTrap(Vector3 guessPosition) const;

  // --- The opponents, the most dangerous first
  const Opponents& GetTacticalOpponentInfo() const { return tacticalOpponentInfo; }

  // --- Runs that the team orders, each until its end
  Player* AttackingRunPlayer() const { return RunnerOf(state.attackingRun); }
  Player* AttackingRunPlayer2() const { return RunnerOf(state.attackingRun2); }
  float GetEndApplyAttackingRun_ms() const { return state.attackingRun.endTime_ms; }
  float GetEndApplyAttackingRun2_ms() const { return state.attackingRun2.endTime_ms; }
  // Where the last of its attackers to plan is running, if he is. For those who show it.
  const std::optional<Vector3>& AttackingRunTargetPosition() const { return attackingRunTargetPosition; }
  void SetAttackingRunTargetPosition(std::optional<Vector3> value) { attackingRunTargetPosition = value; }
  football::SupportPlayerTeamController& SupportPlayerTeamController() const { return *supportPlayerTeamController; }
  // None where the settings have runs of the old kind only.
  football::AttackingRunTeamController* AttackingRunTeamController() const { return attackingRunTeamController.get(); }

 private:
  struct AttackingRun {
    Player* player = nullptr;
    float endTime_ms = 0;

    void VisitFields(StateFields& fields);
  };
  struct TeamAIControllerState {
    float offensivenessBias = 0.25f;
    float fadingTeamPossessionAmount = 0;
    float depth = 0;
    float width = 0;
    float offsideTrapX = 0;
    AttackingRun attackingRun;
    AttackingRun attackingRun2;
    float recalculateTacticsTime = 0;
    float calculateAttackingRunsTime = 500;
    TeamTacticsProperties liveTeamTactics;
    PlayerList playersFreeToMark;  // when opponents were last shared out

    void VisitFields(StateFields& fields);
  };

  AISystem& AI() const;
  bool TeamHasPossession() const;

  void UpdateTactics();
  void UpdateFormationBasedOnTeamMentality();
  float ComputeDeepestDanger(float startDistance, float forceDistance) const;

  struct Moment;
  Moment MomentFor(const Player& player) const;
  FormationShape ShapeFor(const Player& player, e_PlayerRole role) const;
  void SetBounds(FormationShape& shape, const TeamTacticsProperties& tactics, const Moment& moment,
                 float mindset) const;
  void SetMicroFocus(FormationShape& shape, const TeamTacticsProperties& tactics, const Moment& moment) const;

  void UpdateTacticalOpponentInfo(Vector3 mostDangerousPos);
  Player* FindClosestTeamPlayerToOpponent(const Player& opponent) const;
  float CalculateMarkingQuality(const Player& player, const Player& opponent) const;
  void SetInsideZonePressing();
  bool InsideZoneShouldPress() const;

  Player* RunnerOf(const AttackingRun& run) const;
  void DisableAttackingRunIfHavingBallPossession();
  void RigRunnerIfNeeded(OpenUpForReceive runType);
  void SelectAttackingRun();
  Player* SelectAttackingRunPlayer() const;
  float ComputeRunConditionsRating(const Player& runner) const;
  void ApplyAttackingRun(Player& player);

  Team& team;
  TeamAIControllerState state;
  Opponents tacticalOpponentInfo;
  std::optional<Vector3> attackingRunTargetPosition;
  std::unique_ptr<football::SupportPlayerTeamController> supportPlayerTeamController;
  std::unique_ptr<football::AttackingRunTeamController> attackingRunTeamController;
};

}  // namespace football
