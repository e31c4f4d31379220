/*
 * Checks a proposed pass against limits of distance, angle and pitch, and returns one flag for
 * each objection. The ground and high variants both run Evaluate with their own maximum distance
 * and then add what applies to them alone.
 */
#include "football/behaviours/PassSanityChecker.h"

#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/behaviours/PassBehaviour.h"

namespace football {

ShouldSkipSanity PassSanityChecker::EvaluateGroundPassSanity(const Pass& pass) const {
  const ProxyAiSettings& settings = *player.MatchContext().proxyAiSettings;
  ShouldSkipSanity sanity = Evaluate(pass, settings.maxDistanceForPass);
  // Adds to the flag, so a pass within the total distance can still be too long along x.
  sanity.distanceTooLong |= std::abs(pass.origin.x - pass.target.x) > settings.maxDistanceForPassX;
  return sanity;
}

ShouldSkipSanity PassSanityChecker::EvaluateHighPassSanity(const Pass& pass) const {
  const ProxyAiSettings& settings = *player.MatchContext().proxyAiSettings;
  ShouldSkipSanity sanity = Evaluate(pass, settings.maxDistanceForHighPass);
  // A cross may be shorter than other high passes.
  sanity.highPassDistanceTooShort = !PassBehaviour::IsCross(player, pass.target) &&
                                    Distance(pass.origin, pass.target) < settings.minDistanceForHighPass;
  sanity.highBackpass = BehindPasser(pass) > settings.maxHighBackPassDistance;
  sanity.highPassOneTouch = !player.HasBall();
  return sanity;
}

ShouldSkipSanity PassSanityChecker::Evaluate(const Pass& pass, float maxDistance) const {
  const ProxyAiSettings& settings = *player.MatchContext().proxyAiSettings;
  const PitchDescription& pitch = player.MatchContext().pitchDescription;
  const ActionRiggingContext& rigging = player.RiggingContext();
  const float distance = Distance(pass.target, pass.origin);
  // A long ball into space still counts as short if the mate himself stands close.
  const float shortest = std::min(distance, Distance(pass.matePosition, pass.origin));
  const float angle = GetAngle(pass.passerDirection, pass.matePosition - player.Position());
  const float behind = BehindPasser(pass);
  // Two limits for going back: with 15 and 5 metres and an angle limit of 100, a mate 8 m behind
  // is refused at 120 degrees but not at 60.
  return {
      .backpass = behind >= settings.maxBackPassDistance ||
                  (behind >= settings.maxBackPassDistanceWhenAngleIsHigh && angle > settings.maxAngleForBackPass),
      .shortPassAngleTooBig = angle > settings.passerSenseAngleCutoff,
      .longPassAngleTooBig =
          distance > settings.minLongPassDistanceAngleConstraining &&
          GetAngle(pass.passerDirection, pass.matePosition - pass.origin) > settings.maxLongPassAngle,
      .outOfBounds = pitch.IsOutOfBounds(pass.origin, 1) || pitch.IsOutOfBounds(pass.target, 1),
      .passRigged = rigging.ShouldSkipPassEvaluation(pass.target, player.Team().OpponentGoalPosition(), pass.mate),
      .distanceTooLong = distance > maxDistance,
      .distanceTooShort = shortest < settings.minDistanceForPass && !rigging.AllowShortPasses(),
  };
}

float PassSanityChecker::BehindPasser(const Pass& pass) const {
  // Positive means behind. From x = 18 to a mate at x = 10 it gives -8 for side 1 and 8 for side
  // -1.
  return (pass.matePosition.x - player.Position().x) * float(player.Team().GetSide());
}

}  // namespace football
