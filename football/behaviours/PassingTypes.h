#pragma once

#include <memory>

#include "base/FixedList.h"
#include "football/match/ActionOptions.h"

// What the behaviours and solvers that find a pass hand to each other. Times are those of the match, in seconds.
namespace football {

// Why a pass is not played.
enum class SkipPassReason : int32_t {
  None = 0,
  TooLong = 1,
  TooShort = 2,
  OutOfBounds = 3,
  CloseForHighPass = 6,
  Offside = 8,
  TackleDanger = 9,
  BallSpeedAtReceiveNotAcceptable = 10,
  FailedToRefineKick = 11,
  AngleTooBig = 12,
  BackPass = 13,
  PassIsRigged = 14,
  KickPositionInOut = 15,
  NoOneTouchHighPasses = 16,
  ConsecutiveHighPasses = 17,
  PassWillGoThroughPlayer = 18,
  SkipBecauseOfRigging = 19,
  Intercept = 20,
  BadPassRating = 21,
  NonMatchingPassSpeed = 22,
  SpiderSense = 23,
  FailedToResolveOneTouch = 24,
  TooBigAngleForOneTouch = 25,
  FailedToSolveKick = 26,
  KickNotResponsiveEnough = 27,
  NotSolvedWithTrapSimulator = 28,
  NoKickResult = 29,
  NoRunReceiveResult = 30,
  NoReceiveResult = 31,
  OneTouchHighPassWhileReceivingHighPass = 32,
};

// What a kick that was solved gets wrong about the one that was wanted; several add up.
enum class KickCommandMatchIssue : int32_t {
  None = 0,
  SpeedOutOfRange = 1,
  DirectionOutOfRange = 2,
  NotAValidKickCommand = 4,
};

// Somebody to pass to, before anybody has worked out whether that can be done.
struct AIPassingIdea {
  int32_t id = 0;  // from 1 on in each evaluation
  PlayerId targetPlayer;
  float tacticalRating = 0;
  float tacticalRatingAdditionalBias = 0;  // counts only for the order of ideas
  Vector3 targetPosition;                  // with the height at which the ball is met
  Vector3 passKickPosition;
  float passDurationEstimation = 0;
  float passKickTimeEstimation = 0;
  PassType passType = PassType::ShortPass;
  bool isTwoTouchKick = false;
  bool isCross = false;
  float passInDirectionAngle = 0;  // both of passes into a run
  float passInDirectionOffset = 0;
  SpeedCategory desiredReceiveSpeed = SpeedCategory::Stop;
  BallContactKickType kickType = BallContactKickType::Kick;

  float PassDistanceEstimate() const { return Distance(passKickPosition, targetPosition); }
};

// How much earlier the ball is where an opponent could meet it, in seconds.
struct OpponentSafetyWindow {
  PlayerId opponent;
  float ballSafetyWindow = 0;

  friend auto operator<=>(const OpponentSafetyWindow& a, const OpponentSafetyWindow& b) {
    return a.ballSafetyWindow <=> b.ballSafetyWindow;
  }
};

struct PassEvaluation {
  float odds = 0;  // 1 for a safe pass, and below 0 for a hopeless one
  PlayerId mostDangerousOpponent;
  float worstBallSafetyWindow = 0;
  Vector3 worstInterceptPoint;
  base::FixedList<OpponentSafetyWindow, PlayersInTeam> opponentsSafetyWindows;  // the most dangerous first
};

// A kick that was solved again until it is what was wanted.
struct RefineKickAnimationResult {
  std::shared_ptr<PassOption> passOption;  // or none
  int32_t convergenceIterations = 0;
  KickCommandMatchIssue refineKickTrigger = KickCommandMatchIssue::None;
  SkipPassReason skipReason = SkipPassReason::None;
};

constexpr auto EnumNames(SkipPassReason) {
  using enum SkipPassReason;
  return std::to_array<base::EnumName<SkipPassReason>>(
      {{None, "None"},
       {TooLong, "TooLong"},
       {TooShort, "TooShort"},
       {OutOfBounds, "OutOfBounds"},
       {CloseForHighPass, "CloseForHighPass"},
       {Offside, "Offside"},
       {TackleDanger, "TackleDanger"},
       {BallSpeedAtReceiveNotAcceptable, "BallSpeedAtReceiveNotAcceptable"},
       {FailedToRefineKick, "FailedToRefineKick"},
       {AngleTooBig, "AngleTooBig"},
       {BackPass, "BackPass"},
       {PassIsRigged, "PassIsRigged"},
       {KickPositionInOut, "KickPositionInOut"},
       {NoOneTouchHighPasses, "NoOneTouchHighPasses"},
       {ConsecutiveHighPasses, "ConsecutiveHighPasses"},
       {PassWillGoThroughPlayer, "PassWillGoThroughPlayer"},
       {SkipBecauseOfRigging, "SkipBecauseOfRigging"},
       {Intercept, "Intercept"},
       {BadPassRating, "BadPassRating"},
       {NonMatchingPassSpeed, "NonMatchingPassSpeed"},
       {SpiderSense, "SpiderSense"},
       {FailedToResolveOneTouch, "FailedToResolveOneTouch"},
       {TooBigAngleForOneTouch, "TooBigAngleForOneTouch"},
       {FailedToSolveKick, "FailedToSolveKick"},
       {KickNotResponsiveEnough, "KickNotResponsiveEnough"},
       {NotSolvedWithTrapSimulator, "NotSolvedWithTrapSimulator"},
       {NoKickResult, "NoKickResult"},
       {NoRunReceiveResult, "NoRunReceiveResult"},
       {NoReceiveResult, "NoReceiveResult"},
       {OneTouchHighPassWhileReceivingHighPass, "OneTouchHighPassWhileReceivingHighPass"}});
}

}  // namespace football
