/*
 * Keeps a single pointer to whoever has the ball and tells dribbler from holder by the goalkeeper
 * flag in the player's id. Changes of the holder also switch the ball's physics off and on, while
 * a dribbled ball stays under physics. Apart from that, touches and misses are passed on to the
 * other players, whose planned contacts may have to be aborted.
 */
#include "football/ball/BallAuthority.h"

#include "football/animation/DravelFootballerAnimationController.h"
#include "football/animation/DravelGoalkeeperAnimationController.h"
#include "football/ball/BallController.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

// A controller without a player counts as a field player's. The casts below rely on this answer
// matching the controller's real type.
bool IsGoalkeeper(const DravelAnimationController& controller) {
  return controller.Player() && controller.Player()->Id().IsGoalkeeper();
}

}  // namespace

void BallAuthority::BallAuthorityState::VisitFields(StateFields& fields) { fields("PlayerWithBall", playerWithBall); }

BallAuthority::BallAuthority(FootballMatchContext& context, FEStateCollector& collector) : context(context) {
  collector.AddState("BallAuthority", state);
}

DravelFootballerAnimationController* BallAuthority::PlayerWithBall() const {
  const bool dribbles = state.playerWithBall && !IsGoalkeeper(*state.playerWithBall);
  return dribbles ? static_cast<DravelFootballerAnimationController*>(state.playerWithBall) : nullptr;
}

DravelGoalkeeperAnimationController* BallAuthority::GoalkeeperHoldingBall() const {
  const bool holds = state.playerWithBall && IsGoalkeeper(*state.playerWithBall);
  return holds ? static_cast<DravelGoalkeeperAnimationController*>(state.playerWithBall) : nullptr;
}

void BallAuthority::TakeTheBall(DravelFootballerAnimationController& player) {
  // A repeated call by the same player reports no second event. From another field player the ball
  // passes directly, without a release in between.
  if (GoalkeeperHoldingBall() || state.playerWithBall == &player) return;
  state.playerWithBall = &player;
  if (player.GetFootballPlayer())
    context.eventHub->ReportPlayerTakesTheBallEvent(*player.GetFootballPlayer(), context.CurrentTime());
}

void BallAuthority::HoldTheBall(DravelGoalkeeperAnimationController& goalkeeper) {
  if (state.playerWithBall == &goalkeeper) return;
  // Unlike a field player, a goalkeeper takes over from anybody, even from another goalkeeper.
  state.playerWithBall = &goalkeeper;
  context.ballController->SetIsPhysicsControlled(false);
}

void BallAuthority::ReleaseTheBall(DravelAnimationController& player) {
  // A late release by someone who has already lost the ball must not take it from the new owner or
  // switch the physics on in a goalkeeper's hands.
  if (state.playerWithBall != &player) return;
  state.playerWithBall = nullptr;
  context.ballController->SetIsPhysicsControlled(true);
}

void BallAuthority::OnBallContact(BaseFootballPlayer& player, const DravelFootballerAnimationCommand* command,
                                  const BallContactDescriptor& descriptor) {
  for (BaseFootballPlayer* other : context.footballPlayers) {
    if (!other || other == &player) continue;
    DravelAnimationController& controller = other->BaseAnimationController();
    if (controller.ShouldAbortMyBallContact(player, command, descriptor)) controller.AbortBallContact();
  }
}

void BallAuthority::OnBallContactMissed(BaseFootballPlayer& player, const DravelFootballerAnimationCommand* command) {
  for (BaseFootballPlayer* other : context.footballPlayers) {
    // Goalkeepers have to be left out before the cast to FootballPlayer.
    if (!other || other == &player || other->Id().IsGoalkeeper()) continue;
    auto& controller = static_cast<FootballPlayer*>(other)->AnimationController();
    // Compares the very command object, not its contents. The command must not be null here, as a
    // null would match everyone whose command depends on no contact.
    if (controller.CurrentCommand() && controller.CurrentCommand()->ballContactDependency.get() == command)
      controller.AbortBallContact();
  }
}

}  // namespace football
