/*
 * Turns the wish to tackle an opponent into an animation that can be played. SolveTackle first
 * turns away the situations in which no tackle can start, then asks the match's command generator
 * for an animation, and at last fits the answer to the outcome that the caller wants. The reason
 * for each answer stays in lastSolveResult, and lastAttemptTime is set even when a request is
 * turned down at once.
 */
#include "football/decisions/TackleSolverAPI.h"

#include "football/ai/Line.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/ball/BallAuthority.h"
#include "football/ball/BallController.h"
#include "football/decisions/Humanoid.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

// The target stands between the tackler and the ball.
bool IsBlockedBy(const FootballPlayer& target, const FootballPlayer& tackler,
                 const FootballerAnimationQueryResult& tackle) {
  // The target is judged by where he will be when the tackle completes, not by where he is now.
  const FootballMatchContext& match = tackler.MatchContext();
  const ai::Line way = {tackler.Position(), tackle.ReachedPosition()};
  const Vector3 then = target.PredictPosition(tackle.CompletionTime() - match.CurrentTime().time);
  float along;
  return way.GetDistanceToPointClamped(then, along) < match.proxyAiSettings->tackleBehindBackThreshold;
}

}  // namespace

bool TackleSolverAPI::EnteringTackleAllowed() const {
  const FootballPlayer& player = humanoid.FootballPlayer();
  return !player.IsKickInProgress() && !player.Staggered();
}

std::shared_ptr<TackleOption> TackleSolverAPI::SolveTackle(FootballPlayer* targetPlayer, bool isSlidingTackle,
                                                           TackleOutcome desiredOutcome, float maxSliding) {
  FootballMatchContext& match = humanoid.MatchContext();
  FootballPlayer& player = humanoid.FootballPlayer();
  // Keeps the reason and gives the null that SolveTackle returns, so that no failure leaves an old
  // result behind.
  const auto fail = [&](TackleSolveResult reason) {
    lastSolveResult = reason;
    return nullptr;
  };
  lastAttemptTime = match.CurrentTime().time;
  // The null test has to stand before the team test, which reads the target.
  if (match.ballAuthority->GoalkeeperHoldingBall() || !targetPlayer ||
      targetPlayer->GetTeamID() == player.GetTeamID() || !EnteringTackleAllowed())
    return fail(TackleSolveResult::CantSolveNow);

  // A slide looks at a later tick of the ball's prediction than a standing tackle. The point only
  // sets the direction in which he tackles.
  const Vector3 aim = match.ballController->GetPredictedBallPositionAtTick(isSlidingTackle ? 50 : 20);
  const bool isSprinting = player.CurrentDesiredOutspeed() == SpeedCategory::Sprint;
  // Only in a race does the victim's next contact limit the time to enter the tackle. For the
  // other outcomes, or without a valid contact, -1 goes in instead.
  const bool isRace = desiredOutcome == TackleOutcome::Any || desiredOutcome == TackleOutcome::SuccessOnly;
  const NextContactAnimationInfo next = targetPlayer->GetNextContactAnimation();
  const auto result =
      base::Deref(match.footballerCommandGenerator)
          .ProcessTackleQuery(
              match.CurrentTime(),
              {.attacker = &player,
               .victim = targetPlayer,
               .isSlideTackle = isSlidingTackle,
               .speedOfApproach = isSprinting ? SpeedCategory::Sprint : SpeedCategory::Run,
               .maxErrorPerSecond = maxSliding,
               .maxTimeToEnterTackle = next.IsValid() && isRace ? next.time : -1,
               .tackleOrientation = GFUtil::ConvertDirectionToOrientation((aim - player.Position()).Normalized())});
  if (!result) return fail(TackleSolveResult::FailedToSolve);
  // This comes before the outcome is looked at, so even ForceSuccess is refused when the target is
  // in the way.
  if (IsBlockedBy(*targetPlayer, player, *result)) return fail(TackleSolveResult::TackleBlocked);

  // Here it means that an animation was found, not that the ball is won: with Any, a tackle that
  // isn't possible is returned under this result too.
  lastSolveResult = TackleSolveResult::SuccessfulTackle;
  if (desiredOutcome == TackleOutcome::FailOnly && result->isPossible) {
    // It is played, but misses the ball.
    result->command->horizontalOffsetPerSecond = {};
    // Both marks are needed: the command gives up its contact, and the result tells the caller
    // that the ball isn't reached.
    result->command->isBallContactAborted = true;
    result->isPossible = false;
    lastSolveResult = TackleSolveResult::ForceAborted;
  }
  const bool mustSucceed =
      desiredOutcome == TackleOutcome::SuccessOnly || desiredOutcome == TackleOutcome::ForceSuccess;
  // Overwrites the success that was noted above. Nothing is bent to make such a tackle work, it is
  // only refused.
  if (mustSucceed && !result->isPossible) return fail(TackleSolveResult::FailedToSolve);
  // He reckons with the next touch of a dribble, but a kick takes the ball away from him.
  const auto& targetCommand = targetPlayer->AnimationController().CurrentCommand();
  if (targetCommand && !targetCommand->IsKickCommand()) result->command->ballContactDependency = targetCommand;
  return match.memory.New<TackleOption>(&player, targetPlayer, result, isSlidingTackle, desiredOutcome);
}

}  // namespace football
