#include "football/animation/FootballerQueries.h"

#include "base/Text.h"
#include "football/match/FootballPlayer.h"
#include "football/match/VectorText.h"

namespace football {
namespace {

std::string IdOf(const FootballPlayer* player) { return player ? std::to_string(player->Id().id) : "null"; }

}  // namespace

std::string LocomotionQuery::ToString() const {
  return "QUERY PlayerID: " + IdOf(footballPlayer) + ", Position: " + ToText(position) +
         ", Orientation: " + (orientation ? base::ToText(*orientation) : "null") +
         ", TimeSpan: " + (timeSpan ? base::ToText(*timeSpan) : "");
}

std::string ReceiveAtPointQuery::ToString() const {
  return "THROUGH BALL QUERY PlayerID: " + IdOf(footballPlayer) + " Position: " + ToText(position);
}

std::string RunningReceiveQuery::ToString() const {
  return "RUNNING RECEIVE QUERY PlayerID: " + IdOf(footballPlayer) + " Position: " + ToText(position);
}

std::string ResolveBallContactQuery::ToString() const {
  return "RUNNING RECEIVE QUERY PlayerID: " + IdOf(footballPlayer) +
         " SpeedBeforeContact: " + base::ToText(speedBeforeContact);
}

std::string TrapSimulationQuery::ToString() const {
  return "TRAP SIMULATION QUERY PlayerID: " + IdOf(footballPlayer) + ", Position: " + ToText(ballSourcePosition);
}

std::string TrapAttemptQuery::ToString() const {
  return "TRAP ATTEMPT QUERY MaxTimeForTrapAttempt: " + base::ToText(maxTimeForTrapAttempt);
}

}  // namespace football
