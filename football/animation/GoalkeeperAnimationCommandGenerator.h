#pragma once

#include "football/animation/DravelDiveSolver.h"
#include "football/animation/FootballerQueries.h"

namespace football {

// Answers how a goalkeeper saves a shot, or takes the ball from an opponent's feet. Each match has one, as
// FootballerAnimationCommandGenerator for the others.
//
//   if (const auto save = generator.ProcessDiveQuery(context.CurrentTime(), query)) {
//     context.ballController->SetExternalOffset(save->ballOffsetContext);
//     goalkeeper.AnimationController().SetCommand(save->command);
//   }
class GoalkeeperAnimationCommandGenerator {
 public:
  using Command = std::shared_ptr<DravelGoalkeeperAnimationCommand>;

  explicit GoalkeeperAnimationCommandGenerator(FootballMatchContext& context);  // of a match with clips
  GoalkeeperAnimationCommandGenerator(const GoalkeeperAnimationCommandGenerator&) = delete;
  GoalkeeperAnimationCommandGenerator& operator=(const GoalkeeperAnimationCommandGenerator&) = delete;

  // None where he can't do anything about it now.
  std::optional<GoalkeeperAnimationQueryResult> ProcessDiveQuery(const AnimationTime& time, const DiveQuery& query);
  Command ProcessCollectQuery(const AnimationTime& time, const GoalkeeperCollectQuery& query);

  // Where a command, carried out from that state on, touches the ball. None where it doesn't within ten seconds.
  std::optional<ActualBallContactPositionResult> CalculateActualBallContactPosition(
      const AnimationTime& time, DravelGoalkeeperAnimationCommand& command, SimulatedGoalkeeper goalkeeper) const;

 private:
  Command SolveCollect(const AnimationTime& time, const GoalkeeperCollectQuery& query);
  void LoadBall(const AnimationTime& time, const PhysicalBall& ball, const KickDescriptor* scheduledKick,
                float scheduledKickTime);

  FootballMatchContext& context;
  const DravelGoalkeeperStateMachine& stateMachine;
  DravelDiveSolver diveSolver;
  PhysicalBallSimulation simulationBallPositions;  // of the current query
};

}  // namespace football
