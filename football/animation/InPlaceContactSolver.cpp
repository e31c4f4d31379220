/*
 * Plans how a footballer meets the ball near where he is. SolveBallContactInPlace first lets him
 * turn towards the ball and touch it on the spot; if that leaves too large a gap, the same search
 * has noted on which side the ball passes, and he steps that way, stops and touches. Both plans
 * play him forward tick by tick and try the contact at several heights. The contact member is
 * shared by these trials and keeps the height tried last, so the best height is put back before a
 * command is built.
 */
#include "football/animation/InPlaceContactSolver.h"

#include "football/animation/FootballerAnimationNode.h"
#include "football/match/FootballMath.h"

namespace football {
namespace {

using Parameters = DravelFootballerStateMachineParameters;

constexpr int32_t MaxTicks = 300;
constexpr int32_t CoarseStep = 3;  // ticks between two trials of somebody who still moves

class InPlaceSearch {
 public:
  InPlaceSearch(const ContactProblem& problem, const Parameters& contactWorld, bool isHighBall)
      : problem(problem),
        contact(contactWorld),
        isHighBall(isHighBall),
        heights(DravelPlayerConsts::GetHeightIndexesForBallContactType(contactWorld.ballContactType, isHighBall)) {
    // With a given angle he faces against it: 30 becomes 210, which is -150 as a difference.
    // Otherwise he faces where the ball is at the start, not where it will be.
    turn.orientation = contact.ballHorizontalDirectionAngle
                           ? base::DeltaAngle(0, *contact.ballHorizontalDirectionAngle + 180)
                           : GFUtil::ConvertDirectionToOrientation(problem.player.transform.position, problem.ball[0]);
  }

  // Where he can't reach the ball, the side on which it passes may be proposed: 90 or -90.
  ContactProblem::Command SolveBallContactWithoutSidestep(std::optional<float>& sidestepDirection);
  ContactProblem::Command SolveBallContactWithSidestep(SpeedCategory speed, float direction);

 private:
  // The error is a distance in metres on the spot, but a needed speed in m/s after a step aside,
  // so the two can't be compared.
  struct Touch {
    float error = std::numeric_limits<float>::max();
    float height = 0;
    int32_t startTick = 0;
    int32_t stopTick = 0;  // with a step aside
    Vector3 gap;
  };

  float TurnLeft(const FootballerSimulation& player) const {
    return std::abs(base::DeltaAngle(player.transform.orientation, turn.orientation));
  }
  Range ReachAtHeight(int32_t heightIndex) const {
    constexpr float Any = std::numeric_limits<float>::max();
    return isHighBall ? DravelPlayerConsts::GetBallContactRangeForHeightIndex(heightIndex) : Range(-Any, Any);
  }
  std::optional<ContactTrial> TryAtHeight(const FootballerSimulation& player, int32_t heightIndex) {
    contact.ballContactHeight = DravelPlayerConsts::GetBallContactHeightForHeightIndex(heightIndex);
    return player.TryContact(contact);
  }

  int32_t GetBestFrameForContact(int32_t earliest, Vector3 touch, Range reach) const;
  void TryNow(const FootballerSimulation& player, int32_t tick, bool waits, Touch& best);
  bool GetIntoSidestep(FootballerSimulation& player, const Parameters& side, int32_t& tick) const;
  std::optional<Touch> StopAndTouch(FootballerSimulation player, int32_t stopTick, bool& isTooLate);

  const ContactProblem& problem;
  Parameters contact;
  const bool isHighBall;
  const std::span<const int32_t> heights;
  Parameters turn;  // towards the ball
};

// --- On the spot -----------------------------------------------------------------------------------------------------

// He stands, and may wait: when does the ball come closest?
int32_t InPlaceSearch::GetBestFrameForContact(int32_t earliest, Vector3 touch, Range reach) const {
  constexpr float MovesAway = 0.5f;  // square metres
  int32_t best = -1;
  float nearest = std::numeric_limits<float>::max();
  for (int32_t tick = earliest; tick < earliest + MaxTicks; ++tick) {
    const Vector3 ball = problem.ball[tick];
    const float distance = GFUtil::DistHorizontalSq(ball, touch);
    // A small rise doesn't end the search: from a nearest value of 1 it goes on until 1.5 is
    // exceeded, about 1.22 m away.
    if (distance > nearest + MovesAway) break;
    if (distance >= nearest) continue;
    // Counted even if the ball is out of reach in height, so a later tick that is further off is
    // not taken instead. Without a fitting tick the result stays -1.
    nearest = distance;
    if (reach.IsInRangeInclusive(ball.y)) best = tick;
  }
  return best;
}

void InPlaceSearch::TryNow(const FootballerSimulation& player, int32_t tick, bool waits, Touch& best) {
  for (const int32_t height : heights) {
    const auto touch = TryAtHeight(player, height);
    if (!touch) return;
    const Range reach = ReachAtHeight(height);
    int32_t contactTick = tick + touch->ticks;
    if (waits) contactTick = GetBestFrameForContact(contactTick, touch->position, reach);
    // The test for -1 has to come first, as it guards the index into the ball's positions.
    if (contactTick < 0 || !reach.IsInRangeInclusive(problem.ball[contactTick].y)) continue;
    const Vector3 gap = Get2D(problem.ball[contactTick] - touch->position);
    if (gap.Length() >= best.error) continue;
    // The start is counted back from the contact: a touch in tick 80 with a clip of 12 ticks
    // starts in tick 68, and he waits until then.
    best = {.error = gap.Length(),
            .height = contact.ballContactHeight,
            .startTick = contactTick - touch->ticks,
            .gap = gap};
  }
}

ContactProblem::Command InPlaceSearch::SolveBallContactWithoutSidestep(std::optional<float>& sidestepDirection) {
  constexpr float MaxInPlaceErrorForTrap = 0.4f;
  constexpr float MaxInPlaceErrorForKick = 1;
  constexpr float SeesTheBall = 75;  // degrees
  constexpr float Near = 5;
  constexpr int32_t LookAhead = 20;
  FootballerSimulation player = problem.Simulation();
  Touch best;
  for (int32_t tick = 1; tick < MaxTicks; ++tick) {
    player.Tick(turn);
    if (TurnLeft(player) > SeesTheBall) continue;
    const bool stands = player.context.IsInStopState() && TurnLeft(player) < 0.01f;
    const bool isNear = tick % CoarseStep == 0 &&
                        GFUtil::DistHorizontalInRange(problem.ball[tick + LookAhead], player.transform.position, Near);
    if (stands || isNear) TryNow(player, tick, stands, best);
    // Once he stands, TryNow has already searched the waiting time, so further ticks would add
    // nothing.
    if (stands) break;
  }
  // Without a touch no side is proposed, and so no step aside is tried either.
  if (best.error == std::numeric_limits<float>::max()) return nullptr;

  // The gap points from his touch to the ball. Facing 10 with a gap towards 80 gives 70 and so 90;
  // a gap towards -60 gives -70 and so -90. The side is set even if the touch proves good enough,
  // but the caller then doesn't use it.
  const float side = base::DeltaAngle(turn.orientation, GFUtil::ConvertDirectionToOrientation(best.gap));
  sidestepDirection = side < 0 ? -90.0f : 90.0f;
  const bool isKick = contact.ballContactType == BallContactType::Kick;
  if (best.error >= (isKick ? MaxInPlaceErrorForKick : MaxInPlaceErrorForTrap)) return nullptr;

  auto command = problem.NewCommand(BehaviourType::InPlace);
  contact.ballContactHeight = best.height;
  command->AddEntry(problem.time.time, turn);
  command->AddEntry(problem.TimeOf(best.startTick), contact);
  return command;
}

// --- With a step aside -----------------------------------------------------------------------------------------------

bool InPlaceSearch::GetIntoSidestep(FootballerSimulation& player, const Parameters& side, int32_t& tick) const {
  constexpr float FacesTheBall = 22;  // degrees
  for (; tick < MaxTicks; ++tick) {
    // Checked before each tick, so somebody who already steps that way need not wait. The tick
    // comes back as the moment reached, from which the caller goes on.
    if (TurnLeft(player) <= FacesTheBall && !player.context.TransitionInProgress() &&
        player.context.CurrentNode()->Metadata().outDirection == side.direction)
      return true;
    player.Tick(side);
  }
  return false;
}

// The best touch of somebody who begins to stop in that tick. It is too late when he stands and the ball goes away.
std::optional<InPlaceSearch::Touch> InPlaceSearch::StopAndTouch(FootballerSimulation player, int32_t stopTick,
                                                                bool& isTooLate) {
  constexpr int32_t MaxTicksOfStop = 99;
  constexpr int32_t LookAhead = 11;
  constexpr float Near = 3;
  std::optional<Touch> best;
  for (int32_t tick = stopTick + 1; tick <= stopTick + MaxTicksOfStop; ++tick) {
    player.Tick(turn);
    if (player.context.TransitionInProgress()) continue;
    const bool stands = player.context.IsInStopState();
    const bool isNear = tick % CoarseStep == 0 &&
                        GFUtil::DistHorizontalInRange(problem.ball[tick + LookAhead], player.transform.position, Near);
    if (!stands && !isNear) continue;
    for (const int32_t height : heights) {
      const auto touch = TryAtHeight(player, height);
      if (!touch) continue;
      const int32_t earliest = tick + touch->ticks;
      const int32_t contactTick =
          stands ? problem.ball.FindTickClosestToPositionHorizontal(touch->position, earliest) : earliest;
      const Vector3 gap = problem.ball[contactTick] - touch->position;
      const bool isInReach = ReachAtHeight(height).IsInRangeInclusive(problem.ball[contactTick].y);
      // Spread over the time until the touch: 0.5 m in tick 29 is 1 m/s at 60 ticks a second.
      // Unlike in TryNow, the height counts in this gap.
      const float error = gap.Length() / (float(contactTick + 1) * TickDuration);
      if (isInReach && (!best || error < best->error))
        best = {.error = error,
                .height = contact.ballContactHeight,
                .startTick = contactTick - touch->ticks,
                .stopTick = stopTick,
                .gap = gap};
      // If the closest moment is already the earliest possible one, the ball is no longer coming
      // nearer, and the caller need not try to stop later.
      isTooLate |= stands && contactTick == earliest;
    }
    if (stands) break;
  }
  return best;
}

ContactProblem::Command InPlaceSearch::SolveBallContactWithSidestep(SpeedCategory speed, float direction) {
  constexpr float MaxErrorPerSecond = 2;
  constexpr float HasBecomeWorse = 0.1f;
  const Parameters side = {.speed = speed, .orientation = turn.orientation, .direction = direction};
  FootballerSimulation player = problem.Simulation();
  int32_t tick = 0;
  if (!GetIntoSidestep(player, side, tick)) return nullptr;

  std::optional<Touch> best;
  for (; tick < MaxTicks; ++tick) {
    bool isTooLate = false;
    // StopAndTouch works on a copy, so the player here goes on stepping aside while each stopping
    // moment is tried.
    const auto touch = tick % CoarseStep == 0 ? StopAndTouch(player, tick, isTooLate) : std::nullopt;
    if (touch && touch->error < MaxErrorPerSecond && (!best || touch->error < best->error)) best = touch;
    // The best touch is updated first, so this compares with the least error so far. A rise of up
    // to 0.1 m/s is borne, so that a small wavering doesn't end the search.
    if (isTooLate || (best && touch && touch->error > best->error + HasBecomeWorse)) break;
    player.Tick(side);
  }
  if (!best) return nullptr;

  auto command = problem.NewCommand(BehaviourType::InPlaceWithSidestep);
  contact.ballContactHeight = best->height;
  // He steps aside now, turns and stops from stopTick, and touches from startTick, which lies
  // later because trials begin one tick after the stop.
  command->AddEntry(problem.time.time, side);
  command->AddEntry(problem.TimeOf(best->stopTick), turn);
  command->AddEntry(problem.TimeOf(best->startTick), contact);
  return command;
}

}  // namespace

ContactProblem::Command SolveBallContactInPlace(const ContactProblem& problem, SpeedCategory sidestepSpeed,
                                                const Parameters& contactWorld, bool isHighBall) {
  InPlaceSearch search(problem, contactWorld, isHighBall);
  std::optional<float> sidestepDirection;
  if (auto command = search.SolveBallContactWithoutSidestep(sidestepDirection)) return command;
  return sidestepDirection ? search.SolveBallContactWithSidestep(sidestepSpeed, *sidestepDirection) : nullptr;
}

}  // namespace football
