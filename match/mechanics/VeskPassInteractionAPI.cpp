/*
 * Finds the animation with which a defender meets a pass. For interceptions, player and ball are
 * first simulated to the end of his reaction, and the solver then looks for a contact from that
 * state. What he is doing now is put in front of the command found, so that it covers the reaction
 * as well. Other kinds of interaction go to the humanoid's own API. Either way the result is made
 * dependent on the passer's kick.
 */
#include "match/mechanics/VeskPassInteractionAPI.h"

#include <limits>

#include "base/Checked.h"
#include "football/ai/Line.h"
#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/ball/BallController.h"
#include "football/decisions/Humanoid.h"
#include "football/decisions/TrapAction.h"
#include "football/match/FootballPlayer.h"
#include "match/highlight/HighlightContextBase.h"

namespace match {
namespace {

using football::FootballPlayer;

// Player and ball as they will be at the end of his reaction.
struct Later {
  football::AnimationTime time;
  football::FootballerSimulation player;
  football::PhysicalBall ball;

  // The ball is a clone, so kicking and stepping it here leaves the real one alone.
  Later(const HighlightContextBase& context, const FootballPlayer& footballer, float endTime,
        const football::FootballerAnimationQueryResult& scheduledKick)
      : time{context.CurrentTime(), context.AnimationTime().deltaTime, 0},
        player(footballer.AnimationController().StateMachine(), football::SimulatedFootballer::Of(footballer)),
        ball(context.BallController().PhysicalBall().Clone()) {
    const auto& command = footballer.AnimationController().CurrentCommand();
    bool isKicked = false;
    // Ends on the first tick at or after endTime: from 2.0 to 2.25 in steps of 0.1 takes three
    // ticks and stops at 2.3. Without a reaction time nothing is moved.
    for (; time.time < endTime; time.time += time.deltaTime) {
      const auto* parameters = command ? command->GetParametersForTime(time.time) : nullptr;
      player.Tick(parameters ? *parameters : football::DravelFootballerStateMachineParameters());
      // The kick falls on the first tick that reaches its time, before the ball's step, and only
      // once. If it lies beyond the reaction, the ball stays unkicked here and the solver learns
      // of the kick from the query.
      if (!isKicked && time.time >= scheduledKick.CompletionTime()) {
        ball.Kick(base::Deref(scheduledKick.command->kickDescriptor));
        isKicked = true;
      }
      ball.Step();
    }
  }
};

// From where the ball comes by to where he meets it best.
Vector3 CalculateDesiredDirectionAfterTrap(const HighlightContextBase& context, const FootballPlayer& player,
                                           const football::PassData& pass) {
  const Vector3 from = pass.KickResult()->ReachedPosition();
  const Vector3 to = pass.ReceiverResult()->ReachedPosition();
  // A kick that is already past counts as now, so he is never predicted backwards.
  const float untilKick = std::max(0.f, pass.KickTime() - context.CurrentTime());
  const Vector3 place = player.PredictPosition(untilKick);
  const float ballSpeed = Distance(from, to) / pass.PassDuration();
  float fraction = 0;
  // The call is made for the fraction it fills in, not for its result. On a pass of 20 metres,
  // 0.25 means meeting the ball 5 metres along.
  football::ai::Line(from, to).GetDistanceToPointImproved(place, fraction, ballSpeed, player.Stats().sprintSpeed);
  return football::GetNormalized(from + (to - from) * fraction - place);
}

// Puts what he does at present before what he is to do, as far as it still counts.
void GoOnUntil(float time, float now, const football::DravelFootballerAnimationCommand& present,
               football::DravelFootballerAnimationCommand& command) {
  football::DravelFootballerAnimationCommand::Entries entries;
  for (size_t i = 0; i < present.entries.size(); ++i) {
    // An entry lasts until the next one starts, and the last has no end. With entries at 1.0, 1.4
    // and 2.0, now at 1.5 and time at 1.9, only the one at 1.4 is kept: the first is over and the
    // third would start too late.
    const bool isOver = i + 1 < present.entries.size() && present.entries[i + 1].time <= now;
    if (!isOver && present.entries[i].time < time) entries.push_back(present.entries[i]);
  }
  for (const auto& entry : command.entries) entries.push_back(entry);
  command.entries = entries;
}

}  // namespace

VeskPassInteractionAPI::Result VeskPassInteractionAPI::GetInteractionForPassData(
    football::Humanoid& humanoid, float interceptReactionTime, const football::PassData& pass,
    football::OpponentPassInteractionType type, std::optional<float> maxHorizontalOffsetPerSecond) const {
  using enum football::OpponentPassInteractionType;
  constexpr float NaturalOffset = 1;
  Result result;
  if (type == Intercept || type == ForceIntercept) {
    // A plain interception keeps to the natural limit even if the caller names another; only a
    // forced one heeds the caller's.
    const float limit =
        type == Intercept ? NaturalOffset : maxHorizontalOffsetPerSecond.value_or(std::numeric_limits<float>::max());
    result = GetInterceptQueryResult(humanoid, interceptReactionTime, pass, limit);
  } else {
    result = humanoid.PassInteractionAPI()->GetInteractionForPassData(&pass, type, maxHorizontalOffsetPerSecond);
  }
  // Ties his contact to the passer's kick command, on which it rests.
  if (result) result->command->ballContactDependency = pass.KickResult()->command;
  return result;
}

VeskPassInteractionAPI::Result VeskPassInteractionAPI::GetInterceptQueryResult(
    football::Humanoid& humanoid, float interceptReactionTime, const football::PassData& pass,
    float trapMaxHorizontalOffsetPerSecond) const {
  FootballPlayer& player = humanoid.FootballPlayer();
  // Someone in the middle of a kick is not asked to intercept.
  if (player.IsKickInProgress()) return nullptr;
  football::FootballMatchContext& match = context.MatchContext();
  const float reactionEnd = context.CurrentTime() + interceptReactionTime;
  const Later later(context, player, reactionEnd, *pass.KickResult());
  const football::SimulatedFootballer simulated = {later.player.transform, later.player.context, player.Stats()};
  // The contact must fall after the kick and some time before the receiver has the ball: with a
  // kick at 10, reception at 12 and a margin of 0.3, between 10 and 11.7. Place and movement come
  // from the simulated state, the statistics from the real player.
  football::BallContactQuery query = {
      .footballPlayer = &player,
      .ballOutgoingVelocity = CalculateDesiredDirectionAfterTrap(context, player, pass),
      .speedAfterContact = football::SpeedCategory::Run,
      .isHighBall = pass.IsHighBall(),
      .contactType = football::BallContactType::Trap,
      .tolerablePositionalErrorPerSecond = trapMaxHorizontalOffsetPerSecond,
      .timeOfContactRange = {pass.KickTime(), pass.ReceiveTime() - match.proxyAiSettings->maxContactTimeBeforeReceive},
      .allowForceInterrupt = true,
      .scheduledKick = pass.KickResult()};
  // The first speed that gives a contact within the window is taken, without comparing the rest,
  // so the order of the list matters.
  for (const football::SpeedCategory speed : football::TrapAction::SpeedsForIntercept) {
    query.speedBeforeContact = speed;
    Result result =
        base::Deref(match.footballerCommandGenerator).SolveContactWithoutBall(later.time, simulated, later.ball, query);
    if (!result || !query.timeOfContactRange.IsInRangeInclusive(result->CompletionTime())) continue;
    // The solver began at the end of the reaction; without this the command would lack his
    // movement up to then.
    if (const auto& present = player.AnimationController().CurrentCommand())
      GoOnUntil(reactionEnd, context.CurrentTime(), *present, *result->command);
    return result;
  }
  return nullptr;
}

}  // namespace match
