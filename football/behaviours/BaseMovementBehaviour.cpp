/*
 * Holds what the movement behaviours share: finding the player on the ball, steering round others,
 * blending a behaviour's movement with the input, and the defensive stance. A behaviour usually
 * computes an AutoMovement, has it mixed into a fresh command and then adjusts that command. What
 * was mixed goes to the log that MainMovementBehaviour owns, while the time of the last jockeying
 * is in the resolver state, where it outlasts the tick. The strategy behaviour at the end skips
 * the blend and passes the input on.
 */
#include "football/behaviours/BaseMovementBehaviour.h"

#include "football/ai/AISystem.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ball/BallController.h"
#include "football/behaviours/ForceSpotCalculator.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/diagnostics/MovementDiagnosticsReporter.h"
#include "football/match/BaseFootballPlayer.h"

namespace football {

bool BaseMovementBehaviour::IsPlayerInJockeyArea(const Player& player, const Player& opposingPlayer) {
  const football::ProxyAiSettings& settings = *player.MatchContext().proxyAiSettings;
  // The setting is the full width of the area, so the angle is held against half of it: a width of
  // 90 admits up to 45.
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

PlayerCommand BaseMovementBehaviour::NewMovement() const {
  PlayerCommand command = PlayerCommand::New(MatchContext());
  command.desiredFunctionType = e_FunctionType::Movement;
  return command;
}

Vector3 BaseMovementBehaviour::RunAroundOthers(Vector3 target) const {
  football::ForceSpotCalculator& spots = ForceSpotCalculator();
  // The calculator belongs to the player and is used again, so spots from an earlier call would
  // still pull at him.
  spots.Clear();
  for (const BaseFootballPlayer* other : MatchContext().footballPlayers)
    if (other && other->IsActive() && !other->Id().IsGoalkeeper())
      spots.Add({.origin = other->EstimatePosition(1),
                 .magnetType = e_MagnetType::Repel,
                 .decayType = e_DecayType::Variable,
                 .exp = 3,
                 .power = 2,
                 .scale = 20,
                 .lowercap = 0.4f});
  // The target's power of 10 stands against 2 for each player, so that a few of them bend his way
  // without turning him back.
  spots.Add({.origin = target, .power = 10});
  return spots.GetForceFieldMovement(player.Position(), 1).Normalized();
}

PlayerCommand BaseMovementBehaviour::MixManualAndAutoMovement(const InputVelocity& input,
                                                              const AutoMovement& autoMovement) const {
  const Vector3 manual = input.inputDirection * input.inputVelocityFloat;
  // With 6 ahead from the input, 4 sideways from the behaviour and a bias of 0.25, he gets 4.5
  // ahead and 1 sideways, a speed of about 4.6.
  const Vector3 resulting = manual * (1 - autoMovement.autoBias) + autoMovement.movement * autoMovement.autoBias;
  football::MovementLogData& log = MovementLogData();
  log.autoMovement = autoMovement;
  log.manualMovement = manual;
  log.resultingMovement = resulting;

  // At a bias near 0 the behaviour may have given no look direction at all, so he watches the
  // ball.
  const Vector3 look = autoMovement.autoBias > 0.01f ? autoMovement.lookAtDirection : GetAutoLookDirection();
  PlayerCommand command = NewMovement();
  command.desiredSpeedCategory = GFUtil::FloatToEnumVelocity(resulting.Length());
  // Opposite wishes can cancel out to a stop, which leaves no direction to run in; he then turns
  // to where he looks.
  command.desiredDirection =
      command.desiredSpeedCategory == SpeedCategory::Stop ? look : GetNormalized(resulting, input.inputDirection);
  command.useDesiredLookAt = true;
  command.desiredLookAt = player.Position() + look * 10;
  return command;
}

void BaseMovementBehaviour::ApplyJockeyLogic(PlayerCommand& command) {
  if (!ProxyAiSettings().enableJockey) return;
  const float now = AISystem().ActualTime_ms() / 1000;
  const bool isInArea = IsPlayerInJockeyArea(player, OpponentPossessionPlayer());
  if (isInArea) resolverState.lastTimeInJockeyZone = now;
  // The stance outlasts the area for the set time, which keeps him from flickering in and out at
  // its edge.
  if (isInArea || now - resolverState.lastTimeInJockeyZone < ProxyAiSettings().timeToExitJockeyStance)
    command.isDefensiveMovement = true;
}

bool BaseMovementBehaviour::NotInBestPossessionShouldGoForTheBall() const {
  if (!player.IsTeamDesignatedPlayer() || HasBestPossession()) return false;
  const float amount = player.PossessionAmount();
  const bool isOpponentsBall = AISystem().BestPossessionTeam() == &Team().OpponentTeam();
  // An amount above 0.99 is enough by itself. Between 0.5 and that, the opponents must not have
  // the best possession, or he must have touched the ball lately: 0.7 on their ball without a
  // touch is refused.
  return amount > 0.99f || (amount > 0.5f && (!isOpponentsBall || player.GetLastTouchBias(2000) > 0.01f));
}

bool StrategyOutputBaseMovementBehaviour::TryMovement(const InputVelocity& input, PlayerCommand& command, bool) {
  football::MovementLogData& log = MovementLogData();
  // Nothing is mixed here, so an automatic movement logged earlier must not remain beside this
  // one.
  log.autoMovement.reset();
  log.manualMovement = log.resultingMovement = input.inputDirection * input.inputVelocityFloat;

  const Vector3 look = GetAutoLookDirection();
  command = NewMovement();
  command.desiredPoint = input.desiredPoint;
  command.useDesiredLookAt = true;
  command.desiredLookAt = player.Position() + look * 10;
  command.desiredSpeedCategory = input.InputSpeedCategory();
  command.desiredDirection = command.desiredSpeedCategory == SpeedCategory::Stop ? look : input.inputDirection;
  command.turnAngleSharpness = TurnAngleSharpness::NoSharpTurns;
  return true;
}

}  // namespace football
