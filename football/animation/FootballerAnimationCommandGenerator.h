#pragma once

#include "base/Event.h"
#include "football/animation/DravelPositioningSolver.h"
#include "football/animation/FootballerQueries.h"
#include "football/ball/PhysicalBallSimulation.h"

namespace football {

class RunningReceiveResult;

// Answers what field players can do, and how. Whoever wants a player to do something describes it in a query; the
// answer holds the command for his animation controller, or is none where he can't.
//
//   const auto run = generator.ProcessLocomotionQuery(
//       context.CurrentTime(), {.footballPlayer = &player, .position = point, .speed = SpeedCategory::Run},
//       WarpingType::Offset);
//   if (run) player.AnimationController().SetCommand(run->command);
//
// It finds out by ticking copies of the player, against the ball as it will fly. Nothing changes for the players
// themselves. Each match has one, and asks it between the steps of its ticks, always with the match's current time.
class FootballerAnimationCommandGenerator {
 public:
  using Result = std::shared_ptr<FootballerAnimationQueryResult>;
  using Command = std::shared_ptr<DravelFootballerAnimationCommand>;

  // Which solver was used, by its class and perhaps operation, and whether it found something. For statistics.
  base::Event<std::string_view, bool> OnSolverUsed;

  explicit FootballerAnimationCommandGenerator(FootballMatchContext& context);  // of a match with clips
  FootballerAnimationCommandGenerator(const FootballerAnimationCommandGenerator&) = delete;
  FootballerAnimationCommandGenerator& operator=(const FootballerAnimationCommandGenerator&) = delete;

  // --- Movement
  Result ProcessLocomotionQuery(const AnimationTime& time, const LocomotionQuery& query, WarpingType warpingType);
  Command BuildMovementCommand(const MovementDescription& description);
  GetToBallResult GetToBallMovement(FootballPlayer& player, SpeedCategory speed);
  CommandSimulationResult ProcessCommandSimulationQuery(const AnimationTime& time, const CommandSimulationQuery& query);

  // --- Touches of the ball
  Result ProcessBallContactQuery(const AnimationTime& time, BallContactQuery& query);
  Result ReSolveBallContact(const AnimationTime& time, ResolveBallContactQuery& query);
  Result ProcessReceiveAtPointQuery(const AnimationTime& time, ReceiveAtPointQuery& query);
  Result ProcessReceiveAtPointInPlaceQuery(const AnimationTime& time, ReceiveAtPointQuery& query);
  std::shared_ptr<RunningReceiveResult> ProcessRunningReceiveQuery(const AnimationTime& time,
                                                                   const RunningReceiveQuery& query);
  Result ProcessTrapSimulationQuery(const AnimationTime& time, TrapSimulationQuery& query);
  Result ProcessTrapAttemptQuery(const AnimationTime& time, const TrapAttemptQuery& query, float targetTime);
  Result ProcessTackleQuery(const AnimationTime& time, const TackleQuery& query);
  Result ProcessBallBlockQuery(const AnimationTime& time, FootballPlayer& player);
  bool ProcessBallPassThroughOpponentQuery(const AnimationTime& time, const BallThroughPlayerQuery& query);
  DribbleKickResult GetDribbleKickDescriptor(const AnimationTime& time, FootballPlayer& player,
                                             float timeToNextContact);
  Command CreateStaggerCommand(const AnimationTime& time, FootballPlayer& player, float staggerDirectionLocal,
                               PlayerSpecialActionType actionType);
  Command CreteTackleReactCommand(const AnimationTime& time, FootballPlayer& player, bool isSlidingTackle,
                                  float staggerDirection);

  // --- What the solvers share
  // Where a command, carried out from that state on, really touches the ball: for the first time, or for the second.
  // None where it doesn't within 15 seconds.
  std::optional<ActualBallContactPositionResult> CalculateActualBallContactPosition(
      const AnimationTime& time, DravelFootballerAnimationCommand& command,
      const DravelFootballerStateMachineContext& stateMachineContext, const DravelTransform& transform,
      const PlayerStatsModel& stats, int32_t contactIndex = 1, bool applyOffsetting = false) const;
  // Lets the player drift to where the ball of the last LoadBall will be then.
  void UpdateHorizontalOffset(const AnimationTime& time, ActualBallContactPositionResult& contact,
                              DravelFootballerAnimationCommand& command);

  const DravelFootballerStateMachine& StateMachine() const { return stateMachine; }
  PhysicalBallSimulation& SimulationBallPositions() { return simulationBallPositions; }

 private:
  // Longer than allowed where it takes longer.
  float TimeToReachPoint(const SimulatedFootballer& player, SpeedCategory speed, Vector3 target, float maxTime) const;

  FootballMatchContext& context;
  const DravelFootballerStateMachine& stateMachine;
  DravelPositioningSolver positioningSolver;
  PhysicalBallSimulation simulationBallPositions;  // of the current query
};

}  // namespace football
