#include "match/intents/TackleContext.h"

#include "base/Checked.h"
#include "core/QvLog.h"
#include "football/ai/collisions/PlayerCollisionSystem.h"
#include "football/ball/GeometryUtil.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"
#include "football/match/Helpers.h"

namespace match {

using football::BallContactType;

constexpr float SpeedOfAWonBall = 1;  // m/s

TackleContext::TackleContext(football::FootballPlayer& tacklingPlayer, football::FootballPlayer& targetPlayer,
                             football::TrickType trickType, BallContactType tackleType, bool tackleSuccessful)
    : tacklingPlayer(tacklingPlayer),
      targetPlayer(targetPlayer),
      trickType(trickType),
      tackleType(tackleType),
      tackleSuccessful(tackleSuccessful) {}

PlayerId TackleContext::TacklingPlayerId() const { return tacklingPlayer.Id(); }
PlayerId TackleContext::TargetPlayerId() const { return targetPlayer.Id(); }

void TackleContext::TackleInitiated() {
  base::Deref(targetPlayer.MatchContext().playerCollisionSystem).EnableCollisionCheckForPlayer(TargetPlayerId(), false);
  phase = TacklePhase::PreTackle;
}

void TackleContext::TackleStarted() {
  if (!tackleSuccessful && trickType == football::TrickType::Spin) SpinAway();
  phase = TacklePhase::Tackle;
}

void TackleContext::KeepApart() const {
  constexpr float BodyWidth = 0.65f;  // metres
  constexpr float LargestStep = 0.05f;
  const Vector3 away = football::Get2D(tacklingPlayer.Position() - targetPlayer.Position());
  const float missing = BodyWidth - away.Length();
  if (missing > 0) tacklingPlayer.BaseAnimationController().Move(away.Normalized() * std::min(missing, LargestStep));
}

// To the side from which the defender comes.
void TackleContext::SpinAway() {
  const Vector3 facing = targetPlayer.Direction();
  const Vector3 towardsTarget =
      football::GetNormalized(football::Get2D(targetPlayer.Position() - tacklingPlayer.Position()));
  const bool isMirrored =
      football::GeometryUtil::SignedAngle({facing.x, facing.z}, {towardsTarget.x, towardsTarget.z}) > 0;
  football::Helpers::ForceTransitionSpinDribble(targetPlayer, isMirrored);
  // The ball that the target touches now isn't lost for the tackler: he reaches for it, and misses.
  if (const auto& tackle = tacklingPlayer.AnimationController().CurrentCommand())
    tackle->ballContactDependency = targetPlayer.AnimationController().CurrentCommand();
  core::QvLog::Logger()->Info("Starting spin!", "Match");
}

void TackleContext::TackleFinished(football::BallContactDescriptor& descriptor) {
  if (phase != TacklePhase::Tackle) TackleStarted();
  descriptor.isSuccessfulContact = tackleSuccessful;
  if (tackleSuccessful && trickType == football::TrickType::None) WinTheBall(descriptor);
  phase = TacklePhase::PostTackle;
}

void TackleContext::WinTheBall(football::BallContactDescriptor& descriptor) {
  using football::PlayerSpecialActionType;
  const bool isStanding = tackleType == BallContactType::StandingTackle;
  football::Helpers::ForceStagger(
      targetPlayer, 0, isStanding ? PlayerSpecialActionType::TackleReact : PlayerSpecialActionType::FallLowBody);

  football::DravelFootballerAnimationController& body = tacklingPlayer.AnimationController();
  const auto& clip = body.StateMachineContext().CurrentNodeContext().animationSequence;
  const Vector3 exit = body.CurrentTransform().Rotate(clip.CurrentBallContactInfo().exitBallVelocity);
  // Whoever stays on his feet keeps the ball there.
  descriptor.kickDescriptor = tacklingPlayer.MatchContext().memory.New<football::KickDescriptor>(
      isStanding ? football::GetNormalizedMax(exit, SpeedOfAWonBall) : exit);
  body.AbortBallContact();
  if (isStanding) descriptor.ballContactType = BallContactType::Trap;
}

}  // namespace match
