#pragma once

#include "football/ai/TuningCurve.h"
#include "football/ai/collisions/PlayerCollisionSystemConfig.h"
#include "football/ai/rigging/RiggingTypes.h"
#include "football/animation/Range.h"
#include "football/match/MatchTypes.h"

namespace football {

// What both teams of a match play by: metres, m/s, degrees and seconds unless a comment says otherwise. Curves go by
// metres. The file Settings/DefaultProxyAiSettings.json has the values that the game plays with, by the names given in
// the description; what it doesn't name is as it stands here.
struct ProxyAiSettings {
  // --- Human gamer and collisions
  bool enableHumanGamer = false;
  PlayerCollisionSystemConfig playerCollisionConfig;

  // --- Support player search grid
  float supportPlayerRectangleWidth = 25;
  float supportPlayerRectangleHeight = 25;
  int32_t supportPlayerXLines = 5;
  int32_t supportPlayerZLines = 5;

  // --- Attacking runs
  bool useNewAttackingRuns = false;
  float weightDistanceToGoal = 3;
  float weightDistanceToTarget = 3.5f;
  float weightOpponentDistance = 2.5f;
  float weightAfraidOfBall = 0.2f;
  float offsideTolerance = 0;  // how far behind the line a runner counts as onside
  int32_t candidatePointsForAttackingRun = 16;
  float targetPositionDistanceFromOffsideLine = 0;
  float targetPositionRunningOffset = 5;

  // --- Debug switches
  bool disableChangeInPossession = false;
  bool stopTeamOne = false;
  float stopTeamOneAfterSeconds = 5;
  bool stopTeamTwo = false;
  float stopTeamTwoAfterSeconds = 5;

  // --- Mental images, tactical rating and back passes
  int32_t mentalImagesMaxCount = 30;
  float maxBackPassDistanceWhenAngleIsHigh = 10;
  float maxBackPassDistance = 30;
  float maxHighBackPassDistance = 5;
  float maxAngleForBackPass = 20;

  // --- Rigging
  RiggingType enableDefaultRigging = RiggingType::NoRigging;
  float riggingBelievabilityThreshold = 0;
  float maxContactTimeBeforeReceive = 0.2f;  // an interceptor has to touch the ball this long before
  int32_t riggForcedAssistant = 6;
  int32_t riggForcedShooter = 10;
  float riggMinHighlightLenght = 10;
  float riggMaxHighlightLenght = 40;
  int32_t positionRectXNumLines = 10;
  int32_t positionRectZNumLines = 10;
  float positionRectXstart = 0;
  float positionRectXend = 52.5f;
  float positionRectZstart = -34;
  float positionRectZend = 34;

  // --- Diagnostics switches
  bool enablePassingDiagnostics = false;
  bool enableShootingDiagnostics = false;
  bool enableMovementDiagnostics = false;

  // --- Pass evaluation and pass ideas
  float oneTouchIsHard = 0.05f;
  float safeDistance = 5;
  float safeDistanceForward = 5;
  float passerSenseAngleCutoff = 105;
  float minToFocusMovementTime = 0.2f;
  float maxNormalizedClampCurrentSituation = 2.5f;
  TuningCurve passDistanceToBallSpeedForGroundPass;       // m/s, never 0
  TuningCurve passDistanceToTimeForHighPass;              // seconds
  TuningCurve passDistanceToElevationAngleForGroundPass;  // degrees
  float maxPassSpeedDeviation = 0.2f;
  float crossZoneMaxXDistanceFromGoal = 20;
  float crossZoneMaxZDistanceFromGoal = 16;
  float minDistanceForHighPass = 20;
  float maxDistanceForPass = 40;
  float maxDistanceForPassX = 30;
  float maxDistanceForHighPassX = 30;
  float maxDistanceForHighPass = 100;
  float minDistanceForPass = 3;
  Range highPassSafeRange;  // part of its way, from 0 to 1, on which a high pass flies over everybody
  float maxLongPassAngle = 120;
  float minLongPassDistanceAngleConstraining = 20;
  TuningCurve myTacticalSituationBiasForPossession;  // by seconds on the ball
  TuningCurve interceptDelayEstimateV2;              // seconds, by seconds until the kick
  float directPassReceiverMovementOffset = 0.75f;
  float throughPassReceiverMovementOffset = 1;
  std::vector<float> throughPassOffsets;       // metres; without both there are no through passes
  std::vector<float> throughPassAngleOffsets;  // degrees
  Range acceptableKickSpeedForThroughPass;     // m/s; all passes have to lie in it
  float minTimeUntilBallContactForSolve = 1;
  float passSolveInterval = 0.2f;
  float maxResponsivnessTimeForPass = 0.5f;
  float maxResponsivnessTimeForTwoTouchPass = 2;
  float interceptSafetyThresholdSeconds = 0.5f;
  float timelyTurnAngleThreshold = 120;
  float additionalTimeForTurn = 0.2f;
  bool disableHighReceiveResolve = false;

  // --- Tackling, ball getting and goalkeeper collect
  float slidingTackleMaxHorizontalOffsetPerSecond = 3;
  float tackleExtrapolationTime = 0.25f;
  float slidingTackleMaxDistance = 1;
  float standingTackleMaxDistance = 0.5f;
  float standingTackleMaxHorizontalOffsetPerSecond = 1.5f;
  float tackleBehindBackThreshold = 0.2f;
  bool useGetToBallSolver = false;
  float gkMinDistanceForCollectIntercept = 16;

  // --- Receiving, one-touch and dribbling
  TuningCurve ballSpeedAtReceiveToDribblePenalty;  // seconds, by m/s
  float maxAdditionalTimeForSolvingOneTouch = 1;
  float maxAngleAllowedOneTouch = 90;
  float trapMaxHorizontalOffsetPerSecond = 1;
  float maxOneTouchKickSlidingPerSecond = 2;
  float averageDribbleVelocityFactor = 0.8f;

  // --- Movement solver, jockeying and formation
  float playerMovementSamplingRate = 0.15f;
  float distanceThresholdForSolver = 0;
  float distanceThresholdForResolve = 0;
  float orientationThresholdForResolve = 0;
  float positioningSolverBackOffInterval = 300;  // seconds without it after it has failed
  bool enableJockey = false;
  float jockeyMaxDistance = 10;
  float jockeyAngleAreaWidth = 360;
  float timeToExitJockeyStance = 1;
  float dynamicFormationThreshold = 15;
  float staticFormationThreshold = 20;

  // --- Per-team formation adaptation
  float adaptCenterToFitDepthBias1 = 0.95f;
  float adaptCenterToFitWidthBias1 = 0.9f;
  bool attackingRuns1 = false;
  float depth1 = 0.45f;
  float width1 = 0.95f;
  float adaptCenterToFitDepthBias2 = 0.95f;
  float adaptCenterToFitWidthBias2 = 0.9f;
  bool attackingRuns2 = false;
  float depth2 = 0.45f;
  float width2 = 0.95f;

  // --- Views
  bool enableHeadLook = true;

  // --- Shooting
  float longShootMinDistance = 18;
  float longShootMaxDistance = 35;
  float longShootStripMaxDistance = 4;
  float longShootViewConeAngle = 90;
  float longShootViewConeDistance = 8;
  TuningCurve shootPowerForGoalDistance;  // from 0 to 1
  float shotDistanceBias = 0.6f;
  float shotMinPowerMultiplier = 0.8f;
  float shotMaxPowerMultiplier = 1;
  float shotGoalDistMinValue = 0;
  float shotGoalDistMaxValue = 40;
  float shotTargetVectorMaxAngle = 25;
  float minOneTouchShootDistance = 16;
  TuningCurve shotDistanceToChipShotAngle;
  float emptyGoalStripWidth = 1;

  // --- Laziness and fatigue
  float minDistanceThreshold = 20;
  float maxDistanceThreshold = 65;
  float minDistanceFatigueScaler = 0.8f;
  float maxDistanceFatigueScaler = 0.5f;
  float overflowScaler = 0.1f;
  float fatigueFactorInv = 0.8f;

  // --- Goalkeeper decision override
  bool goalkeeperFakeDecision = false;
  football::GoalkeeperDefendOutcome goalkeeperDefendOutcome = football::GoalkeeperDefendOutcome::Undefined;
  GoalkeeperBallContactType goalkeeperFakeBallContactType = GoalkeeperBallContactType::None;
  GoalkeeperDeflectType goalkeeperFakeDeflectType = GoalkeeperDeflectType::None;

  // --- Other values
  float optimisticTimeToKick = 0.25f;
  float additionalMarkerDistance = 15;
  float noRiskDribbleDistance = 16;
  float noRiskDribbleFactor = 2;
  float twoTouchKickTimeAddition = 1;

  // --- Nothing reads these; stored files may have them
  float weightCutInside = 0.5f;
  TuningCurve counterAttackFactor;
  float ballRetainerAttackingRunMinDistance = 60;
  TuningCurve tacticalRatingForThroughPass;
  bool enableTwoTouchPassing = false;
  float avgPassResponsiveness = 0.2f;
  bool enableHighPasses = false;
  bool enableHighCrosses = false;
  float passRecieveStopAfterSeconds = 1;
  TuningCurve interceptDelayEstimate;
  TuningCurve interceptDelayEstimateRisky;
  TuningCurve interceptDelayEstimateSafe;
  bool useRunningReceiveSimulator = false;
  float interceptRatio = 0.66f;
  float maxSlidingDistancePerSecondForTrapChange = 2;
  bool useRepositioningInMatch = false;
  bool useShootingStat = false;
  float shootingErrorNoise = 0;
  float shootingVelocityMultiplier = 0;
  int32_t numberOfClosestPlayersToEscapeOpposition = 3;
  float teammatePassReceiverRepelMultiplier = 20;
  float opponentRepelModifier = 0.3f;
  float teammateRepelModifier = 0.4f;
  float teammateWithBallRepelModifier = 2;
  float longShootPathToGoalMaxOpenness = 0.8f;
  float emptyGoalMaxDistance = 20;
  float emptyGoalMaxAngle = 90;
  float emptyGoalPathToGoalMaxOpenness = 1;
  float metersAfterInterceptSpeedEstimateIsMax = 12;

  // Of one team: whoever isn't team 0 is the other one.
  float GetAdaptCenterToFitDepthBias(int32_t teamId) const {
    return teamId == 0 ? adaptCenterToFitDepthBias1 : adaptCenterToFitDepthBias2;
  }
  float GetAdaptCenterToFitWidthBias(int32_t teamId) const {
    return teamId == 0 ? adaptCenterToFitWidthBias1 : adaptCenterToFitWidthBias2;
  }
  float GetDepth(int32_t teamId) const { return teamId == 0 ? depth1 : depth2; }
  float GetWidth(int32_t teamId) const { return teamId == 0 ? width1 : width2; }
  bool GetAttackingRuns(int32_t teamId) const { return teamId == 0 ? attackingRuns1 : attackingRuns2; }

  float EstimatePassDuration(float passDistance, bool isHighBall) const;
};

void Describe(base::Description<ProxyAiSettings>& type);

}  // namespace football
