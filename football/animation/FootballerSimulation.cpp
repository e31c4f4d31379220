#include "football/animation/FootballerSimulation.h"

#include "base/math/Scalar.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/match/FootballPlayer.h"

namespace football {

SimulatedFootballer SimulatedFootballer::Of(const FootballPlayer& player) {
  const DravelFootballerAnimationController& body = player.AnimationController();
  return {body.CurrentTransform(), body.StateMachineContext(), player.Stats()};
}

FootballerSimulation::FootballerSimulation(const DravelFootballerStateMachine& stateMachine,
                                           const SimulatedFootballer& player)
    : stateMachine(&stateMachine), transform(player.transform), context(player.context) {
  context.ApplyStats(player.stats);
}

void FootballerSimulation::Tick(const Parameters& parametersWorld) {
  const Vector3 before = transform.position;
  stateMachine->TickWithWorldParams(context, parametersWorld, transform);
  lastStep = transform.position - before;
}

bool FootballerSimulation::RunsSteadily(const Parameters& parametersWorld) const {
  constexpr float Tolerance = 0.0001f;
  return context.IsInLoopState(parametersWorld.speed) &&
         std::abs(base::DeltaAngle(transform.orientation, parametersWorld.orientation)) < Tolerance;
}

std::optional<ContactTrial> FootballerSimulation::TryContact(const Parameters& contactWorld) const {
  FootballerSimulation touch = *this;
  touch.Tick(contactWorld);
  // A touch that he makes already isn't the one that is asked for.
  const DravelNodeContext& playing = touch.context.CurrentNodeContext();
  if (!touch.context.switchedAnimationThisFrame || !playing.IsKickInProgress()) return std::nullopt;
  return ContactTrial{
      .clip = touch.context.CurrentNode(),
      .position = touch.transform.TransformPoint(playing.animationSequence.CurrentBallContactInfo().contactPosition),
      .ticks = int32_t(std::nearbyint(playing.TimeToKick() / TickDuration)),
      .seconds = playing.TimeToKick(),
      .animationLength = playing.realAnimationDuration,
  };
}

}  // namespace football
