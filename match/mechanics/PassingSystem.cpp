/*
 * Turns a tap into two commands, one for the passer and one for the receiver. GetPassData picks
 * the receiver and searches for an option whose time in the air or on the ground lies near the
 * AI's estimate for that distance; failing that, it takes the option that comes closest. Where the
 * receiver has to be stopped first, the search is run a second time, because its options depend on
 * how he moves. ApplyPassOption does more than build the commands: it also starts the passer's
 * action and fixes the kick, so the option must be final by then.
 */
#include "match/mechanics/PassingSystem.h"

#include "base/Checked.h"
#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/animation/AnimationSelector.h"
#include "football/animation/DravelFootballerStateMachine.h"
#include "football/decisions/Humanoid.h"
#include "football/decisions/PassAction.h"
#include "football/decisions/PlayerActionStateMachine.h"
#include "football/match/FootballPlayer.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/highlight/VeskPlayerController.h"
#include "match/intents/NewIntentCommand.h"
#include "match/mechanics/VeskPhysicalBallSolvers.h"
#include "match/settings/SimulationSettings.h"
#include "model/traits/TraitsModel.h"

namespace match {
namespace {

// Shared by both kick solvers, so that high and ground balls are held to the same tolerance.
constexpr float Tolerance = 0.01f;

// He runs on the longer, the better the pass.
float CalculateFreeDribbleTime(PlayerId passer) {
  // It is the passer's statistic that counts here, though the time is the receiver's.
  return Lerp(PassingSettings::I().receiveTime, model::TraitsModel::Instance().GetNormalizedPassingStat(passer.id));
}

}  // namespace

float PassingSystem::PassSolution::PercentError() const {
  return std::abs(passOption->PassDuration() - estimatedDuration) / estimatedDuration;
}

// Between equal errors the option found earlier wins, which puts running onto the ball before
// waiting for it. The pointer leads into others and holds only as long as that list is neither
// changed nor replaced.
const PassingSystem::PassSolution* PassingSystem::Search::Best() const {
  const auto best = std::min_element(others.begin(), others.end(), [](const PassSolution& a, const PassSolution& b) {
    return a.PercentError() < b.PercentError();
  });
  return best == others.end() ? nullptr : &*best;
}

PassingSystem::Commands PassingSystem::GetPassData(PlayerId player, const PassInputData& inputData) {
  if (player.IsGoalkeeper()) return {};  // nobody solves his passes
  const PlayerId receiver = context.GetClosestPlayerId(context.GetTeamId(player), inputData.position, player);
  if (!receiver.IsValid()) return {};

  Search search = FindPassOption(player, receiver, inputData);
  if (search.fitting) return ApplyPassOption(player, inputData, search.fitting);
  const PassSolution* best = search.Best();
  if (!best) return {};
  // A ball to the man himself that would come late reaches him where he stops.
  const bool isLate = best->passOption->PassDuration() > best->estimatedDuration;
  // Both must hold: a late ball to a tap far from the receiver is played as it is, and so is one
  // that comes too early.
  if (isLate &&
      Distance(inputData.position, context.GetPlayerPosition(receiver)) < PassingSettings::I().tapOnPlayerThreshold) {
    // This must come before the second search, which is to find him stopping instead of running.
    StopPlayer(dynamic_cast<football::FootballPlayer&>(context.GetFootballPlayer(receiver)));
    search = FindPassOption(player, receiver, inputData);
    if (search.fitting) return ApplyPassOption(player, inputData, search.fitting);
    // The new search has replaced the list that the old pointer led into, so the best is taken
    // afresh.
    best = search.Best();
    if (!best) return {};
  }
  // Nothing was within a tenth of the estimate, yet the pass is still played with the smallest
  // error there is.
  return ApplyPassOption(player, inputData, best->passOption);
}

PassingSystem::Search PassingSystem::FindPassOption(PlayerId player, PlayerId target, const PassInputData& inputData) {
  constexpr float OneTouchSpeed = 15;
  const VeskPlayerController& receiver = base::Deref(context.GetController(target));
  football::Humanoid& passer = base::Deref(base::Deref(context.GetController(player)).Humanoid());
  const auto passType = inputData.isLofted ? football::PassType::HighThroughPass : football::PassType::ThroughPass;
  // Teams are numbered 0 and 1, so 1 minus the receiver's team is the other one.
  const Vector3 goal = context.GetGoalPosition(1 - context.GetTeamId(target));
  std::optional<OneTouchData> oneTouch;
  // Measured from the tapped point and not from where the receiver stands now, since the ball is
  // to meet him near there.
  if (Distance(goal, football::Get2D(inputData.position)) < PassingSettings::I().distanceForOneTouchShoot)
    oneTouch = OneTouchData{.targetPosition = goal, .speed = OneTouchSpeed};

  const football::ProxyAiSettings& ai = *context.MatchContext().proxyAiSettings;
  Search search;
  // Running options come first. The first fitting one ends the search, so waiting in place is
  // tried only if no run fits.
  for (const bool isInPlace : {false, true}) {
    ThroughPassOptions options(context, passer, receiver.Player(), inputData.position, passType, isInPlace, oneTouch);
    while (const auto option = options.Next()) {
      const float estimate = ai.EstimatePassDuration(option->PassDistance(), inputData.isLofted);
      // Only a ball that is too quick can be mended, by letting the receiver come later in whole
      // ticks. If a tick were 0.1 seconds, a pass of 1.2 against an estimate of 1.5 would be
      // delayed by 3 ticks. A ball that is too slow stays as it is.
      if (option->PassDuration() < estimate && option->ReceiveCanBeDelayed())
        option->DelayReceive(football::TickDuration *
                             std::round((estimate - option->PassDuration()) / football::TickDuration));
      // The duration is read again because the delay may have changed it. An estimate of 2 seconds
      // lets through 1.8 to 2.2.
      if (football::Range(0.9f * estimate, 1.1f * estimate).IsInRangeInclusive(option->PassDuration())) {
        search.fitting = option;
        return search;
      }
      // The estimate is kept beside the option, for Best needs both and the distance differs from
      // option to option.
      search.others.push_back({option, estimate});
    }
  }
  return search;
}

PassingSystem::Commands PassingSystem::ApplyPassOption(PlayerId player, const PassInputData& inputData,
                                                       const std::shared_ptr<football::PassOption>& option) {
  football::FootballMatchContext& match = context.MatchContext();
  const auto playerOf = [&](PlayerId id) {
    return dynamic_cast<football::FootballPlayer*>(&context.GetFootballPlayer(id));
  };
  // Taken from the option, which settles who receives; the caller hands over no receiver.
  const PlayerId receiver = {option->targetPlayerId};
  const auto passData = match.memory.New<football::PassData>(playerOf(player), playerOf(receiver), option);

  // The pitch lies in x and z, so the height of the tapped point is dropped.
  const auto pass = NewIntentCommand<PassIntentCommand>(context, player, passData, option,
                                                        Vector2{inputData.position.x, inputData.position.z});
  std::shared_ptr<IntentCommand> receive;
  // A kick option exists only if the search was given one-touch data and an option made use of it;
  // without it he receives the ball and runs on.
  if (option->receiverKickOption)
    receive = NewIntentCommand<OneTouchFreezeKickIntentCommand>(context, receiver);
  else
    receive = NewIntentCommand<PassReceiveIntentCommand>(context, receiver, CalculateFreeDribbleTime(player));

  VeskPlayerController& controller = base::Deref(context.GetController(player));
  football::Humanoid& humanoid = *controller.Humanoid();
  football::PlayerActionStateMachine& actions = humanoid.ActionStateMachine();
  // The pass action has to be entered before the pass is started in it.
  actions.TransitionToAction(humanoid.Context(), actions.PassAction(), football::PlayerCommand::NewPass(match, option));
  actions.PassAction().StartPassing(passData);

  const Vector3 from = option->BallKickPosition();
  const Vector3 to = option->BallRecievePosition();
  const float duration = option->PassDuration() - football::TickDuration;  // the ball is there a tick later
  // The option's own pass type decides, and each solver gets the shortened duration.
  const football::KickDescriptor kick =
      football::IsHighPass(option->passType)
          ? VeskPhysicalBallSolvers::CalculateKickForHighBallWithTimeToContact(from, to, duration,
                                                                               match.randomGenerator, Tolerance)
          : VeskPhysicalBallSolvers::CalculateKickDescriptionForGroundPass(context, from, to, duration, Tolerance);
  // This goes to whichever command is current, so it has to follow the start of the pass.
  controller.SetKickParamsForCurrentCommand(match.memory.New<football::KickDescriptor>(kick));
  return {pass, receive};
}

// At once, facing the ball.
void PassingSystem::StopPlayer(football::FootballPlayer& player) const {
  constexpr float TransitionDuration = 0.1f;
  football::DravelFootballerAnimationController& body = player.AnimationController();
  football::DravelFootballerStateMachineParameters parameters = {
      .speed = SpeedCategory::Stop,
      .orientation = football::GFUtil::ConvertDirectionToOrientation(player.Position(), context.BallPosition())};
  // The orientation was worked out on the pitch, but the state machine wants it relative to the
  // body. If the ball lies at 120 degrees and he faces 90, a turn of 30 is left.
  parameters.RotateByAngle(-body.CurrentTransform().orientation);
  football::AnimationSelectionResult result;
  body.StateMachine()
      .GetAnimationSelector(parameters)
      .GetTargetAnimationNode({.outSpeed = SpeedCategory::Stop}, parameters, {}, result);
  // Put straight into the running state machine and not issued as a command, so that the search
  // that follows already finds the change.
  body.StateMachine().ApplyTransitionToBaseLayer(
      body.StateMachineContext(), 0,
      {.destinationNode = &base::Deref(result.GetNode()), .transitionDuration = TransitionDuration, .targetTime = -1},
      parameters);
}

}  // namespace match
