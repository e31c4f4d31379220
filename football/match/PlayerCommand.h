#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "football/animation/AnimationTypes.h"
#include "football/match/MatchTypes.h"
#include "football/match/Vectors.h"

namespace football {

class IKickData;
class StateFields;
struct DribbleOption;
struct FootballMatchContext;
struct GoalkeeperCollectOption;
struct GoalkeeperDiveOption;
struct PassOption;
struct ShootOption;
struct TackleOption;

// How a kick is to be.
struct TouchInfo {
  bool shouldFailIntercept = false;
  Vector3 desiredDirection;
  Vector3 desiredCurve;
  float desiredPower = 0;
  std::shared_ptr<IKickData> kickToIntercept;
  Vector3 shotTargetPosition;
  BallContactKickType kickType = BallContactKickType::Kick;
  bool isChipShot = false;

  bool IsSetPieceKick() const { return football::IsSetPieceKick(kickType); }

  void VisitFields(StateFields& fields);
};

// One thing that a player may do in this tick. Make commands with New, which numbers them within the match:
//
//   PlayerCommand run = PlayerCommand::New(context);
//   run.desiredDirection = {1, 0, 0};
//   run.desiredSpeedCategory = SpeedCategory::Run;
struct PlayerCommand {
  int32_t id = 0;
  e_FunctionType desiredFunctionType = e_FunctionType::None;
  Vector3 desiredDirection;  // of the movement, the trap or the kick
  std::optional<Vector3> desiredPoint;
  int32_t desiredVariant = 0;
  SpeedCategory desiredSpeedCategory = SpeedCategory::Stop;
  bool useDesiredLookAt = false;
  Vector3 desiredLookAt;
  TouchInfo touchInfo;
  bool isPanicPass = false;
  bool shouldInterrupt = false;
  float maxHorizontalOffsetPerSecond = 0;  // how fast a trap may shift the player towards the ball
  float maxTimeToEnterTackle = 0;          // seconds
  bool isDefensiveMovement = false;
  bool isForwardSupportPlayer = false;
  TurnAngleSharpness turnAngleSharpness = TurnAngleSharpness::NoSharpTurns;
  std::shared_ptr<PassOption> passOption;
  std::shared_ptr<ShootOption> shootOption;
  std::shared_ptr<TackleOption> tackleOption;
  std::shared_ptr<DribbleOption> dribbleOption;
  std::shared_ptr<GoalkeeperDiveOption> diveOption;
  std::shared_ptr<GoalkeeperCollectOption> collectOption;
  TrickType trickType = TrickType::None;

  static PlayerCommand New(FootballMatchContext& match);  // to stand still, with sharp turns allowed

  // Those that read their option throw without one.
  static PlayerCommand NewPass(FootballMatchContext& match, std::shared_ptr<PassOption> option);
  static PlayerCommand NewShoot(FootballMatchContext& match, std::shared_ptr<ShootOption> option);
  static PlayerCommand NewTackle(FootballMatchContext& match, std::shared_ptr<TackleOption> option);
  static PlayerCommand NewDribble(FootballMatchContext& match, std::shared_ptr<DribbleOption> option);
  static PlayerCommand NewDive(FootballMatchContext& match, std::shared_ptr<GoalkeeperDiveOption> option);
  static PlayerCommand NewCollect(FootballMatchContext& match, std::shared_ptr<GoalkeeperCollectOption> option);

  void SetDesiredVelocityFloat(float value);  // m/s
  // Both move, the same way and equally fast.
  bool MatchingMovementCommand(const PlayerCommand& newMovementCommand) const;

  std::string ToString() const;

  void VisitFields(StateFields& fields);
};

// What a player's controller proposes in a tick, the preferred first.
class PlayerCommandQueue {
 public:
  explicit PlayerCommandQueue(FootballMatchContext& match) : match(match) { playerCommands.reserve(8); }

  const std::vector<PlayerCommand>& PlayerCommands() const { return playerCommands; }
  PlayerCommand FirstOrEmpty() const;  // a new command to stand still, where there is none

  void Clear() { playerCommands.clear(); }
  void Add(PlayerCommand command) { playerCommands.push_back(std::move(command)); }

  // Nothing for no option.
  void Add(std::shared_ptr<PassOption> option);
  void Add(std::shared_ptr<ShootOption> option);
  void Add(std::shared_ptr<TackleOption> option);
  void Add(std::shared_ptr<DribbleOption> option);
  void Add(std::shared_ptr<GoalkeeperDiveOption> option);
  void Add(std::shared_ptr<GoalkeeperCollectOption> option);
  void AddTrap(SpeedCategory speed, Vector3 trapDirection, float maxHorizontalOffset);

  void KeepOnly(bool (*isWanted)(const PlayerCommand& command));

 private:
  FootballMatchContext& match;
  std::vector<PlayerCommand> playerCommands;
};

}  // namespace football
