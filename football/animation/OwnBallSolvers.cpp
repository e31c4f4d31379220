/*
 * Plans touches for the player who has the ball, by running copies of him and of the ball ahead in
 * ticks. One solver lets him go on as he does and tries at each tick what would come of starting
 * the contact clip there, keeping the moment with the smallest gap. The other is called at the
 * very moment of a touch: it builds the command for the next one, asks where and when that will
 * really meet the ball, and works out the kick to match. It leaves the problem's ball simulation
 * holding that kick.
 */
#include "football/animation/OwnBallSolvers.h"

#include "base/Exception.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/ball/PhysicalBallSolver.h"
#include "football/match/FootballMath.h"

namespace football {
namespace {

using Parameters = DravelFootballerStateMachineParameters;
using BallSolution = DravelFootballerBallContactSolutionParams;

// Some clips look right only early or late in a run: -1 before that time, 1 after it. Seconds count from now.
int32_t IsTimingInConsistencyRange(const ContactTrial& touch, float start, SpeedCategory speedBefore) {
  const FootballerAnimationMetadata& clip = touch.clip->Metadata();
  Range range = clip.consistencyTiming;
  // A range centred on 0, such as one that was never filled in, sets no limit.
  if (range.Mid() == 0) return 0;
  const bool isSprinting = speedBefore == SpeedCategory::Sprint;
  if (clip.ballContactType == BallContactType::Kick) {
    if (isSprinting) range.maxValue += 0.3f;
    // A kick is judged by the time of its contact, a dribble below by the end of its clip. With a
    // range from 0.5 to 1.2, a sprinter's kick may come until 1.5: started at 0.9 with 0.5 to the
    // contact it gives 1.4 and fits, while at a slower run it would be too late.
    return range.CheckValueInclusive(start + touch.seconds);
  }
  if (clip.ballContactType == BallContactType::Dribble) {
    if (isSprinting) range.maxValue += 0.45f;
    return range.CheckValueInclusive(start + touch.animationLength);
  }
  return 0;
}

// The ball only loses speed: once he runs on steadily, no slower than it and away from it, no touch can become better.
bool HasLeftBallBehind(const FootballerSimulation& run, const Parameters& parameters, PhysicalBallSimulation& ball,
                       int32_t tick) {
  if (!run.RunsSteadily(parameters)) return false;
  const Vector3 now = ball[tick], next = ball[tick + 1];
  const Vector3 player = run.transform.position;
  return GFUtil::DistHorizontal(now, next) <= Get2D(run.lastStep).Length() &&
         GFUtil::DistHorizontalSq(player + run.lastStep, next) >= GFUtil::DistHorizontalSq(player, now);
}

}  // namespace

std::optional<BallSolution> SolveOwnBallContact(const ContactProblem& problem, const Parameters& beforeContactWorld,
                                                const Parameters& contactWorld, float tolerableSliding) {
  constexpr int32_t MaxTicks = 300;
  constexpr float WorthADelay = 0.01f;   // metres
  constexpr float HeightOfAFoot = 0.2f;  // by which the ball may be too high or too low
  FootballerSimulation run = problem.Simulation();
  std::optional<BallSolution> first, best;  // the first one counts only where there is no other
  float smallestMiss = std::numeric_limits<float>::max();
  for (int32_t tick = 0; tick < MaxTicks; ++tick) {
    const auto touch = run.TryContact(contactWorld);
    if (touch && touch->seconds > 0) {
      const int32_t timing = IsTimingInConsistencyRange(*touch, float(tick) * TickDuration, beforeContactWorld.speed);
      const Vector3 ball = problem.ball[tick + touch->ticks];
      const bool isInReach = std::abs(ball.y - touch->position.y) <= HeightOfAFoot;  // else it has to come down first
      // The first touch within reach is taken whatever its timing, so that there is something to
      // fall back on. After it only well-timed ones count.
      if (isInReach && (timing == 0 || !first)) {
        const Vector3 gap = Get2D(ball - touch->position);
        // The miss of the first touch isn't recorded, so the next well-timed one is taken whatever
        // its gap. With gaps of 0.50, 0.30, 0.295 and 0.20 the first is the fallback, 0.30 becomes
        // the best, 0.295 isn't worth the delay, and 0.20 replaces it.
        if (gap.Length() < smallestMiss - WorthADelay) {
          std::optional<BallSolution>& found = first ? best : first;
          // Has to come before the assignment: that may fill the first solution, and its miss
          // would then be recorded too.
          if (first) smallestMiss = gap.Length();
          found = {.kickStartTime = problem.TimeOf(tick),
                   .ballContactTime = problem.TimeOf(tick + touch->ticks),
                   .ballPositionAtContactTime = ball,
                   .contactPositionHorizontalDiff = gap,
                   .beforeContactParamsWorld = beforeContactWorld};
        }
        // The gap is closed by sliding until the contact, so more time allows a wider one: at 0.5
        // m/s and 0.8 s, less than 0.4 m ends the search. A straight dribble goes on looking for a
        // closer moment.
        const float untilContact = float(tick) * TickDuration + touch->seconds;
        const FootballerAnimationMetadata& clip = touch->clip->Metadata();
        const bool isStraightDribble = clip.ballContactType == BallContactType::Dribble && clip.outOrientation == 0;
        if (gap.Length() < tolerableSliding * untilContact && !isStraightDribble) break;
      }
      // Starting later would only make it later still. This comes after the touch was weighed, so
      // a late one can still serve as the fallback.
      if (timing > 0) break;
    }
    run.Tick(beforeContactWorld);
    // Without a first solution the search goes on to the last tick, even if he is running away
    // from the ball.
    if (first && HasLeftBallBehind(run, beforeContactWorld, problem.ball, tick)) break;
  }
  return best ? best : first;
}

// --- The next touch of a dribble -------------------------------------------------------------------------------------

namespace {

// When the clip of the next touch has to begin, for a contact at the given time.
float FindNextDribbleStart(const ContactProblem& problem, const Parameters& run, const Parameters& touch,
                           float contactTime) {
  constexpr int32_t MaxTicks = 300;
  const auto isTouching = [](const FootballerSimulation& player) {
    return IsBallContact(player.context.CurrentNode()->Metadata().ballContactType);
  };
  FootballerSimulation player = problem.Simulation();
  int32_t tick = 0;
  // The touch that he is making now must be over first, or its own clip would be taken for the
  // next one. Both loops share the count, so together they run for 300 ticks at most.
  for (; tick < MaxTicks && isTouching(player); ++tick) player.Tick(run);
  for (; tick < MaxTicks && !isTouching(player); ++tick) player.Tick(touch);
  // If the simulated clip has 0.35 s to its kick and the contact is wanted at 12.0, it has to
  // begin at 11.65. The result is 0 if no touch began in time.
  return isTouching(player) ? contactTime - player.context.CurrentNodeContext().TimeToKick() : 0;
}

}  // namespace

DribbleTouch SolveNextDribble(const ContactProblem& problem, const PhysicalBall& ball, SpeedCategory speed,
                              float orientation, float desiredTimeOfNextContact) {
  constexpr float VerticalAngle = 0.08726646f;
  const AnimationTime& time = problem.time;
  const DravelFootballerStateMachineContext& now = problem.player.context;
  const FootballerAnimationMetadata& clip = now.CurrentNode()->Metadata();
  if (clip.ballContactType != BallContactType::Dribble && clip.ballContactType != BallContactType::Trap)
    throw base::Exception("DravelDribbleKickDescriptorSolver can only be invoked during a dribble or trap animation!");
  if (now.CurrentAnimationEvent().type != AnimationEventType::Kick)
    throw base::Exception(
        "DravelDribbleKickDescriptorSolver can only be invoked when dribble or trap event is triggered!");

  const Parameters run = {
      .speed = speed, .orientation = orientation, .ballContactType = BallContactType::DribbleNoContact};
  DribbleTouch next = {.command = problem.NewCommand(BehaviourType::Dribble)};
  if (speed == SpeedCategory::Stop && clip.outSpeed == SpeedCategory::Stop) {
    next.command->AddEntry(0, run);
    // The largest float lies beyond any time a match reaches, so standing with the ball doesn't
    // run out.
    next.command->completionTime = std::numeric_limits<float>::max();
    next.kick = problem.memory.New<KickDescriptor>(Vector3(), Vector3());
    return next;
  }

  Parameters touch = run;
  touch.ballContactType = BallContactType::Dribble;
  next.command->AddEntry(time.time, run);
  next.command->AddEntry(FindNextDribbleStart(problem, run, touch, desiredTimeOfNextContact), touch);
  // The desired time only served to place the start of the clip. The kick below is fitted to the
  // contact that this command really leads to, which may come a little earlier or later.
  auto contact = problem.CalculateActualBallContactPosition(*next.command);
  if (!contact)
    throw base::Exception(
        "DravelDribbleKickDescriptorSolver: couldn't calculate ball contact position for next "
        "dribble\n" +
        next.command->ToString() + "\nINITIAL: " + now.ToString());

  const float duration = contact->ballContactTime - time.time;
  const Vector3 way = contact->ballContactPosition - ball.Position();
  RandomGenerator random;  // the same spin every time
  const Vector3 spin = PhysicalBallSolver::RandomAngularVelocity(way, random);
  next.kick = problem.memory.New<KickDescriptor>(PhysicalBallSolver::CalculateKickForGroundPass(
      ball.Position(), contact->ballContactPosition, VerticalAngle, duration, spin));
  // Until now the simulation showed the ball without this kick. It is set to the present ball and
  // given the kick before the offset is updated, so that the offset belongs to the new path.
  problem.ball.LoadBallState(ball);
  problem.ball.ScheduleKickCommand(time.time, *next.kick, time);
  problem.UpdateHorizontalOffset(*contact, *next.command);
  return next;
}

}  // namespace football
