#include "football/animation/DravelAnimationController.h"

#include "football/animation/AnimationEvent.h"
#include "football/animation/DravelFootballerAnimationController.h"
#include "football/ball/BallAuthority.h"
#include "football/match/BaseFootballPlayer.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"

namespace football {

void AnimationEvent::VisitFields(StateFields& fields) {
  fields("AnimationTime", animationTime)("Type", type);
  fields("BallContactOffset", ballContactOffset)("BallKickSpeed", ballKickSpeed);
}

void DravelAnimationControllerState::VisitFields(StateFields& fields) {
  fields("UseRootMotion", useRootMotion)("Velocity", velocity)("DeltaPosition", deltaPosition);
  fields("NumTicks", numTicks)("CurrentTransform", currentTransform)("PreviousTransform", previousTransform);
}

football::PlayerId DravelAnimationController::PlayerId() const { return player ? player->Id() : InvalidPlayerId; }

std::string DravelAnimationController::Name() const {
  return player ? "Player " + std::to_string(player->Id().id) : std::string();
}

bool DravelAnimationController::HasBall() const {
  return context && context->ballAuthority && context->ballAuthority->PlayerWithBall() == this;
}

bool DravelAnimationController::HasClips() const { return context && context->animationLibrary; }

void DravelAnimationController::Place(Vector3 position, float orientation) {
  state.currentTransform = state.previousTransform = {position, orientation};
  UpdatePose();
}

void DravelAnimationController::RegisterTo(FEStateCollector& collector) {
  collector.AddState("DravelAnimationController", state);
}

void DravelAnimationController::InternalBeforeUpdate(const AnimationTime&) {
  state.deltaPosition = state.currentTransform.position - state.previousTransform.position;
  state.previousTransform = state.currentTransform;
  if (poses) poses->previous = poses->current;
}

void DravelAnimationController::SetUpdatePose(bool value) {
  if (value == (poses != nullptr)) return;
  poses = value ? std::make_unique<Poses>() : nullptr;
  UpdatePose();
}

void DravelAnimationController::UpdatePose() {
  if (poses && HasClips()) GetCurrentFrame(poses->buffers, poses->current);
}

void VisitField(StateFields& fields, DravelAnimationController*& controller) {
  fields.Reference(
      controller, [](const DravelAnimationController& living) { return living.PlayerId(); },
      [](FootballMatchContext& match, PlayerId id) { return &match.footballPlayers[id]->BaseAnimationController(); });
}

}  // namespace football
