/*
 * Builds a PassOption in two steps: first the passer's kick, then the receiver's contact, which
 * needs the place the kick starts from. If either step fails, the result is null and the reason is
 * handed back through the reference. SolvePass sends ideas played in a direction to
 * SolvePassInDirection, which keeps the results of both steps in passContext, and the others to
 * SolveDirect, which computes them anew. For a cross the receiver's trap is replaced by a shot,
 * and AttachShot adds the command for it.
 */
#include "football/ai/AISystem.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/animation/RunningReceiveResult.h"
#include "football/behaviours/DribbleMovementBehaviour.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/behaviours/ShootBehaviour.h"
#include "football/decisions/PassSolverAPI.h"
#include "football/match/FootballPlayer.h"

// How an idea becomes a pass: the passer's kick, and what the receiver does with the ball.
namespace football {
namespace {

FootballPlayer& BodyOf(const Player& player) {
  return base::Deref(dynamic_cast<football::FootballPlayer*>(&player.FootballPlayer()));
}

}  // namespace

std::shared_ptr<PassOption> PassBehaviour::SolvePass(const AIPassingIdea& idea, SkipPassReason& reason) {
  if (idea.passType == PassType::PassInDirection || idea.passType == PassType::HighPassInDirection)
    return SolvePassInDirection(idea, reason);
  Player& mate = base::Deref(AISystem().GetPlayer(idea.targetPlayer));
  return SolveDirect(mate, idea.targetPosition, idea.passType, idea.isTwoTouchKick, idea.kickType, idea.isCross,
                     reason);
}

// --- Into a run ------------------------------------------------------------------------------------------------------

std::shared_ptr<PassOption> PassBehaviour::SolvePassInDirection(const AIPassingIdea& idea, SkipPassReason& reason) {
  using Result = std::shared_ptr<FootballerAnimationQueryResult>;
  MatchMemory& memory = MatchContext().memory;
  const AnimationTime& now = MatchContext().CurrentTime();
  Player& mate = base::Deref(AISystem().GetPlayer(idea.targetPlayer));
  // Ideas with the same key share their results. The key is made from the idea alone, so it does
  // not tell apart a change in the desired movement, which also goes into the kick.
  const int32_t key = PassContext::GenerateKey(idea);

  // Set in advance because a kick already known to have failed skips the solver, which would
  // otherwise give the reason.
  reason = SkipPassReason::NoKickResult;
  Result kick;
  if (const Result* known = passContext.inDirectionKickResults.Find(key)) {
    kick = *known;
  } else {
    kick = PassSolver().CalculateKickResult(idea.targetPosition, idea.passType, passContext.DesiredMovementAfterPass(),
                                            passContext.DesiredSpeedAfterPass(), idea.isTwoTouchKick,
                                            BallContactKickType::Kick, reason);
    // A null is stored as well, so a kick that cannot be done is not tried again. Find returning
    // null means not tried yet; an entry holding null means tried and failed.
    passContext.inDirectionKickResults.Add(key, kick);
  }
  if (!kick) return nullptr;

  std::optional<AIShootingIdea> shot;
  // Asked for outside the stored results, since the shot is needed for the option even when the
  // run is already known.
  if (idea.isCross) shot = mate.ShootBehaviour().GetBestIdea(idea.targetPosition.y);
  std::shared_ptr<RunningReceiveResult> run;
  if (const auto* known = passContext.runningReceiveResults.Find(key)) {
    run = *known;
  } else {
    // Counted from where the passer's foot meets the ball, which is known only once the kick is
    // solved.
    const float duration = ProxyAiSettings().EstimatePassDuration(
        Distance(kick->ReachedPosition(), idea.targetPosition), IsHighPass(idea.passType));
    const InputVelocity dribble = mate.DribbleMovementBehaviour().GetBestDribbleMovement(duration, idea.targetPosition);
    RunningReceiveQuery query = {.footballPlayer = &BodyOf(mate),
                                 .position = idea.targetPosition,
                                 .speedBeforeContact = idea.desiredReceiveSpeed,
                                 .contactType = BallContactType::Trap,
                                 .speedAfterContact = dribble.InputSpeedCategory(),
                                 .dribbleOrientation = GFUtil::ConvertDirectionToOrientation(dribble.inputDirection),
                                 .ballSourcePosition = kick->ReachedPosition()};
    // Turns the trap into a first-time shot: the ball leaves with the shot's velocity, and the
    // receiver faces that way and stops instead of dribbling on.
    if (shot) {
      const auto descriptor = ShootSolverAPI::GetKickDesciptor(BodyOf(mate), idea.targetPosition, *shot);
      query.contactType = BallContactType::Kick;
      query.ballOutgoingVelocity = descriptor->velocity;
      query.speedAfterContact = SpeedCategory::Stop;
      query.dribbleOrientation = GFUtil::ConvertDirectionToOrientation(descriptor->velocity);
    }
    run = base::Deref(MatchContext().footballerCommandGenerator).ProcessRunningReceiveQuery(now, query);
    // Stored even when null, like the kick, so the check for failure comes after both branches.
    passContext.runningReceiveResults.Add(key, run);
  }
  if (!run) {
    reason = SkipPassReason::NoRunReceiveResult;
    return nullptr;
  }
  const Result receive = run->GetReceiveResult(idea.targetPosition, false);
  reason = SkipPassReason::None;
  // The kick is cloned because the stored one may serve further ideas with the same key.
  // SolveDirect has no such store and hands over its own kick.
  return memory.New<PassOption>(mate.Id().id, idea.passType, BallContactKickType::Kick, receive, kick->Clone(memory),
                                !player.HasBall(), shot ? AttachShot(mate, receive, *shot) : nullptr);
}

// --- To a player -----------------------------------------------------------------------------------------------------

std::shared_ptr<PassOption> PassBehaviour::SolveDirectCross(Player& targetPlayer, Vector3 targetPosition,
                                                            PassType passType, bool isTwoTouchKick,
                                                            BallContactKickType kickType, SkipPassReason& reason) {
  return SolveDirect(targetPlayer, targetPosition, passType, isTwoTouchKick, kickType, true, reason);
}

// Whoever a cross is for shoots at once.
std::shared_ptr<PassOption> PassBehaviour::SolveDirect(Player& targetPlayer, Vector3 targetPosition, PassType passType,
                                                       bool isTwoTouchKick, BallContactKickType kickType, bool isCross,
                                                       SkipPassReason& reason) {
  // When this fails, the reason stays as the solver left it.
  const auto kick =
      PassSolver().CalculateKickResult(targetPosition, passType, passContext.DesiredMovementAfterPass(),
                                       passContext.DesiredSpeedAfterPass(), isTwoTouchKick, kickType, reason);
  if (!kick) return nullptr;
  // Starts as an ordinary trap; a cross then overwrites the contact type and what follows the
  // contact, but keeps the contact height and timing.
  TrapSimulationQuery query = CreateTrapSimulationQuery(targetPlayer, targetPosition, *kick, passType);
  std::optional<AIShootingIdea> shot;
  if (isCross) {
    // The shot is chosen for the height at which the ball will be met, so the query has to exist
    // first.
    shot = targetPlayer.ShootBehaviour().GetBestIdea(query.ballContactHeight);
    const auto descriptor = ShootSolverAPI::GetKickDesciptor(BodyOf(targetPlayer), targetPosition, *shot);
    query.contactType = BallContactType::Kick;
    query.ballOutgoingVelocity = descriptor->velocity;
    query.speedAfterContact = SpeedCategory::Stop;
    query.orientationAfterContact = GFUtil::ConvertDirectionToOrientation(descriptor->velocity);
  }
  const auto receive = base::Deref(MatchContext().footballerCommandGenerator)
                           .ProcessTrapSimulationQuery(MatchContext().CurrentTime(), query);
  // Written on success too, so a reason left over from an earlier attempt does not stay behind.
  reason = receive ? SkipPassReason::None : SkipPassReason::NotSolvedWithTrapSimulator;
  if (!receive) return nullptr;
  return MatchContext().memory.New<PassOption>(targetPlayer.Id().id, passType, kickType, receive, kick,
                                               !player.HasBall(),
                                               shot ? AttachShot(targetPlayer, receive, *shot) : nullptr);
}

TrapSimulationQuery PassBehaviour::CreateTrapSimulationQuery(Player& targetPlayer, Vector3 targetPosition,
                                                             const FootballerAnimationQueryResult& kick,
                                                             PassType passType) const {
  const bool isHigh = IsHighPass(passType);
  const float duration =
      ProxyAiSettings().EstimatePassDuration(Distance(kick.ReachedPosition(), targetPosition), isHigh);
  const InputVelocity dribble =
      targetPlayer.DribbleMovementBehaviour().GetBestDribbleMovement(duration, targetPosition);
  // A high ball is met at the height already chosen in targetPosition.y, one on the ground at the
  // ball's radius whatever y says. The stop time is relative: a kick complete at 12.4, seen from
  // 12.0, gives 0.4.
  return {.footballPlayer = &BodyOf(targetPlayer),
          .ballSourcePosition = kick.ReachedPosition(),
          .contactType = BallContactType::Trap,
          .ballContactHeight = isHigh ? targetPosition.y : BallRadius,
          .shouldStop = true,
          .speedAfterContact = dribble.InputSpeedCategory(),
          .orientationAfterContact = GFUtil::ConvertDirectionToOrientation(dribble.inputDirection),
          .stopAfterTime = kick.CompletionTime() - MatchContext().CurrentTime().time};
}

// The shot leaves from where he really meets the ball.
std::shared_ptr<ReceiverKickOption> PassBehaviour::AttachShot(
    Player& shooter, const std::shared_ptr<FootballerAnimationQueryResult>& receive, const AIShootingIdea& shot) const {
  MatchMemory& memory = MatchContext().memory;
  // Replaces the velocity planned for the target position with one from the place actually
  // reached. It changes the receive result itself, which the caller also puts into the PassOption,
  // so both refer to the same shot.
  receive->command->kickDescriptor =
      ShootSolverAPI::GetKickDesciptor(BodyOf(shooter), receive->ReachedPosition(), shot);
  auto option = memory.New<ReceiverKickOption>();
  // The shoot command carries the same receive result, so pass and shot share one contact with the
  // ball.
  option->shootAICommand =
      PlayerCommand::NewShoot(MatchContext(), memory.New<ShootOption>(receive, true, KickType::Regular));
  return option;
}

}  // namespace football
