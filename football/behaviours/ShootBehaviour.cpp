#include "football/behaviours/ShootBehaviour.h"

#include "core/QvLog.h"
#include "football/ai/AIDifficulty.h"
#include "football/ai/AISystem.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/animation/DravelPlayerConsts.h"
#include "football/decisions/OTPSolver.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

constexpr float MaxCurve = 50;  // rad/s
constexpr float MinTargetHeight = 0.11f;

// How far above the bar and beside the post a ball has to be to miss, and how far inside to be out of reach, in metres.
constexpr float Outside = 0.4f;
constexpr float Inside = 0.2f;

float DeterminePowerMultiplier(IncomingBallForShootType type) {
  if (type == IncomingBallForShootType::Header) return 0.3f;
  return type == IncomingBallForShootType::JumpingHeader ? 0.4f : 1;
}

IncomingBallForShootType ConvertHeightToIncomingBallForShootType(float height) {
  const float index = DravelPlayerConsts::GetBallContactIndexForHeight(height);
  if (index < 2) return IncomingBallForShootType::Ground;
  if (index < 6) return IncomingBallForShootType::Volley;
  return index < 9 ? IncomingBallForShootType::Header : IncomingBallForShootType::JumpingHeader;
}

Vector3 DrawCurve(RandomGenerator& random, float side) {
  const float curve = random.Range(0, MaxCurve);
  return {0, side < 0.5f ? curve : -curve, 0};
}

}  // namespace

ShootBehaviour::ShootBehaviour(Player& player, PlayerCommandResolverState& resolverState, FEStateCollector& collector)
    : BasePlayerBehaviour(player, resolverState) {
  collector.AddState("ShootingContextState", state);
}

void ShootBehaviour::HandleShoot(PlayerCommandQueue& queue) {
  if (!ShouldTryShoot(false)) return;
  state = {};
  queue.Add(HandleShootAt(GetBestIdea(IncomingBallForShootType::Ground)));
}

bool ShootBehaviour::ShouldTryShoot(bool forceShoot) const {
  if (!base::Deref(player.Humanoid().ShootSolverAPI()).EnteringShootAllowed()) return false;
  if (!player.HasBall()) {  // he may meet the ball with a shot
    const float toGoal = Distance(player.Position(), Team().OpponentGoalPosition());
    if (!player.Humanoid().IsTrapping() || toGoal > ProxyAiSettings().minOneTouchShootDistance ||
        AISystem().PlayerWithBall())
      return false;
  }
  const PlayerId shooter = RiggingContext().NextShooterId();
  if (shooter.IsValid() && shooter != player.Id()) return false;
  if (forceShoot) return true;
  const float distance = Distance(player.Position(), Team().GetOpponentGoalPositionOffset(7, 0));
  return GFUtil::Curve(1 - base::Clamp01(distance / 16)) > 0.05f;
}

std::shared_ptr<ShootOption> ShootBehaviour::HandleShootAt(Vector3 targetPosition, float shootingPower) {
  return HandleShootAt({.id = state.nextFreeId++, .targetPosition = targetPosition, .desiredPower = shootingPower});
}

std::shared_ptr<ShootOption> ShootBehaviour::HandleShootAt(const AIShootingIdea& idea) {
  const bool canBeShot = idea.style == ShootingStyle::Regular || idea.style == ShootingStyle::Finesse;
  auto option = canBeShot ? SolveShoot(idea) : nullptr;
  log.reset();
  if (ProxyAiSettings().enableShootingDiagnostics)
    log = {idea, option, option ? ShootSolvedStatus::Solved : ShootSolvedStatus::FailedToSolve};
  return option;
}

std::optional<PlayerCommand> ShootBehaviour::GenerateShootingPlayerCommand(float desiredShotPower,
                                                                           BallContactKickType kickType) {
  RandomGenerator& random = MatchContext().randomGenerator;
  state = {.ballContactKickType = kickType};
  const float side = random.Range(0, 1);
  const Vector3 curve = DrawCurve(random, side);
  const auto option = HandleShootAt({.id = 1,
                                     .targetPosition = DecideTheShootTargetPosition(),
                                     .desiredPower = desiredShotPower,
                                     .desiredCurve = curve});
  if (!option) return std::nullopt;
  PlayerCommand command = PlayerCommand::NewShoot(MatchContext(), option);
  command.touchInfo.kickType = kickType;
  return command;
}

// He has the ball, or plays on one that comes to him. A free kick is taken from a run-up, so like one that comes.
std::shared_ptr<ShootOption> ShootBehaviour::SolveShoot(const AIShootingIdea& idea) const {
  auto& body = static_cast<football::FootballPlayer&>(FootballPlayer());
  const auto kick = ShootSolverAPI::GetKickDesciptor(body, player.Position(), idea);
  std::shared_ptr<FootballerAnimationQueryResult> result;
  bool isOneTouch = !player.HasBall() || state.ballContactKickType == BallContactKickType::FreeKick;
  if (isOneTouch) result = OTPSolver::SolveOneTouchKick(body, kick, BallContactKickType::Kick);
  if (!result && player.HasBall()) {
    isOneTouch = false;
    result = ShootSolverAPI::SolveKickCommand(body, kick, SpeedCategory::Stop);
  }
  if (!result) return nullptr;
  result->command->kickDescriptor = ShootSolverAPI::GetKickDesciptor(body, result->ReachedPosition(), idea);
  return MatchContext().memory.New<ShootOption>(result, isOneTouch, KickType::Regular);
}

// --- Where to --------------------------------------------------------------------------------------------------------

AIShootingIdea ShootBehaviour::GetBestIdea(float height) {
  return GetBestIdea(ConvertHeightToIncomingBallForShootType(height));
}

AIShootingIdea ShootBehaviour::GetBestIdea(IncomingBallForShootType type) {
  RandomGenerator& random = MatchContext().randomGenerator;
  const float side = random.Range(0, 1);
  const Vector3 target = DecideTheShootTargetPosition();
  return {.id = state.nextFreeId++,
          .targetPosition = target,
          .desiredPower = CalculateNormalizedShotSpeed(player, DeterminePowerMultiplier(type)),
          .desiredCurve = DrawCurve(random, side)};
}

Vector3 ShootBehaviour::DecideTheShootTargetPosition() {
  RandomGenerator& random = MatchContext().randomGenerator;
  const float width = MatchContext().pitchDescription.GoalFrameHalfWidth();
  const float height = MatchContext().pitchDescription.goalFrameHeight;
  float y = height + Outside;
  float aside = width + Outside;
  ShootOutcome outcome = RiggingContext().ShootOutcome();
  if (outcome == ShootOutcome::Neutral) outcome = DetermineNonRiggedOutcome();
  switch (outcome) {
    case ShootOutcome::ShootAtGoalPerfect:
      y = random.Range(MinTargetHeight, height - Inside);
      aside = width - Inside;
      break;
    case ShootOutcome::ShootAtGoalShabby: {
      const float inside = random.Range(0.7f, 1.3f);
      y = height - inside;
      aside = width - inside;
      break;
    }
    case ShootOutcome::MissTheGoal:
      if (random.Range(0, 1) < 0.5f)
        aside = random.Range(0, width + Outside);
      else
        y = random.Range(0, height + Outside);
      break;
    case ShootOutcome::HitThePost:
      y = height + 0.1f;
      aside = random.Range(0, width + Outside);
      break;
    case ShootOutcome::HitTheBar:
      y = random.Range(0, height + Outside);
      aside = width + 0.1f;
      break;
    case ShootOutcome::Neutral: core::QvLog::Error("Should not be neutral"); break;
  }
  const Vector3 from = {player.Position().x, std::max(player.Position().y, MinTargetHeight), player.Position().z};
  const Vector3 target = {Team().OpponentGoalPosition().x, y, aside * CalculateSideSign()};
  return LimitShootingTargetWithAngle(from, target, ProxyAiSettings().shotTargetVectorMaxAngle);
}

ShootOutcome ShootBehaviour::DetermineNonRiggedOutcome() const {
  RandomGenerator& random = MatchContext().randomGenerator;
  if (random.Range(0, 0.8f) < Team().AiDifficulty().matchDifficulty) return ShootOutcome::ShootAtGoalPerfect;
  if (random.Range(0, 1) >= 0.5f) return ShootOutcome::ShootAtGoalShabby;
  if (random.Range(0, 1) >= 0.5f) return ShootOutcome::MissTheGoal;
  return random.Range(0, 1) < 0.5f ? ShootOutcome::HitTheBar : ShootOutcome::HitThePost;
}

// From the side he aims at the near post, and from further out in the middle at either.
float ShootBehaviour::CalculateSideSign() const {
  const Vector3 fromGoal = player.Position() - Team().OpponentGoalPosition();
  const float out = std::abs(fromGoal.x);
  const bool isCentral = fromGoal.z == 0 || (out > std::abs(fromGoal.z) && out > 8);
  if (!isCentral) return fromGoal.z > 0 ? 1 : -1;
  return MatchContext().randomGenerator.Range(0, 1) < 0.5f ? 1 : -1;
}

float ShootBehaviour::CalculateNormalizedShotSpeed(const Player& player, float multiplier) {
  const float distance = Distance(player.Position(), player.Team().OpponentGoalPosition());
  return player.MatchContext().proxyAiSettings->shootPowerForGoalDistance.Evaluate(distance) * multiplier;
}

Vector3 ShootBehaviour::LimitShootingTargetWithAngle(Vector3 from, Vector3 target, float maxAngle) {
  Vector3 way = target - from;
  if (std::abs(way.y) <= 0.02f) way.y = 0.02f;
  const float angle = GetAngle(way, Get2D(way));
  const float allowed = angle < maxAngle ? angle : maxAngle;
  return from + Vector3{way.x, angle > 0 ? way.y * allowed / angle : way.y, way.z};
}

void ShootBehaviour::ShootingContextState::VisitFields(StateFields& fields) {
  fields("NextFreeId", nextFreeId)("BallContactKickType", ballContactKickType);
}

}  // namespace football
