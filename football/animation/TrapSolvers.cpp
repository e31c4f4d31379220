/*
 * Plans traps by trial: a simulated footballer runs ahead tick by tick, and the tick he reaches
 * becomes the start of the contact in the returned command. A known timing is played through once,
 * while an attempt at a passing ball first picks a meeting place, then tries the contact after
 * each tick of the run there. Both give null when no tick fits.
 */
#include "football/animation/TrapSolvers.h"

#include "football/animation/FootballerAnimationNode.h"
#include "football/match/FootballMath.h"

namespace football {

using Parameters = DravelFootballerStateMachineParameters;

ContactProblem::Command SimulateTrap(const ContactProblem& problem, float stopAfterTime,
                                     const Parameters& currentParamsWorld,
                                     const std::optional<Parameters>& stopParamsWorld, Parameters contactWorld,
                                     Vector3 ballSource) {
  constexpr int32_t MaxTicks = 300;
  FootballerSimulation player = problem.Simulation();
  int32_t tick = 0;
  for (; tick < MaxTicks && float(tick) * TickDuration < stopAfterTime; ++tick) player.Tick(currentParamsWorld);
  if (stopParamsWorld)
    for (; tick < MaxTicks && !player.context.IsInStopState(); ++tick) player.Tick(*stopParamsWorld);
  // Reaching the limit is a failure even if he comes to a stop in just that tick, and without a
  // stop a stopAfterTime of more than 299 ticks fails too.
  if (tick >= MaxTicks) return nullptr;

  // The angle holds for the place where the simulation left him, so it can't be worked out before
  // the loops are done.
  contactWorld.ballHorizontalDirectionAngle =
      GFUtil::ConvertDirectionToOrientation(ballSource, player.transform.position);
  auto command = problem.NewCommand(stopParamsWorld ? BehaviourType::TrapSimulatorWithStop
                                                    : BehaviourType::TrapSimulatorWithoutStop);
  command->AddEntry(problem.time.time, currentParamsWorld);
  if (stopParamsWorld) command->AddEntry(problem.time.time + stopAfterTime, *stopParamsWorld);
  command->AddEntry(problem.TimeOf(tick), contactWorld);
  return command;
}

namespace {

// The nearest place on the ball's way, and rather an early one.
int32_t FindTickToMeet(const ContactProblem& problem, int32_t ticks) {
  // Comes to 2.5 m for each second: a place that the ball reaches one second later wins only if it
  // is more than 2.5 m nearer to him.
  constexpr float WorthOfATick = 0.2f * 10 * TickDuration / 0.8f;  // metres
  int32_t best = 0;
  float lowestCost = std::numeric_limits<float>::max();
  for (int32_t tick = 0; tick < ticks; ++tick) {
    const float cost = Distance(problem.ball[tick], problem.player.transform.position) + WorthOfATick * float(tick);
    if (cost >= lowestCost) continue;
    lowestCost = cost;
    best = tick;
  }
  return best;
}

}  // namespace

ContactProblem::Command SolveTrapAttempt(const ContactProblem& problem, const DravelPositioningSolver& positioning,
                                         SpeedCategory speed, int32_t ticks, const Parameters& contactWorld) {
  constexpr float Near = 1.5f;  // metres by which a reach may miss and still look like one
  const int32_t targetTick = FindTickToMeet(problem, ticks);
  // Zero means that no later place beats where the ball is now, or that ticks is zero, so there is
  // nothing to run for.
  if (targetTick == 0) return nullptr;
  const Parameters run = positioning
                             .FindRunDirection(problem.time, problem.player, problem.ball[targetTick], speed,
                                               contactWorld.turnAngleSharpness, 0)
                             .locomotionParamsWorld;
  FootballerSimulation player = problem.Simulation();
  int32_t best = -1;
  float nearest = Near;
  for (int32_t tick = 0; tick < targetTick; ++tick) {
    player.Tick(run);
    const auto touch = player.TryContact(contactWorld);
    if (!touch) continue;
    // He has run tick + 1 ticks and touches the ball touch->ticks later: with tick 4 and 6 ticks
    // to the touch, the ball's place at 11 counts.
    const float miss = Distance(touch->position, problem.ball[tick + 1 + touch->ticks]);
    if (miss >= nearest) continue;
    nearest = miss;
    best = tick;
  }
  if (best < 0) return nullptr;
  auto command = problem.NewCommand(BehaviourType::TrapAttempt);
  command->isBallContactAborted = true;
  command->AddEntry(problem.time.time, run);
  command->AddEntry(problem.TimeOf(best + 1), contactWorld);
  return command;
}

}  // namespace football
