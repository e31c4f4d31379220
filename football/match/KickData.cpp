/*
 * Decides whether a planned or struck kick still counts, and lists the fields of both kinds for
 * the state. A pass depends on its receiver and, until it is struck, on its passer; a shot depends
 * on the shooter before the strike and on the ball's course after it. MatchPassContext flips
 * ballWasKicked when the kick starts and hands out the active kick only while IsValid holds, so
 * these answers can end a kick that nobody has cleared.
 */
#include "football/match/KickData.h"

#include "base/Exception.h"
#include "base/Text.h"
#include "football/ball/BallController.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"
#include "football/match/StateFields.h"

namespace football {

PassData::PassData(FootballPlayer* passer, FootballPlayer* receiver, std::shared_ptr<PassOption> option)
    : passOption(std::move(option)), passer(passer), receiver(receiver) {
  // The parameter has been moved from by now, so the test reads the member.
  if (!passOption) throw base::NullReferenceException("PassOption is null");
  if (!passer) throw base::NullReferenceException("Passer is null");
  if (!receiver) throw base::NullReferenceException("Receiver is null");
}

bool PassData::IsValid() const {
  // A receiver who already has the ball ends the pass, kicked or not.
  if (receiver->HasBall() || !receiver->GetNextContactAnimation().IsValid()) return false;
  return ballWasKicked || passer->GetNextContactAnimation().IsValid();
}

FootballPlayer* PassData::Interceptor() const {
  // Null when the lookup gives null, and also when it gives something that is no FootballPlayer.
  return dynamic_cast<FootballPlayer*>(passer->MatchContext().GetFootballPlayer(passOption->interceptor));
}

std::string PassData::ToString() const {
  return "PassData(id: " + std::to_string(id) + ", passer: " + std::to_string(passer->Id().id) +
         " kickTime: " + base::ToText(KickTime()) + ", receiver: " + std::to_string(receiver->Id().id) + " " +
         base::ToText(ReceiveTime()) + ")";
}

void PassData::VisitFields(StateFields& fields) {
  fields("PassOption", passOption)("Passer", passer)("Receiver", receiver);
  fields("Id", id)("BallWasKicked", ballWasKicked);
}

bool ShootData::IsValid() const {
  if (!ballWasKicked) return player->GetNextContactAnimation().IsValid();
  const BallController& ball = *player->MatchContext().ballController;
  const Vector3 direction = GetNormalized(Get2D(ball.GetVelocity()));
  const Vector3 towardsGoal = GetNormalized(Get2D(player->OpponentGoalPosition() - ball.GetPosition()));
  // The goal may lie up to 90 degrees off the ball's course: flying straight at it gives 1, flying
  // across gives 0, and the shot is over.
  return Dot(direction, towardsGoal) > 0;  // a ball that rests has no direction
}

int32_t ShootData::TeamId() const { return player->GetTeamID(); }

std::string ShootData::ToString() const {
  return "ShootData Id=" + std::to_string(id) + " KickTime=" + base::ToText(KickTime());
}

void ShootData::VisitFields(StateFields& fields) {
  fields("KickResult", kickResult)("Player", player)("Id", id)("BallWasKicked", ballWasKicked);
  fields("KickDecisionTime", kickDecisionTime);
}

}  // namespace football
