/*
 * Works out the animations of a pass: one that kicks the ball, one that receives it, and those
 * with which opponents would get to it. A kick is estimated from where the ball will be, then
 * solved as a clip, either for a player on the ball or for one who meets it. As kick and reception
 * are solved apart, a later step computes the flight again from the solved kick, checks that the
 * clip still fits and shifts the receiver to the ball. Times are match times, so spans come from
 * subtracting, and a null result means that nothing fits.
 */
#include "football/decisions/PassSolverAPI.h"

#include "base/Text.h"
#include "core/QvLog.h"
#include "football/ai/Line.h"
#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/animation/DravelPlayerConsts.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/ball/BallController.h"
#include "football/ball/PhysicalBallSolver.h"
#include "football/behaviours/PlayerController.h"
#include "football/decisions/Humanoid.h"
#include "football/decisions/TrapAction.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"

namespace football {
namespace {

constexpr float MaxAngleError = 23;  // degrees between the ball and the clip that kicks it
// Each mismatch counts, and the loop gives up when the count gets here. With 2, the first mismatch
// has the kick solved once more, and the second ends the attempt.
constexpr int32_t MaxRefinements = 2;

// Clips kick up to a speed; faster balls are kicked by those of long passes.
Vector3 CapKickSpeedForPassing(const KickDescriptor& kick) {
  const Range longKicks = DravelPlayerConsts::KickSpeedRanges[2];
  // The direction stays, so the clip is still sought the right way round. If the range ran from 20
  // to 30, a kick of 35 or of exactly 30 would be asked for at 25, while 29 stays 29.
  return kick.velocity.Length() >= longKicks.maxValue ? kick.velocity.Normalized() * longKicks.Mid() : kick.velocity;
}

// Tells whether a clip can still stand for a kick that was computed after it. Speed is looked at
// before direction, so a kick that is off in both is reported as SpeedOutOfRange alone.
KickCommandMatchIssue CommandMatchesKickDescription(DravelFootballerAnimationCommand& command,
                                                    const KickDescriptor& kick) {
  const FootballerAnimationCommandEntry* entry = command.KickEntry();
  if (!entry) return KickCommandMatchIssue::NotAValidKickCommand;
  const int32_t band = DravelPlayerConsts::GetKickSpeedRangeIndex(entry->parameters.kickSpeed);
  const Range speeds = base::At(DravelPlayerConsts::KickSpeedRanges, band);
  const float speed = Get2D(CapKickSpeedForPassing(kick)).Length();  // as the entry has it
  // A slack of 1 on both sides spares a kick just outside its band another solve: for a band of 10
  // to 20, speeds from 9 to 21 pass. The speed is horizontal, so a lofted ball counts with less
  // than its full velocity.
  if (speed < speeds.minValue - 1 || speed > speeds.maxValue + 1) return KickCommandMatchIssue::SpeedOutOfRange;
  const float direction = GFUtil::ConvertDirectionToOrientation(kick.velocity);
  if (std::abs(base::DeltaAngle(direction, entry->parameters.kickDirection)) > MaxAngleError)
    return KickCommandMatchIssue::DirectionOutOfRange;
  return KickCommandMatchIssue::None;
}

}  // namespace

// SolveKickCommand throws while a kick is in progress, so whoever asks here first, at the same
// moment, doesn't run into that.
bool PassSolverAPI::EnteringPassAllowed() const {
  const FootballPlayer& player = humanoid.FootballPlayer();
  return !humanoid.IsPassing() && !humanoid.IsShooting() && !player.IsKickInProgress() && !player.Staggered();
}

float PassSolverAPI::EstimatePassDuration(Vector3 from, Vector3 to, PassType passType) const {
  return humanoid.MatchContext().proxyAiSettings->EstimatePassDuration(Distance(from, to), IsHighPass(passType));
}

// --- The kick --------------------------------------------------------------------------------------------------------

KickDescriptor PassSolverAPI::CalculateKickDescription(Vector3 ballPosition, Vector3 passPosition, float passDuration,
                                                       PassType passType, float tolerance) {
  FootballMatchContext& match = humanoid.MatchContext();
  const Vector3 way = passPosition - ballPosition;
  // The spin is drawn from the match's generator, so equal arguments can give different kicks, and
  // an additional call shifts the draws that come after it.
  const Vector3 spin = PhysicalBallSolver::RandomAngularVelocity(way, match.randomGenerator);
  if (IsHighPass(passType))
    return PhysicalBallSolver::CalculateKickForHighBallWithTimeToContactUsingSimulation(
        ballPosition, passPosition, passDuration, spin, SimulationParams::Default(), tolerance);
  // The curve gives degrees for the length of the way, and the solver takes radians. High balls
  // have returned by now and need no angle from here.
  const float elevation = match.proxyAiSettings->passDistanceToElevationAngleForGroundPass.Evaluate(way.Length());
  return PhysicalBallSolver::CalculateKickForGroundPass(ballPosition, passPosition, elevation * base::DegreesToRadians,
                                                        passDuration, spin, SimulationParams::Default(), tolerance);
}

PassSolverAPI::KickPoint PassSolverAPI::EstimateKickPoint(bool isTwoTouch) const {
  const FootballMatchContext& match = humanoid.MatchContext();
  const ProxyAiSettings& settings = *match.proxyAiSettings;
  const float now = match.CurrentTime().time;
  const NextContactAnimationInfo contact = humanoid.FootballPlayer().GetNextContactAnimation();
  // Without the ball but with a contact ahead, he kicks when that contact comes. In the other
  // cases the optimistic time from now is taken.
  const bool waits = contact.IsValid() && !humanoid.FootballPlayer().HasBall();
  const float time = waits ? contact.time : now + settings.optimisticTimeToKick;
  // The prediction takes a span from now, not a match time, and a contact already past counts as
  // now. The second touch delays the time and not the position: now 10, contact 10.6 and an
  // addition of 0.4 give a kick at 11, with the ball as it lies 0.6 ahead.
  return {isTwoTouch ? time + settings.twoTouchKickTimeAddition : time,
          match.ballController->GetPredictedBallPosition(std::max(0.0f, time - now))};
}

PassSolverAPI::Result PassSolverAPI::CalculateKickResult(Vector3 passPosition, PassType passType,
                                                         Vector3 desiredMovementAfterPass,
                                                         SpeedCategory desiredSpeedAfterPass, bool isTwoTouchKick,
                                                         BallContactKickType kickType, SkipPassReason& skipPassReason) {
  FootballMatchContext& match = humanoid.MatchContext();
  const Vector3 ball = EstimateKickPoint(isTwoTouchKick).position;
  const float duration = EstimatePassDuration(ball, passPosition, passType);
  // The tolerance is loose next to the 0.025 of RefineKickAnimation. This kick serves to find a
  // clip, and is computed again when the clip tells where and when the ball is met.
  const auto kick =
      match.memory.New<KickDescriptor>(CalculateKickDescription(ball, passPosition, duration, passType, 1.5f));
  Result result = SolveKickCommand({kick, isTwoTouchKick, kickType, desiredMovementAfterPass, desiredSpeedAfterPass},
                                   skipPassReason);
  if (!result || !result->command) return nullptr;
  // Patience is asked of a player on the ball. One who waits for it can't kick before it comes, so
  // his kick isn't turned down as late.
  if (humanoid.FootballPlayer().HasBall() && !IsSoonEnough(*result, isTwoTouchKick)) {
    skipPassReason = SkipPassReason::KickNotResponsiveEnough;
    return nullptr;
  }
  return result;
}

// Sets skipPassReason on each return, to None on success, so a reason from an earlier try doesn't
// linger.
PassSolverAPI::Result PassSolverAPI::SolveKickCommand(const KickWish& wish, SkipPassReason& skipPassReason) {
  const FootballPlayer& player = humanoid.FootballPlayer();
  if (player.IsKickInProgress())
    throw base::Exception(player.Name() + " Tried to invoke kick solver while already in kick animation!");
  if (!player.HasBall()) return SolveOneTouchKick(wish, skipPassReason);

  Result result = SolveOwnKick(wish, GFUtil::ConvertDirectionToOrientation(wish.movementAfter));
  // To turn into the kick may take too long, or lead him off the ball's way. Then he kicks in his stride, and turns
  // when the ball is gone.
  const bool runsOn = wish.speedAfter != SpeedCategory::Stop && !wish.isTwoTouch;
  // The second try keeps his present orientation and replaces the first only if it finds
  // something. A slow turn is therefore still returned when the kick in his stride fails, and
  // CalculateKickResult judges its time again.
  if (runsOn && !(result && IsSoonEnough(*result, false)))
    if (Result inStride = SolveOwnKick(wish, player.Orientation())) result = std::move(inStride);
  skipPassReason = result ? SkipPassReason::None : SkipPassReason::FailedToSolveKick;
  // The clip was sought with the capped speed, but the command carries the kick as it was
  // computed, with its full velocity.
  if (result) result->command->kickDescriptor = wish.kick;
  return result;
}

PassSolverAPI::Result PassSolverAPI::SolveOwnKick(const KickWish& wish, float orientationAfter) {
  FootballMatchContext& match = humanoid.MatchContext();
  BallContactQuery query = {
      .footballPlayer = &humanoid.FootballPlayer(),
      .ballOutgoingVelocity = CapKickSpeedForPassing(*wish.kick),
      .speedAfterContact = wish.speedAfter,
      .orientationAfterContact = orientationAfter,
      .contactType = ToBallContactType(wish.kickType),
      .isTwoTouchKick = wish.isTwoTouch,
  };
  Result result = base::Deref(match.footballerCommandGenerator).ProcessBallContactQuery(match.CurrentTime(), query);
  // Where he would have to slide to the ball he rather waits until it is at his feet.
  const float maxSlide = match.proxyAiSettings->maxOneTouchKickSlidingPerSecond;
  // The length of the drift counts, whatever its direction: 3 to the side and 4 ahead make 5,
  // which a limit of 4.5 refuses and one of 5 allows.
  return result && result->command->horizontalOffsetPerSecond.Length() <= maxSlide ? result : nullptr;
}

bool PassSolverAPI::IsSoonEnough(const FootballerAnimationQueryResult& kick, bool isTwoTouch) const {
  const FootballMatchContext& match = humanoid.MatchContext();
  const ProxyAiSettings& settings = *match.proxyAiSettings;
  const float patience =
      isTwoTouch ? settings.maxResponsivnessTimeForTwoTouchPass : settings.maxResponsivnessTimeForPass;
  // At time 20 with a patience of 0.8, a kick completed at 20.7 is soon enough and one at 21 is
  // not.
  return kick.CompletionTime() <= match.CurrentTime().time + patience;
}

// He meets a ball that comes to him, and plays it on.
PassSolverAPI::Result PassSolverAPI::SolveOneTouchKick(const KickWish& wish, SkipPassReason& skipPassReason) {
  FootballMatchContext& match = humanoid.MatchContext();
  FootballPlayer& player = humanoid.FootballPlayer();
  // The kick that he is about to trap tells how the ball comes. Without one the query has no
  // scheduled kick, and the ball is taken for a high one.
  const auto& incoming = humanoid.Context().trap.targetKickData;
  const auto& command = player.AnimationController().CurrentCommand();
  const auto* now = command ? command->GetParametersForTime(match.CurrentTime().time) : nullptr;
  ResolveBallContactQuery query = {
      .footballPlayer = &player,
      .speedBeforeContact = now ? now->speed : SpeedCategory::Stop,
      .scheduledKick = incoming ? incoming->KickResult() : nullptr,
      .isHighBall = !incoming || incoming->IsHighBall(),
      .contactType = ToBallContactType(wish.kickType),
      .speedAfterContact = wish.speedAfter,
      .orientationAfterContact = GFUtil::ConvertDirectionToOrientation(wish.movementAfter),
      .ballOutgoingVelocity = CapKickSpeedForPassing(*wish.kick),
      .isTwoTouchKick = wish.isTwoTouch,
  };
  Result result = base::Deref(match.footballerCommandGenerator).ReSolveBallContact(match.CurrentTime(), query);
  if (!result) {
    skipPassReason = SkipPassReason::FailedToResolveOneTouch;
    return nullptr;
  }
  // Measured from how he stands now to how he stands at the contact. With a limit of 60, a turn
  // from 10 to 80 degrees is refused for one touch, while two touches may turn that far.
  const float turn = std::abs(base::DeltaAngle(result->orientationAtPosition, player.Orientation()));
  if (!wish.isTwoTouch && turn > match.proxyAiSettings->maxAngleAllowedOneTouch) {
    skipPassReason = SkipPassReason::TooBigAngleForOneTouch;
    return nullptr;
  }
  skipPassReason = SkipPassReason::None;
  result->command->kickDescriptor = wish.kick;
  return result;
}

// --- Kick and receive together ---------------------------------------------------------------------------------------

RefineKickAnimationResult PassSolverAPI::RefineKickAnimation(const std::shared_ptr<PassOption>& original,
                                                             bool isTwoTouchKick, Vector3 desiredDirectionAfterPass,
                                                             SpeedCategory desiredSpeedAfterPass) {
  // A refined option comes back as it is, so asking again doesn't move the receiver a second time.
  if (original->isKickAnimationRefined) return {.passOption = original};
  MatchMemory& memory = humanoid.MatchContext().memory;
  RefineKickAnimationResult refined;
  Result kick = original->kickQueryResult;
  // No ball is that fast, or his mate would even be there before the kick.
  const float fastest = DravelPlayerConsts::KickSpeedRanges.back().maxValue;
  // With a fastest kick of 30, a pass over 45 needs more than 1.5 seconds. A duration of zero or
  // less fails here too, before a flight is computed with it.
  if (original->PassDuration() * fastest <= original->PassDistance()) {
    refined.skipReason = SkipPassReason::FailedToRefineKick;
    return refined;
  }
  while (true) {
    // The time of reception stays fixed, so a later kick shortens the flight: completed at 5.4
    // instead of 5.2, with the ball due at 6.4, it leaves 1.0 instead of 1.2, and the ball has to
    // be faster.
    const auto descriptor = memory.New<KickDescriptor>(
        CalculateKickDescription(kick->ReachedPosition(), original->BallRecievePosition(),
                                 original->RecieveTime() - kick->CompletionTime(), original->passType, 0.025f));
    const KickCommandMatchIssue issue = CommandMatchesKickDescription(*kick->command, *descriptor);
    if (issue == KickCommandMatchIssue::None) {
      // This changes the receive command on success, and leaves it untouched when it refuses the
      // speed.
      if (!AimReceiverAtBall(*original, kick, *descriptor)) {
        refined.skipReason = SkipPassReason::BallSpeedAtReceiveNotAcceptable;
        return refined;
      }
      // In the first round the kick still belongs to the original option, so it is cloned before
      // it gets the new descriptor.
      if (kick == original->kickQueryResult) kick = kick->Clone(memory);
      kick->command->kickDescriptor = descriptor;
      refined.passOption = memory.New<PassOption>(original->targetPlayerId, original->passType, original->kickType,
                                                  original->receiveQueryResult, kick, original->isOneTouch,
                                                  original->receiverKickOption, true);
      return refined;
    }

    // The issues of all rounds are gathered, so the result still tells why the kick was solved
    // again when the next round fits.
    refined.refineKickTrigger = KickCommandMatchIssue(int32_t(refined.refineKickTrigger) | int32_t(issue));
    if (++refined.convergenceIterations >= MaxRefinements) {
      core::QvLog::Logger()->Warning("Failed to refine pass option: " + original->ToString() + " after " +
                                     std::to_string(refined.convergenceIterations) +
                                     " iterations! This should never happen!");
      refined.skipReason = SkipPassReason::FailedToRefineKick;
      return refined;
    }
    // The next clip is sought for the very kick that the last one missed. It may meet the ball
    // elsewhere or later, so the descriptor is computed anew before the next comparison.
    kick = SolveKickCommand(
        {descriptor, isTwoTouchKick, original->kickType, desiredDirectionAfterPass, desiredSpeedAfterPass},
        refined.skipReason);
    if (kick) continue;
    core::QvLog::Logger()->Warning("Failed to refine pass option: " + original->ToString() +
                                   ". This should never happen!");
    return refined;
  }
}

bool PassSolverAPI::AimReceiverAtBall(const PassOption& original, const Result& kick,
                                      const KickDescriptor& descriptor) {
  // The ball is a member and keeps its state from the last flight, so it has to be reset first.
  kickSimulationBall.ResetState();
  kickSimulationBall.KickFromPosition(kick->ReachedPosition(), descriptor);
  kickSimulationBall.Tick(original.RecieveTime() - kick->CompletionTime());
  const float speed = kickSimulationBall.Velocity().Length();
  const Range& acceptable = humanoid.MatchContext().proxyAiSettings->acceptableKickSpeedForThroughPass;
  if (!acceptable.IsInRangeInclusive(speed)) return false;

  DravelFootballerAnimationCommand& receive = *original.receiveQueryResult->command;
  const float duration = receive.HorizontalOffsetDuration();
  // The miss is spread over the time of the drift: 0.6 over 1.5 seconds adds 0.4 per second. The
  // reached position moves along, so another run adds just what is still missing. Without a
  // positive duration there is nothing to divide by, and the command stays as it is.
  if (duration > 0) {
    const Vector3 ball = kickSimulationBall.Position();
    receive.horizontalOffsetPerSecond += Get2D(ball - receive.reachedPosition) / duration;
    receive.reachedPosition = ball;
  } else {
    core::QvLog::Error("Receive command: " + receive.ToString() +
                       " has non-positive duration: " + base::ToText(duration));
  }
  return true;
}

// --- Opponents -------------------------------------------------------------------------------------------------------

PassSolverAPI::Result PassSolverAPI::GetInterceptQueryResult(const PassOption& option, Player& opponent,
                                                             bool simulatePlayerBeforeKickTime,
                                                             std::optional<float> maxHorizontalOffsetPerSecond,
                                                             bool onlyStanding) {
  const FootballMatchContext& match = humanoid.MatchContext();
  const BaseFootballPlayer& body = opponent.FootballPlayer();
  if (opponent.IsGoalkeeper() || body.IsKickInProgress()) return nullptr;

  // Where he will be at the kick, as the ball can't be taken earlier. A kick time already past
  // counts as now.
  const Vector3 start = body.PredictPosition(std::max(0.0f, option.KickTime() - match.CurrentTime().time));
  const ai::Line way = {option.BallKickPosition(), option.BallRecievePosition()};
  float along;
  way.GetDistanceToPointImproved(start, along, way.GetLength() / option.PassDuration(), body.Stats().sprintSpeed);
  const Vector3 direction = (way.GetPointOnLine(along) - start).Normalized();
  // With the kick at 5, the reception at 6.2 and a margin of 0.2, he has to reach the ball between
  // 5 and 6.
  const Range times = {option.KickTime(), option.RecieveTime() - match.proxyAiSettings->maxContactTimeBeforeReceive};
  // The first speed with a trap inside the window wins, so the order of the list is a ranking; the
  // later ones aren't compared.
  for (const SpeedCategory speed : TrapAction::SpeedsForIntercept) {
    if (onlyStanding && speed != SpeedCategory::Stop) continue;
    Result trap =
        TrySolveTrapWithSpeed(times, direction, speed, opponent, option.kickQueryResult, simulatePlayerBeforeKickTime,
                              IsHighPass(option.passType), maxHorizontalOffsetPerSecond);
    if (trap && times.IsInRangeInclusive(trap->CompletionTime())) return trap;
  }
  return nullptr;
}

PassSolverAPI::Result PassSolverAPI::TrySolveTrapWithSpeed(const Range& timeOfContactRange, Vector3 desiredDirection,
                                                           SpeedCategory speed, Player& interceptor,
                                                           const Result& scheduledKick,
                                                           bool simulatePlayerBeforeKickTime, bool isHighBall,
                                                           std::optional<float> trapMaxHorizontalOffsetPerSecond) {
  FootballMatchContext& match = humanoid.MatchContext();
  // The outgoing velocity holds just the wanted direction here. A limit from the caller replaces
  // that of the controller, even if it is zero.
  BallContactQuery query = {
      .footballPlayer = &base::Deref(dynamic_cast<FootballPlayer*>(&interceptor.FootballPlayer())),
      .ballOutgoingVelocity = desiredDirection,
      .speedBeforeContact = speed,
      .speedAfterContact = SpeedCategory::Run,
      .isHighBall = isHighBall,
      .contactType = BallContactType::Trap,
      .tolerablePositionalErrorPerSecond = trapMaxHorizontalOffsetPerSecond
                                               ? *trapMaxHorizontalOffsetPerSecond
                                               : interceptor.GetController().TrapMaxHorizontalOffsetPerSecond(),
      .timeOfContactRange = timeOfContactRange,
      .allowForceInterrupt = true,
      .scheduledKick = scheduledKick,
      .simulatePlayerBeforeKickTime = simulatePlayerBeforeKickTime,
  };
  FootballerAnimationCommandGenerator& generator = base::Deref(match.footballerCommandGenerator);
  const AnimationTime& now = match.CurrentTime();
  // A missing kick has to be sorted out before its completion time is read.
  if (simulatePlayerBeforeKickTime || !scheduledKick || scheduledKick->CompletionTime() <= now.time)
    return generator.ProcessBallContactQuery(now, query);

  // Whoever sets off before the kick has to know from where the ball will come: the passer may dribble until then.
  PhysicalBall waiting;
  waiting.SetPosition(scheduledKick->ReachedPosition());
  return generator.SolveContactWithoutBall(now, SimulatedFootballer::Of(*query.footballPlayer), waiting, query);
}

bool PassSolverAPI::WillBallPassThroughPlayer(const PassOption& option, Player& opponent) {
  FootballMatchContext& match = humanoid.MatchContext();
  auto* body = dynamic_cast<FootballPlayer*>(&opponent.FootballPlayer());
  if (!body || !body->AnimationController().CurrentCommand()) return false;
  const AnimationTime& now = match.CurrentTime();
  // The window starts at the kick, but the duration counts from now: now 4, kick 5 and reception 6
  // give a window of 5 to 6 and a duration of 2. No margin is taken off before the reception,
  // unlike for an intercept.
  return base::Deref(match.footballerCommandGenerator)
      .ProcessBallPassThroughOpponentQuery(now, {.footballPlayer = body,
                                                 .timeOfContactRange = {option.KickTime(), option.RecieveTime()},
                                                 .command = body->AnimationController().CurrentCommand(),
                                                 .duration = option.RecieveTime() - now.time,
                                                 .scheduledKick = option.kickQueryResult});
}

}  // namespace football
