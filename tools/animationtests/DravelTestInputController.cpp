#include "tools/animationtests/DravelTestInputController.h"

#include "base/Rounding.h"
#include "core/QvLog.h"
#include "core/helpers/StringFormat.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/animation/RunningReceiveResult.h"
#include "football/ball/BallAuthority.h"
#include "football/ball/BallController.h"
#include "football/ball/PhysicalBallSolver.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"

namespace football {
namespace {

constexpr const char* LogTag = "DravelTestInputController";

constexpr float SettlingTime = 0.02f;             // after a command's completion, before another one is sought
constexpr float TolerableErrorPerSecond = 1;      // m/s of drift towards the ball
constexpr float SimulatedBallSpeed = 20;          // m/s, roughly
constexpr Range SimulatedBallDistance = {5, 35};  // from which it comes

std::shared_ptr<DravelFootballerAnimationCommand> MakeReusableCommand() {
  auto command = std::make_shared<DravelFootballerAnimationCommand>();
  command->SetStats(PlayerStatsModel());
  command->AddEntry(0, {});
  return command;
}

// A run with the ball up to its next touch.
bool IsDribble(const DravelFootballerAnimationCommand* command) {
  return command && command->entries.size() == 2 &&
         command->entries[1].parameters.ballContactType == BallContactType::Dribble;
}

bool EntriesAreClose(const DravelFootballerStateMachineParameters& a, const DravelFootballerStateMachineParameters& b) {
  return a.speed == b.speed && a.trickType == b.trickType &&
         std::abs(base::DeltaAngle(a.orientation, b.orientation)) < 5;
}

Vector3 SourceOfSimulatedBall(Vector3 target, Vector3 ball) {
  return Get2D(target + (ball - target).Normalized() * SimulatedBallDistance.maxValue);
}

KickDescriptor KickTo(Vector3 from, Vector3 to, float seconds, const BallController& ball, RandomGenerator& random) {
  constexpr float GroundPassAngle = 0.02f;
  if (DravelPlayerConsts::BallContactHeightRanges.front().IsInRangeInclusive(to.y))
    return PhysicalBallSolver::CalculateKickForGroundPass(from, to, GroundPassAngle, seconds, {},
                                                          ball.PhysicalBall().SimParams());
  const Vector3 spin = PhysicalBallSolver::RandomAngularVelocity(to - from, random);
  return PhysicalBallSolver::CalculateKickForHighBallWithTimeToContactUsingSimulation(from, to, seconds, spin);
}

}  // namespace

DravelTestInputController::DravelTestInputController(FootballMatchContext& matchContext,
                                                     football::FootballPlayer& footballPlayer, bool fullLogging)
    : matchContext(matchContext),
      fullLogging(fullLogging),
      footballPlayer(footballPlayer),
      locomotionCommand(MakeReusableCommand()),
      dribbleInPlaceCommand(MakeReusableCommand()) {
  matchContext.animationEngine->Register(*this, true);
  Body().dribbleKickListener = this;
}

FootballerAnimationCommandGenerator& DravelTestInputController::Generator() const {
  return base::Deref(matchContext.footballerCommandGenerator);
}

Vector3 DravelTestInputController::BallPosition() const { return matchContext.ballController->GetPosition(); }

Vector3 DravelTestInputController::TargetPoint() const {
  return {inputState.targetPosition.x, inputState.ballContactHeight, inputState.targetPosition.y};
}

// The engine knows running forwards, backwards and to both sides.
float DravelTestInputController::LocalDirection() const {
  if (inputState.speedCategory == SpeedCategory::Stop) return 0;
  const float direction = base::DeltaAngle(inputState.orientation, inputState.inputDirection);
  const float rounded = 90 * base::HalfToEven(direction / 90);
  return rounded == -180 ? 180 : rounded;
}

DravelTestInputController::PlayerWithBall DravelTestInputController::GetPlayerWithBall() const {
  const DravelFootballerAnimationController* holder = matchContext.ballAuthority->PlayerWithBall();
  if (!holder) return {};
  const auto& command = holder->CurrentCommand();
  return {holder->GetFootballPlayer(), command ? command->completionTime : -1};
}

// --- Each tick -------------------------------------------------------------------------------------------------------

void DravelTestInputController::InternalBeforeUpdate(const AnimationTime& time) {
  ApplyPrerecordedInput(time.time);
  CalculateAndSetCommand(time);
  Body().SetLookAtTarget(BallPosition());
}

void DravelTestInputController::ApplyPrerecordedInput(float time) {
  for (const PrerecordedInputState& recorded : prerecordedInputStates)
    if (recorded.time <= time) inputState = recorded.input;
}

void DravelTestInputController::CalculateAndSetCommand(const AnimationTime& time) {
  if (IsBusyWithSpecialAction(time.time)) return;
  if (!inputState.isKicking && !inputState.isOneTouchKicking && !inputState.isBallBlocking) kickPerformed = false;
  const PlayerWithBall holder = GetPlayerWithBall();
  if (!ShouldGoOn(time.time, holder)) Dispatch(time, holder);
}

// He has been told to stumble, say, and hasn't begun to.
bool DravelTestInputController::IsBusyWithSpecialAction(float time) const {
  const auto& command = Body().CurrentCommand();
  const auto* parameters = command ? command->GetParametersForTime(time) : nullptr;
  if (!parameters || parameters->specialActionType == PlayerSpecialActionType::None) return false;
  return Body().StateMachineContext().TransitionInProgress() ||
         Body().Playing().specialActionType == PlayerSpecialActionType::None;
}

bool DravelTestInputController::ShouldGoOn(float time, const PlayerWithBall& holder) const {
  const bool isRunning =
      currentCompletionTime >= 0 && time < currentCompletionTime + SettlingTime && !Body().IsBallContactAborted();
  const bool hasHolderChanged = !holder.player || holder.completionTime != tackledPlayerNextContactTimeAtSolveTime;
  const bool wasTackling = lastProcessedInputState.IsTackling();
  if (isRunning && inputState == lastProcessedInputState && !(hasHolderChanged && wasTackling)) return true;
  return Body().Playing().isKickInProgress && !wasTackling && !inputState.isForceInterrupting;
}

void DravelTestInputController::Dispatch(const AnimationTime& time, const PlayerWithBall& holder) {
  const bool kicks = inputState.isKicking || inputState.isOneTouchKicking || inputState.isBallBlocking;
  if (holder.player == &footballPlayer)
    return kicks && inputState.kickVelocity != Vector3() ? KickWithBall(time) : Dribble(time);
  if (!holder.player && inputState.isOneTouchKicking && !kickPerformed) return KickOneTouch(time);
  if (!holder.player && inputState.isReceiving) return Receive(time);
  if (holder.player && inputState.IsTackling()) return Tackle(time, holder);
  if (inputState.isBallBlocking && !kickPerformed) return Block(time);
  if (inputState.isGoingToPosition) return RunToTargetPosition(time);
  Move();
}

void DravelTestInputController::Accept(const FootballerAnimationQueryResult& solution) {
  lastProcessedInputState = inputState;
  currentCompletionTime = solution.CompletionTime();
  if (!fullLogging) return;
  const char* verdict = inputState.IsTackling() && !solution.isPossible ? ", and fails" : "";
  core::QvLog::Logger()->Info(
      core::Substitute("[{0:F3}] {1} is busy until {2:F3}{3}: {4}", matchContext.CurrentTime().time, Body().Name(),
                       currentCompletionTime, verdict, inputState),
      LogTag);
}

void DravelTestInputController::SetKick(const FootballerAnimationQueryResult& solution, Vector3 velocity,
                                        Vector3 spin) {
  auto kick = matchContext.memory.New<KickDescriptor>(velocity);
  kick->angularVelocity = spin;
  solution.command->kickDescriptor = std::move(kick);
}

// --- With the ball ---------------------------------------------------------------------------------------------------

void DravelTestInputController::KickWithBall(const AnimationTime& time) {
  kickPerformed = true;
  BallContactQuery query = {.footballPlayer = &footballPlayer,
                            .ballOutgoingVelocity = inputState.kickVelocity,
                            .speedAfterContact = inputState.speedCategory,
                            .orientationAfterContact = inputState.orientation,
                            .contactType = BallContactType::Kick,
                            .isTwoTouchKick = inputState.isTwoTouch,
                            .allowForceInterrupt = inputState.isForceInterrupting};
  const Result solution = Generator().ProcessBallContactQuery(time, query);
  if (!solution) return;
  Accept(*solution);
  SetKick(*solution, inputState.kickVelocity, inputState.kickSpin);
  Body().SetCommand(solution->command);
}

void DravelTestInputController::Dribble(const AnimationTime& time) {
  const FootballerAnimationNode& clip = base::Deref(Body().StateMachineContext().CurrentNode());
  if (clip.Metadata().outSpeed == SpeedCategory::Stop && inputState.speedCategory == SpeedCategory::Stop) {
    dribbleInPlaceCommand->entries[0].parameters = {.orientation = footballPlayer.Orientation(),
                                                    .ballContactType = BallContactType::DribbleNoContact};
    return Body().SetCommand(dribbleInPlaceCommand);
  }

  BallContactQuery query = {.footballPlayer = &footballPlayer,
                            .speedAfterContact = inputState.speedCategory,
                            .orientationAfterContact = inputState.inputDirection,
                            .contactType = BallContactType::Dribble,
                            .isTwoTouchKick = inputState.isTwoTouch,
                            .allowForceInterrupt = inputState.isForceInterrupting,
                            .trickType = inputState.trickType};
  const Result solution = Generator().ProcessBallContactQuery(time, query);
  if (!solution) return;
  Accept(*solution);

  // He doesn't begin anew for what he is doing already.
  const auto& current = Body().CurrentCommand();
  const bool isSame = IsDribble(solution->command.get()) && IsDribble(current.get()) &&
                      time.time < current->completionTime &&
                      EntriesAreClose(solution->command->entries[1].parameters, current->entries[1].parameters);
  if (!isSame) Body().SetCommand(solution->command);
}

std::shared_ptr<KickDescriptor> DravelTestInputController::GetDribbleKickDescriptor(const AnimationTime& time) {
  const FootballerAnimationMetadata& clip = base::Deref(Body().StateMachineContext().CurrentNode()).Metadata();
  const float interval = DravelPlayerConsts::GetDribbleTime(
      clip.inSpeed, footballPlayer.Orientation(), clip.outSpeed,
      base::Deref(base::Deref(Body().CurrentCommand()).LastEntry()).parameters.orientation);
  const DribbleKickResult touch = Generator().GetDribbleKickDescriptor(time, footballPlayer, interval);
  currentCompletionTime = touch.result->CompletionTime();
  Body().SetCommand(touch.result->command);
  return touch.kickDescriptor;
}

// --- Towards the ball ------------------------------------------------------------------------------------------------

ReceiveAtPointQuery DravelTestInputController::QueryAtPoint(BallContactType type, Vector3 ballSource) const {
  const bool isKick = type == BallContactType::Kick;
  return {.footballPlayer = &footballPlayer,
          .position = TargetPoint(),
          .speedBeforeContact = inputState.interceptionSpeed,
          .contactType = type,
          .isTwoTouchKick = isKick && inputState.isTwoTouch,
          .speedAfterContact = inputState.speedCategory,
          .dribbleOrientation = inputState.inputDirection,
          .ballOutgoingVelocity = isKick ? inputState.kickVelocity : Vector3(),
          .ballSourcePosition = ballSource};
}

TrapSimulationQuery DravelTestInputController::QueryOfSimulation(BallContactType type, Vector3 ballSource) const {
  const bool isKick = type == BallContactType::Kick;
  return {.footballPlayer = &footballPlayer,
          .ballSourcePosition = ballSource,
          .contactType = type,
          .isTwoTouchKick = isKick && inputState.isTwoTouch,
          .ballContactHeight = inputState.ballContactHeight,
          .shouldStop = inputState.shouldStopAtTargetPosition,
          .speedAfterContact = inputState.speedCategory,
          .orientationAfterContact = inputState.inputDirection,
          .ballOutgoingVelocity = isKick ? inputState.kickVelocity : Vector3()};
}

void DravelTestInputController::KickOneTouch(const AnimationTime& time) {
  if (inputState.kickVelocity == Vector3())
    core::QvLog::Error("One touch kick requested, but kick velocity is 0", LogTag);
  // Who is about to touch the ball does so. Who only runs somewhere, for good, may be called off.
  if (time.time <= currentCompletionTime && !lastProcessedInputState.isGoingToPosition) {
    kickPerformed = true;
    return;
  }
  const Result solution = SolveOneTouchKick(time);
  if (!solution) return;
  Accept(*solution);
  SetKick(*solution, inputState.kickVelocity, inputState.kickSpin);
  kickPerformed = true;
  Body().SetCommand(solution->command);
}

DravelTestInputController::Result DravelTestInputController::SolveOneTouchKick(const AnimationTime& time) {
  const Vector3 ball = BallPosition();
  if (inputState.isReceivingAtTargetPoint) {
    ReceiveAtPointQuery query = QueryAtPoint(BallContactType::Kick, ball);
    return WithSimulatedBall(time,
                             inputState.isInPlaceReceiving ? Generator().ProcessReceiveAtPointInPlaceQuery(time, query)
                                                           : Generator().ProcessReceiveAtPointQuery(time, query),
                             ball);
  }
  if (inputState.isSimulatedReceiving) {
    TrapSimulationQuery query = QueryOfSimulation(BallContactType::Kick, ball);
    return WithSimulatedBall(time, Generator().ProcessTrapSimulationQuery(time, query), ball);
  }
  BallContactQuery query = {.footballPlayer = &footballPlayer,
                            .ballOutgoingVelocity = inputState.kickVelocity,
                            .speedBeforeContact = inputState.interceptionSpeed,
                            .speedAfterContact = inputState.speedCategory,
                            .orientationAfterContact = inputState.orientation,
                            .isHighBall = inputState.isHighBall,
                            .contactType = BallContactType::Kick,
                            .isTwoTouchKick = inputState.isTwoTouch,
                            .tolerablePositionalErrorPerSecond = TolerableErrorPerSecond,
                            .allowForceInterrupt = true};
  return Generator().ProcessBallContactQuery(time, query);
}

void DravelTestInputController::Receive(const AnimationTime& time) {
  constexpr float TimeBetweenAttempts = 0.3f;
  if (time.time >= next2dSolverAttemptTime || Body().IsBallContactAborted()) {
    const Result solution =
        inputState.isSimulatedReceiving ? SolveSimulatedInterception(time) : SolveRegularInterception(time);
    if (solution) {
      Accept(*solution);
      return Body().SetCommand(solution->command);
    }
    next2dSolverAttemptTime = time.time + TimeBetweenAttempts;
  }
  SetLocomotion({.orientation = GFUtil::ConvertDirectionToOrientation(footballPlayer.Position(), BallPosition()),
                 .animationVariantSeed = inputState.attitudeVariantSeed,
                 .celebrationAttitude = inputState.celebrationAttitude});
}

DravelTestInputController::Result DravelTestInputController::SolveRegularInterception(const AnimationTime& time) {
  SpeedCategory speed = inputState.interceptionSpeed;
  if (inputState.isInPlaceReceiving && speed != SpeedCategory::Stop) {
    core::QvLog::Error("Speed category other than STOP was requested for inplace interception. Forced to STOP.",
                       LogTag);
    speed = SpeedCategory::Stop;
  }
  BallContactQuery query = {.footballPlayer = &footballPlayer,
                            .speedBeforeContact = speed,
                            .speedAfterContact = inputState.speedCategory,
                            .orientationAfterContact = inputState.inputDirection,
                            .isHighBall = inputState.isHighBall,
                            .contactType = BallContactType::Trap,
                            .tolerablePositionalErrorPerSecond = TolerableErrorPerSecond};
  return Generator().ProcessBallContactQuery(time, query);
}

DravelTestInputController::Result DravelTestInputController::SolveSimulatedInterception(const AnimationTime& time) {
  const Vector3 source = SourceOfSimulatedBall(TargetPoint(), BallPosition());
  if (inputState.isRunningReceive) return WithSimulatedBall(time, SolveRunningReceive(time, source), source);
  if (inputState.isReceivingAtTargetPoint) {
    ReceiveAtPointQuery query = QueryAtPoint(BallContactType::Trap, source);
    Result solution;
    if (!inputState.isInPlaceReceiving) solution = Generator().ProcessReceiveAtPointQuery(time, query);
    if (!solution) solution = Generator().ProcessReceiveAtPointInPlaceQuery(time, query);
    return WithSimulatedBall(time, std::move(solution), source);
  }
  TrapSimulationQuery query = QueryOfSimulation(BallContactType::Trap, source);
  return WithSimulatedBall(time, Generator().ProcessTrapSimulationQuery(time, query), source);
}

DravelTestInputController::Result DravelTestInputController::SolveRunningReceive(const AnimationTime& time,
                                                                                 Vector3 ballSource) {
  constexpr int32_t TicksOfSteadyRun = 60;
  const auto run = Generator().ProcessRunningReceiveQuery(time, {.footballPlayer = &footballPlayer,
                                                                 .position = TargetPoint(),
                                                                 .speedBeforeContact = inputState.interceptionSpeed,
                                                                 .contactType = BallContactType::Trap,
                                                                 .speedAfterContact = inputState.speedCategory,
                                                                 .dribbleOrientation = inputState.inputDirection,
                                                                 .ballSourcePosition = ballSource});
  return run ? run->GetReceiveResult(TicksOfSteadyRun, inputState.shouldStopAtTargetPosition) : nullptr;
}

DravelTestInputController::Result DravelTestInputController::WithSimulatedBall(const AnimationTime& time,
                                                                               Result solution, Vector3 ballSource) {
  if (!solution) return nullptr;
  const float seconds = solution->InitialContactTime() - time.time;
  const Vector3 touch = solution->InitialContactPosition();
  const float distance =
      std::clamp(seconds * SimulatedBallSpeed, SimulatedBallDistance.minValue, SimulatedBallDistance.maxValue);
  const Vector3 start = touch + Get2D(ballSource - touch).Normalized() * distance;

  BallController& ball = *matchContext.ballController;
  const KickDescriptor kick = KickTo(start, touch, seconds, ball, randomGenerator);
  ball.SetPosition(start);
  ball.Kick(kick);
  if (seconds <= 0) return solution;

  // No kick is exact: he drifts to where the ball really comes.
  PhysicalBall flying = ball.PhysicalBall().Clone();
  flying.Tick(seconds + time.deltaTime);
  solution->command->horizontalOffsetPerSecond += Get2D(flying.Position() - touch) / seconds;
  return solution;
}

// --- Without the ball ------------------------------------------------------------------------------------------------

void DravelTestInputController::Tackle(const AnimationTime& time, const PlayerWithBall& victim) {
  if (footballPlayer.IsTackleInProgress()) return;
  const Result solution =
      Generator().ProcessTackleQuery(time, {.attacker = &footballPlayer,
                                            .victim = victim.player,
                                            .isSlideTackle = inputState.isSlideTackling,
                                            .speedOfApproach = inputState.speedCategory,
                                            .maxErrorPerSecond = inputState.maxErrorPerSecondForTackle,
                                            .maxTimeToEnterTackle = victim.completionTime,
                                            .tackleOrientation = inputState.orientation});
  tackledPlayerNextContactTimeAtSolveTime = solution ? victim.completionTime : -1;
  if (!solution) return;
  Accept(*solution);
  Body().SetCommand(solution->command);
}

void DravelTestInputController::Block(const AnimationTime& time) {
  constexpr float BlockedBallSpeed = 5;
  const Result solution = Generator().ProcessBallBlockQuery(time, footballPlayer);
  if (!solution) return;
  Accept(*solution);
  const float direction = base::Deref(solution->command->LastEntry()).parameters.ballBlockDirection;
  SetKick(*solution, GFUtil::ConvertOrientationToDirection(direction) * BlockedBallSpeed, {});
  Body().SetCommand(solution->command);
  kickPerformed = true;
}

void DravelTestInputController::RunToTargetPosition(const AnimationTime& time) {
  const Result solution =
      Generator().ProcessLocomotionQuery(time,
                                         {.footballPlayer = &footballPlayer,
                                          .position = {inputState.targetPosition.x, 0, inputState.targetPosition.y},
                                          .shouldStop = inputState.shouldStopAtTargetPosition,
                                          .orientation = inputState.orientation,
                                          .speed = inputState.interceptionSpeed},
                                         WarpingType::Offset);
  currentCompletionTime = std::numeric_limits<float>::max();  // he stays there
  lastProcessedInputState = inputState;
  if (solution) Body().SetCommand(solution->command);
}

void DravelTestInputController::Move() {
  SetLocomotion({.speed = inputState.speedCategory,
                 .orientation = inputState.orientation,
                 .direction = LocalDirection(),
                 .lookAtDirection = inputState.lookAtDirection,
                 .defensivePosture = inputState.defensivePosture,
                 .animationVariantSeed = inputState.attitudeVariantSeed,
                 .celebrationAttitude = inputState.celebrationAttitude,
                 .distanceToBall = Distance(footballPlayer.Position(), BallPosition())});
}

void DravelTestInputController::SetLocomotion(const DravelFootballerStateMachineParameters& parameters) {
  const auto& current = Body().CurrentCommand();
  if (dontOverrideBallContactWithLocomotion && current && current->IsBallContactCommand()) return;
  locomotionCommand->Reset();
  locomotionCommand->entries[0].parameters = parameters;
  Body().SetCommand(locomotionCommand);
}

}  // namespace football
