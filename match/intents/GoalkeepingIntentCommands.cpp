#include "match/intents/GoalkeepingIntentCommands.h"

#include <cmath>

#include "base/Checked.h"
#include "football/ai/AIAssets.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/ball/PhysicalBallSolver.h"
#include "football/behaviours/GoalkeeperBehaviour.h"
#include "football/decisions/GoalkeeperHumanoid.h"
#include "football/decisions/Humanoid.h"
#include "football/decisions/ShootSolverAPI.h"
#include "match/events/PerFrameEvents.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/intents/CommandHelpers.h"
#include "match/intents/NewIntentCommand.h"
#include "match/mechanics/SlingshotUtil.h"
#include "match/settings/SimulationSettings.h"
#include "model/traits/TraitsModel.h"

namespace match {
namespace {

using football::BallTrajectory;
using football::GoalkeeperDefendOutcome;
using football::KickDescriptor;

constexpr float GoalLineX = HighlightContextBase::GoalLineX;

bool UserReacts() { return IsReaction(GoalkeeperSettings::I().goalkeeperDefendingMode); }

football::GoalkeeperSaveDecision Decide(bool saves) {
  return {.shouldFakeOutcome = true,
          .fakedOutcome = saves ? GoalkeeperDefendOutcome::Success : GoalkeeperDefendOutcome::Miss,
          .fakedContactType = football::GoalkeeperBallContactType::Deflect,
          .fakedDeflectType = football::GoalkeeperDeflectType::None};
}

std::shared_ptr<KickDescriptor> Follow(const HighlightContextBase& context, BallTrajectory path) {
  return context.MatchContext().memory.New<KickDescriptor>(std::make_shared<const BallTrajectory>(std::move(path)));
}

// The same way, for whoever asks before the ball moves in this tick.
std::shared_ptr<KickDescriptor> FollowFromHere(const HighlightContextBase& context, BallTrajectory path) {
  path.insert(path.begin(), context.BallController().PhysicalBall().CurrentBallState());
  return Follow(context, std::move(path));
}

// The goalkeeper against whom that player shoots.
PlayerId GoalkeeperAgainst(const HighlightContextBase& context, PlayerId shooter) {
  return {context.GetTeamId(shooter) == context.GetMyTeamId() ? football::PlayersInTeam : 0};
}

}  // namespace

base::Color GetColor(GoalkeeperReactionOutcome outcome) {
  switch (outcome) {
    case GoalkeeperReactionOutcome::None: return {1, 1, 1, 1};
    case GoalkeeperReactionOutcome::Early: return {1, 1, 0, 1};
    case GoalkeeperReactionOutcome::Perfect: return {0, 1, 0, 1};
    case GoalkeeperReactionOutcome::Late: return {1, 0.4f, 0.35f, 1};
  }
  return {1, 1, 1, 1};
}

// --- The user's dive -------------------------------------------------------------------------------------------------

DiveIntentCommand::DiveIntentCommand(HighlightContextBase& context, match::PlayerId playerId, const DiveInputData& dive)
    : IntentCommand(context, playerId), dive(dive) {
  diveOption = DiveToDirection();
  SetFinished(!diveOption);
}

std::shared_ptr<football::GoalkeeperDiveOption> DiveIntentCommand::DiveToDirection() {
  const match::PlayerId shooter = Context().PlayerWithBallId();
  constexpr int32_t Points = HighlightContextBase::MaxNumberOfPointsForTrajectory;
  const auto* kicker = shooter.IsValid() ? base::Deref(Context().GetController(shooter)).Humanoid() : nullptr;
  const auto kick = kicker ? kicker->CurrentAnimationResult() : nullptr;
  const bool isStillToBeKicked = kick && kick->command && kick->command->kickDescriptor;
  const BallTrajectory path = isStillToBeKicked ? Context().GetBallTrajectory(Points, *kick, GoalLineX)
                                                : Context().GetBallTrajectory(Points, GoalLineX);
  const bool isRightPoint = CalculateShouldSaveGoal(path);
  bool saves = isRightPoint;
  float timescale = 1;
  if (UserReacts()) {
    const football::Range perfect = base::Deref(Context().ShootContext()).perfectTimeRange;
    const int side = perfect.CheckValueInclusive(Context().CurrentTime());
    reactionOutcome = side < 0   ? GoalkeeperReactionOutcome::Early
                      : side > 0 ? GoalkeeperReactionOutcome::Late
                                 : GoalkeeperReactionOutcome::Perfect;
    saves = isRightPoint && side == 0;
    if (side < 0) timescale = GoalkeeperSettings::I().earlyZoneTrajectoryTimescale;
    if (side > 0) timescale = GoalkeeperSettings::I().lateZoneTrajectoryTimescale;
  }
  // Whoever saves it goes to the ball, and not to where he was sent: that may be a metre beside it.
  const auto target =
      saves ? FollowFromHere(Context(), path) : CalculateKickDescriptorForDiveDirection(path.size(), timescale);

  auto& goalkeeper = base::Deref(base::Deref(Context().GetController(Context().MyGoalkeeper())).GoalkeeperHumanoid());
  return goalkeeper.GoalkeeperDiveAPI()->SolveDive(Context().AnimationTime(), Decide(saves),
                                                   football::AIAssets::I().GetAiVsAIDifficulty().gkOVR, target,
                                                   Context().CurrentTime());
}

bool DiveIntentCommand::CalculateShouldSaveGoal(const BallTrajectory& path) const {
  const Vector3 start = path.front().position;
  const Vector3 end = path.back().position;
  const float miss = Distance(Vector2{dive.diveDirection.y, dive.diveDirection.z}, Vector2{end.y, end.z});
  const float wayOfShot = Distance(Context().GetPlayerPosition(Context().VeskDesignatedPlayerId()), end);
  const float wayLeft = Distance(start, end);
  const bool hasHit = HasHitTheTarget(miss, model::TraitsModel::Instance().GetNormalizedGoalkeepingStat(PlayerId().id));
  return hasHit && GoalkeeperSettings::I().ballDistanceDefendability <= wayLeft / wayOfShot;
}

bool DiveIntentCommand::HasHitTheTarget(float distance, float normalizedStat) const {
  const float missedBy = std::max(distance - GoalkeeperSettings::I().targetSuccessMargin, 0.f);
  if (UserReacts()) return GoalkeeperSettings::I().reactionJoystickTargetRadius >= missedBy;
  const float luck = Context().SimulationRandomGenerator().Range(0, 1);
  return luck < GoalkeeperSettings::I().gkRainbowTarget.GetProbability(missedBy, normalizedStat);
}

// A ball that flies to the point to which he dives, in so many times the time of the real one.
std::shared_ptr<KickDescriptor> DiveIntentCommand::CalculateKickDescriptorForDiveDirection(size_t pathPoints,
                                                                                           float timescale) const {
  constexpr float Speed = 18;
  const Vector3 ball = Context().BallPosition();
  const KickDescriptor kick = base::Deref(football::PhysicalBallSolver::CalculateKickForHighBallWithTimeToContact(
      ball, dive.diveDirection, Distance(ball, dive.diveDirection) / Speed, Context().SimulationRandomGenerator(),
      football::KickType::Regular, football::PhysicalBallSolver::HorizontalSpinType::Regular, 60));
  const BallTrajectory flight =
      Context().GetTrajectoryWithKickParams(HighlightContextBase::MaxNumberOfPointsForTrajectory, kick, GoalLineX);
  const float duration = Context().AnimationTime().deltaTime * float(int64_t(pathPoints) - 1) * timescale;
  return Follow(Context(), football::PrecalculatedUtil::CalculateTrajectoryWithTime(flight, duration));
}

GoalkeeperDefendOutcome DiveIntentCommand::Outcome() const {
  return diveOption ? diveOption->diveQueryResult.contactOutcome : GoalkeeperDefendOutcome::Undefined;
}

std::shared_ptr<IntentCommand> DiveIntentCommand::CreateNextIntentCommand() {
  return HighlightFlowSystem::GetDefaultIntentCommand(Context(), PlayerId());
}

void DiveIntentCommand::Tick(float) { SetFinished(Has<football::GoalkeeperEvent>(Context().Events().Log())); }

// A ball that he has missed may still roll in the net; he doesn't dive for it again.
void DiveIntentCommand::RequestCommands(football::PlayerCommandQueue& commandQueue) {
  const bool isDiving = base::Deref(PlayerController().GoalkeeperHumanoid()).IsDiving();
  if (hasBegun && !isDiving) return;
  hasBegun = isDiving;
  commandQueue.Add(diveOption);
}

std::shared_ptr<IntentCommand> DivePendingIntentCommand::CreateNextIntentCommand() {
  return NewIntentCommand<DiveIntentCommand>(Context(), PlayerId(), diveInputData);
}

void DivePendingIntentCommand::Tick(float) { SetFinished(Context().ShootContext().has_value()); }

// --- By default ------------------------------------------------------------------------------------------------------

void DefaultGoalkeeperIntentCommand::RequestCommands(football::PlayerCommandQueue& commandQueue) {
  Player().GoalkeeperBehaviour().TryGoalkeeperPositioning(commandQueue);
}

void DefaultUserGoalkeeperIntentCommand::RequestCommands(football::PlayerCommandQueue& commandQueue) {
  if (!Context().ShootContext()) CommandHelpers::AddDefaultGoalkeeperMovement(PlayerController(), commandQueue);
}

void OpponentGoalkeeperIntentCommand::RequestCommands(football::PlayerCommandQueue& commandQueue) {
  TrySave(commandQueue);
  // Whoever is to let a shot in must really be hit, and whoever saves it has to get his hands to it.
  if (isBeaten || PlayerController().GoalkeeperHumanoid()->IsDiving()) PlayerController().NarrowBody();
  Player().GoalkeeperBehaviour().TryGoalkeeperCollect(commandQueue);
  CommandHelpers::AddDefaultGoalkeeperMovement(PlayerController(), commandQueue);
}

void OpponentGoalkeeperIntentCommand::TrySave(football::PlayerCommandQueue& commandQueue) {
  if (Context().PlayerWithBallId().IsValid()) return;
  const VeskPlayerController* kicker = Context().GetController(Context().LastPlayerWithBallId());
  const float lastTouch = kicker ? kicker->Player().GetLastTouchTime_ms() : 0;
  if (lastTouch <= lastGoalkeeperSaveSolveMs) return;
  lastGoalkeeperSaveSolveMs = lastTouch;
  isBeaten = false;

  football::GoalkeeperHumanoid& humanoid = base::Deref(PlayerController().GoalkeeperHumanoid());
  if (humanoid.IsDiving() || !Player().GoalkeeperBehaviour().IsBallHeadingForMyGoal()) return;
  const football::GoalkeeperSaveDecision decision = CalculateGoalkeeperSaveDecision();
  const auto dive = humanoid.GoalkeeperDiveAPI()->SolveDive(Context().AnimationTime(), decision,
                                                            Player().Team().AiDifficulty().gkOVR);
  isBeaten = (dive ? dive->diveQueryResult.contactOutcome : decision.fakedOutcome) == GoalkeeperDefendOutcome::Miss;
  commandQueue.Add(dive);
}

football::GoalkeeperSaveDecision OpponentGoalkeeperIntentCommand::CalculateGoalkeeperSaveDecision() const {
  const match::PlayerId goalkeeper = Context().DefendingGoalkeeperPlayerId();
  const Vector3 place = Context().GetPlayerPosition(goalkeeper);
  float chance = Lerp(GoalkeeperSettings::I().opponentGoalkeeperChanceToSave,
                      SlingshotUtil::GetNormalizedShootingDiff(Context().LastPlayerWithBallId(), PlayerId()));
  chance -= GoalkeeperSettings::I().opponentGoalkeeperDistanceToBlockChanceModifier.Evaluate(
      Context().GetBallDistanceFromGoal(Context().GetTeamId(goalkeeper)));
  if (const auto& shot = Context().ShootContext()) {
    chance -= GoalkeeperSettings::I().opponentGoalkeeperTargetDistanceToBlockChanceModifier.Evaluate(
        Distance(shot->targetPosition, {place.x, 1, place.z}));
    if (shot->zone == ArchZone::Green) chance -= GoalkeeperSettings::I().opponentGoalkeeperPerfectZoneChanceModifier;
  }
  return Decide(Context().SimulationRandomGenerator().Proc(chance));
}

// --- The opponent's shot ---------------------------------------------------------------------------------------------

OpponentShootIntentCommand::OpponentShootIntentCommand(HighlightContextBase& context, match::PlayerId playerId,
                                                       const ShootInputData& shoot)
    : BaseShootIntentCommand(context, playerId, shoot) {
  const football::FootballerAnimationQueryResult& kickResult = CurrentKick();
  const Vector3 from = kickResult.ReachedPosition();
  const auto kick = SolveKick(from);

  const float distance =
      football::GFUtil::DistHorizontal(from, context.GetPlayerPosition(GoalkeeperAgainst(context, playerId)));
  const platform::Curve& flyTime = UserReacts() ? GoalkeeperSettings::I().reactionShotDistanceToBallFlyTime
                                                : GoalkeeperSettings::I().shotDistanceToBallFlyTime;
  const float shootTime = flyTime.Evaluate(distance);
  const auto shot = Follow(context, football::PrecalculatedUtil::CalculateTrajectoryWithTime(
                                        context.GetTrajectoryWithKickParams(300, *kick, GoalLineX), shootTime));
  PlayerController().SetKickParamsForCurrentCommand(shot);
  context.SetShootContext({.playerId = playerId,
                           .kickPosition = from,
                           .kickTime = kickResult.CompletionTime(),
                           .targetPosition = TargetPosition(),
                           .targetArriveTime = kickResult.CompletionTime() + shootTime,
                           .perfectTimeRange = CalculatePerfectTimeRange(*shot),
                           .zone = ArchZone::Miss});
}

football::Range OpponentShootIntentCommand::CalculatePerfectTimeRange(const KickDescriptor& kick) const {
  const Vector3 goalkeeper = Context().GetPlayerPosition(GoalkeeperAgainst(Context(), PlayerId()));
  const float radius = GoalkeeperSettings::I().perfectZoneEndDistanceToGoal;
  const BallTrajectory path = Context().GetTrajectoryWithKickParams(600, kick, GoalLineX);
  const auto first = [&](auto isNear) {
    return std::find_if(path.begin(), path.end(), [&](const auto& state) { return isNear(state.position); });
  };
  auto end =
      first([&](Vector3 ball) { return football::GFUtil::DistHorizontalSq(ball, goalkeeper) < radius * radius; });
  if (end == path.end()) end = first([&](Vector3 ball) { return std::abs(ball.x - goalkeeper.x) < radius; });
  if (end == path.end()) return ShootContext::NoPerfectTimeRange;

  const auto endTick = int64_t(end - path.begin());
  const auto ticks =
      int64_t(std::nearbyint(GoalkeeperSettings::I().perfectZoneTrajectoryPercentage * float(path.size() - 1)));
  const int64_t beginTick = std::max<int64_t>(endTick - ticks + 1, 0);
  const football::AnimationTime& now = Context().AnimationTime();
  return {now.time + now.deltaTime * float(beginTick), now.time + now.deltaTime * float(endTick)};
}

}  // namespace match
