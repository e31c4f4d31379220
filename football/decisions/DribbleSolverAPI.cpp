/*
 * Turns a wished direction and speed into a dribble option, or into null with the reason in
 * lastSolveResult. SolveDribble tries the cheap answers first, standing with the ball at his feet
 * and then a dribble that already does what is asked, before it has the command generator search
 * for a ball contact. A contact that would make him slide too much is refused. The other two
 * methods give the time of a dribble and its kick.
 */
#include "football/decisions/DribbleSolverAPI.h"

#include "football/animation/DravelPlayerConsts.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/ball/BallAuthority.h"
#include "football/ball/BallController.h"
#include "football/decisions/Humanoid.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

constexpr float SameOrientation = 5;  // degrees
constexpr float MaxSlide = 2;         // m/s, beside his steps, to dribble another way than he does
constexpr float EasySlide = 1;        // for which he doesn't wait until the ball lies better

// Otherwise he has to stop it first.
bool BallRestsAtFeet(const FootballPlayer& player) {
  const BallController& ball = *player.MatchContext().ballController;
  return ball.GetVelocity().Length() < 0.5f && GFUtil::DistHorizontal(ball.GetPosition(), player.Position()) < 1;
}

// A dribble has exactly two entries, of which the second is the touch. DribbleCommandMatchesInput
// reads that second entry unchecked, so ask this first.
bool IsDribble(const DravelFootballerAnimationCommand& command) {
  return command.entries.size() == 2 && command.entries[1].parameters.ballContactType == BallContactType::Dribble;
}

bool DribbleCommandMatchesInput(const DravelFootballerAnimationCommand& command, float requestedOrientation,
                                SpeedCategory speed) {
  const DravelFootballerStateMachineParameters& touch = command.entries[1].parameters;
  if (touch.speed != speed) return false;
  // For a stop the direction doesn't matter. Otherwise a touch at 44 degrees serves a request for
  // 40, but one at 45 doesn't.
  if (speed == SpeedCategory::Stop) return true;
  return std::abs(base::DeltaAngle(requestedOrientation, touch.orientation)) < SameOrientation;
}

}  // namespace

std::shared_ptr<DribbleOption> DribbleSolverAPI::SolveDribble(const AnimationTime& time, Vector3 direction,
                                                              SpeedCategory speed, float maxHorizontalOffset,
                                                              std::optional<Vector3> lookAt, TrickType trickType,
                                                              bool allowForceInterrupt) {
  FootballMatchContext& match = humanoid.MatchContext();
  FootballPlayer& player = humanoid.FootballPlayer();
  lastAttemptTime = match.CurrentTime().time;
  // Each way out below sets its own result, so None doesn't outlast the call.
  lastSolveResult = DribbleSolveResult::None;
  const Vector3 look = lookAt ? (*lookAt - player.Position()).Normalized() : direction;
  // One who stops turns to where he should look; one who moves turns to where he goes. Without
  // lookAt both are the direction.
  const float orientation = GFUtil::ConvertDirectionToOrientation(speed == SpeedCategory::Stop ? look : direction);

  const FootballerAnimationNode& clip = *player.AnimationController().StateMachineContext().CurrentNode();
  // All four must hold: a stop is wanted, his clip ends standing, he has the ball, and it lies
  // still enough beside him. Otherwise a stop goes through the search below, with a touch of its
  // own.
  if (speed == SpeedCategory::Stop && clip.Metadata().outSpeed == SpeedCategory::Stop && player.HasBall() &&
      BallRestsAtFeet(player)) {
    const auto& inPlace = humanoid.Context().dribbleInPlaceCommand;
    // The context keeps one in-place command, which is written over here rather than made anew.
    // Orientation and stats must be set before the option is built from it.
    inPlace->entries[0].parameters.orientation = orientation;
    inPlace->SetStats(player.Stats());
    lastSolveResult = DribbleSolveResult::SuccessfulInPlace;
    return match.memory.New<DribbleOption>(&player, inPlace);
  }

  const auto& current = humanoid.Context().currentDravelCommand;
  // A dribble counts only while its contact wasn't aborted and its completion time is still ahead.
  const bool isDribbling =
      current && !current->isBallContactAborted && IsDribble(*current) && time.time < current->completionTime;
  if (isDribbling && DribbleCommandMatchesInput(*current, orientation, speed)) {
    // Null here means that the current dribble will do, not that nothing was found.
    lastSolveResult = DribbleSolveResult::FailSameCommand;
    return nullptr;
  }

  // A stop is searched as a run up to the ball and a stop after the touch. With the ball the
  // tolerated error is EasySlide, whatever the caller allows; without it, the caller's
  // maxHorizontalOffset.
  BallContactQuery query = {.footballPlayer = &player,
                            .ballOutgoingVelocity = direction,
                            .speedBeforeContact = speed == SpeedCategory::Stop ? SpeedCategory::Run : speed,
                            .speedAfterContact = speed,
                            .contactType = BallContactType::Dribble,
                            .tolerablePositionalErrorPerSecond = player.HasBall() ? EasySlide : maxHorizontalOffset,
                            .allowForceInterrupt = allowForceInterrupt,
                            .trickType = trickType};
  auto result = base::Deref(match.footballerCommandGenerator).ProcessBallContactQuery(time, query);
  if (!result) {
    lastSolveResult = DribbleSolveResult::FailedToSolve;
    return nullptr;
  }
  // A limit of 0 or less turns the distance check off. With a limit of 1.5, an offset of 1.8 is
  // refused. The check of slide speed applies only when he is dribbling already.
  const bool isTooFar = maxHorizontalOffset > 0 && result->command->HorizontalOffset().Length() > maxHorizontalOffset;
  const bool isTooFast = isDribbling && result->command->horizontalOffsetPerSecond.Length() > MaxSlide;
  if (isTooFar || isTooFast) {
    lastSolveResult = DribbleSolveResult::FailSliding;
    return nullptr;
  }
  lastSolveResult = DribbleSolveResult::Successful;
  // Moved from last, as both slide checks still read the result.
  return match.memory.New<DribbleOption>(&player, std::move(result));
}

// From the clip's speed on entering and his orientation now, to the clip's speed on leaving and
// the orientation of the command's last entry. He needs a current command with at least one entry.
float DribbleSolverAPI::GetDribbleTime() const {
  const DravelFootballerAnimationController& body = humanoid.FootballPlayer().AnimationController();
  const FootballerAnimationMetadata& clip = body.StateMachineContext().CurrentNode()->Metadata();
  return DravelPlayerConsts::GetDribbleTime(
      clip.inSpeed, humanoid.FootballPlayer().Orientation(), clip.outSpeed,
      base::Deref(base::Deref(body.CurrentCommand()).LastEntry()).parameters.orientation);
}

DribbleKickResult DribbleSolverAPI::GetDribbleKickDescriptor(const AnimationTime& time, float dribbleTime) {
  const FootballMatchContext& match = humanoid.MatchContext();
  // Nobody can dribble a ball that a goalkeeper holds, so the result is empty and the generator
  // isn't asked.
  if (match.ballAuthority->GoalkeeperHoldingBall()) return {};
  return base::Deref(match.footballerCommandGenerator)
      .GetDribbleKickDescriptor(time, humanoid.FootballPlayer(), dribbleTime);
}

}  // namespace football
