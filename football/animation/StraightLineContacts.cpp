#include "base/Rounding.h"
#include "football/animation/DravelPlayerConsts.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/ball/BallController.h"
#include "football/ball/PhysicalBallSolver.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"

// Touches of the ball, found by running straight towards it: where a player could be in time as the crow flies, the
// clip of the touch is begun there, and he drifts by what is missing. Real solvers, which look for better ways, replace
// this file function by function.
namespace football {
namespace {

using Result = FootballerAnimationCommandGenerator::Result;
using Parameters = DravelFootballerStateMachineParameters;

constexpr float MaxReachableHeight = 2.4f;
constexpr float MaxContactTime = 4;

// A touch that is looked for.
struct Wish {
  FootballPlayer& player;
  SpeedCategory approach = SpeedCategory::Run;
  Parameters contact;
  BehaviourType behaviour = BehaviourType::Intercept;
  Range times = AnyTime;
  float maxDrift = 2;            // m/s
  std::optional<Vector3> place;  // in place of the flying ball's
};

float Facing(const FootballPlayer& player) {
  const auto& command = player.AnimationController().CurrentCommand();
  Parameters* parameters = command ? command->GetParametersForTime(player.MatchContext().CurrentTime().time) : nullptr;
  return parameters ? parameters->orientation : player.Orientation();
}

Parameters ContactParameters(const FootballPlayer& player, BallContactType type, SpeedCategory speed, Vector3 outgoing,
                             std::optional<float> orientation, float height) {
  const float heading = Get2D(outgoing).Length() > 0 ? GFUtil::ConvertDirectionToOrientation(outgoing) : Facing(player);
  Parameters contact = {.speed = speed, .orientation = orientation.value_or(heading), .ballContactType = type};
  contact.ballContactHeight = height;
  if (!IsKick(type)) return contact;
  contact.kickSpeed = Get2D(outgoing).Length();
  contact.kickDirection = heading;
  return contact;
}

class ContactFinder {
 public:
  ContactFinder(FootballerAnimationCommandGenerator& generator, const AnimationTime& time, const Wish& wish)
      : generator(generator), time(time), wish(wish), match(wish.player.MatchContext()) {}

  Result Find() {
    for (int32_t tick = 3, attempts = 0; float(tick) * TickDuration < MaxContactTime && attempts < 6; tick += 6) {
      const Vector3 ball = BallAt(tick);
      if (!IsInReach(ball, float(tick) * TickDuration)) continue;
      ++attempts;
      if (Result result = TryAt(tick, ball)) return result;
    }
    return nullptr;
  }

 private:
  Vector3 BallAt(int32_t tick) const { return wish.place ? *wish.place : generator.SimulationBallPositions()[tick]; }

  bool IsInReach(Vector3 ball, float seconds) const {
    const float speed = std::max(1.0f, GFUtil::EnumToFloatVelocity(wish.approach));
    const float reach = 0.8f + speed * std::max(0.0f, seconds - 0.3f);
    return ball.y <= MaxReachableHeight && wish.times.IsInRangeInclusive(time.time + seconds) &&
           GFUtil::DistHorizontal(ball, wish.player.Position()) <= reach;
  }

  Result TryAt(int32_t tick, Vector3 ball) {
    const bool hasBall = wish.player.HasBall();
    auto command = match.memory.New<DravelFootballerAnimationCommand>();
    command->playerBehaviourType = wish.behaviour;
    command->SetStats(wish.player.Stats());
    const float heading = GFUtil::ConvertDirectionToOrientation(wish.player.Position(), ball);
    command->AddEntry(time.time,
                      {.speed = hasBall ? SpeedCategory::Stop : wish.approach,
                       .orientation = hasBall ? wish.contact.orientation : heading,
                       .ballContactType = hasBall ? BallContactType::DribbleNoContact : BallContactType::None});
    const float wanted = time.time + float(tick) * TickDuration;
    command->AddEntry(wanted, wish.contact);
    command->entries[1].parameters.ballContactHeight = ball.y;

    // The clip begins before its touch.
    auto contact = ContactOf(*command);
    if (contact) {
      command->entries[1].time = std::max(time.time, 2 * wanted - contact->ballContactTime);
      contact = ContactOf(*command);
    }
    if (!contact) return nullptr;
    Drift(*contact, *command);
    if (command->horizontalOffsetPerSecond.Length() > wish.maxDrift) return nullptr;
    if (!wish.times.IsInRangeInclusive(command->completionTime)) return nullptr;

    auto result = match.memory.New<FootballerAnimationQueryResult>();
    result->isPossible = true;
    result->isPassAndMove = contact->isPassAndMove;
    result->orientationAtPosition = contact->orientationAtBallContact;
    result->command = std::move(command);
    return result;
  }

  std::optional<ActualBallContactPositionResult> ContactOf(DravelFootballerAnimationCommand& command) const {
    const DravelFootballerAnimationController& body = wish.player.AnimationController();
    return generator.CalculateActualBallContactPosition(time, command, body.StateMachineContext(),
                                                        body.CurrentTransform(), wish.player.Stats());
  }

  void Drift(ActualBallContactPositionResult& contact, DravelFootballerAnimationCommand& command) const {
    generator.UpdateHorizontalOffset(time, contact, command);
    if (!wish.place) return;
    const float duration = std::max(TickDuration, command.HorizontalOffsetDuration());
    command.horizontalOffsetPerSecond = Get2D(*wish.place - contact.ballContactPosition) / duration;
    command.reachedPosition = *wish.place;
  }

  FootballerAnimationCommandGenerator& generator;
  const AnimationTime& time;
  const Wish& wish;
  FootballMatchContext& match;
};

void LoadBall(PhysicalBallSimulation& ball, const FootballMatchContext& match, const AnimationTime& time,
              const Result& scheduledKick) {
  ball.LoadBallState(match.ballController->PhysicalBall());
  if (!scheduledKick || !scheduledKick->command->kickDescriptor || time.time > scheduledKick->CompletionTime()) return;
  ball.ScheduleKickCommand(scheduledKick->CompletionTime(), *scheduledKick->command->kickDescriptor, time);
}

}  // namespace

FootballerAnimationCommandGenerator::Result FootballerAnimationCommandGenerator::ProcessBallContactQuery(
    const AnimationTime& time, BallContactQuery& query) {
  FootballPlayer& player = *query.footballPlayer;
  if (player.IsKickInProgress() && !query.allowForceInterrupt) return nullptr;
  LoadBall(simulationBallPositions, context, time, query.scheduledKick);
  const bool isDribble = query.contactType == BallContactType::Dribble;
  const BehaviourType ownBall = isDribble ? BehaviourType::Dribble : BehaviourType::Kick1D;
  const Wish wish = {.player = player,
                     .approach = query.speedBeforeContact,
                     .contact = ContactParameters(player, query.contactType, query.speedAfterContact,
                                                  query.ballOutgoingVelocity, query.orientationAfterContact, 0.11f),
                     .behaviour = player.HasBall() ? ownBall : BehaviourType::Intercept,
                     .times = query.timeOfContactRange,
                     .maxDrift = std::max(2.0f, query.tolerablePositionalErrorPerSecond)};
  return ContactFinder(*this, time, wish).Find();
}

FootballerAnimationCommandGenerator::Result FootballerAnimationCommandGenerator::ReSolveBallContact(
    const AnimationTime& time, ResolveBallContactQuery& query) {
  FootballPlayer& player = *query.footballPlayer;
  LoadBall(simulationBallPositions, context, time, query.scheduledKick);
  const Wish wish = {.player = player,
                     .approach = query.speedBeforeContact,
                     .contact = ContactParameters(player, query.contactType, query.speedAfterContact,
                                                  query.ballOutgoingVelocity, query.orientationAfterContact, 0.11f),
                     .maxDrift = query.maxTolerableHorizontalError};
  return ContactFinder(*this, time, wish).Find();
}

FootballerAnimationCommandGenerator::Result FootballerAnimationCommandGenerator::ProcessReceiveAtPointQuery(
    const AnimationTime& time, ReceiveAtPointQuery& query) {
  FootballPlayer& player = *query.footballPlayer;
  LoadBall(simulationBallPositions, context, time, nullptr);
  const Wish wish = {.player = player,
                     .approach = query.speedBeforeContact,
                     .contact = ContactParameters(player, query.contactType, query.speedAfterContact,
                                                  query.ballOutgoingVelocity, query.dribbleOrientation, 0.11f),
                     .behaviour = query.speedBeforeContact == SpeedCategory::Stop
                                      ? BehaviourType::ReceiveAtPointWithStop
                                      : BehaviourType::ReceiveAtPointRunning,
                     .maxDrift = std::max(1.0f, query.maxErrorPerSecond),
                     .place = query.position};
  return ContactFinder(*this, time, wish).Find();
}

FootballerAnimationCommandGenerator::Result FootballerAnimationCommandGenerator::ProcessReceiveAtPointInPlaceQuery(
    const AnimationTime& time, ReceiveAtPointQuery& query) {
  return ProcessReceiveAtPointQuery(time, query);
}

std::shared_ptr<RunningReceiveResult> FootballerAnimationCommandGenerator::ProcessRunningReceiveQuery(
    const AnimationTime&, const RunningReceiveQuery&) {
  return nullptr;
}

// He goes on as he does, or stops after a while, and then reaches for the ball.
FootballerAnimationCommandGenerator::Result FootballerAnimationCommandGenerator::ProcessTrapSimulationQuery(
    const AnimationTime& time, TrapSimulationQuery& query) {
  FootballPlayer& player = *query.footballPlayer;
  const DravelFootballerAnimationController& body = player.AnimationController();
  Parameters before = *base::Deref(body.CurrentCommand()).GetParametersForTime(time.time);
  auto command = context.memory.New<DravelFootballerAnimationCommand>();
  command->playerBehaviourType =
      query.shouldStop ? BehaviourType::TrapSimulatorWithStop : BehaviourType::TrapSimulatorWithoutStop;
  command->SetStats(player.Stats());
  command->AddEntry(time.time, before);
  const float contactStart = time.time + std::max(0.3f, query.stopAfterTime);
  if (query.shouldStop) {
    const float toBall = GFUtil::ConvertDirectionToOrientation(player.Position(), query.ballSourcePosition);
    command->AddEntry(contactStart, {.orientation = toBall});
  }
  command->AddEntry(contactStart + 0.3f,
                    ContactParameters(player, query.contactType, query.speedAfterContact, query.ballOutgoingVelocity,
                                      query.orientationAfterContact, query.ballContactHeight));
  const auto contact = CalculateActualBallContactPosition(time, *command, body.StateMachineContext(),
                                                          body.CurrentTransform(), player.Stats());
  if (!contact) return nullptr;
  command->horizontalOffsetStartTime = time.time;
  command->horizontalOffsetEndTime = command->completionTime = contact->ballContactTime;
  command->reachedPosition = contact->ballContactPosition;
  auto result = context.memory.New<FootballerAnimationQueryResult>();
  result->isPossible = true;
  result->isPassAndMove = contact->isPassAndMove;
  result->orientationAtPosition = contact->orientationAtBallContact;
  result->command = std::move(command);
  return result;
}

FootballerAnimationCommandGenerator::Result FootballerAnimationCommandGenerator::ProcessTrapAttemptQuery(
    const AnimationTime& time, const TrapAttemptQuery& query, float) {
  FootballPlayer& player = *query.footballPlayer;
  LoadBall(simulationBallPositions, context, time, nullptr);
  const Wish wish = {
      .player = player,
      .approach = query.speedBeforeAttempt,
      .contact = ContactParameters(player, BallContactType::Trap, query.speedAfterAttempt, {}, std::nullopt, 0.11f),
      .behaviour = BehaviourType::TrapAttempt,
      .times = {time.time, time.time + query.maxTimeForTrapAttempt},
      .maxDrift = 5};
  return ContactFinder(*this, time, wish).Find();
}

FootballerAnimationCommandGenerator::Result FootballerAnimationCommandGenerator::ProcessTackleQuery(
    const AnimationTime& time, const TackleQuery& query) {
  LoadBall(simulationBallPositions, context, time, nullptr);
  const Wish wish = {.player = *query.attacker,
                     .approach = query.speedOfApproach,
                     .contact = {.orientation = query.tackleOrientation,
                                 .ballContactType = query.isSlideTackle ? BallContactType::SlideTackle
                                                                        : BallContactType::StandingTackle},
                     .behaviour = query.isSlideTackle ? BehaviourType::SlidingTackle : BehaviourType::StandingTackle,
                     .times = {time.time, query.maxTimeToEnterTackle > 0 ? query.maxTimeToEnterTackle : time.time + 1},
                     .maxDrift = query.maxErrorPerSecond};
  return ContactFinder(*this, time, wish).Find();
}

FootballerAnimationCommandGenerator::Result FootballerAnimationCommandGenerator::ProcessBallBlockQuery(
    const AnimationTime&, FootballPlayer&) {
  return nullptr;
}

bool FootballerAnimationCommandGenerator::ProcessBallPassThroughOpponentQuery(const AnimationTime&,
                                                                              const BallThroughPlayerQuery&) {
  return false;
}

DribbleKickResult FootballerAnimationCommandGenerator::GetDribbleKickDescriptor(const AnimationTime& time,
                                                                                FootballPlayer& player,
                                                                                float timeToNextContact) {
  const DravelFootballerAnimationController& body = player.AnimationController();
  const Parameters now = *base::Deref(body.CurrentCommand()).GetParametersForTime(time.time);
  auto command = context.memory.New<DravelFootballerAnimationCommand>();
  command->playerBehaviourType = BehaviourType::Dribble;
  command->SetStats(player.Stats());
  for (const auto& [start, type] : {std::pair{time.time, BallContactType::DribbleNoContact},
                                    {time.time + timeToNextContact * 0.5f, BallContactType::Dribble}})
    command->AddEntry(start, {.speed = now.speed, .orientation = now.orientation, .ballContactType = type});
  const auto contact = CalculateActualBallContactPosition(time, *command, body.StateMachineContext(),
                                                          body.CurrentTransform(), player.Stats(), 2);
  if (!contact) return {};
  const Vector3 ball = context.ballController->GetPosition();
  const float duration = contact->ballContactTime - time.time;
  auto kick = context.memory.New<KickDescriptor>(
      PhysicalBallSolver::CalculateKickForGroundPass(ball, contact->ballContactPosition, 0.0873f, duration, {}));
  command->completionTime = contact->ballContactTime;
  command->reachedPosition = contact->ballContactPosition;
  auto result = context.memory.New<FootballerAnimationQueryResult>();
  result->isPossible = true;
  result->orientationAtPosition = contact->orientationAtBallContact;
  result->command = std::move(command);
  return {.result = std::move(result), .kickDescriptor = std::move(kick)};
}

FootballerAnimationCommandGenerator::Command FootballerAnimationCommandGenerator::CreateStaggerCommand(
    const AnimationTime& time, FootballPlayer& player, float staggerDirectionLocal,
    PlayerSpecialActionType actionType) {
  const float facing = Facing(player);
  auto command = context.memory.New<DravelFootballerAnimationCommand>();
  command->playerBehaviourType = BehaviourType::Stagger;
  command->isBallContactAborted = true;
  command->AddEntry(0, {.orientation = facing,
                        .staggerDirection = staggerDirectionLocal,
                        .specialActionType = actionType,
                        .animationInterruptType = ForceAnimationInterruptType::InterruptAll});
  command->AddEntry(time.time + 0.3f, {.orientation = facing});
  return command;
}

FootballerAnimationCommandGenerator::Command FootballerAnimationCommandGenerator::CreteTackleReactCommand(
    const AnimationTime& time, FootballPlayer& player, bool isSlidingTackle, float staggerDirection) {
  const auto action = isSlidingTackle ? PlayerSpecialActionType::FallLowBody : PlayerSpecialActionType::StaggerLowBody;
  Command command = CreateStaggerCommand(time, player, staggerDirection, action);
  command->playerBehaviourType = BehaviourType::TackleReaction;
  for (FootballerAnimationCommandEntry& entry : command->entries) entry.parameters.orientation = player.Orientation();
  return command;
}

}  // namespace football
