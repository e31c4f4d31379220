/*
 * Forces players out of what they are doing and stages tackles with a fixed outcome. The two
 * dribble transitions select a clip through the body's state machine, blend into it on the base
 * layer, and then bring decisions or ball into line; a stagger is set as a command instead.
 * TackleOrchestrationContext uses them while it moves from None through Started to Finished. Both
 * players have to be registered before TackleInitiated, and TackleFinished rewrites the contact of
 * the tackler.
 */
#include "football/match/Helpers.h"

#include "base/Checked.h"
#include "base/Exception.h"
#include "football/ai/Player.h"
#include "football/ai/collisions/PlayerCollisionSystem.h"
#include "football/animation/AnimationLibrary.h"
#include "football/animation/DravelFootballerStateMachine.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/ball/BallAuthority.h"
#include "football/ball/BallController.h"
#include "football/ball/PhysicalBallSolver.h"
#include "football/behaviours/DribbleBehaviour.h"
#include "football/decisions/DribbleAction.h"
#include "football/decisions/Humanoid.h"
#include "football/decisions/PlayerActionStateMachine.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"

namespace football::Helpers {
namespace {

constexpr float TransitionDuration = 0.1f;

// The player holds his humanoid by a more general type, so the cast is checked; it yields null for
// one of another kind.
Humanoid& MindOf(const FootballPlayer& player) { return base::Deref(dynamic_cast<Humanoid*>(player.BaseHumanoid())); }

// The clip that would follow if he had just begun to move like that. Throws where there is none.
const FootballerAnimationNode& FindNode(const DravelFootballerAnimationController& body,
                                        const DravelFootballerStateMachineParameters& parameters) {
  AnimationSelectionResult result;
  body.StateMachine()
      .GetAnimationSelector(parameters)
      .GetTargetAnimationNode({.outSpeed = parameters.speed}, parameters, {}, result);
  return base::Deref(result.GetNode());
}

void Play(DravelFootballerAnimationController& body, const FootballerAnimationNode& node,
          const DravelFootballerStateMachineParameters& parameters, float targetTime) {
  body.StateMachine().ApplyTransitionToBaseLayer(
      body.StateMachineContext(), 0,
      {.destinationNode = &node, .transitionDuration = TransitionDuration, .targetTime = targetTime}, parameters);
}

// His decisions have to know that he dribbles, or they would end it. Where no dribble fits, they go on as they were.
void SwitchHumanoidStateMachineToDribbleAction(FootballPlayer& player, SpeedCategory speed, float orientation) {
  FootballMatchContext& match = player.MatchContext();
  // Comes before the search for an option, so the ball is taken even if no dribble fits.
  match.ballAuthority->TakeTheBall(player.AnimationController());
  const auto option = GetSimpleDribbleOption(base::Deref(player.AIPlayer()), speed, orientation);
  if (!option) return;
  Humanoid& mind = MindOf(player);
  PlayerActionStateMachine& actions = mind.ActionStateMachine();
  // The action is entered first, then its animation command is filled from the option, and
  // applying comes last so that it finds both in place.
  actions.TransitionToAction(mind.Context(), actions.DribbleAction(), PlayerCommand::NewDribble(match, option));
  DribbleAction::SetAnimationCommandFromOption(mind.Context(), *option);
  mind.Context().dribbleData = option;  // or he would begin it anew, after the touch that it was solved for
  mind.ApplyAnimationCommands();
}

}  // namespace

void ForceTransitionKickToDribble(FootballPlayer& player, SpeedCategory speed, float orientation) {
  DravelFootballerAnimationController& body = player.AnimationController();
  DravelFootballerStateMachineParameters parameters = {
      .speed = speed, .orientation = orientation, .ballContactType = BallContactType::Dribble};
  // The caller's orientation is that of the pitch, but the clip is selected relative to the body:
  // a wanted 90 while he faces 60 leaves 30.
  parameters.RotateByAngle(-body.CurrentTransform().orientation);
  const FootballerAnimationNode& node = FindNode(body, parameters);

  // These entries take the orientation of the pitch, not the rotated one. Without a current
  // command there is nothing to redirect.
  if (body.CurrentCommand())
    for (auto& entry : body.CurrentCommand()->entries) entry.parameters.orientation = orientation;
  // What the kick has reached in this tick is reported as if it had gone on.
  const AnimationEvent event = body.StateMachineContext().CurrentAnimationEvent();
  // Play makes another node current, so the event is copied before it and written into the new
  // node after it. The clip's own time to contact serves as target time.
  Play(body, node, parameters, node.ContactInfo().timeToContact);
  body.StateMachineContext().baseLayer.CurrentNodeContext().animationEvent = event;
  SwitchHumanoidStateMachineToDribbleAction(player, speed, orientation);
}

void ForceTransitionSpinDribble(FootballPlayer& player, bool isMirrored) {
  FootballMatchContext& match = player.MatchContext();
  DravelFootballerAnimationController& body = player.AnimationController();
  const DravelFootballerStateMachineParameters parameters = {
      .speed = SpeedCategory::Run, .ballContactType = BallContactType::Dribble, .trickType = TrickType::Spin};
  const FootballerAnimationNode* node = &FindNode(body, parameters);
  // The parameters don't name a side. If the selector chose the other one, the clip of the same
  // name is looked up with the wanted mirroring.
  if (node->Mirrored() != isMirrored)
    node = &base::Deref(match.animationLibrary->FindFootballerNode(node->Name(), isMirrored));
  Play(body, *node, parameters, -1);

  // Has to be read after Play, to get the contact of the spin and not that of the clip before.
  const DravelAnimationSequence& clip = body.StateMachineContext().CurrentNodeContext().animationSequence;
  const BallContactInfo contact = clip.CurrentBallContactInfo();
  const Vector3 ball = match.ballController->GetPosition();
  // The contact position is relative to the body; transformed, it is the spot on the pitch where
  // the clip meets the ball. The kick below is solved for that spot and the time left until
  // contact.
  const Vector3 target = body.CurrentTransform().TransformPoint(contact.contactPosition);
  // Draws from the generator of the match, so one call more or less here shifts what later draws
  // return.
  const Vector3 spin = PhysicalBallSolver::RandomAngularVelocity(target - ball, match.randomGenerator);
  match.ballController->Kick(
      PhysicalBallSolver::CalculateKickForGroundPass(ball, target, 0, contact.timeToContact, spin));
}

void ForceStagger(FootballPlayer& player, float staggerDirectionLocal, PlayerSpecialActionType staggerType) {
  FootballMatchContext& match = player.MatchContext();
  player.AnimationController().SetStaggerAnimationCommand(match.footballerCommandGenerator->CreateStaggerCommand(
      match.CurrentTime(), player, staggerDirectionLocal, staggerType));
}

std::shared_ptr<DribbleOption> GetSimpleDribbleOption(Player& player, SpeedCategory speed, float orientation) {
  // His current plan is not consulted: a fresh movement command with only direction and speed goes
  // to the solver that dribbles normally use.
  PlayerCommand movement = PlayerCommand::New(player.MatchContext());
  movement.desiredFunctionType = e_FunctionType::Movement;
  movement.desiredDirection = GFUtil::ConvertOrientationToDirection(orientation);
  movement.desiredSpeedCategory = speed;
  return DribbleBehaviour::CreateDribbleOptionFromMovement(player, movement, true);
}

// --- A staged tackle -------------------------------------------------------------------------------------------------

void TackleOrchestrationContext::Require(TacklePhase expected, const char* operation) const {
  // A call out of turn throws before anything has changed, with a text such as "TackleFinished
  // called, but current state is None".
  if (phase == expected) return;
  throw base::Exception(std::string(operation) + " called, but current state is " + base::ToText(phase));
}

void TackleOrchestrationContext::TackleInitiated() {
  Require(TacklePhase::None, "TackleInitiated");
  FootballPlayer& target = base::Deref(targetPlayer);
  base::Deref(target.MatchContext().playerCollisionSystem).EnableCollisionCheckForPlayer(target.Id(), false);
  if (trickType == TrickType::Spin) SpinAway();
  // Set last: if a step above throws, the phase stays None and TackleFinished is still refused.
  phase = TacklePhase::Started;
}

void TackleOrchestrationContext::SpinAway() {
  FootballPlayer& tackler = base::Deref(tacklingPlayer);
  const float towardsTarget = GFUtil::ConvertDirectionToOrientation(tackler.Position(), targetPlayer->Position());
  // Compares the line from tackler to target with the target's facing: a negative difference gives
  // the mirrored spin, zero or more the plain one.
  ForceTransitionSpinDribble(*targetPlayer, base::DeltaAngle(targetPlayer->Orientation(), towardsTarget) < 0);
  // When the tackle is to succeed, the tackler's ball contact is made to depend on the command
  // that the target holds now. Otherwise his command is left alone.
  if (tackleSuccessful)
    base::Deref(tackler.AnimationController().CurrentCommand()).ballContactDependency =
        targetPlayer->AnimationController().CurrentCommand();
}

void TackleOrchestrationContext::TackleFinished(BallContactDescriptor& descriptor) {
  Require(TacklePhase::Started, "TackleFinished");
  // Overwrites whatever the contact itself had come to: the outcome was fixed at construction.
  descriptor.isSuccessfulContact = tackleSuccessful;
  // After a trick or a failed tackle, the flag above and the phase are all that change.
  if (tackleSuccessful && trickType == TrickType::None) {
    const bool isStanding = tackleType == BallContactType::StandingTackle;
    // Any type but a standing tackle is treated as sliding and brings the target down.
    ForceStagger(base::Deref(targetPlayer), 0,
                 isStanding ? PlayerSpecialActionType::TackleReact : PlayerSpecialActionType::FallLowBody);

    DravelFootballerAnimationController& body = base::Deref(tacklingPlayer).AnimationController();
    const DravelAnimationSequence& clip = body.StateMachineContext().CurrentNodeContext().animationSequence;
    // The clip gives the exit velocity relative to the tackler's body. It is a direction, so it is
    // rotated to the pitch but not shifted by his position.
    descriptor.kickDescriptor = tacklingPlayer->MatchContext().memory.New<KickDescriptor>(
        body.CurrentTransform().Rotate(clip.CurrentBallContactInfo().exitBallVelocity));
    // Stays behind the lines above, which still read the contact from the clip.
    body.AbortBallContact();
    // A won standing tackle is reported as a trap; a sliding one keeps the type it came with.
    if (isStanding) descriptor.ballContactType = BallContactType::Trap;
  }
  phase = TacklePhase::Finished;
}

}  // namespace football::Helpers
