#include "football/ai/AISystem.h"
#include "football/ai/Line.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/TeamOffsideService.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/behaviours/AttackingRunBaseMovementBehavior.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/decisions/PassSolverAPI.h"
#include "football/diagnostics/PassDiagnosticsReporter.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"

// Which of the ideas is played. The best one comes first, and the first that survives all doubts is taken.
namespace football {
namespace {

constexpr float BoundsMargin = 1;        // metres
constexpr float TackleDistance = 0.5f;   // from the place of the kick
constexpr float NearOpponentWindow = 2;  // seconds, within which the ball could hit an opponent
constexpr float NearTheLine = 3;         // metres to the offside line of a runner whose pass may be risky
constexpr float SameKickTime = 0.01f;

float AngleTo(Vector3 direction, Vector3 from, Vector3 to) { return GetAngle(direction, to - from); }

}  // namespace

// --- Before anything is solved ---------------------------------------------------------------------------------------

SkipPassReason PassBehaviour::ShouldSkipTheEvaluation(Vector3 passOrigin, Vector3 passTarget,
                                                      Vector3 targetPositionPlayer, bool isHighPass,
                                                      PlayerId targetPlayer, Vector3 passerDirection,
                                                      bool spiderSenseCheck) const {
  using enum SkipPassReason;
  const football::ProxyAiSettings& settings = ProxyAiSettings();
  const PitchDescription& pitch = MatchContext().pitchDescription;
  if (RiggingContext().ShouldSkipPassEvaluation(passTarget, Team().OpponentGoalPosition(), targetPlayer))
    return PassIsRigged;
  if (pitch.IsOutOfBounds(passOrigin, BoundsMargin)) return KickPositionInOut;

  const float distance = Distance(passTarget, passOrigin);
  const float along = std::abs(passOrigin.x - passTarget.x);
  if (distance > (isHighPass ? settings.maxDistanceForHighPass : settings.maxDistanceForPass) ||
      along > (isHighPass ? settings.maxDistanceForHighPassX : settings.maxDistanceForPassX))
    return TooLong;
  const float shortest = std::min(distance, Distance(targetPositionPlayer, passOrigin));
  if (shortest < settings.minDistanceForPass && !RiggingContext().AllowShortPasses()) return TooShort;
  if (pitch.IsOutOfBounds(passTarget, BoundsMargin)) return OutOfBounds;

  const Vector3 position = player.Position();
  const auto side = float(Team().GetSide());
  const float angle = AngleTo(passerDirection, position, targetPositionPlayer);
  const float mateBehind = (targetPositionPlayer.x - position.x) * side;
  const float furthestBehind = std::max(mateBehind, (passTarget.x - position.x) * side);
  if (furthestBehind >= settings.maxBackPassDistance ||
      (furthestBehind >= settings.maxBackPassDistanceWhenAngleIsHigh && angle > settings.maxAngleForBackPass))
    return BackPass;

  if (isHighPass) {
    const auto incoming = MatchContext().passContext->ActivePass();
    if (!player.HasBall() && incoming && incoming->IsHighBall()) return OneTouchHighPassWhileReceivingHighPass;
    if (IsCross(player, passTarget)) return None;
    if (IsHighPass(Team().LastPassType())) return ConsecutiveHighPasses;
    if (distance < settings.minDistanceForHighPass) return CloseForHighPass;
    if (mateBehind > settings.maxHighBackPassDistance) return BackPass;
    if (!player.HasBall()) return NoOneTouchHighPasses;
  }
  if (distance > settings.minLongPassDistanceAngleConstraining &&
      AngleTo(passerDirection, passOrigin, targetPositionPlayer) > settings.maxLongPassAngle)
    return AngleTooBig;
  return spiderSenseCheck && angle > settings.passerSenseAngleCutoff ? AngleTooBig : None;
}

bool PassBehaviour::IsPassIdeaCatastrophic(const AIPassingIdea& idea) {
  if (idea.targetPlayer == RiggingContext().NextPassReceiverId()) return false;
  const PassEvaluation evaluation = EvaluatePassRating(
      {idea.targetPlayer, idea.passKickPosition, idea.targetPosition, idea.passKickTimeEstimation,
       idea.passKickTimeEstimation + idea.passDurationEstimation, IsHighPass(idea.passType), idea.isCross});
  const bool isCatastrophic = evaluation.odds <= 0;
  if (auto* reporter = passContext.PassDiagnosticsReporter())
    reporter->ReportEarlyOutPassEvaluation(idea, evaluation, isCatastrophic);
  return isCatastrophic;
}

// --- One after the other ---------------------------------------------------------------------------------------------

std::shared_ptr<PassOption> PassBehaviour::EvaluatePassingIdeas(Checks checks) {
  // While the receiver is prescribed, whoever could take the ball doesn't matter.
  if (RiggingContext().NextPassReceiverId().IsValid()) checks.interception = false;
  for (const AIPassingIdea& idea : passContext.passIdeaQueue.SortByRating()) {
    if (auto* reporter = passContext.PassDiagnosticsReporter()) reporter->ReportEvaluationId(idea);
    if (checks.interception && IsPassIdeaCatastrophic(idea)) continue;
    if (auto option = EvaluatePassingIdea(idea, checks)) return option;
  }
  return nullptr;
}

std::shared_ptr<PassOption> PassBehaviour::EvaluatePassingIdea(const AIPassingIdea& idea, const Checks& checks) {
  using enum SkipPassReason;
  auto* reporter = passContext.PassDiagnosticsReporter();
  const auto skip = [&](SkipPassReason reason) {
    if (reporter) reporter->ReportSkipAfterSolve(idea, reason);
    return nullptr;
  };
  const auto logAndSkip = [&](SkipPassReason reason) {
    passContext.passIdeaQueue.LogPassSkipped(idea.targetPlayer, reason);
    return skip(reason);
  };

  SkipPassReason reason = None;
  const auto option = SolvePass(idea, reason);
  const float now = MatchContext().CurrentTime().time;
  if (!option) {
    if (reporter) reporter->ReportSolveFailure(idea, reason);
    return nullptr;
  }
  if (reporter) reporter->ReportSolveSuccess(idea, option, now);
  const float expected = ProxyAiSettings().EstimatePassDuration(option->PassDistance(), IsHighPass(option->passType));
  if (option->ReceiveCanBeDelayed() && expected > option->PassDuration())
    option->DelayReceive(expected - option->PassDuration());
  if (reason = CheckSolvedPass(idea, *option); reason != None) return logAndSkip(reason);

  const auto rate = [&](const PassOption& rated) {
    PassEvaluation evaluation =
        EvaluatePassRating({idea.targetPlayer, rated.BallKickPosition(), rated.BallRecievePosition(), rated.KickTime(),
                            rated.RecieveTime(), IsHighPass(rated.passType), idea.isCross, rated.ReceiveBehaviour()});
    if (reporter) reporter->ReportPassEvaluation(idea, evaluation);
    return evaluation;
  };
  PassEvaluation evaluation = rate(*option);
  const bool mustSucceed = RiggingContext().NextPassMustSucceed() || checks.isForAssistant;
  if (mustSucceed && RiggingContext().RiggedPassSafetyWindow() > evaluation.worstBallSafetyWindow) {
    // The one who would take it is made to leave it, and the next try succeeds.
    AISystem().GetPlayer(evaluation.mostDangerousOpponent)->FreePassLine(evaluation.worstInterceptPoint);
    return nullptr;
  }
  if (!mustSucceed && evaluation.odds <= checks.minRating) return skip(BadPassRating);
  RiggingContext().ResetOnPlayerBuffs();

  const RefineKickAnimationResult refinement = PassSolver().RefineKickAnimation(
      option, idea.isTwoTouchKick, passContext.DesiredMovementAfterPass(), passContext.DesiredSpeedAfterPass());
  auto refined = refinement.passOption;
  if (!refined) return logAndSkip(refinement.skipReason);
  if (reporter) reporter->ReportPassRefineKickSolution(idea, refinement);
  if (checks.offside && IsMateOffside(idea, *refined)) return logAndSkip(Offside);

  const float refinedExpected =
      ProxyAiSettings().EstimatePassDuration(refined->PassDistance(), IsHighPass(refined->passType));
  if (std::abs(refinedExpected - refined->PassDuration()) / refinedExpected > ProxyAiSettings().maxPassSpeedDeviation)
    return skip(NonMatchingPassSpeed);
  if (std::abs(refined->KickTime() - option->KickTime()) > SameKickTime) {
    evaluation = rate(*refined);
    if (evaluation.odds <= checks.minRating && !mustSucceed) return skip(BadPassRating);
  }

  if (RiggingContext().NextPassMustBeIntercepted()) {
    auto intercepted = MakePassOptionIntercepted(evaluation, refined);
    return intercepted ? intercepted : skip(SkipBecauseOfRigging);
  }
  if (WillGoThroughPlayer(evaluation, *refined)) return skip(PassWillGoThroughPlayer);
  if (checks.interception && CanPassBeIntercepted(evaluation, *refined) &&
      !IsRunBehindTheLine(*AISystem().GetPlayer(idea.targetPlayer), *refined))
    return skip(Intercept);
  Team().SetLastPassType(refined->passType);
  if (reporter) reporter->ReportWillBeExecuted(idea);
  return refined;
}

// --- Doubts ----------------------------------------------------------------------------------------------------------

SkipPassReason PassBehaviour::CheckSolvedPass(const AIPassingIdea& idea, const PassOption& option) const {
  const float orientation = option.kickQueryResult->orientationAtPosition;
  const Vector3 direction = GFUtil::ConvertOrientationToDirection(orientation);
  if (auto* reporter = passContext.PassDiagnosticsReporter())
    reporter->SetPasserOrientationAtKickTime(idea, orientation, direction);
  const SkipPassReason reason = ShouldSkipTheEvaluation(
      option.BallKickPosition(), option.BallRecievePosition(), AISystem().GetPlayer(idea.targetPlayer)->Position(),
      IsHighPass(option.passType), idea.targetPlayer, direction, false);
  const bool turnsFirst = reason == SkipPassReason::AngleTooBig && option.kickQueryResult->command->IsTwoTouch();
  if (reason != SkipPassReason::None && !turnsFirst) return reason;
  if (RiggingContext().ShouldCheckForTackleDanger() && TooCloseToOpponentWhenPassing(option))
    return SkipPassReason::TackleDanger;
  return SkipPassReason::None;
}

bool PassBehaviour::IsMateOffside(const AIPassingIdea& idea, const PassOption& refined) const {
  const float untilKick = refined.KickTime() - MatchContext().CurrentTime().time;
  const float line = Team().OpponentTeam().TeamOffsideService().FetchOffsideLine(untilKick);
  const auto& mate =
      static_cast<const football::FootballPlayer&>(AISystem().GetPlayer(idea.targetPlayer)->FootballPlayer());
  const Vector3 then = mate.PredictPositionOrientation(untilKick, refined.receiveQueryResult->command).position;
  if (auto* reporter = passContext.PassDiagnosticsReporter()) reporter->ReportOffsideDataAfterSolve(idea, line, then);
  return then.x * float(Team().GetSide()) < line * float(Team().GetSide());
}

// Only where the game wants no tackle on the passer.
bool PassBehaviour::TooCloseToOpponentWhenPassing(const PassOption& option) const {
  if (RiggingContext().RigTackle() != RigTackle::AttemptNot) return false;
  const Player& opponent = Team().OpponentTeam().DesignatedTeamPossessionPlayer();
  const Vector3 then = opponent.FootballPlayer().PredictPosition(option.KickTime() - MatchContext().CurrentTime().time);
  const ai::Line toKick = {player.Position(), option.BallKickPosition()};
  return toKick.IntersectsWith({opponent.Position(), then}) ||
         Distance(option.BallKickPosition(), then) < TackleDistance;
}

bool PassBehaviour::WillGoThroughPlayer(const PassEvaluation& evaluation, const PassOption& option) const {
  for (const OpponentSafetyWindow& window : evaluation.opponentsSafetyWindows)
    if (window.ballSafetyWindow < NearOpponentWindow &&
        PassSolver().WillBallPassThroughPlayer(option, *AISystem().GetPlayer(window.opponent)))
      return true;
  return false;
}

bool PassBehaviour::CanPassBeIntercepted(const PassEvaluation& evaluation, const PassOption& option) const {
  Player* opponent = AISystem().GetPlayer(evaluation.mostDangerousOpponent);
  return opponent && PassSolver().GetInterceptQueryResult(option, *opponent, true, {}, true);
}

// It is worth the risk.
bool PassBehaviour::IsRunBehindTheLine(const Player& mate, const PassOption& option) const {
  const AttackingRunBaseMovementBehavior& run = mate.MainMovementBehaviour().AttackingRunMovement();
  const bool isThroughPass = option.passType != PassType::ShortPass && option.passType != PassType::HighPass;
  return isThroughPass && run.IsInProgress() && run.DistanceToOffsideLine(mate.Position()) <= NearTheLine;
}

std::shared_ptr<PassOption> PassBehaviour::MakePassOptionIntercepted(const PassEvaluation& evaluation,
                                                                     std::shared_ptr<PassOption> option) {
  Player* opponent = AISystem().GetPlayer(evaluation.mostDangerousOpponent);
  if (!opponent || evaluation.worstBallSafetyWindow < ProxyAiSettings().riggingBelievabilityThreshold) return nullptr;
  option->interceptQueryResult = PassSolver().GetInterceptQueryResult(*option, *opponent, false);
  if (!option->interceptQueryResult) return nullptr;
  // He waits for the kick, which would break him off otherwise.
  option->interceptQueryResult->command->ballContactDependency = option->kickQueryResult->command;
  option->interceptor = passContext.passIdeaQueue.GetLastLogData().interceptor = opponent->Id();
  return option;
}

}  // namespace football
