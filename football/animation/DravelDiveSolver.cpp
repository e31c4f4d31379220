#include "football/animation/DravelDiveSolver.h"

#include <cmath>
#include <limits>

#include "football/animation/DravelPlayerConsts.h"
#include "football/animation/DravelShotInterceptionSolver.h"
#include "football/match/FootballMath.h"

namespace football {
namespace {

constexpr int32_t MaxDiveTicks = 900;
// How much faster than the clip a man can make a dive, by how far aside it goes.
constexpr float FastestStretches[] = {3.2f, 3.2f, 2.9f, 2.4f, 2, 2};

// The tick in which the ball is nearest to the hands.
int32_t FindReachTick(Vector3 hands, int32_t ticks, PhysicalBallSimulation& shot) {
  int32_t nearest = 0;
  float shortest = std::numeric_limits<float>::max();
  for (int32_t tick = 0; tick < ticks; ++tick) {
    const float distance = (shot[tick] - hands).SquaredLength();
    if (distance >= shortest) continue;
    shortest = distance;
    nearest = tick;
  }
  return nearest;
}

// Who is late still meets the ball on its last metre before the line: from where his hands would be he drifts back with
// it. It gives the tick that he needs, or the last one in which that works.
int32_t FindLatestReach(int32_t reach, int32_t wantedReach, Vector3 hands, const GeometryUtil::Plane& goal,
                        PhysicalBallSimulation& shot) {
  constexpr float BeforeTheLine = 0.3f;  // metres
  constexpr float FastestDrift = 3.5f;   // m/s
  const auto canMeet = [&](int32_t tick) {
    const Vector3 ball = shot[tick];
    return goal.SignedDistanceTo(ball) > BeforeTheLine &&
           GFUtil::DistHorizontal(ball, hands) < FastestDrift * float(tick) * TickDuration;
  };
  while (reach < wantedReach && canMeet(reach)) ++reach;  // the ball of a reach is in the tick before it
  return reach;
}

void UpdateDiveDistance(const DravelTransform& goalkeeper, ShotInterceptionSolverResult& interception) {
  interception.diveDistance = DravelShotInterceptionSolver::CalculateDiveDistance(
      interception.goalkeeperPlane, goalkeeper.position, interception.contactPoint);
}

}  // namespace

DravelDiveSolver::Parameters DravelDiveSolver::GetDiveInputParams(const ShotInterceptionSolverResult& interception) {
  constexpr float SideBand = 0.7f;
  constexpr float HeightBand = 0.44f;
  const Vector3 way = interception.diveDistance;
  const int32_t side = std::min(5, int32_t((std::abs(way.x) + SideBand / 2) / SideBand));
  const int32_t height = std::clamp(int32_t((way.y + BallRadius) / HeightBand), 0, 5);
  return {.orientation = interception.contactPoint.x < 0 ? 90.0f : -90.0f,  // out of the goal
          .ballContactType = interception.contactType,
          .ballContactSideDistance = way.x > 0 ? side : -side,
          .ballContactHeight = height * 2,
          .animationInterruptType = ForceAnimationInterruptType::InterruptExceptBallContact};
}

std::shared_ptr<DravelGoalkeeperAnimationCommand> DravelDiveSolver::SolveDive(
    const AnimationTime& time, const SimulatedGoalkeeper& goalkeeper, const ShotInterceptionSolverResult& interception,
    PhysicalBallSimulation& shot) const {
  constexpr int32_t ReactionTicks = 3;
  constexpr int32_t TooShortForASidestep = 12;
  ShotInterceptionSolverResult atOnce = interception;
  const auto dive = SimulateDive(goalkeeper, atOnce);
  if (!dive) return nullptr;

  auto command = memory.New<DravelGoalkeeperAnimationCommand>();
  command->ballContactSuccess = interception.contactOutcome != GoalkeeperDefendOutcome::Miss;
  const int32_t ticksToPlane = interception.ticksForBallToReachThePlane;
  const int32_t reach = FindReachTick(dive->position, std::max(ticksToPlane, dive->ticks), shot) + 1;
  const int32_t spare = reach - dive->ticks - ReactionTicks;
  if (spare <= 0) {
    Parameters now = dive->parameters;
    if (command->ballContactSuccess) {  // he hurries, and is beaten where that isn't enough
      const int32_t ticks = dive->ticks - dive->startTick + 1;
      const float fastest = FastestStretches[std::abs(now.ballContactSideDistance)];
      const int32_t soonest = dive->startTick - 1 + int32_t(std::ceil(float(ticks) / fastest));
      const int32_t touch = FindLatestReach(reach, soonest, dive->position, interception.goalPlane, shot);
      const float wanted = float(ticks) / float(std::max(touch - dive->startTick + 1, 1));
      command->ballContactSuccess = touch >= soonest;
      now.timeStretchFactor = std::min(wanted, fastest);
    }
    command->AddEntry(time.time, now);
    return command;
  }

  Waiting waiting;
  waiting.idle.orientation = dive->parameters.orientation;
  waiting.sidestep = waiting.idle;
  waiting.sidestep.speed = DravelPlayerConsts::GetPlayerSpeed(SpeedCategory::Jog, false);
  waiting.sidestep.direction = interception.diveDistance.x > 0 ? 90 : -90;
  Plan plan = FindStart(goalkeeper, interception, waiting, spare > TooShortForASidestep, shot);
  if (plan.startTick == 0) plan = FindStart(goalkeeper, interception, waiting, false, shot);
  if (plan.startTick < 0) return nullptr;

  const auto add = [&](int32_t tick, Parameters parameters) {
    parameters.timeStretchFactor = plan.dive.timeStretchFactor;
    command->AddEntry(time.time + float(tick) * TickDuration, parameters);
  };
  if (plan.sidestepTick >= 0 && plan.sidestepTick < plan.startTick) add(plan.sidestepTick, waiting.sidestep);
  if (plan.idleTick >= 0 && plan.idleTick < plan.startTick) add(plan.idleTick, waiting.idle);
  add(plan.startTick, plan.dive);
  return command;
}

std::optional<DravelDiveSolver::Dive> DravelDiveSolver::SimulateDive(SimulatedGoalkeeper goalkeeper,
                                                                     ShotInterceptionSolverResult& interception) const {
  auto& [context, transform] = goalkeeper;
  Dive dive;
  for (dive.ticks = 1; dive.ticks < MaxDiveTicks; ++dive.ticks) {
    // Until the clip begins he may still move, and another one may fit better then.
    const bool isFitting = dive.startTick == 0;
    if (isFitting) dive.parameters = GetDiveInputParams(interception);
    stateMachine.TickWithWorldParams(context, dive.parameters, transform);
    const DravelAnimationSequence& clip = context.CurrentNodeContext().animationSequence;
    if (context.CurrentAnimationEvent().type == AnimationEventType::Kick) {
      dive.position = transform.TransformPoint(clip.CurrentBallContactInfo().contactPosition);
      return dive;
    }
    if (!isFitting) continue;
    if (clip.clip->data.keyFrames.front().ballContactInfo.hasBallContact)
      dive.startTick = dive.ticks;
    else
      UpdateDiveDistance(transform, interception);
  }
  return std::nullopt;
}

DravelDiveSolver::Plan DravelDiveSolver::FindStart(SimulatedGoalkeeper goalkeeper,
                                                   ShotInterceptionSolverResult interception, const Waiting& waiting,
                                                   bool sidesteps, PhysicalBallSimulation& shot) const {
  constexpr float NearEnough = 1.2f;
  const int32_t ticksToPlane = interception.ticksForBallToReachThePlane;
  Plan best;
  int32_t smallest = std::numeric_limits<int32_t>::max();
  for (int32_t tick = 0; tick < ticksToPlane; ++tick) {
    const auto dive = SimulateDive(goalkeeper, interception);
    if (!dive) break;
    const int32_t reach = FindReachTick(dive->position, std::max(ticksToPlane, dive->ticks), shot) + 1;
    const int32_t mismatch = reach - dive->ticks - tick;
    const int32_t size = std::abs(mismatch);
    if (size < smallest || (size == smallest && mismatch < 0 && best.mismatch > 0)) {
      smallest = size;
      best.startTick = tick;
      best.mismatch = mismatch;
      best.dive = dive->parameters;
      best.dive.timeStretchFactor = float(tick + dive->ticks) / float(reach);
    }

    // What he does in this tick, if he doesn't dive yet.
    if (sidesteps && best.idleTick < 0 && std::abs(interception.diveDistance.x) < NearEnough) sidesteps = false;
    int32_t& phaseStart = sidesteps ? best.sidestepTick : best.idleTick;
    if (phaseStart < 0) phaseStart = tick;
    stateMachine.TickWithWorldParams(goalkeeper.context, sidesteps ? waiting.sidestep : waiting.idle,
                                     goalkeeper.transform);
    UpdateDiveDistance(goalkeeper.transform, interception);
  }
  return best;
}

}  // namespace football
