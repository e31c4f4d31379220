#pragma once

#include <array>
#include <string_view>

#include "base/Event.h"
#include "football/animation/BallContactSolution.h"
#include "football/animation/DravelPositioningSolver.h"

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

  static constexpr std::array<std::string_view, 15> SolverNames = {"DravelPositioningSolver",
                                                                   "DravelGetToBallSimulator",
                                                                   "DravelCommandSimulator",
                                                                   "DravelBallContactInPlaceSolver",
                                                                   "DravelBallInterceptSolver",
                                                                   "DravelBallContact1DSolver",
                                                                   "DravelBallContactResolver",
                                                                   "DravelReceiveAtPointInPlaceSolver",
                                                                   "DravelReceiveAtPointSolver",
                                                                   "DravelRunningReceiveSolver",
                                                                   "DravelTrapSimulator",
                                                                   "DravelTrapAttemptSolver",
                                                                   "DravelTackleSolver",
                                                                   "DravelBallThroughPlayerSolver",
                                                                   "DravelDribbleKickDescriptorSolver"};
  // Which solver was used, by its name and perhaps its operation, and whether it found something. For statistics.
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
  // The same from a later moment on, in which he and the ball will be so. He doesn't have it, and touches it once.
  Result SolveContactWithoutBall(const AnimationTime& later, const SimulatedFootballer& player,
                                 const PhysicalBall& ball, const BallContactQuery& query);
  Result ReSolveBallContact(const AnimationTime& time, ResolveBallContactQuery& query);
  Result ProcessReceiveAtPointQuery(const AnimationTime& time, ReceiveAtPointQuery& query);
  Result ProcessReceiveAtPointInPlaceQuery(const AnimationTime& time, ReceiveAtPointQuery& query);
  std::shared_ptr<RunningReceiveResult> ProcessRunningReceiveQuery(const AnimationTime& time,
                                                                   const RunningReceiveQuery& query);
  Result ProcessTrapSimulationQuery(const AnimationTime& time, TrapSimulationQuery& query);
  Result ProcessTrapAttemptQuery(const AnimationTime& time, const TrapAttemptQuery& query, float targetTime);
  Result ProcessTackleQuery(const AnimationTime& time, const TackleQuery& query);
  Result ProcessBallBlockQuery(const AnimationTime& time, FootballPlayer& player);
  // Whether the ball runs into him.
  bool ProcessBallPassThroughOpponentQuery(const AnimationTime& time, const BallThroughPlayerQuery& query);
  DribbleKickResult GetDribbleKickDescriptor(const AnimationTime& time, FootballPlayer& player,
                                             float timeToNextContact);
  Command CreateStaggerCommand(const AnimationTime& time, FootballPlayer& player, float staggerDirectionLocal,
                               PlayerSpecialActionType actionType);
  Command CreteTackleReactCommand(const AnimationTime& time, FootballPlayer& player, bool isSlidingTackle,
                                  float staggerDirection);

  // What solvers of touches start from, with the ball of the last query. It refers to the player and the generator.
  ContactProblem ProblemOf(const AnimationTime& time, const SimulatedFootballer& player);

 private:
  // The ball flies on as it is, and is kicked when a command in progress says so.
  void LoadBall(const AnimationTime& time, const Result& scheduledKick);
  void LoadBall(const PhysicalBall& ball, const AnimationTime& time, const Result& scheduledKick);
  Command SolveContactWithoutBall(const ContactProblem& problem, const BallContactQuery& query,
                                  const DravelFootballerStateMachineParameters& contact);
  Command SolveContactWithBall(const ContactProblem& problem, const BallContactQuery& query,
                               DravelFootballerStateMachineParameters contact);
  Result ProcessReceiveAtPoint(const AnimationTime& time, ReceiveAtPointQuery& query, bool stops);
  // Longer than allowed where it takes longer.
  float TimeToReachPoint(const SimulatedFootballer& player, SpeedCategory speed, Vector3 target, float maxTime) const;

  FootballMatchContext& context;
  const DravelFootballerStateMachine& stateMachine;
  DravelPositioningSolver positioningSolver;
  PhysicalBallSimulation simulationBallPositions;  // of the current query
};

}  // namespace football
