/*
 * Plays a player's run ahead of time until it is steady, then builds commands that receive the
 * ball along that line. SimulateRunningReceive ticks copies of the state machine context and the
 * transform and hands them to a RunningReceiveResult. There the overload for a place turns it into
 * extra ticks, and the overload for ticks shifts a clone of one cached simulation by them. The
 * cache and the ball angle in ballContactParams are one state: the angle tells for which ball the
 * cached result was made.
 */
#include "football/animation/DravelRunningReceiveSolver.h"

#include "base/Rounding.h"
#include "core/QvLog.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

constexpr int32_t MaxTicks = 300;
constexpr int32_t TicksOfTouch = 10;  // by which its clip begins before the place
constexpr float SameBallAngle = 22.5f;
constexpr float BallFromBehind = 160;  // degrees from his way, from which he has to stop

bool Faces(const DravelTransform& transform, float orientation, float tolerance = 0.001f) {
  return std::abs(base::DeltaAngle(transform.orientation, orientation)) <= tolerance;
}

}  // namespace

std::shared_ptr<RunningReceiveResult> DravelRunningReceiveSolver::SimulateRunningReceive(
    const FootballerAnimationCommandGenerator& generator, MatchMemory& memory, const AnimationTime& time,
    const FootballPlayer& player, SpeedCategory speed, const RunningReceiveResult::Parameters& ballContactParams,
    Vector3 targetPosition, Vector3 ballSourcePosition) {
  if (speed == SpeedCategory::Stop) throw base::Exception("RunningReceiveSolver can't be called with stop speed!");
  const DravelFootballerAnimationController& body = player.AnimationController();
  RunningReceiveResult::SteadyRun run = {body.StateMachineContext(), body.CurrentTransform()};
  const GFUtil::MovementAngles angles = GFUtil::CalculateMovementAngles(
      speed, GFUtil::ConvertDirectionToOrientation(player.Position(), targetPosition),
      GFUtil::ConvertDirectionToOrientation(player.Position(), ballSourcePosition), true);
  const RunningReceiveResult::Parameters running = {.speed = speed,
                                                    .orientation = angles.targetOrientation,
                                                    .direction = angles.directionAngleLocalRounded,
                                                    .lookAtDirection = angles.lookAtAngleLocal};
  // Starts at 1 because the state is checked after the tick, so ticksBefore counts the ticks
  // really made.
  for (run.ticksBefore = 1; run.ticksBefore <= MaxTicks; ++run.ticksBefore) {
    const Vector3 before = run.transform.position;
    generator.StateMachine().TickWithWorldParams(run.context, running, run.transform);
    run.rootMotionPerTick = run.transform.position - before;
    // Both conditions are needed: a step taken while he still turns points another way than the
    // later ones, and GetReceiveResult multiplies this one step by the number of extra ticks.
    if (run.context.IsInLoopState(speed) && Faces(run.transform, running.orientation))
      return memory.New<RunningReceiveResult>(generator, memory, time, player, ballSourcePosition, running,
                                              ballContactParams, run);
  }
  core::QvLog::Error("Failed to enter into run state from " + run.context.ToString() + " with " + running.ToString());
  return nullptr;
}

RunningReceiveResult::RunningReceiveResult(const FootballerAnimationCommandGenerator& generator, MatchMemory& memory,
                                           const AnimationTime& time, const FootballPlayer& player,
                                           Vector3 ballSourcePosition, const Parameters& runParams,
                                           const Parameters& ballContactParams, const SteadyRun& run)
    : generator(generator),
      memory(memory),
      time(time),
      player(player),
      ballSourcePosition(ballSourcePosition),
      runParams(runParams),
      ballContactParams(ballContactParams),
      run(run) {
  // GetReceiveResult divides by the squared length of this step, so a run on the spot can't be
  // extended.
  if (run.rootMotionPerTick.Length() < 0.001f) throw base::Exception("A running player doesn't move");
}

RunningReceiveResult::Result RunningReceiveResult::GetReceiveResult(Vector3 idealTargetPosition, bool preferStop) {
  // Projects the way to the place onto one tick's step. With a step of 0.1 and a place 3.0 ahead
  // that is 30 ticks, of which TicksOfTouch leaves 20; a place behind him or less than ten ticks
  // ahead gives 0.
  const float ticks =
      Dot(idealTargetPosition - run.transform.position, run.rootMotionPerTick) / run.rootMotionPerTick.SquaredLength();
  return GetReceiveResult(std::max(base::ToNearestEven(ticks) - TicksOfTouch, 0), preferStop);
}

RunningReceiveResult::Result RunningReceiveResult::GetReceiveResult(int32_t runningExtensionTicks, bool preferStop) {
  const Vector3 further = run.rootMotionPerTick * float(runningExtensionTicks);
  const float ballAngle = GFUtil::ConvertDirectionToOrientation(ballSourcePosition, run.transform.position + further);
  if (NeedsToSimulateReceive(ballAngle, preferStop)) {
    // Set before the simulation, which puts ballContactParams into the command, and read by the
    // next NeedsToSimulateReceive.
    ballContactParams.ballHorizontalDirectionAngle = ballAngle;
    cachedLastResult = SimulateReceive(ballAngle, preferStop);
  }
  // The cached result has to stay at zero extra ticks; shifts made in it would add up from call to
  // call.
  Result result = cachedLastResult->Clone(memory);
  DravelFootballerAnimationCommand& command = *result->command;
  const float later = time.deltaTime * float(runningExtensionTicks);
  // Entry 0 is the run and keeps its start, so the run itself grows longer while a stop and the
  // contact come later.
  for (size_t i = 1; i < command.entries.size(); ++i) command.entries[i].time += later;
  command.completionTime += later;
  command.reachedPosition += further;
  command.horizontalOffsetEndTime = command.completionTime;
  return result;
}

bool RunningReceiveResult::NeedsToSimulateReceive(float ballAngle, bool preferStop) const {
  if (!cachedLastResult) return true;
  const float cachedAngle = ballContactParams.ballHorizontalDirectionAngle.value_or(0);
  if (std::abs(base::DeltaAngle(ballAngle, cachedAngle)) > SameBallAngle) return true;
  const bool hasStop = cachedLastResult->command->playerBehaviourType == BehaviourType::RunIntoReceiveWithStop;
  // The ball's way plus 180 points back to the ball. If he faces 0 and the ball's way is 10, that
  // is 190, or 170 degrees off, so it comes from behind; a way of 30 gives 150 and doesn't.
  const bool isFromBehind = std::abs(base::DeltaAngle(ballAngle + 180, runParams.orientation)) > BallFromBehind;
  return hasStop != (preferStop || isFromBehind);
}

RunningReceiveResult::Result RunningReceiveResult::SimulateReceive(float ballAngle, bool preferStop) const {
  const float towardsBall = base::DeltaAngle(0, ballAngle + 180);
  const Parameters stop = {.orientation = towardsBall};
  const bool isFromBehind = !Faces(run.transform, towardsBall, BallFromBehind);
  const int32_t stopTicks = isFromBehind || preferStop ? CountStopTicks(stop) : 0;

  auto command = memory.New<DravelFootballerAnimationCommand>();
  command->playerBehaviourType = stopTicks > 0 ? BehaviourType::RunIntoReceiveWithStop : BehaviourType::RunIntoReceive;
  command->AddEntry(time.time, runParams);
  // With 12 ticks before the steady run and 8 to stop, the stop begins 12 ticks from now and the
  // contact entry 20; without a stop the contact entry begins at 12.
  const float endOfRun = time.time + float(run.ticksBefore) * TickDuration;
  if (stopTicks > 0) command->AddEntry(endOfRun, stop);
  command->AddEntry(endOfRun + float(stopTicks) * TickDuration, ballContactParams);

  const DravelFootballerAnimationController& body = player.AnimationController();
  // Plays the whole command from the player's present pose, not from the steady run, so the
  // contact's time and place include the run-up and the stop.
  const auto contact = generator.CalculateActualBallContactPosition(time, *command, body.StateMachineContext(),
                                                                    body.CurrentTransform(), player.Stats());
  if (!contact) throw base::Exception("Failed to enter ball contact animation with " + ballContactParams.ToString());
  command->horizontalOffsetStartTime = time.time;
  command->horizontalOffsetEndTime = command->completionTime = contact->ballContactTime;
  command->reachedPosition = contact->ballContactPosition;
  auto result = memory.New<FootballerAnimationQueryResult>();
  result->isPossible = true;
  result->isPassAndMove = contact->isPassAndMove;
  result->orientationAtPosition = contact->orientationAtBallContact;
  result->command = std::move(command);
  return result;
}

// Checks before each tick, so the count equals the ticks made. Works on copies because run must
// stay at the start of the steady part for later calls.
int32_t RunningReceiveResult::CountStopTicks(const Parameters& stop) const {
  DravelFootballerStateMachineContext context = run.context;
  DravelTransform transform = run.transform;
  for (int32_t tick = 0; tick <= MaxTicks; ++tick) {
    if (context.IsInStopState() && Faces(transform, stop.orientation)) return tick;
    generator.StateMachine().TickWithWorldParams(context, stop, transform);
  }
  throw base::Exception("Failed to enter stop state from " + run.context.ToString() + " with " + stop.ToString());
}

}  // namespace football
