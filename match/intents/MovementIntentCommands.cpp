/*
 * Turns what a player is meant to do into commands for each tick, and decides when that ends and
 * what follows. RequestCommands fills the queue, Tick or a touch of the ball sets the command
 * finished, and CreateNextIntentCommand then picks the successor from who has the ball or from
 * what was found meanwhile. Tackles also share the context's TackleContext, which has to be set
 * before a TackleIntentCommand is made. A drawn run leads to a pending freeze while he keeps the
 * ball, and the defenders' chains end in the default command.
 */
#include "match/intents/MovementIntentCommands.h"

#include "base/Checked.h"
#include "football/ai/Player.h"
#include "football/behaviours/DribbleBehaviour.h"
#include "football/behaviours/InterceptBehaviour.h"
#include "football/decisions/Humanoid.h"
#include "football/match/FootballPlayer.h"
#include "football/match/Helpers.h"
#include "match/events/PerFrameEvents.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/intents/CommandHelpers.h"
#include "match/intents/NewIntentCommand.h"
#include "match/mechanics/TackleSystem.h"
#include "match/mechanics/VeskTackleResolver.h"
#include "match/settings/SimulationSettings.h"

namespace match {
namespace {

// Tells that there was a taker, not who or of which team, so TacklePendingIntentCommand looks at
// the carrier afterwards.
bool SomebodyTookTheBall(const HighlightContextBase& context) {
  return Has<football::PlayerTakesTheBallEvent>(context.Events().Log());
}

}  // namespace

// --- By default ------------------------------------------------------------------------------------------------------

void DefaultIntentCommand::RequestCommands(football::PlayerCommandQueue& commandQueue) {
  // Comes first, but does not end the call: even when a tackle has just been set up, he still gets
  // his ordinary commands for this tick, since the tackle only takes over as the next command.
  TryRadiusTackle();
  if (!IsBallMine()) return CommandHelpers::AddDefaultMovement(PlayerController(), commandQueue);
  Player().InterceptBehaviour().HandleIntercept(commandQueue);
  PlayerController().ResolveMovement(commandQueue, {});
}

// Nobody plays it, and none of his team-mates is as near.
bool DefaultIntentCommand::IsBallMine() const {
  // A loose ball is left alone while a kick is active or a ball or intercept command exists, so
  // that default players don't run into a move that is already planned.
  return !Context().PlayerWithBallId().IsValid() && Context().MatchContext().passContext->NoActiveKick() &&
         !Context().Exists<BallIntentCommand, InterceptIntentCommand>() && Player().IsTeamDesignatedPlayer();
}

// Runs in each tick of a default player and gives up at the first condition that fails; nothing is
// changed until the resolver has found a tackle, so he can simply try again in the next tick.
void DefaultIntentCommand::TryRadiusTackle() {
  if (!TackleSettings::I().collisionTacklingEnabled || Context().NumberOfInputs() == 0) return;
  const match::PlayerId carrier = Context().PlayerWithBallId();
  if (!carrier.IsValid() || Context().GetTeamId(carrier) == Context().GetTeamId(PlayerId())) return;
  if (Context().Exists<TackleIntentCommand, TacklePendingIntentCommand, PrepareForTackleIntentCommand>()) return;
  // Only a carrier who runs with the ball can be tackled this way. The casts also give null for a
  // carrier without a command, which ends the attempt too.
  const IntentCommand* attack = Context().GetIntentCommand(carrier).get();
  if (!dynamic_cast<const MovementIntentCommand*>(attack) && !dynamic_cast<const FreeDribbleIntentCommand*>(attack))
    return;
  if (!IsBallWithinReach()) return;
  const auto tackle = PlayerController().TackleResolver().TryTackle(false);
  if (!tackle) return;

  // The result is drawn once, before the tackle is played, and the TackleContext carries it from
  // there.
  const bool isSuccessful =
      Context().SimulationRandomGenerator().Proc(TackleSystem::CalculateTackleSuccessChance(PlayerId(), carrier));
  const auto playerOf = [&](match::PlayerId id) -> football::FootballPlayer& {
    return dynamic_cast<football::FootballPlayer&>(Context().GetFootballPlayer(id));
  };
  // Must precede the making of the command, whose constructor already reports to this context.
  Context().SetTackleContext(std::make_unique<TackleContext>(playerOf(PlayerId()), playerOf(carrier),
                                                             football::TrickType::Spin,
                                                             football::BallContactType::StandingTackle, isSuccessful));
  nextIntentCommand = NewIntentCommand<TackleIntentCommand>(Context(), PlayerId(), tackle->tackleOption);
  SetFinished();
}

// Both tests must hold: the ball no farther than the radius, and less than the visibility angle
// off the way he faces. The ball's height is dropped first.
bool DefaultIntentCommand::IsBallWithinReach() const {
  const football::Player& player = Player();
  const Vector3 ball = football::Get2D(Context().BallPosition());
  return Distance(ball, player.Position()) <= TackleSettings::I().collisionTacklingRadius &&
         football::GetAngle(football::Get2D(player.GetDirection()), football::Get2D(ball - player.Position())) <
             TackleSettings::I().collisionTacklingVisibilityAngle;
}

// --- The user's run --------------------------------------------------------------------------------------------------

MovementIntentCommand::MovementIntentCommand(HighlightContextBase& context, match::PlayerId playerId,
                                             const MovementInputData& movement)
    : BallIntentCommand(context, playerId),
      targetPoint(base::At(movement.trajectory, int64_t(movement.trajectory.size()) - 1)),
      startPlayerPos(context.GetPlayerPosition(playerId)),
      speedCategory(movement.speed) {}

// Worked out anew from where he is now, so a runner who was pushed aside heads for the target
// again.
Vector3 MovementIntentCommand::DirectionToTarget() const {
  return football::GetNormalized(football::Get2D(targetPoint - Context().GetPlayerPosition(PlayerId())));
}

// Only the first touch is changed. Clearing the kick descriptor and setting the contact to a
// dribble turns the pending kick into the start of the run; later touches pass through as they
// are.
void MovementIntentCommand::OnPreBallContact(football::BallContactDescriptor& descriptor) {
  if (std::exchange(animationApplied, true)) return;
  descriptor.kickDescriptor = nullptr;
  descriptor.ballContactType = football::BallContactType::Dribble;
  football::Helpers::ForceTransitionKickToDribble(base::Deref(PlayerController().Humanoid()).FootballPlayer(),
                                                  speedCategory,
                                                  football::GFUtil::ConvertDirectionToOrientation(DirectionToTarget()));
}

void MovementIntentCommand::RequestCommands(football::PlayerCommandQueue& commandQueue) {
  // Until the first touch has been turned into a dribble, the kick is still to come and gets no
  // dribble command beside it.
  if (!animationApplied) return;
  Player().DribbleBehaviour().AddDribbleCommand(
      commandQueue, {.inputDirection = DirectionToTarget(),
                     .inputVelocityFloat = football::GFUtil::EnumToFloatVelocity(speedCategory)});
}

// Projects his way onto the line from start to target and compares it with the line's length. With
// the target at x 3, z 4 the length is 5: at x 6, z 8 he has come 50 / 5 = 10 and is past it, at
// the target itself 25 / 5 = 5 is not yet past. If start and target coincide, 0 / 0 compares false
// and the distance test in Tick decides.
bool MovementIntentCommand::HasPassedTarget() const {
  const Vector3 line = targetPoint - startPlayerPos;
  const Vector3 way = Context().GetPlayerPosition(PlayerId()) - startPlayerPos;
  const float length = line.Length();
  return length < (line.x * way.x + line.z * way.z) / length;
}

void MovementIntentCommand::Tick(float) {
  if (IsFinished()) return;
  // The order matters: the carrier's position is only compared with the target once it is known
  // that he is the carrier.
  SetFinished(Context().PlayerWithBallId() != PlayerId() || HasPassedTarget() ||
              Distance(targetPoint, Context().PlayerWithBallPosition()) <
                  SimulationSettings::I().tapToPassTargetRadius);
}

std::shared_ptr<IntentCommand> MovementIntentCommand::CreateNextIntentCommand() {
  if (Context().PlayerWithBallId() != PlayerId())
    return HighlightFlowSystem::GetDefaultIntentCommand(Context(), PlayerId());
  return FreezeKickPendingIntentCommand::FreezeWhenPossible(Context(), PlayerId());
}

// --- Defenders -------------------------------------------------------------------------------------------------------

std::shared_ptr<IntentCommand> MarkIntentCommand::CreateNextIntentCommand() {
  return NewIntentCommand<DefaultIntentCommand>(Context(), PlayerId());
}

// Nothing in this class finishes the marking; he goes on with it until he is given another
// command.
void MarkIntentCommand::RequestCommands(football::PlayerCommandQueue& commandQueue) {
  if (auto command = PlayerController().TackleResolver().TrySimpleMarking(attackerId))
    commandQueue.Add(*std::move(command));
}

std::shared_ptr<IntentCommand> InterceptIntentCommand::CreateNextIntentCommand() {
  return NewIntentCommand<DefaultIntentCommand>(Context(), PlayerId());
}

void InterceptIntentCommand::Tick(float) {
  SetFinished(SomebodyTookTheBall(Context()) || CommandHelpers::HasMissedTheBall(PlayerController()));
}

// The whole interception is handed over once, here; this command adds nothing to the queue in
// later ticks.
void InterceptIntentCommand::OnCommandSet() {
  base::Deref(PlayerController().Humanoid())
      .PassInteractionAPI()
      ->ApplyPassInteraction(passToIntercept, interceptResult, opponentPassInteractionType);
}

// An option is there only if RequestCommands found a tackle. When a freeze ended the wait instead,
// he returns to his default.
std::shared_ptr<IntentCommand> PrepareForTackleIntentCommand::CreateNextIntentCommand() {
  if (tackleOption) return NewIntentCommand<TackleIntentCommand>(Context(), PlayerId(), tackleOption);
  return NewIntentCommand<DefaultIntentCommand>(Context(), PlayerId());
}

void PrepareForTackleIntentCommand::Tick(float) {
  if (Context().Exists<FreezeKickIntentCommand>()) SetFinished();
}

void PrepareForTackleIntentCommand::RequestCommands(football::PlayerCommandQueue& commandQueue) {
  if (!PlayerController().TackleResolver().ResolveTackle(commandQueue)) return;
  // Reads the front of the queue, so the resolver's tackle has to be the first command in it.
  tackleOption = commandQueue.PlayerCommands().front().tackleOption;
  SetFinished();
}

// If his own side got the ball there is nobody to tackle.
std::shared_ptr<IntentCommand> TacklePendingIntentCommand::CreateNextIntentCommand() {
  const match::PlayerId carrier = Context().PlayerWithBallId();
  if (Context().GetTeamId(carrier) == Context().GetTeamId(PlayerId()))
    return NewIntentCommand<DefaultIntentCommand>(Context(), PlayerId());
  return NewIntentCommand<PrepareForTackleIntentCommand>(Context(), PlayerId());
}

void TacklePendingIntentCommand::Tick(float) { SetFinished(SomebodyTookTheBall(Context())); }

void TacklePendingIntentCommand::RequestCommands(football::PlayerCommandQueue& commandQueue) {
  const football::InputVelocity input = PlayerController().GetStrategyInput();
  VeskTackleResolver& resolver = PlayerController().TackleResolver();
  // The first that yields a command wins: marking the designated player, then hunting, then plain
  // movement. At most one is added.
  auto command = resolver.TrySimpleMarking(Context().VeskDesignatedPlayerId());
  if (!command) command = resolver.TryHunting(input);
  if (!command) command = resolver.TryMovement(input);
  if (command) commandQueue.Add(*std::move(command));
}

// The context hears of a tackle in three steps: initiated here, started when he is about to kick,
// finished at the touch. A tackle that misses the ball ends in Tick without the third.
TackleIntentCommand::TackleIntentCommand(HighlightContextBase& context, match::PlayerId playerId,
                                         std::shared_ptr<football::TackleOption> tackleOption)
    : IntentCommand(context, playerId), tackleOption(std::move(tackleOption)) {
  base::Deref(context.TackleContext()).TackleInitiated();
}

std::shared_ptr<IntentCommand> TackleIntentCommand::CreateNextIntentCommand() {
  return NewIntentCommand<TackleCooldownIntentCommand>(Context(), PlayerId());
}

// He also gets up again when he never reached the ball.
void TackleIntentCommand::Tick(float) {
  constexpr float Late = 0.1f;
  base::Deref(Context().TackleContext()).KeepApart();
  // With a tackle time of 12.4 he gives up once the clock is past 12.5.
  if (Context().CurrentTime() > tackleOption->TackleTime() + Late) SetFinished();
}

void TackleIntentCommand::RequestCommands(football::PlayerCommandQueue& commandQueue) {
  commandQueue.Add(tackleOption);
}

void TackleIntentCommand::OnWillKick() { base::Deref(Context().TackleContext()).TackleStarted(); }

void TackleIntentCommand::OnPreBallContact(football::BallContactDescriptor& descriptor) {
  base::Deref(Context().TackleContext()).TackleFinished(descriptor);
  SetFinished();
}

// The end is fixed when the command is made: made at 30 with a cooldown of 2, it finishes at the
// first tick after 32.
TackleCooldownIntentCommand::TackleCooldownIntentCommand(HighlightContextBase& context, match::PlayerId playerId)
    : IntentCommand(context, playerId), finishTime(context.CurrentTime() + TackleSettings::I().tackleCooldownTime) {}

std::shared_ptr<IntentCommand> TackleCooldownIntentCommand::CreateNextIntentCommand() {
  return NewIntentCommand<DefaultIntentCommand>(Context(), PlayerId());
}

void TackleCooldownIntentCommand::Tick(float) { SetFinished(Context().CurrentTime() > finishTime); }

// Uses the default movement alone, so during the cooldown he neither goes for loose balls nor
// starts a new tackle.
void TackleCooldownIntentCommand::RequestCommands(football::PlayerCommandQueue& commandQueue) {
  CommandHelpers::AddDefaultMovement(PlayerController(), commandQueue);
}

}  // namespace match
