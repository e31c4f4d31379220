#include "football/behaviours/PlayerController.h"

#include "base/Rounding.h"
#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/strategies/GoalieDefaultStrategy.h"
#include "football/ball/BallController.h"
#include "football/behaviours/DribbleBehaviour.h"
#include "football/behaviours/DribbleMovementBehaviour.h"
#include "football/behaviours/HuntBaseMovementBehaviour.h"
#include "football/behaviours/InterceptBehaviour.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/behaviours/PassReceiveBehaviour.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"

namespace football {

Player& PlayerController::Player() const { return base::Deref(player); }
PlayerId PlayerController::PlayerId() const { return player ? player->Id() : football::PlayerId(); }
FootballMatchContext& PlayerController::MatchContext() const { return Player().MatchContext(); }
AISystem& PlayerController::AISystem() const { return Player().AISystem(); }
const ProxyAiSettings& PlayerController::ProxyAiSettings() const { return *MatchContext().proxyAiSettings; }
const AIDifficulty& PlayerController::MyTeamAIDifficulty() const { return Player().Team().AiDifficulty(); }
const AIDifficulty& PlayerController::OpponentTeamAIDifficulty() const {
  return Player().Team().OpponentTeam().AiDifficulty();
}
const AnimationTime& PlayerController::CurrentTime() const { return MatchContext().CurrentTime(); }
const PlayerStatsModel& PlayerController::PlayerStats() const { return Player().FootballPlayer().Stats(); }
const MentalImage& PlayerController::MentalImage() const { return Player().MentalImage(); }
PassSolverAPI* PlayerController::PassSolverAPI() const { return Player().Humanoid().PassSolverAPI(); }
TackleSolverAPI* PlayerController::TackleSolverAPI() const { return Player().Humanoid().TackleSolverAPI(); }

float PlayerController::TrapMaxHorizontalOffsetPerSecond() const {
  return ProxyAiSettings().trapMaxHorizontalOffsetPerSecond;
}

bool PlayerController::IsPassInProgress() const { return MatchContext().passContext->IsPassInProgress(); }
bool PlayerController::IsTrapping() const { return Player().Humanoid().IsTrapping(); }
bool PlayerController::Staggered() const { return Player().FootballPlayer().Staggered(); }

bool PlayerController::IsCurrentCommandKick() const {
  const auto* footballer = dynamic_cast<const FootballPlayer*>(&Player().FootballPlayer());
  if (!footballer) return false;
  const auto& command = footballer->AnimationController().CurrentCommand();
  return command && command->IsKickCommand();
}

bool PlayerController::CheckIfBallIsBoundForGoal(Vector3& interceptPoint) const {
  return Player().GoalieStrategy().CheckIfBallIsBoundForGoal(AISystem().GetMentalImage(0), interceptPoint);
}

std::pair<bool, std::shared_ptr<IKickData>> PlayerController::GetTrapTarget() const {
  return Player().InterceptBehaviour().TryGetInterceptionTarget();
}

base::FixedList<PlayerController*, PlayersInTeam> PlayerController::MyTeammates() const {
  base::FixedList<PlayerController*, PlayersInTeam> controllers;
  for (football::Player* mate : Player().Team().AllPlayers())
    if (mate->IsActive()) controllers.push_back(&mate->GetController());
  return controllers;
}

void PlayerController::ResolveKickOff(PlayerCommandQueue& queue) { Player().PassBehaviour().HandleKickOff(queue); }
void PlayerController::ResolvePass(PlayerCommandQueue& queue) { Player().PassBehaviour().HandlePass(queue); }
void PlayerController::ResolveTrap(PlayerCommandQueue& queue) { Player().PassReceiveBehaviour().HandleTrap(queue); }
void PlayerController::ResolveBallControl(PlayerCommandQueue& queue) {
  Player().DribbleBehaviour().HandleDribble(queue);
}
void PlayerController::ResolveMovement(PlayerCommandQueue& queue, const InputVelocity& input) {
  Player().MainMovementBehaviour().HandleMovement(queue, input);
}
InputVelocity PlayerController::GetBestDribbleMovement() const {
  return Player().DribbleMovementBehaviour().GetBestDribbleMovement();
}

InputVelocity PlayerController::GetStrategyInput() {
  auto& previousInput = Player().State().previousStrategyInput;
  const int32_t interval = AISystem().switches.strategyInputRecalculationFrames;
  const AnimationTime& now = CurrentTime();
  // Players take turns, so that the work is spread over the ticks.
  if (!previousInput || interval == 0 ||
      base::ToNearestEven(now.time / now.deltaTime) % interval == Player().Id().id % interval)
    previousInput = Player().GetActiveStrategy().RequestInput(MentalImage());

  InputVelocity input = *previousInput;
  input.inputVelocityFloat = RangeVelocityWithHysteresis(input.inputVelocityFloat);
  return input;
}

float PlayerController::RangeVelocityWithHysteresis(float newVelocity) const {
  const SpeedCategory pace = Player().Humanoid().CurrentCommand().desiredSpeedCategory;
  if (pace != SpeedCategory::Walk && GFConsts::RangeWithHysteresis(pace).IsInRangeInclusive(newVelocity))
    return GFUtil::EnumToFloatVelocity(pace);
  return GFUtil::RangeVelocity(newVelocity);
}

PlayerCommand PlayerController::GenerateIdleCommand() const {
  const Vector3 ahead = GFUtil::ConvertOrientationToDirection(Player().FootballPlayer().Orientation());
  PlayerCommand command = PlayerCommand::New(MatchContext());
  command.desiredDirection = ahead;
  command.useDesiredLookAt = true;
  command.desiredLookAt = Player().Position() + ahead;
  return command;
}

PlayerCommand PlayerController::CreateIdleStateCommand() const {
  const Vector3 ball = MatchContext().ballController->GetPosition();
  PlayerCommand command = PlayerCommand::New(MatchContext());
  command.desiredDirection = (ball - Player().Position()).Normalized();
  command.desiredLookAt = ball;
  return command;
}

PlayerCommand PlayerController::CreateHuntingMovementCommand(bool forceHunting) const {
  PlayerCommand command;
  if (Player().MainMovementBehaviour().HuntMovement().TryMovement({}, command, forceHunting)) return command;
  return CreateIdleStateCommand();
}

}  // namespace football
