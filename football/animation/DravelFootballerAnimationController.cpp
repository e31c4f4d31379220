#include "football/animation/DravelFootballerAnimationController.h"

#include "base/Checked.h"
#include "core/QvLog.h"
#include "core/helpers/StringFormat.h"
#include "football/animation/AnimationLibrary.h"
#include "football/animation/DravelFootballerStateMachine.h"
#include "football/ball/BallAuthority.h"
#include "football/ball/BallController.h"
#include "football/ball/PhysicalBallSolver.h"
#include "football/diagnostics/DebugInfo.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

void ReportIfOutOfRange(const FootballerAnimationNode* node, const DravelNodeContext& context, float time,
                        PlayerId player) {
  if (!node || !context.animationSequence.wasOutOfRange) return;
  core::QvLog::Error(
      core::Substitute("[{0:F3}, {1}] Anim out of range {2}", time, player.id, node->Animation().sourceClipName));
}

}  // namespace

void DravelFootballerAnimationControllerState::VisitFields(StateFields& fields) {
  fields("CurrentCommand", currentCommand)("JostleCommand", jostleCommand)("LookAtTarget", lookAtTarget);
  fields("StateMachineParameters", stateMachineParameters)("FootballerContext", stateMachineContext);
  fields("Layer jostle", jostleLayer);
}

FootballPlayer* DravelFootballerAnimationController::GetFootballPlayer() const {
  return static_cast<FootballPlayer*>(Player());  // nobody else has such a body
}

const DravelFootballerStateMachine& DravelFootballerAnimationController::StateMachine() const {
  return base::Deref(base::Deref(Context()).animationLibrary).FootballerStateMachine();
}

void DravelFootballerAnimationController::SetMatchContext(FootballMatchContext& value) {
  DravelAnimationController::SetMatchContext(value);
  if (HasClips()) footballerState.stateMachineContext = StateMachine().CreateContext();
}

void DravelFootballerAnimationController::LeaveMatch() {
  DravelAnimationController::LeaveMatch();
  dribbleKickListener = nullptr;
  ballContactModifier = nullptr;
  OnWillKick.Clear();
  OnStaggerAnimationSet.Clear();
  footballerState.stateMachineContext = {};
  footballerState.jostleLayer = {};
}

PlayingClip DravelFootballerAnimationController::Playing() const {
  if (!HasClips()) return {};
  const FootballerAnimationMetadata& clip = StateMachineContext().CurrentNode()->Metadata();
  const DravelNodeContext& context = StateMachineContext().CurrentNodeContext();
  PlayingClip playing = {clip.ballContactType, clip.specialActionType, clip.outOrientation};
  if (context.IsKickInProgress()) {
    playing.isKickInProgress = true;
    playing.timeToKick = context.TimeToKick();
  }
  return playing;
}

BonePositions DravelFootballerAnimationController::CurrentBonePositions() const {
  return HasClips() ? StateMachineContext().baseLayer.Clips().CurrentBonePositions() : BonePositions();
}

std::string DravelFootballerAnimationController::CurrentSourceClipName() const {
  return HasClips() ? StateMachineContext().CurrentNode()->Name() : std::string();
}

void DravelFootballerAnimationController::GetCurrentFrame(PoseBuffers& buffers, RuntimeKeyFrame& out) const {
  StateMachine().GetCurrentFrame(StateMachineContext(), &footballerState.jostleLayer, buffers, out);
}

void DravelFootballerAnimationController::SetCommand(std::shared_ptr<DravelFootballerAnimationCommand> command) {
  auto& current = footballerState.currentCommand;
  if (!command || (current && *command == *current)) return;
  // A kick's run-up can't be broken off.
  if (const PlayingClip clip = Playing();
      clip.isKickInProgress && clip.timeToKick > HalfTick && !IsBallContactAborted())
    return;

  command->SetStats(Player() ? Player()->Stats() : PlayerStatsModel());
  command->horizontalOffsetPerSecond.y = 0;
  current = std::move(command);
}

void DravelFootballerAnimationController::SetStaggerAnimationCommand(
    std::shared_ptr<DravelFootballerAnimationCommand> staggerCommand) {
  base::Deref(staggerCommand);
  ReactToTackle();
  SetCommand(staggerCommand);
  OnStaggerAnimationSet(staggerCommand);
}

void DravelFootballerAnimationController::ReactToTackle() {
  AbortBallContact();
  if (Context()) Context()->ballAuthority->ReleaseTheBall(*this);
}

void DravelFootballerAnimationController::SetInitialPosition(Vector3 position, float orientation, bool hasBall) {
  Place(position, orientation);
  if (hasBall && Context()) Context()->ballAuthority->TakeTheBall(*this);
  if (HasClips() && Player()) StateMachineContext().ApplyStats(Player()->Stats());
  if (CurrentCommand()) return;

  auto standing = std::make_shared<DravelFootballerAnimationCommand>();
  standing->AddEntry(0, {.orientation = orientation, .lookAtDirection = orientation});
  footballerState.currentCommand = std::move(standing);
}

void DravelFootballerAnimationController::AbortBallContact() {
  footballerState.stateMachineContext.isCurrentNodeBallContactAborted = true;
  if (CurrentCommand()) CurrentCommand()->isBallContactAborted = true;
}

bool DravelFootballerAnimationController::ShouldAbortMyBallContact(
    BaseFootballPlayer&, const DravelFootballerAnimationCommand* commandWithContact,
    const BallContactDescriptor& descriptor) {
  const bool waitsForIt =
      commandWithContact && CurrentCommand() && CurrentCommand()->ballContactDependency.get() == commandWithContact;
  if (waitsForIt) return false;
  return !ballContactModifier || ballContactModifier->ShouldAllowBallContactAbort(*Player(), descriptor);
}

void DravelFootballerAnimationController::RegisterTo(FEStateCollector& collector) {
  collector.BeginSection("FootballerAnimationController " + std::to_string(PlayerId().id));
  DravelAnimationController::RegisterTo(collector);
  collector.AddState("FootballerAnimationController", footballerState);
  collector.EndSection();
}

void DravelFootballerAnimationController::InternalBeforeUpdate(const AnimationTime& time) {
  if (HasClips()) {
    const Vector3 exit = StateMachineContext().CurrentNodeContext().animationSequence.GetRelativeExitVelocity();
    state.velocity = CurrentTransform().Rotate(exit);
  }
  DravelAnimationController::InternalBeforeUpdate(time);
}

void DravelFootballerAnimationController::InternalUpdate(const AnimationTime& time) {
  if (Player() && !Player()->IsActive()) return;
  ++state.numTicks;
  ApplyCurrentCommand(time);
  if (JostleCommand() && time.time > JostleCommand()->endTime) footballerState.jostleCommand.reset();
  if (HasClips()) TickStateMachine(time.deltaTime);
}

void DravelFootballerAnimationController::ApplyCurrentCommand(const AnimationTime& time) {
  if (!CurrentCommand()) return;
  DravelFootballerAnimationCommand& command = *CurrentCommand();
  Move(command.HorizontalOffsetAt(time));
  if (const auto* parameters = command.GetParametersForTime(time.time)) {
    parameters->CloneInto(footballerState.stateMachineParameters);
    footballerState.stateMachineParameters.RotateByAngle(-CurrentTransform().orientation);
    footballerState.stateMachineParameters.parametersShouldBeIgnored = parameters->parametersShouldBeIgnored;
  }
  if (command.Stats()) StateMachineContext().ApplyStats(*command.Stats());
}

void DravelFootballerAnimationController::TickStateMachine(float deltaTime) {
  DravelFootballerStateMachineContext& context = StateMachineContext();
  const DravelFootballerStateMachine& stateMachine = StateMachine();
  if (auto& collector = Context()->debugInfo->stateMachineTicks; collector.shouldCollectTicks)
    collector.RegisterTick({context, StateMachineParameters(), CurrentTransform()});
  if (state.useRootMotion)
    stateMachine.Tick(context, StateMachineParameters(), state.currentTransform, deltaTime);
  else
    stateMachine.Tick(context, StateMachineParameters(), deltaTime);
  stateMachine.TickJostleLayer(footballerState.jostleLayer, context, JostleCommand() ? &*JostleCommand() : nullptr,
                               StateMachineParameters(), deltaTime);
  ReportIfOutOfRange(context.PreviousNode(), context.PreviousNodeContext(), context.time, PlayerId());
  ReportIfOutOfRange(context.CurrentNode(), context.CurrentNodeContext(), context.time, PlayerId());
  UpdatePose();
  if (IsBallContactAborted()) context.isCurrentNodeBallContactAborted = true;
}

void DravelFootballerAnimationController::InternalLateUpdate(const AnimationTime& time) {
  if (!HasClips()) return;
  switch (StateMachineContext().CurrentAnimationEvent().type) {
    case AnimationEventType::None: return;
    case AnimationEventType::Kick: HandleKick(time); return;
    case AnimationEventType::AboutToKick:
      if (ballContactModifier) ballContactModifier->OnKickAboutToHappen();
      return;
    case AnimationEventType::WillKick: {
      const BallContactType type = Playing().ballContactType;
      if (ballContactModifier) ballContactModifier->OnWillKick(type);
      OnWillKick(type);
      return;
    }
  }
}

}  // namespace football
