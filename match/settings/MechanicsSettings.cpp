/*
 * Ties the settings of the match's mechanics to the text names under which a described type is
 * read. Each Describe first names its type and then pairs a pointer to a member with a string, so
 * a renamed member leaves the text name as it was, while a changed string no longer fits data kept
 * under the old one. Ranges are described by the template in StatRange.h, and
 * RainbowTargetSettings lies inside GoalkeeperSettings, which in turn is a section of
 * SimulationSettings. No values are checked or changed here.
 */
#include "match/settings/GoalkeeperSettings.h"
#include "match/settings/InterceptSettings.h"
#include "match/settings/PassingSettings.h"
#include "match/settings/ShootingSettings.h"
#include "match/settings/TackleSettings.h"

namespace match {

// The overloads are told apart by their parameter alone and are found through the namespace of the
// described type, so they must stay in match beside it.
void Describe(base::Description<PassingSettings>& type) {
  using Settings = PassingSettings;
  type.Name("PassingSettings");
  type.Field<&Settings::maxErrorPerSecondForPass>("MaxErrorPerSecondForPass");
  // The text name is spelled as the member is, "Hight" included; both curves of the pair follow
  // that spelling.
  type.Field<&Settings::passDistanceToMinHightForHighBall>("PassDistanceToMinHightForHighBall");
  type.Field<&Settings::passDistanceToMaxHightForHighBall>("PassDistanceToMaxHightForHighBall");
  type.Field<&Settings::tapOnPlayerThreshold>("TapOnPlayerThreshold");
  type.Field<&Settings::distanceForOneTouchShoot>("DistanceForOneTouchShoot");
  type.Field<&Settings::initialReceiveTime>("InitialReceiveTime");
  // Both ends of this range start at 0, which would never end, so unlike initialReceiveTime with
  // its 1 second it depends on the data for a usable value.
  type.Field<&Settings::receiveTime>("ReceiveTime");
}

// Three plain values serve the tutorial or the greatest penalty; the three ranges at the end are
// the part that varies with the shooter.
void Describe(base::Description<ShootingSettings>& type) {
  using Settings = ShootingSettings;
  type.Name("ShootingSettings");
  type.Field<&Settings::curvePowerBasedOnGoalDistance>("CurvePowerBasedOnGoalDistance");
  type.Field<&Settings::arrowSpeedMultiplierBasedOnTargetHeight>("ArrowSpeedMultiplierBasedOnTargetHeight");
  type.Field<&Settings::goalDistanceToMaxShootingPenalty>("GoalDistanceToMaxShootingPenalty");
  type.Field<&Settings::curveForGoalPostDistance>("CurveForGoalPostDistance");
  type.Field<&Settings::arrowSpeedMultiplierAtMaxPenalty>("ArrowSpeedMultiplierAtMaxPenalty");
  type.Field<&Settings::targetSizeForTutorial>("TargetSizeForTutorial");
  type.Field<&Settings::arrowSpeedForTutorial>("ArrowSpeedForTutorial");
  // Optional: a missing limit is something else than a limit of 0, which would be a value like any
  // other.
  type.Field<&Settings::shootingTargetMaxZValue>("ShootingTargetMaxZValue");
  // FillShootingSettings replaces this curve with the one of the same name in SimulationSettings,
  // so what is read here lasts only until that runs.
  type.Field<&Settings::shootPowerToCameraOffset>("ShootPowerToCameraOffset");
  type.Field<&Settings::shotPowerMultiplier>("ShotPowerMultiplier");
  type.Field<&Settings::arrowSpeed>("ArrowSpeed");
  type.Field<&Settings::targetSize>("TargetSize");
}

// Angles are in degrees and the time is in seconds, as the members hold them; nothing is converted
// on the way.
void Describe(base::Description<InterceptSettings>& type) {
  using Settings = InterceptSettings;
  type.Name("InterceptSettings");
  type.Field<&Settings::interceptsEnabled>("InterceptsEnabled");
  type.Field<&Settings::enableInterceptTriangle>("EnableInterceptTriangle");
  type.Field<&Settings::interceptTriangleHalfAngle>("InterceptTriangleHalfAngle");
  type.Field<&Settings::interceptReactionTime>("InterceptReactionTime");
  type.Field<&Settings::maxAngle>("MaxAngle");
  // Optional, so that having no curve can be told from having a curve without keys.
  type.Field<&Settings::distanceToAttemptChance>("DistanceToAttemptChance");
}

// The chance to try a tackle and the chance to win it are separate ranges, since the first goes by
// the defender's own skill and the second by how much better he is.
void Describe(base::Description<TackleSettings>& type) {
  using Settings = TackleSettings;
  type.Name("TackleSettings");
  type.Field<&Settings::tacklesEnabled>("TacklesEnabled");
  // Three states: empty forces nothing, while true and false each name an outcome.
  type.Field<&Settings::forceTackleOutcome>("ForceTackleOutcome");
  type.Field<&Settings::standingTackleChance>("StandingTackleChance");
  type.Field<&Settings::markDistance>("MarkDistance");
  type.Field<&Settings::tackleCooldownTime>("TackleCooldownTime");
  type.Field<&Settings::collisionTacklingEnabled>("CollisionTacklingEnabled");
  type.Field<&Settings::collisionTacklingRadius>("CollisionTacklingRadius");
  // Counted to either side, so the default of 20 spans 40 degrees in all.
  type.Field<&Settings::collisionTacklingVisibilityAngle>("CollisionTacklingVisibilityAngle");
  type.Field<&Settings::tackleChance>("TackleChance");
  type.Field<&Settings::tackleSuccessChance>("TackleSuccessChance");
}

// Needs its own description because GoalkeeperSettings holds it as a nested value under
// GkRainbowTarget.
void Describe(base::Description<RainbowTargetSettings>& type) {
  using Settings = RainbowTargetSettings;
  type.Name("RainbowTargetSettings");
  type.Field<&Settings::targetSize>("TargetSize");
  type.Field<&Settings::yellowTargetSize>("YellowTargetSize");
  type.Field<&Settings::greenProbability>("GreenProbability");
  // A range of whole curves: each end is a curve of its own, and only MinimalRadius reduces them
  // to single numbers.
  type.Field<&Settings::greenTargetSize>("GreenTargetSize");
  type.Field<&Settings::yellowProbability>("YellowProbability");
}

// Holds both ways of keeping the user's goal side by side, so switching the mode needs no other
// data: the curves for reacting have their own names, beginning with Reaction.
void Describe(base::Description<GoalkeeperSettings>& type) {
  using Settings = GoalkeeperSettings;
  type.Name("GoalkeeperSettings");
  type.Field<&Settings::goalkeeperDefendingMode>("GoalkeeperDefendingMode");
  // Empty, true and false are three different states here too, so a bare bool could not replace
  // it.
  type.Field<&Settings::goalkeeperDiveRiggedOutcome>("GoalkeeperDiveRiggedOutcome");
  type.Field<&Settings::defenseCameraOffset>("DefenseCameraOffset");
  type.Field<&Settings::defenseCameraDistanceScaled>("DefenseCameraDistanceScaled");
  type.Field<&Settings::goalNetAlpha>("GoalNetAlpha");
  type.Field<&Settings::shotDistanceToBallFlyTime>("ShotDistanceToBallFlyTime");
  type.Field<&Settings::gkRainbowTarget>("GkRainbowTarget");
  type.Field<&Settings::reactionShotDistanceToBallFlyTime>("ReactionShotDistanceToBallFlyTime");
  type.Field<&Settings::reactionHintRadius>("ReactionHintRadius");
  type.Field<&Settings::earlyZoneTrajectoryTimescale>("EarlyZoneTrajectoryTimescale");
  type.Field<&Settings::lateZoneTrajectoryTimescale>("LateZoneTrajectoryTimescale");
  type.Field<&Settings::perfectZoneEndDistanceToGoal>("PerfectZoneEndDistanceToGoal");
  type.Field<&Settings::perfectZoneTrajectoryPercentage>("PerfectZoneTrajectoryPercentage");
  type.Field<&Settings::perfectZoneVfxPeriod>("PerfectZoneVfxPeriod");
  type.Field<&Settings::reactionJoystickTargetRadius>("ReactionJoystickTargetRadius");
  type.Field<&Settings::goalkeeperSlowdownTimescale>("GoalkeeperSlowdownTimescale");
  type.Field<&Settings::ballDistanceDefendability>("BallDistanceDefendability");
  type.Field<&Settings::targetSuccessMargin>("TargetSuccessMargin");
  type.Field<&Settings::opponentPassPadding>("OpponentPassPadding");
  type.Field<&Settings::opponentAlwaysShootsInTheMiddle>("OpponentAlwaysShootsInTheMiddle");
  type.Field<&Settings::opponentGoalkeeperDistanceToBlockChanceModifier>(
      "OpponentGoalkeeperDistanceToBlockChanceModifier");
  type.Field<&Settings::opponentGoalkeeperTargetDistanceToBlockChanceModifier>(
      "OpponentGoalkeeperTargetDistanceToBlockChanceModifier");
  type.Field<&Settings::opponentGoalkeeperPerfectZoneChanceModifier>("OpponentGoalkeeperPerfectZoneChanceModifier");
  // The first end is the highest here, and Lerp copes with a falling range: from 0.8 to 0.2 at a
  // statistic of 0.25 it gives 0.8 - 0.6 * 0.25 = 0.65.
  type.Field<&Settings::opponentGoalkeeperChanceToSave>("OpponentGoalkeeperChanceToSave");
  type.Field<&Settings::goalkeeperTimeToInputMultiplier>("GoalkeeperTimeToInputMultiplier");
}

}  // namespace match
