/*
 * Gives the behaviours their common tools: a look-at point, the command for taking a ball, and an
 * estimate of whether a kick gets through. The estimate races each opponent to the nearest point
 * of the ball's line and adds up the danger.
 */
#include "football/behaviours/BasePlayerBehaviour.h"

#include "football/ai/AISystem.h"
#include "football/ai/Line.h"
#include "football/ai/Team.h"
#include "football/behaviours/PlayerController.h"

namespace football {

bool BasePlayerBehaviour::TeamHasBestPossession() const { return AISystem().BestPossessionTeam() == &Team(); }

Vector3 BasePlayerBehaviour::LookAheadPoint(float seconds, Vector3 direction) const {
  return player.Position() + player.GetMovement() * seconds + direction * 10;
}

PlayerCommand BasePlayerBehaviour::CreateTrapCommand(const InputVelocity& input, std::shared_ptr<IKickData> kick,
                                                     bool hurry) const {
  PlayerCommand command = PlayerCommand::New(MatchContext());
  command.desiredFunctionType = e_FunctionType::Trap;
  command.desiredDirection = input.inputDirection;
  // An opponent who would be there first overrides the speed of the input, even when the caller
  // asks for no hurry.
  command.desiredSpeedCategory =
      hurry || player.WillOpponentTrapTheBallFirst() ? SpeedCategory::Sprint : input.InputSpeedCategory();
  command.useDesiredLookAt = true;
  command.desiredLookAt = LookAheadPoint(0.3f, input.inputDirection);
  command.touchInfo.kickToIntercept = std::move(kick);
  command.maxHorizontalOffsetPerSecond = Controller().TrapMaxHorizontalOffsetPerSecond();
  return command;
}

float BasePlayerBehaviour::GetKickOdds(const Player& player, Vector3 target, e_FunctionType kind, float duration) {
  const ai::Line flight = {player.Position() + player.GetMovement() * 0.12f, target};
  float danger = 0;
  for (const football::Player* opponent : player.Team().OpponentTeam().AllPlayers()) {
    if (!opponent->IsActive() || (IsShot(kind) && opponent->IsGoalkeeper())) continue;
    float u;
    const float distance = flight.GetDistanceToPointClamped(opponent->Position(), u);
    const float ballTime = 0.5f + u * duration;
    const float opponentTime = distance / 7 + 0.5f;
    // The opponent runs at 7 metres a second after half a second. If the ball passes at 1.0 and he
    // needs 1.1, being 4.2 metres away, his share is 0.35 and the odds drop to 0.65. A pass fails
    // outright once one opponent beats the ball.
    const float share = ballTime - opponentTime + 0.45f;
    danger += share < 0 ? 0 : share <= 1.5f ? share : 1.5f;
    if (danger >= 1 || (IsPass(kind) && ballTime > opponentTime)) return 0;
  }
  // A shot over the shoulder.
  if (IsShot(kind) && GetAngle(player.GetMovement(), target - player.Position()) > 100) danger += 1;
  return 1 - (danger <= 1 ? danger : 1);
}

}  // namespace football
