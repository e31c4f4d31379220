/*
 * Solves a goalkeeper's dives and collects by passing the situation to the match's command
 * generator and wrapping what it finds in an option for a command. Both solvers work alike: they
 * note the time of the attempt, run the query, and keep the outcome for whoever asks later. A null
 * option means that there is nothing to play, and LastSolveResult tells why.
 */
#include "football/decisions/GoalkeeperSolvers.h"

#include "football/animation/GoalkeeperAnimationCommandGenerator.h"
#include "football/decisions/GoalkeeperHumanoid.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"
#include "football/match/Goalkeeper.h"

namespace football {

std::shared_ptr<GoalkeeperDiveOption> GoalkeeperDiveAPI::SolveDive(const AnimationTime& time,
                                                                   const GoalkeeperSaveDecision& decision,
                                                                   float goalkeeperOvr,
                                                                   const std::shared_ptr<KickDescriptor>& scheduledKick,
                                                                   float scheduledKickTime) {
  FootballMatchContext& match = humanoid.MatchContext();
  // Noted before the query, so a failed attempt counts as one too.
  lastAttemptTime = match.CurrentTime().time;
  auto dive = base::Deref(match.goalkeeperCommandGenerator)
                  .ProcessDiveQuery(time, {.goalkeeper = &humanoid.Goalkeeper(),
                                           .ball = &match.ballController->PhysicalBall(),
                                           .goalPosition = humanoid.Goalkeeper().MyGoalPosition(),
                                           .goalkeeperOVR = goalkeeperOvr,
                                           .scheduledKickDescriptor = scheduledKick,
                                           .scheduledKickTime = scheduledKickTime,
                                           .decision = decision});
  // Has to be read before the next line moves the contents of the result into the option.
  lastSolveResult = dive ? GoalkeeperDiveSolveResult::Successful : GoalkeeperDiveSolveResult::FailedToSolve;
  return dive ? match.memory.New<GoalkeeperDiveOption>(std::move(*dive)) : nullptr;
}

std::shared_ptr<GoalkeeperCollectOption> GoalkeeperCollectAPI::SolveCollect(
    const AnimationTime& time, SpeedCategory speedOfApproach, const std::shared_ptr<KickDescriptor>& scheduledKick,
    float scheduledKickTime) {
  FootballMatchContext& match = humanoid.MatchContext();
  // Set ahead of the check below, so an attempt on a loose ball is noted as well.
  lastAttemptTime = match.CurrentTime().time;
  const FootballPlayer* footballer = match.PlayerWithBall();
  // The query needs a footballer to take the ball from. Where nobody has it, the generator isn't
  // asked, and the result differs from that of a query that found nothing.
  if (!footballer) {
    lastSolveResult = GoalkeeperCollectSolveResult::FailedBallIsLose;
    return nullptr;
  }
  auto command = base::Deref(match.goalkeeperCommandGenerator)
                     .ProcessCollectQuery(time, {.goalkeeper = &humanoid.Goalkeeper(),
                                                 .footballer = footballer,
                                                 .speedOfApproach = speedOfApproach,
                                                 .scheduledKickDescriptor = scheduledKick,
                                                 .scheduledKickTime = scheduledKickTime});
  // Comes before the move below, after which the pointer would be empty and a success would look
  // like a failure.
  lastSolveResult = command ? GoalkeeperCollectSolveResult::Successful : GoalkeeperCollectSolveResult::FailedToSolve;
  // An option is made only around a command that exists, so whoever holds an option needn't expect
  // an empty one.
  return command ? match.memory.New<GoalkeeperCollectOption>(std::move(command)) : nullptr;
}

}  // namespace football
