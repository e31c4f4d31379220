/*
 * Describes the whole set of match settings and gives the mechanics access to their own sections.
 * Every section's I() goes through the single SimulationSettings, so a change made there while the
 * game runs is seen through these references at once. The camera's curve is the exception: it
 * exists twice and has to be copied over by FillShootingSettings.
 */
#include "match/settings/SimulationSettings.h"

namespace match {

void SimulationSettings::Describe(base::Description<SimulationSettings>& type) {
  using S = SimulationSettings;
  type.Name("SimulationSettings");
  // The five sections are nested values, each with its own Describe in MechanicsSettings.cpp.
  type.Field<&S::shootingSettings>("ShootingSettings");
  type.Field<&S::passingSettings>("PassingSettings");
  type.Field<&S::interceptSettings>("InterceptSettings");
  type.Field<&S::tackleSettings>("TackleSettings");
  type.Field<&S::goalkeeperSettings>("GoalkeeperSettings");
  type.Field<&S::globalFETimescale>("GlobalFETimescale");
  type.Field<&S::enableTestStatsMode>("EnableTestStatsMode");
  type.Field<&S::enableSinglePassAndShootMode>("EnableSinglePassAndShootMode");
  type.Field<&S::isUserTestVersion>("IsUserTestVersion");
  type.Field<&S::enableMatchChancesIntro>("EnableMatchChancesIntro");
  type.Field<&S::enabledFormations>("EnabledFormations");
  type.Field<&S::simulateNotch>("SimulateNotch");
  type.Field<&S::numberOfMatchHints>("NumberOfMatchHints");
  type.Field<&S::tooltipDurationInSeconds>("TooltipDurationInSeconds");
  type.Field<&S::enableDebugButtons>("EnableDebugButtons");
  type.Field<&S::isFastMatch>("IsFastMatch");
  type.Field<&S::fastMatchEndResult>("FastMatchEndResult");
  type.Field<&S::shouldDisplayClick>("ShouldDisplayClick");
  type.Field<&S::fakeUserId>("FakeUserId");
  type.Field<&S::delayServerResponseInSeconds>("DelayServerResponseInSeconds");
  type.Field<&S::matchSeed>("MatchSeed");
  type.Field<&S::playerHealthIconMinAlpha>("PlayerHealthIconMinAlpha");
  type.Field<&S::tapToPassTargetRadius>("TapToPassTargetRadius");
  type.Field<&S::penaltyShootingDuration>("PenaltyShootingDuration");
  type.Field<&S::indicatorOffset>("IndicatorOffset");
  type.Field<&S::fetchTutorialScenariosFromServer>("FetchTutorialScenariosFromServer");
  // The source of the camera's curve; the shooting section has a field of the same name.
  type.Field<&S::shootPowerToCameraOffset>("ShootPowerToCameraOffset");
  type.Field<&S::vodaRarezedaBallCurve>("VodaRarezedaBallCurve");
  type.Field<&S::vodaRarezedaBallHeightCurve>("VodaRarezedaBallHeightCurve");
}

// Overwrites whatever the shooting section held. Call it after the settings are there, and again
// after the outer curve changes, or ShootingSettings::I() goes on showing the old one.
void ShootingSettings::FillShootingSettings() {
  SimulationSettings& settings = SimulationSettings::I();
  settings.shootingSettings.shootPowerToCameraOffset = settings.shootPowerToCameraOffset;
}

// These return references into the shared settings, not copies, so they hold no state of their
// own.
const TackleSettings& TackleSettings::I() { return SimulationSettings::I().tackleSettings; }
const GoalkeeperSettings& GoalkeeperSettings::I() { return SimulationSettings::I().goalkeeperSettings; }
const ShootingSettings& ShootingSettings::I() { return SimulationSettings::I().shootingSettings; }
const InterceptSettings& InterceptSettings::I() { return SimulationSettings::I().interceptSettings; }
const PassingSettings& PassingSettings::I() { return SimulationSettings::I().passingSettings; }

}  // namespace match
