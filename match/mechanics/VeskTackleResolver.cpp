/*
 * Turns a defender's situation into player commands: a tackle if one is possible now, otherwise a
 * run to mark the designated attacker. ResolveTackle joins the two and fills the queue, while the
 * Try methods can be called singly and answer with nothing when their conditions don't hold. They
 * keep no results of their own; positions, the carrier and the controller are asked of the context
 * at each call, so a command fits only the moment it was made for.
 */
#include "match/mechanics/VeskTackleResolver.h"

#include "base/Checked.h"
#include "football/ai/Player.h"
#include "football/ai/strategies/PlayerBehaviourStrategy.h"
#include "football/decisions/Humanoid.h"
#include "football/decisions/TackleSolverAPI.h"
#include "football/match/FootballPlayer.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/intents/BallIntentCommands.h"

namespace match {
namespace {

constexpr float InFront = 0.70710677f;  // the cosine of 45 degrees to either side of his way
constexpr float MaxSliding = 5;         // m/s beside his steps

}  // namespace

VeskTackleResolver::VeskTackleResolver(HighlightContextBase& context, football::Player& player)
    : context(context), player(player), huntMovement(player, player.ResolverState()) {}

// False means only that there is no tackle; a marking command may have been queued nevertheless.
bool VeskTackleResolver::ResolveTackle(football::PlayerCommandQueue& commandQueue) {
  const TackleContext& tackle = base::Deref(context.TackleContext());
  if (auto command = TryTackle(tackle.TackleType() == football::BallContactType::SlideTackle)) {
    commandQueue.Add(*std::move(command));
    return true;
  }
  if (auto command = TrySimpleMarking(context.VeskDesignatedPlayerId())) commandQueue.Add(*std::move(command));
  return false;
}

VeskTackleResolver::Command VeskTackleResolver::TryTackle(bool isSlidingTackle) {
  const PlayerId carrier = context.PlayerWithBallId();
  // A carrier who is under a freeze-kick command is left alone, as is the case where nobody has
  // the ball.
  if (!carrier.IsValid() || dynamic_cast<FreezeKickIntentCommand*>(context.GetIntentCommand(carrier).get()))
    return std::nullopt;
  // Whoever stands still can be tackled from all sides.
  const Vector3 way = football::GetNormalized(context.GetVelocity(carrier));
  const Vector3 toMe = football::GetNormalized(player.Position() - context.GetPlayerPosition(carrier));
  // Passes only when the defender is within 45 degrees of the carrier's way. If he runs along x, a
  // defender 3 ahead and 1 aside gives -0.95 and goes on; 1 ahead and 3 aside gives -0.32, which
  // is above -0.71, and he gives up.
  if (way != Vector3() && Dot(toMe, -way) > -InFront) return std::nullopt;

  auto& target = dynamic_cast<football::FootballPlayer&>(context.GetFootballPlayer(carrier));
  auto option = base::Deref(player.Humanoid().TackleSolverAPI())
                    .SolveTackle(&target, isSlidingTackle, football::TackleOutcome::ForceSuccess, MaxSliding);
  if (!option) return std::nullopt;
  // With the carrier's next touch the ball goes another way.
  const football::NextContactAnimationInfo touch = target.GetNextContactAnimation();
  // A touch at 12.3 s rules out a tackle at 12.5 s; one at the very same time doesn't.
  if (touch.IsValid() && touch.time < option->TackleTime()) return std::nullopt;
  return football::PlayerCommand::NewTackle(context.MatchContext(), std::move(option));
}

VeskTackleResolver::Command VeskTackleResolver::TrySimpleMarking(PlayerId attackerId) {
  if (!attackerId.IsValid()) return std::nullopt;
  const auto [input, isAttackerNearer] = base::Deref(context.GetController(player.Id())).GetMarkingInput(attackerId);
  auto command = football::PlayerCommand::New(context.MatchContext());
  command.desiredFunctionType = football::e_FunctionType::Movement;
  command.desiredDirection = input.inputDirection;
  command.desiredPoint = input.desiredPoint;
  // The body may turn away from the run: he heads for the desired point but keeps his eyes on the
  // attacker.
  command.desiredSpeedCategory = isAttackerNearer ? football::SpeedCategory::Sprint : football::SpeedCategory::Jog;
  command.useDesiredLookAt = true;
  command.desiredLookAt = context.GetPlayerPosition(attackerId);
  return command;
}

VeskTackleResolver::Command VeskTackleResolver::TryMovement(const football::InputVelocity& input) {
  return base::Deref(context.GetController(player.Id())).DefaultMovementCommandResolver().TryMovement(input);
}

VeskTackleResolver::Command VeskTackleResolver::TryHunting(const football::InputVelocity& input) {
  if (!context.PlayerWithBallId().IsValid()) return std::nullopt;
  football::PlayerCommand command;
  // The command starts out blank and is handed to the behaviour to fill, so what it leaves alone
  // keeps its default.
  huntMovement.TryMovement(input, command, true);
  return command;
}

VeskTackleResolver::Command VeskTackleResolver::TryMarking(float minimumDistanceFromTheAttacker) {
  constexpr float Distance = 4;  // metres from the attacker
  const PlayerId attacker = context.VeskDesignatedPlayerId();
  if (!attacker.IsValid()) return std::nullopt;
  const Vector3 place = context.GetPlayerPosition(attacker);
  // Goes on only if the attacker is nearer to x = 0 than the defender: 30 against 40 passes, 40
  // against 30 doesn't. The signs play no part.
  if (std::abs(place.x) >= std::abs(player.Position().x)) return std::nullopt;
  // The constant above hides the function of the same name, so it has to be called with its
  // namespace.
  if (base::Distance(player.Position(), place) < minimumDistanceFromTheAttacker) return std::nullopt;
  // Must come before the strategy is asked for its input, so that the input can take the attacker
  // into account.
  player.GetActiveStrategy().ForceDefensiveComponent(Distance, attacker, 1);
  return TryMovement(base::Deref(context.GetController(player.Id())).GetStrategyInput());
}

}  // namespace match
