#include "football/behaviours/ShootBehaviour.h"

#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"

namespace football {

ShootBehaviour::ShootBehaviour(Player& player, PlayerCommandResolverState& resolverState, FEStateCollector&)
    : BasePlayerBehaviour(player, resolverState) {}

void ShootBehaviour::HandleShoot(PlayerCommandQueue&, const InputVelocity&) {}

bool ShootBehaviour::ShouldTryShoot(bool) { return false; }

std::shared_ptr<ShootOption> ShootBehaviour::HandleShootAt(Vector3, float, float) { return nullptr; }

std::shared_ptr<ShootOption> ShootBehaviour::HandleShootAt(const AIShootingIdea&) { return nullptr; }

std::optional<PlayerCommand> ShootBehaviour::GenerateShootingPlayerCommand(const InputVelocity&, float,
                                                                           BallContactKickType) {
  return std::nullopt;
}

AIShootingIdea ShootBehaviour::GetBestIdea(IncomingBallForShootType) {
  return {.targetPosition = Team().OpponentGoalPosition()};
}

AIShootingIdea ShootBehaviour::GetBestIdea(float) { return GetBestIdea(IncomingBallForShootType::Ground); }

float ShootBehaviour::CalculateNormalizedShotSpeed(const Player& player, float multiplier) {
  const float distance = Distance(player.Position(), player.Team().OpponentGoalPosition());
  return player.MatchContext().proxyAiSettings->shootPowerForGoalDistance.Evaluate(distance) * multiplier;
}

Vector3 ShootBehaviour::LimitShootingTargetWithAngle(Vector3, Vector3 target, float) { return target; }

}  // namespace football
