#include "football/diagnostics/TickDumpData.h"

#include <charconv>

#include "base/Describe.h"
#include "base/Text.h"
#include "core/QvLog.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

// Every bit counts, unlike with ==.
bool Equals(Vector3 a, Vector3 b) { return AreIdentical(a, b); }

bool Equals(const TickDumpData::PlayerCommandDump& a, const TickDumpData::PlayerCommandDump& b) {
  return a.id == b.id && a.desiredVelocity == b.desiredVelocity && Equals(a.desiredDirection, b.desiredDirection) &&
         a.desiredFunctionType == b.desiredFunctionType;
}

bool Equals(const TickDumpData::PlayerDumpData& a, const TickDumpData::PlayerDumpData& b) {
  if (a.playerId != b.playerId || a.teamId != b.teamId || !Equals(a.position, b.position) ||
      a.orientation != b.orientation || a.lastAppliedCommandId != b.lastAppliedCommandId ||
      a.actionType != b.actionType || a.animationName != b.animationName ||
      a.commandDumpQueue.size() != b.commandDumpQueue.size())
    return false;
  for (size_t i = 0; i < a.commandDumpQueue.size(); ++i) {
    if (Equals(a.commandDumpQueue[i], b.commandDumpQueue[i])) continue;
    core::QvLog::Error("Diff in command queue of player " + std::to_string(a.playerId) + " at " + std::to_string(i) +
                       ": \n" + a.commandDumpQueue[i].ToString() + " \n" + b.commandDumpQueue[i].ToString());
    return false;
  }
  return true;
}

TickDumpData::PlayerDumpData DumpOf(const BaseFootballPlayer& player) {
  TickDumpData::PlayerDumpData dump = {.playerId = player.Id().id,
                                       .teamId = player.GetTeamID(),
                                       .position = player.Position(),
                                       .orientation = player.Orientation(),
                                       .animationName = player.BaseAnimationController().CurrentSourceClipName()};
  const ProtoHumanoid* humanoid = player.BaseHumanoid();
  if (!humanoid) return dump;
  dump.lastAppliedCommandId = humanoid->CurrentCommand().id;
  dump.actionType = humanoid->CurrentActionType();
  for (const PlayerCommand& command : humanoid->CommandQueue().PlayerCommands()) {
    dump.commandDumpQueue.push_back(
        {command.id, command.desiredSpeedCategory, command.desiredDirection, command.desiredFunctionType});
  }
  return dump;
}

}  // namespace

TickDumpData::TickDumpData(FootballMatch& match) {
  const FootballMatchContext& context = match.MatchContext();
  currentTime = context.CurrentTime();
  if (!context.config->ai) return;

  const FootballPlayer* withBall = context.PlayerWithBall();
  ball = {withBall ? withBall->Id().id : -1, context.ballController->GetPosition(),
          context.ballController->GetVelocity()};
  for (const BaseFootballPlayer* player : context.footballPlayers)
    if (player) players.push_back(DumpOf(*player));
  matchDesignatedPossessionPlayer = context.possession.designatedPlayer.id;
  team0DesignatedPossessionPlayer = context.possession.designatedPlayerOfTeam[0].id;
  team1DesignatedPossessionPlayer = context.possession.designatedPlayerOfTeam[1].id;
}

bool operator==(const TickDumpData& a, const TickDumpData& b) {
  const auto playersEqual = [](const auto& one, const auto& other) { return Equals(one, other); };
  return a.currentTime == b.currentTime && a.ball.playerWithBallId == b.ball.playerWithBallId &&
         Equals(a.ball.position, b.ball.position) && Equals(a.ball.velocity, b.ball.velocity) &&
         std::equal(a.players.begin(), a.players.end(), b.players.begin(), b.players.end(), playersEqual);
}

std::string TickDumpData::PlayerCommandDump::ToString() const {
  return "command id=" + std::to_string(id) + " desiredVelocity=" + base::ToText(desiredVelocity) +
         " desiredDirection=" + ToGeneralText(desiredDirection) + " type=" + base::ToText(desiredFunctionType);
}

std::string ToGeneralText(float value) {
  std::array<char, 32> text;
  const auto end = std::to_chars(text.data(), text.data() + text.size(), value, std::chars_format::general, 7).ptr;
  return base::ToUpper(std::string_view(text.data(), size_t(end - text.data())));
}

std::string ToGeneralText(Vector3 value) {
  return "float3(" + ToGeneralText(value.x) + "f, " + ToGeneralText(value.y) + "f, " + ToGeneralText(value.z) + "f)";
}

void Describe(base::Description<TickDumpData::BallDumpData>& type) {
  using Ball = TickDumpData::BallDumpData;
  type.Name("BallDumpData").Field<&Ball::playerWithBallId>("PlayerWithBallId");
  type.Field<&Ball::position>("Position").Field<&Ball::velocity>("Velocity");
}

void Describe(base::Description<TickDumpData::PlayerCommandDump>& type) {
  using Command = TickDumpData::PlayerCommandDump;
  type.Name("PlayerCommandDump").Field<&Command::id>("Id").Field<&Command::desiredVelocity>("DesiredVelocity");
  type.Field<&Command::desiredDirection>("DesiredDirection");
  type.Field<&Command::desiredFunctionType>("DesiredFunctionType");
}

void Describe(base::Description<TickDumpData::PlayerDumpData>& type) {
  using Player = TickDumpData::PlayerDumpData;
  type.Name("PlayerDumpData").Field<&Player::playerId>("PlayerId").Field<&Player::teamId>("TeamId");
  type.Field<&Player::position>("Position").Field<&Player::orientation>("Orientation");
  type.Field<&Player::lastAppliedCommandId>("LastAppliedCommandId").Field<&Player::animationName>("AnimationName");
  type.Field<&Player::actionType>("ActionType").Field<&Player::commandDumpQueue>("CommandDumpQueue");
}

void Describe(base::Description<TickDumpData>& type) {
  type.Name("TickDumpData").Field<&TickDumpData::currentTime>("CurrentTime").Field<&TickDumpData::ball>("Ball");
  type.Field<&TickDumpData::players>("Players");
  type.Field<&TickDumpData::matchDesignatedPossessionPlayer>("MatchDesignatedPossessionPlayer");
  type.Field<&TickDumpData::team0DesignatedPossessionPlayer>("Team0DesignatedPossessionPlayer");
  type.Field<&TickDumpData::team1DesignatedPossessionPlayer>("Team1DesignatedPossessionPlayer");
}

}  // namespace football
