/*
 * Keeps two records for each player, one of the movement requested and one of the movement
 * applied. A request has to be reported before its application, which marks the request and takes
 * the behaviour over from it. Clearing drops the requests only, so the applied records last until
 * the next application.
 */
#include "football/diagnostics/MovementDiagnosticsReporter.h"

#include "base/Checked.h"
#include "base/Text.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/match/BaseFootballPlayer.h"
#include "football/match/FootballMatchContext.h"

namespace football {
namespace {

// Fills up with spaces and never cuts, so a longer text pushes the following columns to the right.
std::string Padded(std::string text, size_t length) {
  if (text.size() < length) text.resize(length, ' ');
  return text;
}

int32_t CountOf(const MovementDiagnosticsReporter::Logs& logs) {
  return int32_t(std::count_if(logs.begin(), logs.end(), [](const auto& log) { return log != nullptr; }));
}

// Seven significant digits without trailing zeros: 0.5 gives "0.5", a third gives "0.3333333".
std::string SevenDigits(float number) {
  char text[32];
  std::snprintf(text, sizeof(text), "%.7g", double(number));
  return text;
}

}  // namespace

// The action and the designation are asked of the player at the time of the call, not of the
// record. The line of an old record thus mixes its stored times with what he does now.
std::string MovementLogData::ToString() const {
  const BaseFootballPlayer& who = base::Deref(player);
  const auto flag = [](bool value) { return value ? "True" : "False"; };
  const std::string number = std::to_string(who.Id().id);
  const PlayerActionType action = base::Deref(who.BaseHumanoid()).CurrentActionType();
  const bool isDesignated = who.MatchContext().possession.designatedPlayerOfTeam[size_t(who.GetTeamID())] == who.Id();
  // Ids below ten get a leading zero, 7 becoming "07", to keep the columns aligned.
  return (number.size() < 2 ? "0" : "") + number + "\t " + Padded(base::ToText(movementBehavior), 50) +
         " Time:" + base::ToFixed(time, 2) + "\t Applied:" + flag(isApplied) +
         " \t Action: " + Padded(base::ToText(action), 25) + " \t Designated: " + flag(isDesignated) +
         " \t Time Since Change: " + SevenDigits(TimeSinceChange());
}

// Puts a new record in the player's place, so whoever holds the former one keeps it unchanged.
// Both times are the current one, which makes TimeSinceChange() zero until the movement is
// applied.
void MovementDiagnosticsReporter::ReportRequestedMovement(BaseFootballPlayer& player, MovementBehaviourType behaviour,
                                                          const PlayerCommand& command, float currentTime) {
  requestedMovementLogs[player.Id()] =
      std::make_shared<MovementLogData>(MovementLogData{.player = &player,
                                                        .movementBehavior = behaviour,
                                                        .playerMovementCommand = command,
                                                        .lastTimeMovementChanged = currentTime,
                                                        .time = currentTime});
}

void MovementDiagnosticsReporter::ReportAppliedMovement(BaseFootballPlayer& player, const PlayerCommand& command,
                                                        float currentTime, float lastTimeMovementChanged) {
  const auto& requested = requestedMovementLogs[player.Id()];
  if (!requested) throw base::KeyNotFoundException();
  requested->isApplied = true;
  // Corrects the time that the request had only assumed. Requested at 12.5 and last changed at
  // 12.0, it now gives 0.5 since the change.
  requested->lastTimeMovementChanged = lastTimeMovementChanged;
  // A record of its own, not the shared request: it survives Clear(), and the details that the
  // behaviours left on the request are not copied.
  appliedMovementLogs[player.Id()] =
      std::make_shared<MovementLogData>(MovementLogData{.player = &player,
                                                        .movementBehavior = requested->movementBehavior,
                                                        .playerMovementCommand = command,
                                                        .isApplied = true,
                                                        .lastTimeMovementChanged = lastTimeMovementChanged,
                                                        .time = currentTime});
}

// Counts the players that have a record. After Clear() the applied count can exceed the requested
// one.
MovementMetrics MovementDiagnosticsReporter::CalculateMetrics() const {
  return {CountOf(requestedMovementLogs), CountOf(appliedMovementLogs)};
}

}  // namespace football
