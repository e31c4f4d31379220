// The queries of the FootballerAnimationCommandGenerator that end in a touch of the ball.

#include <chrono>

#include "base/Checked.h"
#include "core/QvLog.h"
#include "football/animation/AnimationLibrary.h"
#include "football/animation/DefenderSolvers.h"
#include "football/animation/DravelBallInterceptSolver.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/animation/InPlaceContactSolver.h"
#include "football/animation/OwnBallSolvers.h"
#include "football/animation/ReceiveSolvers.h"
#include "football/animation/RunningReceiveResult.h"
#include "football/animation/TrapSolvers.h"
#include "football/ball/BallController.h"
#include "football/diagnostics/DebugInfo.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

using Result = FootballerAnimationCommandGenerator::Result;
using Parameters = DravelFootballerStateMachineParameters;

float Heading(Vector3 way) { return GFUtil::ConvertDirectionToOrientation(way); }

// The facing that he is on his way to.
float CurrentTargetOrientation(const FootballPlayer& player, const AnimationTime& time) {
  // Both lookups may come back empty: he may have no command, or the command may have no
  // parameters for this time. His present orientation then stands in for the target, so the caller
  // gets a usable angle in each case.
  const auto& command = player.AnimationController().CurrentCommand();
  const Parameters* parameters = command ? command->GetParametersForTime(time.time) : nullptr;
  return parameters ? parameters->orientation : player.AnimationController().CurrentTransform().orientation;
}

// Unlike CurrentTargetOrientation, this has no fallback, so a caller needs a player with a current
// command that has parameters for this time. The result is a reference to what
// GetParametersForTime points to, so copy it before changing anything, as
// ProcessTrapSimulationQuery does.
const Parameters& CurrentParameters(const FootballPlayer& player, const AnimationTime& time) {
  return base::Deref(base::Deref(player.AnimationController().CurrentCommand()).GetParametersForTime(time.time));
}

// He can't take up a new command until then, and the touch would be taken for the one that he is asked for.
bool IsAboutToTouchABall(const FootballPlayer& player) { return player.TimeToKick() >= 0; }

// What all touches have in common. Whoever doesn't kick controls the ball.
Parameters ContactParameters(BallContactType type, BallContactType control, SpeedCategory speed, float orientation,
                             Vector3 outgoingVelocity) {
  // A kick keeps its own type and any other request is replaced by control. A Dribble asked of a
  // player without the ball, for whom control is Trap, thus becomes a Trap.
  Parameters contact = {.speed = speed, .orientation = orientation, .ballContactType = IsKick(type) ? type : control};
  // The kick fields stay at their defaults for a touch that isn't a kick, even if the query
  // carries an outgoing velocity.
  if (!IsKick(type)) return contact;
  constexpr float LoftedAngle = 10;  // degrees
  // The speed covers the horizontal part only. The vertical part y counts just for the loft: 10
  // across and 2 up is about 11.3 degrees and lofted, 10 across and 1.5 up is about 8.5 degrees
  // and not.
  contact.kickSpeed = Get2D(outgoingVelocity).Length();
  contact.kickDirection = Heading(outgoingVelocity);
  contact.kickLofted = Atan2(outgoingVelocity.y, contact.kickSpeed) * base::RadiansToDegrees > LoftedAngle;
  return contact;
}

// Where the ball travels to in half a second, or none for one that hardly moves.
std::optional<float> IncomingBallHeading(PhysicalBallSimulation& ball, const AnimationTime& time,
                                         const Result& scheduledKick) {
  // Counted in ticks, 60 to the second. The ball has to be loaded before this is called, because
  // the answer is read from its simulated path.
  constexpr int32_t LookAhead = 30;
  constexpr float SlowBall = 3;
  int32_t tick = LookAhead;
  // The look-ahead starts at the scheduled kick if that is still to come. With a kick 0.5 s away,
  // 30 ticks become 60; without the shift the heading would be that of the ball before it is
  // kicked.
  if (scheduledKick && scheduledKick->CompletionTime() > time.time)
    tick += int32_t(std::nearbyint((scheduledKick->CompletionTime() - time.time) / TickDuration));
  // A ball at exactly SlowBall counts as slow too. Its heading would say little about where it
  // comes from, so none is given.
  if (ball.CalculateBallHorizontalVelocity(tick) <= SlowBall) return std::nullopt;
  return ball.CalculateBallHorizontalAngle(tick);
}

// The first of two touches stops the ball, facing where it is to go.
template <class Query>
void AskForFirstTouch(Query& query, BallContactType touch) {
  // This rewrites the caller's query in place. ballOutgoingVelocity and isTwoTouchKick are left
  // alone, since AddKickToStopWithBall still needs the velocity and the callers test the flag
  // afterwards. A second call with the same query changes nothing, because its type is no longer a
  // kick.
  if (!query.isTwoTouchKick || !IsKick(query.contactType)) return;
  query.contactType = touch;
  query.speedAfterContact = SpeedCategory::Stop;
  query.orientationAfterContact = Heading(query.ballOutgoingVelocity);
}

// The command for a touch that is to meet the ball, or none where it doesn't come to one.
Result MeetBall(const ContactProblem& problem, ContactProblem::Command command) {
  // A null command passes straight through as no contact, so callers can hand over a solver's
  // answer without testing it first.
  auto contact = command ? problem.CalculateActualBallContactPosition(*command) : std::nullopt;
  if (!contact) return nullptr;
  // The offset has to be updated before the next line moves the command away. ReSolveBallContact
  // and ProcessBallBlockQuery read horizontalOffsetPerSecond from the finished result to reject
  // touches that need too much of it.
  problem.UpdateHorizontalOffset(*contact, *command);
  return problem.NewResult(std::move(command), *contact);
}

// Keeps what a solver was asked, for developers who watch it: the only clock that the engine reads.
class SolverRecorder {
 public:
  // The clock starts here, so build the recorder right before the solver runs. It keeps a
  // reference to the player and only a view of the solver's name, so both must outlive it; the
  // callers pass string literals.
  SolverRecorder(const FootballPlayer& player, std::string_view solver)
      : player(player), solver(solver), start(std::chrono::steady_clock::now()) {}

  void Record(const ContactProblem& problem, SpeedCategory speed, const Parameters& contact, float maxErrorPerSecond,
              const Range& timeOfContactRange, const ContactProblem::Command& command) const {
    DravelSolverCollector& collector = player.MatchContext().debugInfo->solvers;
    // Checked first, so that a match without collection doesn't pay for copying the arguments or
    // turning the command into text.
    if (!collector.shouldCollectSolvers) return;
    const std::chrono::duration<double, std::milli> runtime = std::chrono::steady_clock::now() - start;
    // Failed attempts are kept as well: a null command is recorded with an empty originalResult.
    collector.RegisterSolver({.solverRuntime = runtime.count(),
                              .tag = player.Name(),
                              .solverArgs = {.solver = std::string(solver),
                                             .time = problem.time,
                                             .currentTransform = problem.player.transform,
                                             .originalStateMachineContext = problem.player.context,
                                             .statsModel = problem.player.stats,
                                             .beforeContactRunSpeed = speed,
                                             .ballContactParamsWorld = contact,
                                             .maxErrorPerSecond = maxErrorPerSecond,
                                             .timeOfContactRange = timeOfContactRange,
                                             .originalResult = command ? command->ToString() : ""}});
  }

 private:
  const FootballPlayer& player;
  std::string_view solver;
  std::chrono::steady_clock::time_point start;
};

// The second of two touches: he kicks the ball that he has just stopped.
Result AddKickToStopWithBall(const ContactProblem& problem, bool hasBall, Vector3 velocity, float orientation,
                             Result firstTouch) {
  // The first touch is taken over, changed in place and handed back. If it failed there is nothing
  // to kick, and the whole two-touch plan fails with it.
  if (!firstTouch) return nullptr;
  DravelFootballerAnimationCommand& command = *firstTouch->command;
  command.playerBehaviourType = hasBall ? BehaviourType::DribbleAndKick : BehaviourType::TrapAndKick;
  // The kick's entry begins when the first touch completes, so completionTime must already be that
  // of the first touch. The type is a plain Kick, whatever kind of kick the query named before
  // AskForFirstTouch replaced it.
  command.AddEntry(command.completionTime, {.orientation = orientation,
                                            .kickSpeed = Get2D(velocity).Length(),
                                            .kickDirection = Heading(velocity),
                                            .ballContactType = BallContactType::Kick});
  const auto kick = problem.CalculateActualBallContactPosition(command, 2, true);
  // If the kick can't be reached, the first touch is dropped too, so a caller never gets half of a
  // two-touch plan.
  if (!kick) return nullptr;
  // Time and place of the first touch are saved here before the lines below overwrite them with
  // the kick's. With a trap at 12.4 and a kick at 13.1, initialContactTime becomes 12.4 and
  // completionTime 13.1. Swapping the two steps would lose the trap.
  firstTouch->initialContactPosition = command.reachedPosition;
  firstTouch->initialContactTime = command.completionTime;
  firstTouch->isPassAndMove = kick->isPassAndMove;
  firstTouch->orientationAtPosition = kick->orientationAtBallContact;
  command.completionTime = kick->ballContactTime;
  command.reachedPosition = kick->ballContactPosition;
  return firstTouch;
}

}  // namespace

// The ball in the problem comes from simulationBallPositions, a member that is shared between
// queries. A query that depends on the ball's simulated path therefore calls LoadBall before it
// solves, or it would see the path left by an earlier one.
ContactProblem FootballerAnimationCommandGenerator::ProblemOf(const AnimationTime& time,
                                                              const SimulatedFootballer& player) {
  return {stateMachine, time, player, simulationBallPositions, context.memory};
}

// Starts from the ball as it is in the match now. The other overload lets a caller supply a ball
// of its own, as the SolveContactWithoutBall for a later time does.
void FootballerAnimationCommandGenerator::LoadBall(const AnimationTime& time, const Result& scheduledKick) {
  LoadBall(context.ballController->PhysicalBall(), time, scheduledKick);
}

void FootballerAnimationCommandGenerator::LoadBall(const PhysicalBall& ball, const AnimationTime& time,
                                                   const Result& scheduledKick) {
  // The state is loaded first and the kick is scheduled on top of it, so that the kick changes the
  // path of this ball.
  simulationBallPositions.LoadBallState(ball);
  // Without a scheduled kick, or with one whose command has no kickDescriptor, the ball simply
  // rolls on from the loaded state.
  if (!scheduledKick || !scheduledKick->command->kickDescriptor) return;
  simulationBallPositions.ScheduleKickCommand(scheduledKick->CompletionTime(), *scheduledKick->command->kickDescriptor,
                                              time);
}

// --- Kicks, dribbles, interceptions ----------------------------------------------------------------------------------

Result FootballerAnimationCommandGenerator::ProcessBallContactQuery(const AnimationTime& time,
                                                                    BallContactQuery& query) {
  FootballPlayer& player = *query.footballPlayer;
  // Only a query that may force an interrupt gets past a kick in progress. This test comes before
  // AskForFirstTouch, so a refused query is left unchanged.
  if (player.IsKickInProgress() && !query.allowForceInterrupt) return nullptr;
  // Read once and used throughout: it decides the type of first touch, whether the scheduled kick
  // counts, which solver runs and how the second touch is labelled.
  const bool hasBall = player.HasBall();
  AskForFirstTouch(query, hasBall ? BallContactType::Dribble : BallContactType::Trap);
  // Someone who has the ball himself doesn't wait for another player's kick, so it is left out of
  // the simulated path.
  LoadBall(time, hasBall ? nullptr : query.scheduledKick);

  const BallContactType control = hasBall ? query.contactType : BallContactType::Trap;
  // True for a touch that isn't a kick, ends in Stop and keeps the type that was asked for.
  // Without the ball only a Trap can pass, since control is Trap there and a Dribble no longer
  // matches it.
  const bool keepsFacing =
      query.speedAfterContact == SpeedCategory::Stop && control == query.contactType && !IsKick(control);
  // An orientation given in the query wins, which includes the one that AskForFirstTouch has just
  // set. Otherwise he holds the facing he is turning to if keepsFacing, or else faces where the
  // ball is sent.
  const float orientation = query.orientationAfterContact.value_or(keepsFacing ? CurrentTargetOrientation(player, time)
                                                                               : Heading(query.ballOutgoingVelocity));
  const Parameters contact =
      ContactParameters(query.contactType, control, query.speedAfterContact, orientation, query.ballOutgoingVelocity);

  // Somebody else kicks first: until then this player goes on as he does.
  const auto& command = player.AnimationController().CurrentCommand();
  std::optional<CommandSimulationResult> atKick;
  // All of these must hold: the query asks for it, there is a kick by another that is still to
  // come, he has a command to go on with, and he doesn't have the ball. At time 20.0 with a kick
  // completing at 20.6, his command is played on for 0.6 s.
  if (query.simulatePlayerBeforeKickTime && query.scheduledKick && command && !hasBall &&
      time.time < query.scheduledKick->CompletionTime()) {
    const float untilKick = query.scheduledKick->CompletionTime() - time.time;
    atKick =
        ProcessCommandSimulationQuery(time, {.footballPlayer = &player, .command = command, .duration = untilKick});
  }
  // Transform and state machine context come from the end of that simulation if there was one,
  // otherwise from the player as he stands. His stats are the same in both cases.
  const ContactProblem problem = ProblemOf(
      time, atKick ? SimulatedFootballer{atKick->currentTransform, atKick->stateMachineContext, player.Stats()}
                   : SimulatedFootballer::Of(player));
  Result result = MeetBall(problem, hasBall ? SolveContactWithBall(problem, query, contact)
                                            : SolveContactWithoutBall(problem, query, contact));
  // Past this point the result is the stopping touch alone. AddKickToStopWithBall extends it and
  // also copes with a null one.
  if (!query.isTwoTouchKick) return result;
  return AddKickToStopWithBall(problem, hasBall, query.ballOutgoingVelocity, orientation, std::move(result));
}

Result FootballerAnimationCommandGenerator::SolveContactWithoutBall(const AnimationTime& later,
                                                                    const SimulatedFootballer& player,
                                                                    const PhysicalBall& ball,
                                                                    const BallContactQuery& query) {
  // For a caller that has worked out player and ball at a later moment. The query is const and
  // isTwoTouchKick isn't looked at, so this solves one touch only, and neither a kick in progress
  // nor the player's possession is checked.
  LoadBall(ball, later, query.scheduledKick);
  const Parameters contact = ContactParameters(
      query.contactType, BallContactType::Trap, query.speedAfterContact,
      query.orientationAfterContact.value_or(Heading(query.ballOutgoingVelocity)), query.ballOutgoingVelocity);
  const ContactProblem problem = ProblemOf(later, player);
  return MeetBall(problem, SolveContactWithoutBall(problem, query, contact));
}

FootballerAnimationCommandGenerator::Command FootballerAnimationCommandGenerator::SolveContactWithoutBall(
    const ContactProblem& problem, const BallContactQuery& query, const Parameters& contactWorld) {
  // A copy, since the ball's heading and the interrupt type are added below and the caller's
  // parameters are const.
  Parameters contact = contactWorld;
  contact.ballHorizontalDirectionAngle = IncomingBallHeading(problem.ball, problem.time, query.scheduledKick);
  if (query.allowForceInterrupt)
    contact.animationInterruptType = ForceAnimationInterruptType::InterruptExceptBallContact;
  Command command;
  // A player who is to stand still takes the ball where he is. The query's positional tolerance
  // and its contact time range aren't passed on here, so they don't limit this kind of touch, and
  // it leaves no solver record.
  if (query.speedBeforeContact == SpeedCategory::Stop) {
    command = SolveBallContactInPlace(problem, SpeedCategory::Jog, contact, query.isHighBall);
    OnSolverUsed("DravelBallContactInPlaceSolver", command != nullptr);
    return command;
  }
  // Built only after the in-place branch, so the recorded runtime covers just the solving of a
  // running contact.
  const SolverRecorder recorder(*query.footballPlayer, "BallInterceptSolver");
  if (query.isHighBall) {
    command = SolveHighBallContact(problem, positioningSolver, query.speedBeforeContact, contact,
                                   query.tolerablePositionalErrorPerSecond, query.timeOfContactRange);
  } else {
    // The target is the ball's simulated path, not a fixed point as in ProcessReceiveAtPoint. A
    // solution must fall within timeOfContactRange.
    const DravelBallInterceptSolver solver = {
        .problem = problem, .target = ContactTarget(problem.ball), .timeOfContactRange = query.timeOfContactRange};
    command = DravelSolverUtility::GenerateCommandFromParameter(
        problem,
        solver.SolveBallContact(query.speedBeforeContact, contact, problem.ball[0],
                                query.tolerablePositionalErrorPerSecond),
        contact, BehaviourType::Intercept);
  }
  // Recorded before the outcome is known to the caller: MeetBall may still reject this command if
  // it doesn't come to a touch.
  recorder.Record(problem, query.speedBeforeContact, contact, query.tolerablePositionalErrorPerSecond,
                  query.timeOfContactRange, command);
  OnSolverUsed("DravelBallInterceptSolver", command != nullptr);
  return command;
}

FootballerAnimationCommandGenerator::Command FootballerAnimationCommandGenerator::SolveContactWithBall(
    const ContactProblem& problem, const BallContactQuery& query, Parameters contact) {
  contact.trickType = query.trickType;
  // The speed with which the current animation node ends, which is what the run-up has to continue
  // from.
  const SpeedCategory outSpeed = problem.player.context.CurrentNode()->Metadata().outSpeed;
  // The run-up until the kick starts. From a standstill he stays at Stop; otherwise he takes the
  // faster of his current speed and the one wanted afterwards, so leaving at Jog with Stop asked
  // for keeps him at Jog until the touch. The std::max relies on SpeedCategory being ordered from
  // slow to fast.
  const Parameters before = {
      .speed = outSpeed == SpeedCategory::Stop ? outSpeed : std::max(outSpeed, query.speedAfterContact),
      .orientation = CurrentTargetOrientation(*query.footballPlayer, problem.time),
      .ballContactType = BallContactType::DribbleNoContact,
      .animationInterruptType =
          query.allowForceInterrupt ? ForceAnimationInterruptType::InterruptAll : ForceAnimationInterruptType::None};
  const auto solution = SolveOwnBallContact(problem, before, contact, query.tolerablePositionalErrorPerSecond);
  OnSolverUsed("DravelBallContact1DSolver", solution.has_value());
  // There is no kickStartTime without a solution, and so no point at which to switch from run-up
  // to contact.
  if (!solution) return nullptr;
  const bool isDribble = query.contactType == BallContactType::Dribble;
  auto command = problem.NewCommand(isDribble ? BehaviourType::Dribble : BehaviourType::Kick1D);
  // Two entries share the command: the run-up from now and the contact from kickStartTime. With
  // now at 30.0 and a start at 30.4, he runs for 0.4 s before the contact's parameters apply. The
  // touch itself is located afterwards by MeetBall.
  command->AddEntry(problem.time.time, before);
  command->AddEntry(solution->kickStartTime, contact);
  return command;
}

Result FootballerAnimationCommandGenerator::ReSolveBallContact(const AnimationTime& time,
                                                               ResolveBallContactQuery& query) {
  FootballPlayer& player = *query.footballPlayer;
  AskForFirstTouch(query, player.HasBall() ? BallContactType::Dribble : BallContactType::Trap);
  // The scheduled kick is simulated here whether or not he has the ball, unlike in
  // ProcessBallContactQuery.
  LoadBall(time, query.scheduledKick);
  const ContactProblem problem = ProblemOf(time, SimulatedFootballer::Of(player));
  Parameters contact = ContactParameters(query.contactType, BallContactType::Trap, query.speedAfterContact,
                                         query.orientationAfterContact, query.ballOutgoingVelocity);
  contact.ballHorizontalDirectionAngle = IncomingBallHeading(problem.ball, time, query.scheduledKick);
  // A Stop before the contact means a touch in place. Otherwise he runs at the query's speed
  // towards the facing that his current command already aims for, so that solving again doesn't
  // turn him elsewhere.
  const bool runs = query.speedBeforeContact != SpeedCategory::Stop;
  Command command =
      runs ? ReSolveRunningContact(
                 problem, {.speed = query.speedBeforeContact, .orientation = CurrentTargetOrientation(player, time)},
                 contact, query.isHighBall)
           : SolveBallContactInPlace(problem, SpeedCategory::Jog, contact, query.isHighBall);
  Result result = MeetBall(problem, std::move(command));
  // Reported before the limit below is applied, so a touch that is refused for its offset still
  // counts as solved.
  OnSolverUsed("DravelBallContactResolver", result != nullptr);
  // The tolerance is tested on the finished offset instead of being passed to the solver. With a
  // limit of 0.5, an offset of 0.6 per second gives no result. It applies to the first touch only,
  // as the kick is added later.
  if (!result || result->command->horizontalOffsetPerSecond.Length() > query.maxTolerableHorizontalError)
    return nullptr;
  if (!query.isTwoTouchKick) return result;
  return AddKickToStopWithBall(problem, player.HasBall(), query.ballOutgoingVelocity, query.orientationAfterContact,
                               std::move(result));
}

// --- At a point ------------------------------------------------------------------------------------------------------

namespace {

Parameters ReceiveParameters(const FootballPlayer& player, const AnimationTime& time, BallContactType type,
                             SpeedCategory speedAfter, float dribbleOrientation, Vector3 velocity, Vector3 position,
                             Vector3 ballSource) {
  // A kick is made with the facing that he is already on his way to; dribbleOrientation only
  // counts for a touch that keeps the ball.
  const float orientation = IsKick(type) ? CurrentTargetOrientation(player, time) : dribbleOrientation;
  Parameters contact = ContactParameters(type, BallContactType::Trap, speedAfter, orientation, velocity);
  // Overrides what ContactParameters derived from the velocity, so even a steep outgoing ball
  // isn't marked as lofted here.
  contact.kickLofted = false;
  contact.ballContactHeight = position.y;
  // The ball's direction is that of the straight line from its source to the point, because the
  // receive queries don't look at a simulated path. The height likewise comes from the point.
  contact.ballHorizontalDirectionAngle = GFUtil::ConvertDirectionToOrientation(ballSource, position);
  return contact;
}

// The touch is made exactly there, at whatever time.
Result MeetPoint(const ContactProblem& problem, ContactProblem::Command command, Vector3 position) {
  const auto contact = command ? problem.CalculateActualBallContactPosition(*command) : std::nullopt;
  if (!contact) return nullptr;
  // The whole time from now to the touch is available for shifting him, which keeps the shift
  // slow.
  const float duration = contact->ballContactTime - problem.time.time;
  command->horizontalOffsetStartTime = problem.time.time;
  command->horizontalOffsetEndTime = command->completionTime = contact->ballContactTime;
  // What separates the touch of the animation from the wanted point is spread evenly over that
  // time: 0.3 m over 0.6 s makes 0.5 m/s. Only the horizontal part is corrected, and no upper
  // limit is applied here.
  command->horizontalOffsetPerSecond =
      DravelSolverUtility::OffsetPerSecond(Get2D(position - contact->ballContactPosition), duration);
  command->reachedPosition = position;
  return problem.NewResult(std::move(command), *contact);
}

}  // namespace

Result FootballerAnimationCommandGenerator::ProcessReceiveAtPointQuery(const AnimationTime& time,
                                                                       ReceiveAtPointQuery& query) {
  return ProcessReceiveAtPoint(time, query, false);
}

Result FootballerAnimationCommandGenerator::ProcessReceiveAtPointInPlaceQuery(const AnimationTime& time,
                                                                              ReceiveAtPointQuery& query) {
  return ProcessReceiveAtPoint(time, query, true);
}

Result FootballerAnimationCommandGenerator::ProcessReceiveAtPoint(const AnimationTime& time, ReceiveAtPointQuery& query,
                                                                  bool stops) {
  FootballPlayer& player = *query.footballPlayer;
  // The same change as in AskForFirstTouch, but this query keeps its facing in dribbleOrientation,
  // and the first touch is a Trap even if he has the ball. It must precede ReceiveParameters,
  // which picks the facing by contact type.
  if (query.isTwoTouchKick && IsKick(query.contactType)) {
    query.contactType = BallContactType::Trap;
    query.speedAfterContact = SpeedCategory::Stop;
    query.dribbleOrientation = Heading(query.ballOutgoingVelocity);
  }
  // No ball is loaded: place and direction of the touch come from the query alone.
  const ContactProblem problem = ProblemOf(time, SimulatedFootballer::Of(player));
  const Parameters contact =
      ReceiveParameters(player, time, query.contactType, query.speedAfterContact, query.dribbleOrientation,
                        query.ballOutgoingVelocity, query.position, query.ballSourcePosition);
  Command command;
  const SolverRecorder recorder(player, "ReceiveAtPointSolver");
  if (stops) {
    // maxErrorPerSecond isn't passed to this solver, and only the running branch below writes a
    // record.
    command = SolveReceiveInPlace(problem, positioningSolver, query.position, query.ballSourcePosition,
                                  query.speedBeforeContact, contact);
  } else {
    const DravelBallInterceptSolver solver = {.problem = problem, .target = ContactTarget(query.position)};
    auto touch =
        solver.SolveBallContact(query.speedBeforeContact, contact, query.ballSourcePosition, query.maxErrorPerSecond);
    command = DravelSolverUtility::GenerateCommandFromParameter(problem, touch, contact,
                                                                BehaviourType::ReceiveAtPointRunning);
    recorder.Record(problem, query.speedBeforeContact, contact, query.maxErrorPerSecond, AnyTime, command);
  }
  OnSolverUsed(stops ? "DravelReceiveAtPointInPlaceSolver" : "DravelReceiveAtPointSolver", command != nullptr);
  // The command's end is moved to the requested position, whichever solver produced it.
  Result result = MeetPoint(problem, std::move(command), query.position);
  if (!query.isTwoTouchKick) return result;
  return AddKickToStopWithBall(problem, player.HasBall(), query.ballOutgoingVelocity, query.dribbleOrientation,
                               std::move(result));
}

std::shared_ptr<RunningReceiveResult> FootballerAnimationCommandGenerator::ProcessRunningReceiveQuery(
    const AnimationTime& time, const RunningReceiveQuery& query) {
  // Only a negative TimeToKick lets the query through; a touch due right now, at 0, still refuses
  // it. The query is const and has no two-touch handling here.
  if (IsAboutToTouchABall(*query.footballPlayer)) return nullptr;
  const Parameters contact =
      ReceiveParameters(*query.footballPlayer, time, query.contactType, query.speedAfterContact,
                        query.dribbleOrientation, query.ballOutgoingVelocity, query.position, query.ballSourcePosition);
  auto result = RunningReceiveResult::SimulateRunningReceive(
      ProblemOf(time, SimulatedFootballer::Of(*query.footballPlayer)), query, contact);
  OnSolverUsed("DravelRunningReceiveSolver", result != nullptr);
  return result;
}

// --- Traps -----------------------------------------------------------------------------------------------------------

Result FootballerAnimationCommandGenerator::ProcessTrapSimulationQuery(const AnimationTime& time,
                                                                       TrapSimulationQuery& query) {
  FootballPlayer& player = *query.footballPlayer;
  // Checked before AskForFirstTouch, so a refused query keeps its original contact type.
  if (IsAboutToTouchABall(player)) return nullptr;
  AskForFirstTouch(query, player.HasBall() ? BallContactType::Dribble : BallContactType::Trap);
  Parameters contact = ContactParameters(query.contactType, BallContactType::Trap, query.speedAfterContact,
                                         query.orientationAfterContact, query.ballOutgoingVelocity);
  contact.kickLofted = false;
  // Height comes from the query and loft is switched off, so neither depends on the velocity that
  // the ball is to leave with.
  contact.ballContactHeight = query.ballContactHeight;
  std::optional<Parameters> stop;
  if (query.shouldStop)
    stop =
        Parameters{.orientation = GFUtil::ConvertDirectionToOrientation(player.Position(), query.ballSourcePosition)};
  // Copied, because the next step may replace it. He needs a current command with parameters for
  // this time.
  Parameters current = CurrentParameters(player, time);
  // The ball that he has just touched is gone: until the next one comes he only goes on running.
  if (IsBallContact(current.ballContactType)) current = {.speed = current.speed, .orientation = current.orientation};
  const ContactProblem problem = ProblemOf(time, SimulatedFootballer::Of(player));
  // If he is to stop and already stands, he takes the stop parameters from the beginning and so
  // turns to the ball's source at once. Otherwise he starts with what he is doing now.
  Command command = SimulateTrap(problem, query.stopAfterTime, stop && current.IsStop() ? *stop : current, stop,
                                 contact, context.ballController->GetPosition());
  OnSolverUsed("DravelTrapSimulator", command != nullptr);
  if (!command) return nullptr;
  const auto touch = problem.CalculateActualBallContactPosition(*command);
  // The simulated command was expected to end in a touch, so its absence is logged with the state
  // and parameters, while the other queries just return null.
  if (!touch) {
    core::QvLog::Error("TrapSimulationQuery failed to enter kick animation from " + problem.player.context.ToString() +
                       " with " + contact.ToString());
    return nullptr;
  }
  // The offset window spans from now to the touch, but no offset rate is set here: the position
  // reached is the one where the animation itself meets the ball.
  command->horizontalOffsetStartTime = time.time;
  command->horizontalOffsetEndTime = command->completionTime = touch->ballContactTime;
  command->reachedPosition = touch->ballContactPosition;
  Result result = problem.NewResult(std::move(command), *touch);
  if (!query.isTwoTouchKick) return result;
  return AddKickToStopWithBall(problem, player.HasBall(), query.ballOutgoingVelocity, query.orientationAfterContact,
                               std::move(result));
}

Result FootballerAnimationCommandGenerator::ProcessTrapAttemptQuery(const AnimationTime& time,
                                                                    const TrapAttemptQuery& query, float targetTime) {
  constexpr std::string_view ReachingClip = "block_s30_bd000_h00_far";
  const FootballPlayer& player = *query.footballPlayer;
  // Rounds to whole ticks and caps them at 900, or 15 s; 0.5 s gives 30. The cap is applied while
  // the value is still a float, so a huge maximum can't overflow the integer.
  const auto ticks = int32_t(std::nearbyint(std::min(query.maxTimeForTrapAttempt / TickDuration, 900.0f)));
  // Half a tick or less rounds to zero, which leaves no time to try anything.
  if (ticks < 1) return nullptr;
  const FootballerAnimationNode& clip = base::Deref(context.animationLibrary->FindFootballerNode(ReachingClip, true));
  // Fixes the clip instead of letting the state machine choose one. The node is held by address,
  // so the animation library must outlive the command. BallRadius is the height of the centre of a
  // ball lying on the ground.
  Parameters contact = {.speed = query.speedAfterAttempt,
                        .orientation = CurrentTargetOrientation(player, time),
                        .ballContactType = BallContactType::Trap,
                        .ballContactHeight = BallRadius,
                        .animationNode = &clip};
  // Begun behind its touch, the clip would reach for nothing.
  if (targetTime < clip.ContactInfo().timeToContact) contact.animationNodeTargetTime = targetTime;
  LoadBall(time, nullptr);
  const ContactProblem problem = ProblemOf(time, SimulatedFootballer::Of(player));
  Command command = SolveTrapAttempt(problem, positioningSolver, query.speedBeforeAttempt, ticks, contact);
  OnSolverUsed("DravelTrapAttemptSolver", command != nullptr);
  // Done by hand and not through MeetBall, so UpdateHorizontalOffset isn't called. Time and place
  // of the touch are taken as the clip yields them.
  const auto touch = command ? problem.CalculateActualBallContactPosition(*command) : std::nullopt;
  if (!touch) return nullptr;
  command->reachedPosition = touch->ballContactPosition;
  command->completionTime = touch->ballContactTime;
  return problem.NewResult(std::move(command), *touch);
}

// --- Against others --------------------------------------------------------------------------------------------------

Result FootballerAnimationCommandGenerator::ProcessTackleQuery(const AnimationTime& time, const TackleQuery& query) {
  LoadBall(time, nullptr);
  // The problem is set up around the attacker, the one who makes the tackle.
  const ContactProblem problem = ProblemOf(time, SimulatedFootballer::Of(*query.attacker));
  Command command = SolveTackle(problem, query);
  OnSolverUsed("DravelTackleSolver", command != nullptr);
  Result result = MeetBall(problem, std::move(command));
  // A maxTimeToEnterTackle of zero or less means no limit. Otherwise it is a point in time like
  // CompletionTime, not a duration: with a limit of 50.8, a tackle completing at 51.0 is refused.
  const bool isTooLate =
      result && query.maxTimeToEnterTackle > 0 && result->CompletionTime() > query.maxTimeToEnterTackle;
  return isTooLate ? nullptr : result;
}

Result FootballerAnimationCommandGenerator::ProcessBallBlockQuery(const AnimationTime& time, FootballPlayer& player) {
  constexpr float MaxDrift = 1;  // m/s
  LoadBall(time, nullptr);
  const ContactProblem problem = ProblemOf(time, SimulatedFootballer::Of(player));
  // CurrentParameters requires that he has a running command, so this query isn't for a player
  // without one.
  Result result = MeetBall(problem, SolveBallBlock(problem, CurrentParameters(player, time)));
  // The touch must need little shifting: exactly MaxDrift is still accepted, anything faster gives
  // no block.
  return result && result->command->horizontalOffsetPerSecond.Length() <= MaxDrift ? result : nullptr;
}

bool FootballerAnimationCommandGenerator::ProcessBallPassThroughOpponentQuery(const AnimationTime& time,
                                                                              const BallThroughPlayerQuery& query) {
  // The scheduled kick is put on the path first, since the question is whether the ball comes
  // within his reach after it.
  LoadBall(time, query.scheduledKick);
  OnSolverUsed("DravelBallThroughPlayerSolver", true);
  // Of timeOfContactRange only the lower end is used, together with the duration. The query's
  // command is dereferenced, so it must be set.
  return IsBallInReach(ProblemOf(time, SimulatedFootballer::Of(*query.footballPlayer)), *query.command,
                       query.timeOfContactRange.minValue, query.duration);
}

FootballerAnimationCommandGenerator::Command FootballerAnimationCommandGenerator::CreateStaggerCommand(
    const AnimationTime& time, FootballPlayer& player, float staggerDirectionLocal,
    PlayerSpecialActionType actionType) {
  const float facing = CurrentTargetOrientation(player, time);
  auto command = context.memory.New<DravelFootballerAnimationCommand>();
  command->playerBehaviourType = BehaviourType::Stagger;
  // Marks a touch that he was about to make as aborted, since the stagger interrupts everything.
  command->isBallContactAborted = true;
  // Starting at 0 puts this entry in force at once, whatever the current time is.
  command->AddEntry(0, {.orientation = facing,
                        .staggerDirection = staggerDirectionLocal,
                        .specialActionType = actionType,
                        .animationInterruptType = ForceAnimationInterruptType::InterruptAll});
  // Ends the stagger: from here on direction, action and interrupt type are back at their defaults
  // and only the facing remains. Called at 40.0, it takes over at 40.3. Without this entry the
  // forced interrupt would stay in effect.
  command->AddEntry(time.time + 0.3f, {.orientation = facing});
  return command;
}

FootballerAnimationCommandGenerator::Command FootballerAnimationCommandGenerator::CreteTackleReactCommand(
    const AnimationTime& time, FootballPlayer& player, bool isSlidingTackle, float staggerDirection) {
  const auto action = isSlidingTackle ? PlayerSpecialActionType::FallLowBody : PlayerSpecialActionType::StaggerLowBody;
  // Reuses the stagger's two entries and their timing; the behaviour type and the facing are then
  // replaced below.
  Command command = CreateStaggerCommand(time, player, staggerDirection, action);
  command->playerBehaviourType = BehaviourType::TackleReaction;
  // CreateStaggerCommand uses the facing that he is turning to. Here each entry gets the one he
  // has now, so that he doesn't go on turning while he reacts to the tackle.
  for (FootballerAnimationCommandEntry& entry : command->entries) entry.parameters.orientation = player.Orientation();
  return command;
}

// --- The next touch of a dribble -------------------------------------------------------------------------------------

DribbleKickResult FootballerAnimationCommandGenerator::GetDribbleKickDescriptor(const AnimationTime& time,
                                                                                FootballPlayer& player,
                                                                                float timeToNextContact) {
  OnSolverUsed("DravelDribbleKickDescriptorSolver/GetDribbleKickDescriptor", true);
  // A reference into his current command, which therefore has to exist and stay in place until the
  // solver has been called.
  const Parameters& current = CurrentParameters(player, time);
  const ContactProblem problem = ProblemOf(time, SimulatedFootballer::Of(player));
  // The ball is handed over directly, so LoadBall isn't needed. The solver takes a point in time,
  // not a delay: at 60.0 with 0.5 to the next contact it gets 60.5.
  DribbleTouch next = SolveNextDribble(problem, context.ballController->PhysicalBall(), current.speed,
                                       current.orientation, time.time + timeToNextContact);
  auto result = context.memory.New<FootballerAnimationQueryResult>();
  // Set without testing the solver's answer. Command and kick are moved out of next, so it mustn't
  // be read after this.
  result->isPossible = true;
  result->command = std::move(next.command);
  return {.result = std::move(result), .kickDescriptor = std::move(next.kick)};
}

}  // namespace football
