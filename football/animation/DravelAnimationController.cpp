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

void PlayingClip::VisitFields(StateFields& fields) {
  fields("BallContactType", ballContactType)("SpecialActionType", specialActionType);
  fields("OutOrientation", outOrientation)("IsKickInProgress", isKickInProgress)("TimeToKick", timeToKick);
}

void DravelAnimationControllerState::VisitFields(StateFields& fields) {
  fields("UseRootMotion", useRootMotion)("Velocity", velocity)("DeltaPosition", deltaPosition);
  fields("NumTicks", numTicks)("CurrentTransform", currentTransform)("PreviousTransform", previousTransform);
  fields("PlayingClip", playingClip);
}

football::PlayerId DravelAnimationController::PlayerId() const { return player ? player->Id() : InvalidPlayerId; }

std::string DravelAnimationController::Name() const {
  return player ? "Player " + std::to_string(player->Id().id) : std::string();
}

bool DravelAnimationController::HasBall() const {
  return context && context->ballAuthority && context->ballAuthority->PlayerWithBall() == this;
}

void DravelAnimationController::Place(Vector3 position, float orientation) {
  state.currentTransform = state.previousTransform = {position, orientation};
}

void DravelAnimationController::RegisterTo(FEStateCollector& collector) {
  collector.AddState("DravelAnimationController", state);
}

void DravelAnimationController::InternalBeforeUpdate(const AnimationTime&) {
  state.deltaPosition = state.currentTransform.position - state.previousTransform.position;
  state.previousTransform = state.currentTransform;
}

void VisitField(StateFields& fields, DravelAnimationController*& controller) {
  fields.Reference(
      controller, [](const DravelAnimationController& living) { return living.PlayerId(); },
      [](FootballMatchContext& match, PlayerId id) { return &match.footballPlayers[id]->BaseAnimationController(); });
}

}  // namespace football
