/*
 * Writes the record of a match in two forms. The text form is for reading only: the seed, the
 * counts of API calls, then a block for each dumped tick, which WriteTickData appends to the same
 * string. The JSON form goes both ways, and the two Describe functions at the end give the names
 * under which its fields are stored. A field added to the data therefore has to be named there
 * too, while the text form needs its own line.
 */
#include "base/Describe.h"
#include "base/Text.h"
#include "core/json/JsonMapper.h"
#include "football/diagnostics/FootballMatchTracker.h"

namespace football {

std::string FootballMatchTrackerStandardSerializer::Serialize(const FootballMatchTrackerData& data,
                                                              const FootballMatchTrackerConfig& config) {
  std::string text = "Match seed=" + std::to_string(data.randomSeed) + "\n";
  // Counters() pairs a name with a pointer to member, so data.*counter picks that counter out of
  // this record. The suffix lets a name like BallAPICalls through and would stop one like
  // GoalTracker. ShootingAPICalls has the suffix too and is left out by name; the JSON still
  // carries it.
  for (const auto& [name, counter] : FootballMatchTrackerData::Counters())
    if (name.ends_with("APICalls") && name != "ShootingAPICalls")
      text += std::string(name) + ": " + std::to_string((data.*counter).counter) + "\n";
  // The empty line comes before each tick, so a record without ticks ends right after the
  // counters.
  for (const TickDumpData& tick : data.tickDumpData) {
    text += "\n";
    WriteTickData(tick, text, config);
  }
  return text;
}

// Appends to what the text already holds: the time, the ball and the designated players first,
// then one line for each player.
void FootballMatchTrackerStandardSerializer::WriteTickData(const TickDumpData& tick, std::string& text,
                                                           const FootballMatchTrackerConfig& config) {
  const auto number = [](int32_t value) { return std::to_string(value); };
  text += "Current time: " + ToGeneralText(tick.currentTime.time) + "\n";
  text += "Ball: playerId=" + number(tick.ball.playerWithBallId) + " pos=" + ToGeneralText(tick.ball.position) + "\n\n";
  text += "Match designated playerID=" + number(tick.matchDesignatedPossessionPlayer) + "\n";
  text += "Team0 designated playerID=" + number(tick.team0DesignatedPossessionPlayer) + "\n";
  text += "Team1 designated playerID=" + number(tick.team1DesignatedPossessionPlayer) + "\n\n";
  for (const auto& player : tick.players) {
    text += "Player " + number(player.playerId) + ": team=" + number(player.teamId) +
            " pos=" + ToGeneralText(player.position) + " orientation=" + ToGeneralText(player.orientation) +
            " action=" + base::ToText(player.actionType) + " animation=" + player.animationName +
            " command=" + number(player.lastAppliedCommandId) + "\n";
    // Only the queue hangs on this setting. The player's own line is already written by now, and
    // the commands follow it indented by a tab.
    if (!config.dumpPlayerCommandQueues) continue;
    for (const auto& command : player.commandDumpQueue) text += "\t" + command.ToString() + "\n";
  }
}

// The configuration is ignored here, so turning off the dump of command queues shortens the text
// form but not this one.
std::string FootballMatchTrackerJsonSerializer::Serialize(const FootballMatchTrackerData& data,
                                                          const FootballMatchTrackerConfig&) {
  return core::JsonMapper::ToJson(data);
}

// Reads back what Serialize wrote, since both go through the same description of the data.
FootballMatchTrackerData FootballMatchTrackerJsonSerializer::Deserialize(std::string_view text) {
  return core::JsonMapper::ToObject<FootballMatchTrackerData>(text);
}

// A counter is described as a type with one field, not as a bare number.
void Describe(base::Description<TrackCounter>& type) {
  type.Name("TrackCounter").Field<&TrackCounter::counter>("Counter");
}

// The strings are the stored names and don't depend on the members': aIAPICalls is kept as
// AIAPICalls. A member can be renamed freely, but changing a string cuts the tie to JSON that was
// written before.
void Describe(base::Description<FootballMatchTrackerData>& type) {
  using Data = FootballMatchTrackerData;
  type.Name("FootballMatchTrackerData").Field<&Data::randomSeed>("RandomSeed");
  type.Field<&Data::revaziroVivariCommitHash>("RevaziroVivariCommitHash");
  type.Field<&Data::tickDumpData>("TickDumpData");
  type.Field<&Data::ballAPICalls>("BallAPICalls").Field<&Data::aIAPICalls>("AIAPICalls");
  type.Field<&Data::ballControllerAPICalls>("BallControllerAPICalls").Field<&Data::playerAPICalls>("PlayerAPICalls");
  type.Field<&Data::utilAPICalls>("UtilAPICalls").Field<&Data::teamAPICalls>("TeamAPICalls");
  type.Field<&Data::ballPhysicsAPICalls>("BallPhysicsAPICalls").Field<&Data::shootingAPICalls>("ShootingAPICalls");
  type.Field<&Data::eventsAPICalls>("EventsAPICalls").Field<&Data::rTConfigAPICalls>("RTConfigAPICalls");
  type.Field<&Data::passingEventTracker>("PassingEventTracker");
  type.Field<&Data::oneTouchPassEventTracker>("OneTouchPassEventTracker");
  type.Field<&Data::twoTouchPassEventTracker>("TwoTouchPassEventTracker");
  type.Field<&Data::passAndMoveEventTracker>("PassAndMoveEventTracker");
  type.Field<&Data::shootingOneTouchCounter>("ShootingOneTouchCounter");
  type.Field<&Data::shootingEventTracker>("ShootingEventTracker");
  type.Field<&Data::offsideEventTracker>("OffsideEventTracker").Field<&Data::trapEventTracker>("TrapEventTracker");
  type.Field<&Data::tackleEventTracker>("TackleEventTracker");
  type.Field<&Data::ballCollisionWithPlayerTracker>("BallCollisionWithPlayerTracker");
  type.Field<&Data::goalTracker>("GoalTracker").Field<&Data::throwInTracker>("ThrowInTracker");
  type.Field<&Data::goalOutTracker>("GoalOutTracker").Field<&Data::ballHitTheNetTracker>("BallHitTheNetTracker");
  type.Field<&Data::ballCaughtByGoalkeeper>("BallCaughtByGoalkeeper").Field<&Data::ballHitThePost>("BallHitThePost");
}

}  // namespace football
