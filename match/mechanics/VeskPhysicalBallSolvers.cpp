/*
 * Works out kicks that bring the ball from one place to another in a given time, high or along the
 * ground. The high kick is a search: default physics with a regular kick and with bottom spin come
 * first, then gravities found by bisection, until the highest point of the path lies in a range
 * that the settings give for the distance. If no try fits, the one nearest to the middle of that
 * range is taken. The ground kick needs no search, as its angle follows from the distance.
 */
#include "match/mechanics/VeskPhysicalBallSolvers.h"

#include "base/Checked.h"
#include "base/FixedList.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/match/FootballMath.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/settings/SimulationSettings.h"

namespace match::VeskPhysicalBallSolvers {
namespace {

constexpr float SpinSpeed = 60;

Vector3 OffTheGround(Vector3 ball) { return {ball.x, std::max(ball.y, football::BallRadius), ball.z}; }

}  // namespace

HighKick CalculateKickForHighBallWithTimeToContactWithHeightCheck(Vector3 from, Vector3 to, float timeToContact,
                                                                  RandomGenerator& random, football::KickType kickType,
                                                                  football::Range heightRange, float tolerance,
                                                                  const football::SimulationParams& params) {
  // The solver's answer is dereferenced with a check, so from here on there is a kick; whether its
  // height suits is told by fits alone, and both ends of the range count as suitable.
  const KickDescriptor kick = base::Deref(football::PhysicalBallSolver::CalculateKickForHighBallWithTimeToContact(
      from, to, timeToContact, random, kickType, football::PhysicalBallSolver::HorizontalSpinType::Regular, SpinSpeed,
      tolerance, params));
  return {kick, heightRange.IsInRangeInclusive(kick.computedPathEnvelope.maxHeight)};
}

// The time is given, so a ball that falls faster has to rise higher.
HighKick CalculateKickForHighBallWithTimeToContactAndWithHeight(Vector3 from, Vector3 to, float timeToContact,
                                                                RandomGenerator& random, football::KickType kickType,
                                                                football::Range heightRange, float tolerance) {
  // Bisects between -50 and 0, so the first try is -25. If that flies too high, the next is -12.5,
  // if too low, -37.5. The span halves each time and falls below the precision after about 23
  // tries.
  constexpr float Precision = 0.00001f;
  float strongest = -50;
  float weakest = 0;
  HighKick solved;
  while (weakest - strongest >= Precision) {
    football::SimulationParams params = football::SimulationParams::DefaultWithMagnus();
    params.gravity = (strongest + weakest) / 2;
    solved = CalculateKickForHighBallWithTimeToContactWithHeightCheck(from, to, timeToContact, random, kickType,
                                                                      heightRange, tolerance, params);
    if (solved.fits) return solved;
    const football::BallPathEnvelope& path = solved.kick.computedPathEnvelope;
    // A path with a bounce counts as too high whatever its peak, which sends the search towards
    // weaker gravity.
    const bool isTooHigh = path.bounceCount > 0 || path.maxHeight > heightRange.maxValue;
    (isTooHigh ? strongest : weakest) = params.gravity;
  }
  // Nothing fitted: this is the last kick tried, with fits still false. The caller can use it as a
  // candidate all the same.
  return solved;
}

KickDescriptor CalculateKickForHighBallWithTimeToContact(Vector3 from, Vector3 to, float timeToContact,
                                                         RandomGenerator& random, float tolerance) {
  from = OffTheGround(from);
  to = OffTheGround(to);
  const PassingSettings& settings = SimulationSettings::I().passingSettings;
  const float length = football::GFUtil::DistHorizontal(from, to);
  const football::Range heights = {settings.passDistanceToMinHightForHighBall.Evaluate(length),
                                   settings.passDistanceToMaxHightForHighBall.Evaluate(length)};

  using enum football::KickType;
  // Holds one kick for each of the four tries below; another try needs a larger list. Failed kicks
  // are kept too, since the fallback at the end chooses among them.
  base::FixedList<KickDescriptor, 4> candidates;
  const auto tryKick = [&](auto solve, football::KickType type) {
    const HighKick solved = solve(type);
    candidates.push_back(solved.kick);
    return solved.fits;
  };
  const auto asItFalls = [&](football::KickType type) {
    return CalculateKickForHighBallWithTimeToContactWithHeightCheck(from, to, timeToContact, random, type, heights,
                                                                    tolerance);
  };
  const auto asWanted = [&](football::KickType type) {
    return CalculateKickForHighBallWithTimeToContactAndWithHeight(from, to, timeToContact, random, type, heights,
                                                                  tolerance);
  };
  // The order is the preference: the first kick that fits wins, and default gravity goes before a
  // fitted one.
  if (tryKick(asItFalls, Regular)) return candidates.back();
  // Has to be read before the next try, which puts another kick at the back of the list.
  const bool isTooHigh = candidates.back().computedPathEnvelope.maxHeight > heights.maxValue;
  if (tryKick(asItFalls, BottomSpin)) return candidates.back();
  if (isTooHigh && tryKick(asWanted, BottomSpin)) return candidates.back();
  if (tryKick(asWanted, Regular)) return candidates.back();
  // With a range of 3 to 5, peaks of 6 and 2.5 miss the middle by 2 and 1.5, so the second is
  // taken. Of equal misses the earlier try wins.
  return *std::min_element(candidates.begin(), candidates.end(), [&](const auto& a, const auto& b) {
    const auto miss = [&](const KickDescriptor& kick) {
      return std::abs(kick.computedPathEnvelope.maxHeight - heights.Mid());
    };
    return miss(a) < miss(b);
  });
}

KickDescriptor CalculateKickDescriptionForGroundPass(const HighlightContextBase& context, Vector3 ballPosition,
                                                     Vector3 passPosition, float passDuration, float tolerance) {
  football::FootballMatchContext& match = context.MatchContext();
  // The setting is in degrees and the solver takes radians, hence the conversion in the call
  // below.
  const float angle =
      match.proxyAiSettings->passDistanceToElevationAngleForGroundPass.Evaluate(Distance(ballPosition, passPosition));
  const Vector3 spin =
      football::PhysicalBallSolver::RandomAngularVelocity(passPosition - ballPosition, match.randomGenerator);
  return football::PhysicalBallSolver::CalculateKickForGroundPass(
      ballPosition, passPosition, angle * base::DegreesToRadians, passDuration, spin,
      football::SimulationParams::DefaultWithMagnus(), tolerance);
}

}  // namespace match::VeskPhysicalBallSolvers
