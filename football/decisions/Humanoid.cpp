/*
 * Runs the decisions of an outfield player and links them to his body. In a tick the controller
 * may fill the command queue, the action state machine turns it into the current action and
 * animation command, and ApplyAnimationCommands hands that command and a look target to the body.
 * Events of the ball and the body come back here and are passed to the current action, which
 * shares one context with the state machine. OnInitialized has to come before all of this, as most
 * methods use the player without a check.
 */
#include "football/decisions/Humanoid.h"

#include "base/EnumNames.h"
#include "base/Text.h"
#include "core/QvLog.h"
#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ball/BallController.h"
#include "football/behaviours/PlayerController.h"
#include "football/decisions/DoNothingAction.h"
#include "football/decisions/DribbleAction.h"
#include "football/decisions/DribbleSolverAPI.h"
#include "football/decisions/PassInteractionAPI.h"
#include "football/decisions/PassSolverAPI.h"
#include "football/decisions/PlayerActionStateMachine.h"
#include "football/decisions/ShootSolverAPI.h"
#include "football/decisions/StaggerAction.h"
#include "football/decisions/TackleSolverAPI.h"
#include "football/diagnostics/DebugInfo.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballPlayer.h"

namespace football {

Humanoid::Humanoid(FootballMatchContext& matchContext, PlayerId registrationId, FEStateCollector& collector)
    : ProtoHumanoid(matchContext, registrationId),
      actionStateMachine(std::make_unique<PlayerActionStateMachine>(*this)),
      passSolverAPI(std::make_unique<football::PassSolverAPI>(*this)),
      shootSolverAPI(std::make_unique<football::ShootSolverAPI>(*this)),
      tackleSolverAPI(std::make_unique<football::TackleSolverAPI>(*this)),
      dribbleSolverAPI(std::make_unique<football::DribbleSolverAPI>(*this)),
      passInteractionAPI(std::make_unique<football::PassInteractionAPI>(*this)) {
  // The current action is set from the start and is used without a null check throughout. It
  // points into the state machine, which this object owns.
  context.currentAction = &actionStateMachine->DoNothingAction();
  context.dribbleInPlaceCommand = matchContext.memory.New<DravelFootballerAnimationCommand>();
  context.dribbleInPlaceCommand->playerBehaviourType = BehaviourType::DribbleInPlace;
  context.dribbleInPlaceCommand->AddEntry(0, {});
  collector.AddState("PlayerActionContext", context);
}

Humanoid::~Humanoid() = default;

void Humanoid::OnInitialized(football::FootballPlayer& player) {
  footballPlayer = &player;
  // This event brings the contacts of other players too; OnAnimationEvent sorts them out.
  matchContext.eventHub->OnBallAnimationEvent += {this, &Humanoid::OnAnimationEvent};
  matchContext.eventHub->OnBallBlocked += {this, &Humanoid::OnBallBlocked};
  DravelFootballerAnimationController& body = player.AnimationController();
  body.OnStaggerAnimationSet += {this, &Humanoid::OnStaggerAnimationSet};
  body.OnWillKick += {this, &Humanoid::OnWillKick};
  body.dribbleKickListener = this;
}

FootballPlayer& Humanoid::FootballPlayer() const { return base::Deref(footballPlayer); }

PlayerActionType Humanoid::CurrentActionType() const { return context.currentAction->ActionType(); }

// Compares addresses, so it relies on the state machine handing out the same DribbleAction object
// each time.
bool Humanoid::IsInDribble() const { return context.currentAction == &actionStateMachine->DribbleAction(); }

void Humanoid::TransitionToIdle() {
  actionStateMachine->TransitionToAction(context, actionStateMachine->DoNothingAction(),
                                         PlayerCommand::New(matchContext));
}

HumanoidDebugInfo Humanoid::GetDebugInfo() {
  return {.context = &context,
          .footballPlayer = footballPlayer,
          .isTrapping = IsTrapping(),
          .isKicking = IsPassing() || IsShooting(),
          .isInterfering = IsTackling(),
          .playerCommands = commandQueue.PlayerCommands(),
          .lastCommand = CurrentCommand()};
}

void Humanoid::RequestAICommands() {
  if (!FootballPlayer().IsActive()) return;
  ProcessCommandQueue();
  // Ticks also with an empty queue, so the current action goes on between two requests to the
  // controller.
  actionStateMachine->Tick(commandQueue, context);
}

void Humanoid::ProcessCommandQueue() {
  // Cleared even in a tick without a request, or the commands of the last one would be carried out
  // again.
  commandQueue.Clear();
  const int32_t ticks = matchContext.CurrentTime().ticks;
  const int32_t interval = matchContext.aiMaster->switches.tickCountBetweenRequestCommand;
  // Spreads the requests over the ticks by player id. With an interval of 3, id 1 asks at tick 5
  // and id 2 at tick 4. At tick 0 everybody asks, and an interval of 0 means every tick; that test
  // has to stand before the modulo, which would divide by zero.
  if (ticks != 0 && interval != 0 && (ticks + RegistrationId().id) % interval != 0) return;
  FootballPlayer().AIPlayer()->GetController().RequestCommand(commandQueue);
}

void Humanoid::ApplyAnimationCommands() {
  DravelFootballerAnimationController& body = FootballPlayer().AnimationController();
  body.StateMachineContext().useOptimizedTick = matchContext.aiMaster->switches.useOptimizedTick;
  body.SetCommand(context.currentDravelCommand);
  body.SetLookAtTarget(GetLookAtTarget());
  ReportMissedContact();
}

// The first case that fits wins: the ball while he traps or tackles, then the receiver of his
// pass, then what the command wishes, then an opponent he marks closely, and otherwise a point
// straight ahead.
Vector3 Humanoid::GetLookAtTarget() const {
  const PlayerCommand& command = context.currentCommand;
  if (IsTrapping() || IsTackling()) return matchContext.ballController->GetPosition();
  if (IsPassing())
    return base::Deref(matchContext.GetFootballPlayer({base::Deref(command.passOption).targetPlayerId})).Position();
  if (command.useDesiredLookAt) return command.desiredLookAt;

  const Vector3 position = footballPlayer->Position();
  const BaseFootballPlayer* marked = matchContext.GetFootballPlayer(footballPlayer->AIPlayer()->GetManMarkingId());
  // Beyond 3 m, or where he marks nobody, he looks ahead instead.
  if (marked && Distance(marked->Position(), position) < 3) return marked->Position();
  return position + footballPlayer->Direction() * 5;
}

// Something is wrong where the time of a contact goes by and nothing happens. A touch that comes a little later than it
// was planned is none of that.
void Humanoid::ReportMissedContact() {
  if (footballPlayer->TimeToKick() >= 0) return;
  const NextContactAnimationInfo contact = footballPlayer->GetNextContactAnimation();
  const float now = matchContext.CurrentTime().time;
  // With a contact at 10.00 s nothing is said at 10.01 s, but at 10.03 s it is. The last test
  // keeps the same contact from being reported in every tick after that; the times can be compared
  // exactly because one is a copy of the other.
  if (!contact.IsValid() || now <= contact.time + 0.02f || contact.time == reportedContactTime) return;
  reportedContactTime = contact.time;
  const auto& command = footballPlayer->AnimationController().CurrentCommand();
  core::QvLog::Error("Player " + std::to_string(RegistrationId().id) + " has contact at " + base::ToText(contact.time) +
                     ", but it is " + base::ToText(now) +
                     "! PlayerAction=" + std::string(context.currentAction->Name()) +
                     " BehaviourType=" + base::ToText(base::Deref(command).playerBehaviourType));
}

void Humanoid::OnAnimationEvent(BaseFootballPlayer& player, const AnimationEvent& event,
                                const BallContactDescriptor& descriptor) {
  // The current action hears of everybody's contacts, since those of others can matter to it as
  // well. What follows is for his own alone.
  context.currentAction->OnAnimationEvent(player, context, event, descriptor);
  if (&player != footballPlayer) return;
  // A failed contact is no touch, so it leaves before the time of the last touch is set.
  if (!descriptor.isSuccessfulContact) return OnBallContactAborted(descriptor.ballContactType);

  // The match counts in seconds and this field in milliseconds: 12.5 s become 12500.
  player.AIPlayer()->SetLastTouchTime_ms(matchContext.CurrentTime().time * 1000);
  const BallContactType type = descriptor.ballContactType;
  // The kinds are tested in turn and the first that fits gets the event. A contact that is neither
  // kick, dribble nor tackle ends here with only the touch time noted.
  if (IsKick(type)) return context.currentAction->OnKickEvent(context, event, descriptor);
  if (type == BallContactType::Dribble) return context.currentAction->OnDribbleEvent(context, event, descriptor);
  if (IsTackle(type)) context.currentAction->OnTackle(context, event, descriptor);
}

// Controller and action are told first, so that they have dealt with the loss before the rest of
// the match hears of it.
void Humanoid::OnBallContactAborted(BallContactType type) {
  footballPlayer->AIPlayer()->GetController().OnBallContactAborted(type);
  context.currentAction->OnBallContactAborted(context, type);
  matchContext.eventHub->ReportBallContactAborted({.player = footballPlayer,
                                                   .contactPosition = footballPlayer->Position(),
                                                   .contactTime = matchContext.CurrentTime(),
                                                   .abortedBallContactType = type});
}

void Humanoid::OnWillKick(BallContactType type) { context.currentAction->OnWillKick(type, context); }

void Humanoid::OnBallBlocked(const BallBlockedEvent& event) {
  // Whoever blocked the ball, it no longer goes where his contact was planned.
  footballPlayer->AnimationController().AbortBallContact();
  // It comes another way now, and the goalkeeper has to look again.
  if (event.blockingPlayerId == RegistrationId())
    footballPlayer->AIPlayer()->SetLastTouchTime_ms(matchContext.CurrentTime().time * 1000);
}

void Humanoid::OnStaggerAnimationSet(const std::shared_ptr<DravelFootballerAnimationCommand>& staggerCommand) {
  // This command comes with the event and not from the queue. It goes into the context as well, or
  // the next ApplyAnimationCommands would hand the body the old command again.
  context.SetAnimationCommandManual(staggerCommand);
  // Set before the transition, so that the stagger's data is there when the action begins. A
  // stagger at 12.0 s gives a leave time of 12.1 s.
  context.stagger = {.staggerCommand = staggerCommand, .canLeaveTime = matchContext.CurrentTime().time + 0.1f};
  actionStateMachine->TransitionToAction(context, actionStateMachine->StaggerAction(), PlayerCommand());
}

// Lets the current action work out the next touch. Without a result the context stays as it was
// and the caller gets null.
std::shared_ptr<KickDescriptor> Humanoid::GetDribbleKickDescriptor(const AnimationTime& time) {
  const DribbleKickResult touch = context.currentAction->GetDribbleKickDescriptor(context, time);
  if (!touch.result) return nullptr;
  // Animation and kick come from the same solve and belong together, so the context takes the one
  // before the other is returned.
  context.SetAnimationCommandFromQuery(touch.result);
  return touch.kickDescriptor;
}

}  // namespace football
