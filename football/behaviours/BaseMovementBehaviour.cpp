#include "football/behaviours/BaseMovementBehaviour.h"

#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ball/BallController.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/diagnostics/MovementDiagnosticsReporter.h"

namespace football {

bool BaseMovementBehaviour::IsPlayerInJockeyArea(const Player& player, const Player& opposingPlayer) {
  const football::ProxyAiSettings& settings = *player.MatchContext().proxyAiSettings;
  return Distance(player.Position(), opposingPlayer.Position()) <= settings.jockeyMaxDistance &&
         opposingPlayer.GetDirectionAngleRelativeTo(player) <= settings.jockeyAngleAreaWidth / 2;
}

MovementLogData& BaseMovementBehaviour::MovementLogData() const {
  return player.MainMovementBehaviour().MovementLogData();
}

Player& BaseMovementBehaviour::TeamBallRetainer() const { return Team().DesignatedTeamPossessionPlayer(); }

Player& BaseMovementBehaviour::OpponentPossessionPlayer() const {
  return Team().OpponentTeam().DesignatedTeamPossessionPlayer();
}

Vector3 BaseMovementBehaviour::GetAutoLookDirection() const {
  return (MatchContext().ballController->GetPredictedBallPosition(0.4f) - player.Position()).Normalized();
}

bool StrategyOutputBaseMovementBehaviour::TryMovement(const InputVelocity& input, PlayerCommand& command, bool) {
  football::MovementLogData& log = MovementLogData();
  log.autoMovement.reset();
  log.manualMovement = log.resultingMovement = input.inputDirection * input.inputVelocityFloat;

  const Vector3 look = GetAutoLookDirection();
  command = PlayerCommand::New(MatchContext());
  command.desiredPoint = input.desiredPoint;
  command.useDesiredLookAt = true;
  command.desiredLookAt = player.Position() + look * 10;
  command.desiredSpeedCategory = input.InputSpeedCategory();
  command.desiredDirection = command.desiredSpeedCategory == SpeedCategory::Stop ? look : input.inputDirection;
  command.turnAngleSharpness = TurnAngleSharpness::NoSharpTurns;
  return true;
}

}  // namespace football
