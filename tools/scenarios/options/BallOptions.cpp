/*
 * Turns each ball option into commands for the current tick, from the player's and the ball's
 * present state. Dribbling goes through the player's dribble solver, shots and passes through his
 * behaviours. Shots and scripted passes queue an idle command behind the attempt, so he has
 * something to do in ticks without one. Nothing here ends an option early: its duration does, and
 * post-conditions added in the constructors judge passes and traps.
 */
#include "tools/scenarios/options/BallOptions.h"

#include "football/ai/AISystem.h"
#include "football/behaviours/DribbleBehaviour.h"
#include "football/behaviours/InterceptBehaviour.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/behaviours/ShootBehaviour.h"
#include "football/decisions/DribbleSolverAPI.h"
#include "football/decisions/Humanoid.h"
#include "football/match/FootballMath.h"
#include "football/match/KickData.h"
#include "tools/scenarios/BallContactPredicates.h"
#include "tools/scenarios/ScriptedController.h"

namespace football {
namespace {

// Here lookAt is a point on the pitch and not a direction, so callers that have a direction must
// add it to the player's position first.
void Dribble(const ScriptedController& controller, PlayerCommandQueue& commandQueue, Vector3 direction,
             SpeedCategory speed, std::optional<Vector3> lookAt) {
  DribbleSolverAPI& solver = base::Deref(controller.Player().Humanoid().DribbleSolverAPI());
  commandQueue.Add(solver.SolveDribble(controller.CurrentTime(), direction, speed, -1, lookAt));
}

// Without a pass type it is no through pass.
bool IsThrough(std::optional<PassType> passType) { return passType && IsThroughPass(*passType); }

}  // namespace

void DribbleScriptedAIOption::GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  std::optional<Vector3> lookAt;
  // Makes a point from the direction: at (3, 0, 4) with direction (1, 0, 0) he looks at (13, 0,
  // 4). It is worked out in each tick, so the point runs along with him and his gaze keeps its
  // direction.
  if (lookAtDirection) lookAt = controller.Player().Position() + *lookAtDirection * 10;
  Dribble(controller, commandQueue, desiredDirection, speedCategory, lookAt);
}

void DribbleOrMoveScriptedAIOption::GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  // Asked in each tick, so he changes over as soon as he wins or loses the ball. The two inner
  // options only supply commands; the controller sees the duration and post-conditions of the
  // outer one alone.
  if (controller.Player().HasBall()) return dribble.GetCommands(controller, commandQueue);
  movement.GetCommands(controller, commandQueue);
}

void DribbleInCircleAIOption::GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  const Vector3 position = controller.Player().Position();
  // The tangent must be taken anew from where he is now, since keeping the first one would lead
  // him straight off the circle. No radius is stored; it follows from his distance to the centre.
  const Vector3 tangent = CircleTangent(circleCenter, position);
  Dribble(controller, commandQueue, tangent, speed, lookAtCenter ? circleCenter : position + tangent * 10);
}

void ShootingScriptedAIOption::GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  ShootBehaviour& shoot = controller.Player().ShootBehaviour();
  // The attempt is made only in ticks in which the behaviour agrees to it. The idle command
  // follows either way.
  if (shoot.ShouldTryShoot(false)) commandQueue.Add(shoot.HandleShootAt(targetPosition, shootingPower));
  commandQueue.Add(controller.IdleCommand());
}

void ShootingWithIdeaScriptedAIOption::GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  ShootBehaviour& shoot = controller.Player().ShootBehaviour();
  // Unlike the option above, the caller chooses the argument that is fixed to false there, and the
  // idea takes the place of target and power.
  if (shoot.ShouldTryShoot(forceShoot)) commandQueue.Add(shoot.HandleShootAt(idea));
  commandQueue.Add(controller.IdleCommand());
}

PassScriptedOption::PassScriptedOption(PlayerId passingPlayerId, PlayerId targetPlayerId,
                                       std::optional<PassType> passType, float commandDuration,
                                       const PlayerStatsModel& stats, bool passMustHappen)
    : ScriptedAIOption(commandDuration, stats), targetPlayerId(targetPlayerId), passType(passType) {
  // The predicates are given the passer, not the receiver. If the pass needn't happen, the option
  // adds no conditions, and a missing pass goes unreported unless others are added from outside.
  if (passMustHappen) AddPostConditions(PassPredicates(passingPlayerId));
}

void PassScriptedOption::GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  // Only the id is kept, and the player is looked up in each tick.
  Player& target = base::Deref(controller.AISystem().GetPlayer(targetPlayerId));
  // The pass type goes in twice, once as the question whether it is a through pass and once as it
  // is, which may be empty.
  commandQueue.Add(controller.Player().PassBehaviour().ResolveDirectPassTo(target, IsThrough(passType), false, false,
                                                                           false, passType));
  commandQueue.Add(controller.IdleCommand());
}

PassAndMoveScriptedAIOption::PassAndMoveScriptedAIOption(PlayerId passingPlayerId, PlayerId targetPlayerId,
                                                         std::optional<PassType> passType,
                                                         Vector3 desiredMovementAfterPass,
                                                         SpeedCategory desiredSpeedAfterPass, float commandDuration,
                                                         const PlayerStatsModel& stats, bool passMustHappen)
    : ScriptedAIOption(commandDuration, stats),
      targetPlayerId(targetPlayerId),
      passType(passType),
      desiredMovementAfterPass(desiredMovementAfterPass),
      desiredSpeedAfterPass(desiredSpeedAfterPass) {
  if (passMustHappen) AddPostConditions(PassPredicates(passingPlayerId));
}

void PassAndMoveScriptedAIOption::GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  Player& target = base::Deref(controller.AISystem().GetPlayer(targetPlayerId));
  // The run after the pass is part of the request for the pass itself. This option queues no
  // movement of its own, only the idle command behind it.
  commandQueue.Add(controller.Player().PassBehaviour().ResolveDirectPassTo(
      target, desiredMovementAfterPass, desiredSpeedAfterPass, IsThrough(passType), false, false, false, passType));
  commandQueue.Add(controller.IdleCommand());
}

PassTheBallBackAsapAIOption::PassTheBallBackAsapAIOption(PlayerId passingPlayerId, PlayerId targetPlayerId,
                                                         float durationSeconds, const PlayerStatsModel& statsModel)
    : ScriptedAIOption(durationSeconds, statsModel), targetPlayerId(targetPlayerId) {
  // Added in every case here, as this option has no switch for a pass that may fail to happen.
  AddPostConditions(PassPredicates(passingPlayerId));
}

void PassTheBallBackAsapAIOption::GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  Player& target = base::Deref(controller.AISystem().GetPlayer(targetPlayerId));
  // The result can be empty, which means that he can't pass yet. With a pass he returns at once,
  // so the waiting command below is queued only in ticks without one.
  if (auto pass = controller.Player().PassBehaviour().ResolveDirectPassTo(target, false, true, false, false))
    return commandQueue.Add(std::move(pass));

  PlayerCommand wait = PlayerCommand::New(controller.MatchContext());
  wait.desiredFunctionType = e_FunctionType::Movement;
  wait.useDesiredLookAt = true;
  // Read in each tick, so his eyes follow that player when he runs.
  wait.desiredLookAt = target.Position();
  commandQueue.Add(std::move(wait));
}

void PassInteractionScriptedAIOption::GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  Humanoid& humanoid = base::Deref(base::Cast<Humanoid>(&controller.Player().Humanoid()));
  // There is no return after this: the dribble command is queued first, and the interaction or the
  // idle command still follows in the same tick.
  if (humanoid.IsInDribble())
    controller.Player().DribbleBehaviour().AddDribbleCommand(commandQueue, controller.GetBestDribbleMovement());

  PassInteractionAPI& interactions = *humanoid.PassInteractionAPI();
  const auto interaction = interactions.GetInteractionForActivePass(interactionType);
  // Must come before the pass is fetched and the interaction applied, as there is nothing to apply
  // without one.
  if (!interaction) return commandQueue.Add(controller.IdleCommand());
  const auto pass = controller.MatchContext().passContext->ActivePass<PassData>();
  commandQueue.Add(interactions.ApplyPassInteraction(pass, interaction, interactionType));
}

TrapScriptedAIOption::TrapScriptedAIOption(PlayerId playerId, Vector3 desiredDirection, SpeedCategory speedCategory,
                                           bool isFake, float durationSeconds, const PlayerStatsModel& statsModel)
    : ScriptedAIOption(durationSeconds, statsModel), desiredDirection(desiredDirection), speedCategory(speedCategory) {
  // A feigned trap needn't touch the ball, so demanding a contact would make it fail. The flag
  // isn't kept, and GetCommands does the same for both kinds.
  if (!isFake) AddPostConditions(BallContactPredicates(playerId));
}

void TrapScriptedAIOption::GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  Player& player = controller.Player();
  const auto [isBallComing, kick] = player.InterceptBehaviour().TryGetInterceptionTarget();
  // As long as no ball is coming, he gets a dribble command with the same direction and speed that
  // the trap would have. The speed category has to be turned into a number for it. The kick is
  // used only past this point.
  if (!isBallComing)
    return player.DribbleBehaviour().AddDribbleCommand(
        commandQueue,
        {.inputDirection = desiredDirection, .inputVelocityFloat = GFUtil::EnumToFloatVelocity(speedCategory)});

  PlayerCommand trap = PlayerCommand::New(controller.MatchContext());
  trap.desiredFunctionType = e_FunctionType::Trap;
  trap.desiredDirection = desiredDirection;
  trap.desiredSpeedCategory = speedCategory;
  // Ties the trap to the kick that was found in this very tick, so a new kick replaces it in the
  // next one.
  trap.touchInfo.kickToIntercept = kick;
  trap.maxHorizontalOffsetPerSecond = 1;
  commandQueue.Add(std::move(trap));
}

}  // namespace football
