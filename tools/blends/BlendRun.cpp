#include "tools/blends/BlendRun.h"

#include <algorithm>
#include <limits>

#include "football/animation/AnimationEngineResources.h"
#include "football/animation/DravelFootballerStateMachine.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

constexpr DravelFootballerStateMachineParameters GoOnAsBefore = {.parametersShouldBeIgnored = true};

FootballMatchConfig ConfigWith(std::shared_ptr<const AnimationLibrary> library) {
  FootballMatchConfig config;
  config.animationLibrary = std::move(library);
  return config;
}

}  // namespace

StadiumSetupData BlendRun::StadiumForOne() {
  StadiumSetupData stadium;
  stadium.ballController = std::make_shared<BallController>();
  stadium.footballers[Player] = std::make_shared<DravelFootballerAnimationController>();
  return stadium;
}

PlayerStatsModel BlendRun::Stats() {
  return {.runSpeed = 4.5f, .sprintSpeed = 7, .dribbleRunSpeed = 4, .dribbleSprintSpeed = 6};
}

BlendRun::BlendRun(std::shared_ptr<const AnimationLibrary> library, BlendChain playedChain, StadiumSetupData stadium,
                   const BallPlan& ballPlan, std::shared_ptr<DebugService> debugService)
    : chain(std::move(playedChain)),
      ballPlan(ballPlan),
      body(stadium.footballers[Player]),
      match(ConfigWith(std::move(library))) {
  SinglePlayerDeploymentProvider beginning(InitialPosition, 0, ballPlan.initialPosition, false);
  match.Initialize(std::move(stadium), beginning, std::move(debugService));
  if (ballPlan.initialKick) Ball().Kick(*ballPlan.initialKick);
  Ball().SetExternalOffset(ballPlan.initialCorrection);

  body->GetFootballPlayer()->SetStats(Stats());
  body->ballContactModifier = this;
  auto command = std::make_shared<DravelFootballerAnimationCommand>();
  command->AddEntry(0, GoOnAsBefore);
  command->completionTime = std::numeric_limits<float>::max();
  body->SetCommand(std::move(command));
  const FootballerAnimationNode& first = *chain.segments.front().node;
  body->StateMachineContext() = body->StateMachine().CreateContext(Stats(), first.Name(), first.Mirrored());
}

void BlendRun::Tick() {
  match.Tick();
  time = match.MatchContext().CurrentTime().time;
  ApplySegmentTransition();
}

void BlendRun::TickWithoutBall() {
  const AnimationTime now = {time, TickDuration, 0};
  body->InternalBeforeUpdate(now);
  body->InternalUpdate(now);
  time += TickDuration;
  ApplySegmentTransition();
}

void BlendRun::ApplySegmentTransition() {
  if (segment + 1 >= chain.segments.size() || time <= chain.segments[segment + 1].startTime) return StopAtEndOfClip();
  body->GetFootballPlayer()->SetActive(true);
  const BlendChain::Segment& next = chain.segments[++segment];
  body->StateMachine().ApplyTransitionToBaseLayer(body->StateMachineContext(), time - next.startTime,
                                                  {.destinationNode = next.node}, GoOnAsBefore);
}

// Beyond it there is nothing to play.
void BlendRun::StopAtEndOfClip() {
  const DravelFootballerStateMachineContext& playing = body->StateMachineContext();
  const bool hasEnded = !playing.CurrentNode()->Metadata().loop &&
                        playing.CurrentNodeContext().animationSequence.TimeLeft() <= TickDuration;
  body->GetFootballPlayer()->SetActive(!hasEnded);
}

void BlendRun::OnPreBallContact(BallContactDescriptor& descriptor) {
  const float now = match.MatchContext().CurrentTime().time;
  const auto touch = std::ranges::find_if(
      ballPlan.touches, [now](const BallPlan::Touch& planned) { return std::abs(planned.time - now) < HalfTick; });
  if (touch == ballPlan.touches.end()) return;
  Ball().SetPosition(touch->position);
  Ball().SetExternalOffset(touch->correction);
  descriptor.kickDescriptor = touch->kick;
  descriptor.isSuccessfulContact = true;
}

}  // namespace football
