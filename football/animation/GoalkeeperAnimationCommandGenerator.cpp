/*
 * Answers a goalkeeper query by playing the near future on copies of his state. A query first
 * refills simulationBallPositions through LoadBall, because the solvers and the gap calculations
 * read the ball from there by tick, counted from the query's time. Then a command is made, a timed
 * list of state machine parameters, and played out once to learn where his hands really touch.
 * What still separates hands and ball is spread over the ticks up to the touch as a horizontal
 * slide, and too fast a slide makes the attempt fail.
 */
#include "football/animation/GoalkeeperAnimationCommandGenerator.h"

#include <limits>

#include "base/Checked.h"
#include "football/animation/AnimationLibrary.h"
#include "football/animation/DravelShotInterceptionSolver.h"
#include "football/match/FootballMatchConfig.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/Goalkeeper.h"

namespace football {
namespace {

SimulatedGoalkeeper Now(const Goalkeeper& goalkeeper) {
  const auto& controller = goalkeeper.AnimationController();
  return {controller.StateMachineContext(), controller.CurrentTransform()};
}

DravelShotInterceptionSolver::ReachModels ReachModelsOf(const GoalkeeperHeuristicsHolder* holder, float rating) {
  // Without models in the configuration fixed ones serve: a ball 4 m away then takes 0 + 4/16 + 1
  // = 1.25 s to deflect and 0.3 + 4/11 + 1, about 1.66 s, to catch. This tests one list and the
  // count below uses the other, which relies on both being equally long.
  if (!holder || holder->catchParams.empty())
    return {.deflect = {.c = 0, .ds = 16, .ds2 = 4}, .caught = {.c = 0.3f, .ds = 11, .ds2 = 4}};
  const auto count = int64_t(holder->deflectParams.size());
  // With five entries a rating of 0.5 gives 2, and 1 gives 5, which the last step lowers to 4. A
  // rating below zero or not a number gives 0, as the comparison is then false.
  const int64_t index = std::min(int64_t((rating > 0 ? std::min(rating, 1.0f) : 0) * float(count)), count - 1);
  return {base::At(holder->deflectParams, index), base::At(holder->catchParams, index)};
}

}  // namespace

GoalkeeperAnimationCommandGenerator::GoalkeeperAnimationCommandGenerator(FootballMatchContext& context)
    : context(context),
      stateMachine(base::Deref(context.animationLibrary).GoalkeeperStateMachine()),
      diveSolver(stateMachine, context.memory) {}

void GoalkeeperAnimationCommandGenerator::LoadBall(const AnimationTime& time, const PhysicalBall& ball,
                                                   const KickDescriptor* scheduledKick, float scheduledKickTime) {
  simulationBallPositions.LoadBallState(ball);
  if (scheduledKick) simulationBallPositions.ScheduleKickCommand(scheduledKickTime, *scheduledKick, time);
}

// Ends in one of three ways: nothing where no interception, dive or touch is found; a command
// marked as unsuccessful with the outcome Miss, so that he still dives; or a save with slide and
// ball offset filled in.
std::optional<GoalkeeperAnimationQueryResult> GoalkeeperAnimationCommandGenerator::ProcessDiveQuery(
    const AnimationTime& time, const DiveQuery& query) {
  constexpr float FastestSlide = 5.6f;  // m/s; who would have to be faster is beaten
  const SimulatedGoalkeeper goalkeeper = Now(*query.goalkeeper);
  LoadBall(time, *query.ball, query.scheduledKickDescriptor.get(), query.scheduledKickTime);
  auto interception =
      DravelShotInterceptionSolver::Solve(simulationBallPositions, goalkeeper.transform.position, query.goalPosition,
                                          ReachModelsOf(context.config->goalkeeperHeuristics, query.goalkeeperOVR));
  if (!interception) return std::nullopt;
  // Written in before the dive is solved, so that the solver works with the wanted contact type.
  if (query.decision.shouldFakeOutcome) {
    interception->contactOutcome = query.decision.fakedOutcome;
    interception->contactType = query.decision.fakedContactType;
  }

  const Command command = diveSolver.SolveDive(time, goalkeeper, *interception, simulationBallPositions);
  if (!command) return std::nullopt;
  command->enforcedDeflectType = query.decision.fakedDeflectType;
  if (!command->ballContactSuccess) interception->contactOutcome = GoalkeeperDefendOutcome::Miss;
  GoalkeeperAnimationQueryResult result{.command = command,
                                        .contactType = interception->contactType,
                                        .contactOutcome = interception->contactOutcome,
                                        .interception = *interception};
  if (!command->ballContactSuccess) return result;

  // What is still missing: he slides over the ground, and the ball comes up or down to him.
  const auto contact = CalculateActualBallContactPosition(time, *command, goalkeeper);
  if (!contact) return std::nullopt;
  const auto tick = int32_t(std::nearbyint((contact->ballContactTime - time.time) / TickDuration));
  // The slide works in ticks 0 to tick, so there are tick + 1 of them. At 60 ticks a second, a
  // touch in tick 29 with a gap of 1 m gives 1 / (30/60) = 2 m/s.
  const Vector3 gap = (simulationBallPositions[tick] - contact->ballContactPosition) / (float(tick + 1) * TickDuration);
  if (Get2D(gap).Length() > FastestSlide) {
    command->ballContactSuccess = false;
    result.contactOutcome = GoalkeeperDefendOutcome::Miss;
    return result;
  }
  command->horizontalOffsetStartTime = time.time;
  command->horizontalOffsetEndTime = contact->ballContactTime + HalfTick;  // the touch's own tick is the last
  command->horizontalOffsetPerSecond = Get2D(gap);
  // The gap points from the hands to the ball, so a ball that is too high has to sink, hence the
  // minus. It shares the slide's window, so that both corrections are complete in the same tick.
  result.ballOffsetContext = {time.time, command->horizontalOffsetEndTime, {0, -gap.y, 0}};
  return result;
}

// Unlike a dive, a failed attempt leaves no command: null where there is no touch or the slide
// would reach the limit. SolveCollect has already set the start of the slide.
GoalkeeperAnimationCommandGenerator::Command GoalkeeperAnimationCommandGenerator::ProcessCollectQuery(
    const AnimationTime& time, const GoalkeeperCollectQuery& query) {
  constexpr float FastestSlide = 3.5f;  // m/s, on top of his run
  LoadBall(time, context.ballController->PhysicalBall(), query.scheduledKickDescriptor.get(), query.scheduledKickTime);
  const Command command = SolveCollect(time, query);
  const auto contact = CalculateActualBallContactPosition(time, *command, Now(*query.goalkeeper));
  if (!contact) return nullptr;
  const auto tick = int32_t(std::nearbyint((contact->ballContactTime - time.time) / time.deltaTime));
  command->horizontalOffsetEndTime = contact->ballContactTime + HalfTick;
  command->horizontalOffsetPerSecond =
      Get2D(simulationBallPositions[tick] - contact->ballContactPosition) / (float(tick + 1) * TickDuration);
  return command->horizontalOffsetPerSecond.Length() < FastestSlide ? command : nullptr;
}

// He runs on, and in each tick it is asked where his hands would be if he bent down now.
GoalkeeperAnimationCommandGenerator::Command GoalkeeperAnimationCommandGenerator::SolveCollect(
    const AnimationTime& time, const GoalkeeperCollectQuery& query) {
  constexpr int32_t MaxTicks = 300;
  SimulatedGoalkeeper running = Now(*query.goalkeeper);
  const DravelGoalkeeperStateMachineParameters run = {
      .speed = DravelPlayerConsts::GetPlayerSpeed(query.speedOfApproach, false),
      .orientation = running.transform.orientation};
  DravelGoalkeeperStateMachineParameters collect = {.orientation = running.transform.orientation,
                                                    .ballContactType = GoalkeeperBallContactType::Collect,
                                                    .animationInterruptType = ForceAnimationInterruptType::InterruptAll,
                                                    .timeStretchFactor = 1.5f};
  auto command = context.memory.New<DravelGoalkeeperAnimationCommand>();
  command->ballContactSuccess = true;
  command->horizontalOffsetStartTime = time.time;
  command->AddEntry(time.time, run);
  // This must be the second entry, as the search below overwrites entries[1] with the best moment.
  // Where no tick yields a usable trial, he bends down at once.
  command->AddEntry(time.time, collect);

  float smallestError = std::numeric_limits<float>::max();
  for (int32_t tick = 0; tick < MaxTicks; ++tick) {
    SimulatedGoalkeeper collecting = running;
    const Vector3 ball = simulationBallPositions[tick] - collecting.transform.position;
    const bool isToTheLeft = GetAngle2D(collecting.transform.ForwardVector(), ball) < 0;
    collect.ballContactSideDistance = isToTheLeft ? -1 : 1;
    stateMachine.TickWithWorldParams(collecting.context, collect, collecting.transform);
    const DravelNodeContext& clip = collecting.context.CurrentNodeContext();
    // Only after the tick above does the context tell which clip he is in. The trial counts if
    // that clip still has its contact ahead.
    if (clip.IsKickInProgress() && clip.TimeToKick() >= 0) {
      const float untilContact = clip.TimeToKick();
      const Vector3 hands =
          collecting.transform.TransformPoint(clip.animationSequence.CurrentBallContactInfo().contactPosition);
      const Vector3 ballThen = simulationBallPositions[tick + int32_t(std::nearbyint(untilContact / TickDuration))];
      const float elapsed = float(tick) * TickDuration;
      // This is the slide speed needed, so a later touch may be further off: 0.6 m after 1.2 s is
      // 0.5 m/s and beats 0.3 m after 0.5 s with 0.6 m/s. With no time at all the division gives
      // infinity or no number, and the comparison below rejects both.
      const float error = GFUtil::DistHorizontal(ballThen, hands) / (untilContact + elapsed);
      if (error < smallestError) {
        smallestError = error;
        command->entries[1] = {.time = time.time + elapsed, .parameters = collect};
      }
    }
    stateMachine.TickWithWorldParams(running.context, run, running.transform);
  }
  return command;
}

std::optional<ActualBallContactPositionResult> GoalkeeperAnimationCommandGenerator::CalculateActualBallContactPosition(
    const AnimationTime& time, DravelGoalkeeperAnimationCommand& command, SimulatedGoalkeeper goalkeeper) const {
  constexpr int32_t MaxTicks = 600;
  auto& [clips, transform] = goalkeeper;
  for (int32_t tick = 0; tick < MaxTicks; ++tick) {
    // Tick 0 is at time.time itself, which is why callers count one tick more than the index when
    // they spread the gap. Multiplying instead of adding up keeps rounding errors from growing.
    const float now = time.time + time.deltaTime * float(tick);
    stateMachine.TickWithWorldParams(clips, *command.GetParametersForTime(now), transform, time.deltaTime);
    if (clips.CurrentAnimationEvent().type != AnimationEventType::Kick) continue;
    const Vector3 hands = clips.CurrentNodeContext().animationSequence.CurrentBallContactInfo().contactPosition;
    return ActualBallContactPositionResult{.ballContactTime = now,
                                           .ballContactPosition = transform.TransformPoint(hands),
                                           .orientationAtBallContact = transform.orientation};
  }
  return std::nullopt;
}

}  // namespace football
