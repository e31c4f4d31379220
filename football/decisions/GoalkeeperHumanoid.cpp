/*
 * Connects a goalkeeper's controller, his action state machine and his body. RequestAICommands
 * fills the queue and lets the state machine update the context, and ApplyAnimationCommands then
 * hands the context's animation command to the body. What happens to the ball comes back through
 * events of the match and of the body, which change that same context between ticks. The events
 * are subscribed to in OnInitialized, which has to run before the goalkeeper is used.
 */
#include "football/decisions/GoalkeeperHumanoid.h"

#include "football/ai/Player.h"
#include "football/behaviours/PlayerController.h"
#include "football/decisions/GoalkeeperSolvers.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/Goalkeeper.h"

namespace football {
namespace {

// After a dive. Where nobody tells him what to do next, he would dive again.
void StandUp(GoalkeeperActionStateMachine& actions, GoalkeeperActionContext& context) {
  // The detour through None is needed: only that transition replaces the dive's animation command,
  // with one that stays in place. Going straight to Positioning would leave the dive in the
  // context.
  actions.TransitionToAction(context, GoalkeeperActionType::None);
  actions.TransitionToAction(context, GoalkeeperActionType::Positioning);
}

}  // namespace

GoalkeeperHumanoid::GoalkeeperHumanoid(FootballMatchContext& matchContext, PlayerId registrationId,
                                       FEStateCollector& collector)
    : ProtoHumanoid(matchContext, registrationId),
      goalkeeperDiveAPI(std::make_unique<football::GoalkeeperDiveAPI>(*this)),
      goalkeeperCollectAPI(std::make_unique<football::GoalkeeperCollectAPI>(*this)) {
  collector.AddState("GoalkeeperActionContext", context);
}

GoalkeeperHumanoid::~GoalkeeperHumanoid() = default;

void GoalkeeperHumanoid::OnInitialized(football::Goalkeeper& value) {
  goalkeeper = &value;
  // Done here and not in the constructor, since the body whose events are needed is known only
  // now.
  matchContext.eventHub->OnBallBlocked += {this, &GoalkeeperHumanoid::OnBallBlocked};
  matchContext.eventHub->OnDribbleEvent += {this, &GoalkeeperHumanoid::OnDribble};
  DravelGoalkeeperAnimationController& body = value.AnimationController();
  body.OnBallCaught += {this, &GoalkeeperHumanoid::OnBallCaught};
  body.OnBallDeflected += {this, &GoalkeeperHumanoid::OnBallDeflected};
  body.OnBallMissed += {this, &GoalkeeperHumanoid::OnBallMissed};
}

Goalkeeper& GoalkeeperHumanoid::Goalkeeper() const { return base::Deref(goalkeeper); }

void GoalkeeperHumanoid::RequestAICommands() {
  if (!Goalkeeper().IsActive()) return;
  // Commands of an earlier tick must not be tried again, as their options were solved for that
  // moment.
  commandQueue.Clear();
  Goalkeeper().AIPlayer()->GetController().RequestCommand(commandQueue);
  actionStateMachine.Tick(commandQueue, context);
}

void GoalkeeperHumanoid::ApplyAnimationCommands() {
  Goalkeeper().AnimationController().SetCommand(context.currentDravelCommand);
}

void GoalkeeperHumanoid::OnBallBlocked(const BallBlockedEvent& event) {
  // A block by somebody else changes the ball's way, so the planned contact no longer holds. His
  // own block is left out, or it would abort the very contact that made it.
  if (event.blockingPlayerId != RegistrationId()) Goalkeeper().AnimationController().AbortBallContact();
}

void GoalkeeperHumanoid::OnDribble(const DribbleEvent&) { actionStateMachine.OnDribble(context); }

void GoalkeeperHumanoid::OnBallDeflected() {
  // Reported before he stands up, while the context still holds the action that deflected the
  // ball.
  matchContext.eventHub->ReportGoalkeeperDeflectedTheBall(Goalkeeper(), matchContext.CurrentTime());
  StandUp(actionStateMachine, context);
}

void GoalkeeperHumanoid::OnBallCaught() {
  // Unlike after a deflection or a miss he doesn't return to Positioning: the state holds the
  // ball, and the transition reports the catch.
  actionStateMachine.TransitionToAction(context, GoalkeeperActionType::CaughtBall);
}

void GoalkeeperHumanoid::OnBallMissed() { StandUp(actionStateMachine, context); }

}  // namespace football
