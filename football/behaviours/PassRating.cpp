/*
 * Rates a pass by how closely the active opponents could get to the ball on its straight way.
 * EvaluatePassRating starts with odds of 1 and takes off a risk for each of them, computed from
 * the time margin that Interception returns. It also opens a log entry in
 * passContext.passIdeaQueue and fills it as it goes.
 */
#include <limits>

#include "football/ai/AISystem.h"
#include "football/ai/Line.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/match/BaseFootballPlayer.h"

// How safe a pass is from the opponents.
namespace football {
namespace {

// The time that the ball is ahead of an opponent, in seconds, where he could meet it at that part of its way.
struct Interception {
  const Player& opponent;
  Vector3 point;
  float distance;
  float speed;
  float ballTime;
  float timeUntilKick;

  float CalculateBallSafetyWindow(const ProxyAiSettings& settings) const {
    const float toPoint = GFUtil::ConvertDirectionToOrientation(opponent.Position(), point);
    const float turn = std::abs(base::DeltaAngle(opponent.FootballPlayer().Orientation(), toPoint));
    const float turnTime = turn > settings.timelyTurnAngleThreshold ? settings.additionalTimeForTurn : 0;
    // Above zero the ball gets there first. An opponent 6 m away at 7.5 m/s needs 0.8 s; with no
    // turn, a delay of 0.2 and the ball there after 0.6, the window is 1.0 - 0.7 = 0.3.
    return turnTime + distance / speed + settings.interceptDelayEstimateV2.Evaluate(timeUntilKick) - (0.1f + ballTime);
  }
};

}  // namespace

PassEvaluation PassBehaviour::EvaluatePassRating(const RatedPass& pass) {
  PassEvaluation result = {.odds = 1, .worstBallSafetyWindow = std::numeric_limits<float>::max()};
  // Such a result has no list of opponents and its window stays at the float maximum; no log entry
  // is started either.
  if (pass.isHigh && pass.isCross) return result;  // nobody can say who gets that one

  const football::ProxyAiSettings& settings = ProxyAiSettings();
  const ai::Line way = {pass.origin, pass.target};
  // Used as a divisor below, so the ball has to be received later than it is kicked.
  const float duration = pass.receiveTime - pass.kickTime;
  const float timeUntilKick = pass.kickTime - MatchContext().CurrentTime().time;
  EvaluatedPassLogData& log =
      passContext.passIdeaQueue.StartPassEvaluation(pass.mate, pass.origin, pass.target, pass.receiveType);
  // Keeps the id filled in when no opponent is active.
  result.mostDangerousOpponent = Team().OpponentTeam().Player(0).Id();
  for (const Player* opponent : Team().OpponentTeam().AllPlayers()) {
    if (!opponent->IsActive()) continue;
    const float speed = 0.9f * opponent->FootballPlayer().Stats().sprintSpeed;
    const Vector3 atKick = opponent->Position() + opponent->GetMovement() * timeUntilKick;
    float along;
    float distance = way.GetDistanceToPointImproved(atKick, along, way.GetLength() / duration, speed);
    if (pass.isHigh && settings.highPassSafeRange.IsInRangeInclusive(along)) {
      along = 1;  // it flies over him, so he has to be where it comes down
      distance = Distance(atKick, pass.target);
    }

    // Here along is the share of the way, 0 at the kick and 1 at the target, so along * duration
    // is the ball's travel time.
    const Vector3 point = way.GetPointOnLine(along);
    const float window =
        Interception{*opponent, point, distance, speed, along * duration, timeUntilKick}.CalculateBallSafetyWindow(
            settings);
    if (window < result.worstBallSafetyWindow) {
      result.worstBallSafetyWindow = window;
      result.worstInterceptPoint = point;
      result.mostDangerousOpponent = opponent->Id();
    }
    result.opponentsSafetyWindows.push_back({opponent->Id(), window});
    // With a threshold of 0.5 a window of 0.3 costs 0.2 and one of 0.6 nothing, but at 0 or below
    // the full 1 is taken. Risks add up, so two certain interceptors bring the odds to -1.
    const float risk = window > 0 ? base::Clamp01(settings.interceptSafetyThresholdSeconds - window) : 1;
    result.odds -= risk;
    if (risk > 0) log.potentialInterceptors.push_back({opponent->Id(), atKick, point});
  }
  log.passRating = result.odds;
  std::sort(result.opponentsSafetyWindows.begin(), result.opponentsSafetyWindows.end());
  return result;
}

}  // namespace football
