/*
 * Builds the commands that a player's controller proposes and collects them in a queue. Each
 * factory goes through PlayerCommand::New, which draws the next id from the match, then stores the
 * option it was given and reads from it what the command needs. The queue turns options into
 * commands by these factories and appends them, so the order of the Add calls is the order of
 * preference that FirstOrEmpty relies on. The rest compares commands, writes them as text and
 * lists their fields by name for a StateFields visitor.
 */
#include "football/match/PlayerCommand.h"

#include "base/Checked.h"
#include "base/Text.h"
#include "football/match/ActionOptions.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/MatchPassContext.h"
#include "football/match/StateFields.h"
#include "football/match/VectorText.h"

namespace football {
namespace {

// About 0.57 degrees to either side.
constexpr float SameDirection = 0.01f;  // radians

// Starts from the movement command and changes only its type, so the commands made here allow
// sharp turns too, while a bare PlayerCommand does not. The factories below must write
// football::New, because inside PlayerCommand the plain name finds the static member with one
// parameter.
PlayerCommand New(FootballMatchContext& match, e_FunctionType type) {
  PlayerCommand command = PlayerCommand::New(match);
  command.desiredFunctionType = type;
  return command;
}

}  // namespace

PlayerCommand PlayerCommand::New(FootballMatchContext& match) {
  PlayerCommand command;
  // Raised before it is read: a counter at 7 gives id 8 and stays at 8. Every call uses up a
  // number, even if the command is then thrown away, whereas a copy of a command keeps its id.
  command.id = ++match.lastPlayerCommandId;
  command.desiredFunctionType = e_FunctionType::Movement;
  command.turnAngleSharpness = TurnAngleSharpness::AllowSharpTurns;
  return command;
}

// The option is stored without being read, so a null one gets through here; ToString checks for
// that.
PlayerCommand PlayerCommand::NewPass(FootballMatchContext& match, std::shared_ptr<PassOption> option) {
  PlayerCommand command = football::New(match, e_FunctionType::Pass);
  command.passOption = std::move(option);
  return command;
}

PlayerCommand PlayerCommand::NewShoot(FootballMatchContext& match, std::shared_ptr<ShootOption> option) {
  // Comes before New, so that a missing option throws before a number is drawn from the match.
  base::Deref(option);
  PlayerCommand command = football::New(match, e_FunctionType::Shot);
  command.shootOption = std::move(option);
  return command;
}

PlayerCommand PlayerCommand::NewTackle(FootballMatchContext& match, std::shared_ptr<TackleOption> option) {
  // The option decides the kind of tackle, and it has to be read here, before the next line moves
  // the pointer away.
  PlayerCommand command = football::New(match, base::Deref(option).TackleType());
  command.tackleOption = std::move(option);
  return command;
}

PlayerCommand PlayerCommand::NewDribble(FootballMatchContext& match, std::shared_ptr<DribbleOption> option) {
  PlayerCommand command = football::New(match, e_FunctionType::BallControl);
  // Has to stay above the move, which leaves the parameter empty.
  command.desiredSpeedCategory = base::Deref(option).Speed();
  command.dribbleOption = std::move(option);
  return command;
}

PlayerCommand PlayerCommand::NewDive(FootballMatchContext& match, std::shared_ptr<GoalkeeperDiveOption> option) {
  PlayerCommand command = football::New(match, e_FunctionType::GoalkeeperSave);
  command.diveOption = std::move(option);
  return command;
}

PlayerCommand PlayerCommand::NewCollect(FootballMatchContext& match, std::shared_ptr<GoalkeeperCollectOption> option) {
  PlayerCommand command = football::New(match, e_FunctionType::GoalkeeperCollect);
  command.collectOption = std::move(option);
  return command;
}

// Only the category is kept; the exact speed is lost.
void PlayerCommand::SetDesiredVelocityFloat(float value) { desiredSpeedCategory = GFUtil::FloatToEnumVelocity(value); }

// Ids, desired point, look-at and flags are not compared, so two commands that match may still
// differ in these. A difference of 0.005 radians to the left or right passes, one of 0.02 does
// not.
bool PlayerCommand::MatchingMovementCommand(const PlayerCommand& newMovementCommand) const {
  return desiredFunctionType == e_FunctionType::Movement &&
         newMovementCommand.desiredFunctionType == e_FunctionType::Movement &&
         std::abs(GetAngle2D(desiredDirection, newMovementCommand.desiredDirection)) <= SameDirection &&
         desiredSpeedCategory == newMovementCommand.desiredSpeedCategory;
}

std::string PlayerCommand::ToString() const {
  const std::string head = "[" + std::to_string(id) + "] " + base::ToText(desiredFunctionType) + " - ";
  // A shot is described by its touchInfo, since the kick's own direction, power and curve stand
  // there and not in the command's movement fields.
  if (desiredFunctionType == e_FunctionType::Shot) {
    return head + "Direction " + ToFixed(touchInfo.desiredDirection, 2) + ", Power " +
           base::ToText(touchInfo.desiredPower) + ", Curve " + ToFixed(touchInfo.desiredCurve, 2);
  }
  // A pass without an option falls through to the general form below, which needs nothing from it.
  if (desiredFunctionType == e_FunctionType::Pass && passOption) {
    return head + "TargetPlayer " + std::to_string(passOption->targetPlayerId) +
           ", PanicPass: " + (isPanicPass ? "True" : "False") + ", desired Velocity " +
           base::ToText(desiredSpeedCategory) + ", targetPosition " + ToFixed(passOption->BallRecievePosition(), 2);
  }
  return head + ToFixed(desiredDirection, 2) + " - " + base::ToText(desiredSpeedCategory) + ", look " +
         ToFixed(desiredLookAt, 2);
}

void TouchInfo::VisitFields(StateFields& fields) {
  fields("ShouldFailIntercept", shouldFailIntercept)("DesiredDirection", desiredDirection);
  fields("DesiredCurve", desiredCurve)("DesiredPower", desiredPower)("KickToIntercept", kickToIntercept);
  fields("ShotTargetPosition", shotTargetPosition)("KickType", kickType)("IsChipShot", isChipShot);
}

// The chained calls run from left to right, so a visitor meets the fields in the order written
// here. TouchInfo goes in as one field, with names of its own inside.
void PlayerCommand::VisitFields(StateFields& fields) {
  fields("Id", id)("DesiredFunctionType", desiredFunctionType)("DesiredDirection", desiredDirection);
  fields("DesiredPoint", desiredPoint)("DesiredVariant", desiredVariant);
  fields("DesiredSpeedCategory", desiredSpeedCategory)("UseDesiredLookAt", useDesiredLookAt);
  fields("DesiredLookAt", desiredLookAt)("TouchInfo", touchInfo)("IsPanicPass", isPanicPass);
  fields("ShouldInterrupt", shouldInterrupt)("MaxHorizontalOffsetPerSecond", maxHorizontalOffsetPerSecond);
  fields("MaxTimeToEnterTackle", maxTimeToEnterTackle)("IsDefensiveMovement", isDefensiveMovement);
  fields("IsForwardSupportPlayer", isForwardSupportPlayer)("TurnAngleSharpness", turnAngleSharpness);
  fields("PassOption", passOption)("ShootOption", shootOption)("TackleOption", tackleOption);
  fields("DribbleOption", dribbleOption)("TrickType", trickType);
}

// Returns a copy and leaves the queue as it is. On an empty queue each call draws a new id from
// the match, which a const method can do because match is a reference.
PlayerCommand PlayerCommandQueue::FirstOrEmpty() const {
  return playerCommands.empty() ? PlayerCommand::New(match) : playerCommands.front();
}

// This and the overloads below drop a null option before the factory runs, so it neither throws
// nor uses up a number. The inner Add is the one that takes a finished command.
void PlayerCommandQueue::Add(std::shared_ptr<PassOption> option) {
  if (option) Add(PlayerCommand::NewPass(match, std::move(option)));
}

void PlayerCommandQueue::Add(std::shared_ptr<ShootOption> option) {
  if (option) Add(PlayerCommand::NewShoot(match, std::move(option)));
}

void PlayerCommandQueue::Add(std::shared_ptr<TackleOption> option) {
  if (option) Add(PlayerCommand::NewTackle(match, std::move(option)));
}

void PlayerCommandQueue::Add(std::shared_ptr<DribbleOption> option) {
  if (option) Add(PlayerCommand::NewDribble(match, std::move(option)));
}

void PlayerCommandQueue::Add(std::shared_ptr<GoalkeeperDiveOption> option) {
  if (option) Add(PlayerCommand::NewDive(match, std::move(option)));
}

void PlayerCommandQueue::Add(std::shared_ptr<GoalkeeperCollectOption> option) {
  if (option) Add(PlayerCommand::NewCollect(match, std::move(option)));
}

// There is no option that could be missing, so this one appends in every case. New means the
// helper at the top here, as the queue has no member of that name.
void PlayerCommandQueue::AddTrap(SpeedCategory speed, Vector3 trapDirection, float maxHorizontalOffset) {
  PlayerCommand command = New(match, e_FunctionType::Trap);
  command.desiredDirection = trapDirection;
  command.desiredSpeedCategory = speed;
  command.maxHorizontalOffsetPerSecond = maxHorizontalOffset;
  Add(std::move(command));
}

// The test is turned round because erase_if removes what it is true for. The commands that stay
// keep their order, and with it their preference; if none stays, FirstOrEmpty falls back to
// standing still.
void PlayerCommandQueue::KeepOnly(bool (*isWanted)(const PlayerCommand& command)) {
  std::erase_if(playerCommands, [&](const PlayerCommand& command) { return !isWanted(command); });
}

}  // namespace football
