/*
 * Picks the tackling numbers for a moment of play and tells the JSON reader how the settings are
 * laid out. Each Describe ties the key of a file to a member, and a member whose type has its own
 * Describe is read as a nested object. A difficulty does not contain its tactical influence but
 * points to a shared one, and the tackling tables are reached through it.
 */
#include "football/ai/AIDifficulty.h"

#include "base/Checked.h"
#include "base/Describe.h"
#include "base/Text.h"
#include "platform/debug/Table.h"

namespace football {

// Expects the rows in rising order of time and does not sort them. With rows from 0, 2 and 5
// seconds, a time of 3 gets the row from 2, and a time of 7 the row from 5.
TacklingTableRow TacklingStyleTable::GetTacklingData(float timeSinceLostPossession) const {
  if (timeSinceLostPossession < 0)
    throw base::Exception("timeSinceLostPossession can not be negative! timeSinceLostPossession=" +
                          base::ToText(timeSinceLostPossession));
  // Goes from the last row down to row 1, so the latest row that has begun wins. The counter is
  // unsigned: comparing before the decrement ends the loop for tables with no row or one.
  for (size_t row = tacklingTable.size(); row-- > 1;)
    if (tacklingTable[row].timeSinceLostPossession <= timeSinceLostPossession) return tacklingTable[row];
  // Row 0 is not compared with the time, so it also serves times before its own start. An empty
  // table throws here.
  return base::At(tacklingTable, 0);
}

// A difficulty made by hand has no influence until one is assigned, and this throws until then;
// those from AIAssets have one.
const TacticalInfluenceConfig& AIDifficulty::TacticalInfluence() const { return base::Deref(tacticalInfluenceConfig); }

// Goes by the style passed in, not by the member tacklingStyle. The table belongs to the shared
// influence and must not be used after that is gone.
const TacklingStyleTable& AIDifficulty::GetTacklingTable(football::TacklingStyle style) const {
  switch (style) {
    case football::TacklingStyle::Easy: return TacticalInfluence().easyTackling;
    case football::TacklingStyle::Normal: return TacticalInfluence().normalTackling;
    case football::TacklingStyle::Hard: return TacticalInfluence().hardTackling;
  }
  // Reached by a number outside the enumeration, such as one cast from stored tactics. As the
  // switch has no default, compilers can warn when a new style lacks a case.
  throw base::Exception("Undefined tackling style");
}

// The string is the key in the file and the pointer names the member. Renaming a member is
// therefore harmless to files, while changing a string cuts off the value stored under it.
void Describe(base::Description<MinMaxValueOneBased>& type) {
  type.Name("MinMaxValueOneBased");
  type.Field<&MinMaxValueOneBased::min>("Min");
  type.Field<&MinMaxValueOneBased::max>("Max");
}

// Used for zonal, man and neutral marking alike. They differ in where they start: at first 0, 8
// and 3 players are marked.
void Describe(base::Description<MarkingStyleConfig>& type) {
  type.Name("MarkingStyleConfig");
  type.Field<&MarkingStyleConfig::maxPlayersMarked>("MaxPlayersMarked");
  type.Field<&MarkingStyleConfig::markingTightnessAddition>("MarkingTightnessAddition");
  type.Field<&MarkingStyleConfig::tightMarkingDistance>("TightMarkingDistance");
  type.Field<&MarkingStyleConfig::zonalPressHuntingDistance>("ZonalPressHuntingDistance");
  type.Field<&MarkingStyleConfig::maxOnBallPressingPlayersInZone>("MaxOnBallPressingPlayersInZone");
}

void Describe(base::Description<MentalityInfluenceConfig>& type) {
  type.Name("MentalityInfluenceConfig");
  // A nested object with its own keys, such as {"Min": -1, "Max": 1}.
  type.Field<&MentalityInfluenceConfig::horizontalPositionScaling>("HorizontalPositionScaling");
  type.Field<&MentalityInfluenceConfig::cbJoinsAttack>("CbJoinsAttack");
  type.Field<&MentalityInfluenceConfig::idForCbToJoin>("IdForCbToJoin");
  type.Field<&MentalityInfluenceConfig::basePlayerDribbleOffensiveness>("BasePlayerDribbleOffensiveness");
}

void Describe(base::Description<PassingConfig>& type) {
  type.Name("PassingConfig");
  // The spelling of this key is part of the format, as is that of EnablePassTypeInflunce below.
  // Correcting it here alone would leave the values in existing files unread.
  type.Field<&PassingConfig::longShortPassDistinanceBoundary>("LongShortPassDistinanceBoundary");
  type.Field<&PassingConfig::backPassPenalFactor>("BackPassPenalFactor");
  type.Field<&PassingConfig::influenceFocusPassing>("InfluenceFocusPassing");
  type.Field<&PassingConfig::influencePassingStyle>("InfluencePassingStyle");
  type.Field<&PassingConfig::enablePassTypeInflunce>("EnablePassTypeInflunce");
  // Begins with a small letter, unlike its neighbours. AIAssets reads the value by its name, such
  // as "AllOptions".
  type.Field<&PassingConfig::passInfluenceType>("passInfluenceType");
  type.Field<&PassingConfig::influenceStrength>("InfluenceStrength");
  type.Field<&PassingConfig::shortPassImportance>("ShortPassImportance");
  type.Field<&PassingConfig::mediumPassImportance>("MediumPassImportance");
  type.Field<&PassingConfig::longPassImportance>("LongPassImportance");
  type.Field<&PassingConfig::throughPassImportance>("ThroughPassImportance");
  type.Field<&PassingConfig::backPassImportance>("BackPassImportance");
  type.Field<&PassingConfig::forwardRatingWeight>("ForwardRatingWeight");
  type.Field<&PassingConfig::forwardSpaceWeight>("ForwardSpaceWeight");
  type.Field<&PassingConfig::spaceWeight>("SpaceWeight");
  // Stands here among the weights but at the end of the struct: members are bound by pointer, so
  // the two orders may differ.
  type.Field<&PassingConfig::throughPassWeight>("ThroughPassWeight");
  type.Field<&PassingConfig::oneOnOneSituationWeight>("OneOnOneSituationWeight");
  type.Field<&PassingConfig::veryCloseToGoalWeight>("VeryCloseToGoalWeight");
}

void Describe(base::Description<AttackingRunConfig>& type) {
  type.Name("AttackingRunConfig");
  type.Field<&AttackingRunConfig::playerCooldownDurationSeconds>("PlayerCooldownDurationSeconds");
  type.Field<&AttackingRunConfig::teamCooldownDurationSeconds>("TeamCooldownDurationSeconds");
  // This key carries the nearer limit and the next one the farther, as the first values 13 and 50
  // show. A file that tunes them has to keep it that way.
  type.Field<&AttackingRunConfig::maxDistanceToGoalToConsiderAttackingRun>("MaxDistanceToGoalToConsiderAttackingRun");
  type.Field<&AttackingRunConfig::minDistanceToGoalToConsiderAttackingRun>("MinDistanceToGoalToConsiderAttackingRun");
  type.Field<&AttackingRunConfig::maxAllowedRunners>("MaxAllowedRunners");
  // This key and the three after it begin with a small letter, unlike those above.
  type.Field<&AttackingRunConfig::weightDynamicRole>("weightDynamicRole");
  type.Field<&AttackingRunConfig::weightFocusPassing>("weightFocusPassing");
  type.Field<&AttackingRunConfig::weightForwardRating>("weightForwardRating");
  type.Field<&AttackingRunConfig::weightInFrontOfBallRetainer>("weightInFrontOfBallRetainer");
}

// The three additions have one key each, as they count for high pressing only. The number of
// pressing players and the shooting threshold have one for high and one for low, starting at 2 and
// 1 players and at 200 and 24.
void Describe(base::Description<PressingConfig>& type) {
  type.Name("PressingConfig");
  type.Field<&PressingConfig::pressingStyleAddition>("PressingStyleAddition");
  type.Field<&PressingConfig::pressingDistanceAddition>("PressingDistanceAddition");
  type.Field<&PressingConfig::pressingMarkingDistanceAddition>("PressingMarkingDistanceAddition");
  type.Field<&PressingConfig::maxOnBallPressingPlayersHigh>("MaxOnBallPressingPlayersHigh");
  type.Field<&PressingConfig::maxOnBallPressingPlayersLow>("MaxOnBallPressingPlayersLow");
  type.Field<&PressingConfig::possessionPlayerShootThresholdHigh>("PossessionPlayerShootThresholdHigh");
  type.Field<&PressingConfig::possessionPlayerShootThresholdLow>("PossessionPlayerShootThresholdLow");
}

void Describe(base::Description<TacklingTableRow>& type) {
  type.Name("TacklingTableRow");
  // The second at which the row begins. It ends where the next row begins, so no end is stored.
  type.Field<&TacklingTableRow::timeSinceLostPossession>("TimeSinceLostPossession");
  type.Field<&TacklingTableRow::standingTackleSlide>("StandingTackleSlide");
  type.Field<&TacklingTableRow::slidingTackleSlide>("SlidingTackleSlide");
  type.Field<&TacklingTableRow::chanceToForceSuccess>("ChanceToForceSuccess");
  type.Field<&TacklingTableRow::chanceToSlide>("ChanceToSlide");
}

// The rows are taken as the file lists them. Whoever edits a table must keep the times rising,
// because the search from the end would otherwise stop at the wrong row: with 0, 5 and 2, a time
// of 6 gets the row from 2.
void Describe(base::Description<TacklingStyleTable>& type) {
  type.Name("TacklingStyleTable");
  type.Field<&TacklingStyleTable::tacklingTable>("TacklingTable", {platform::gui::TableAttribute});
}

void Describe(base::Description<TacticalInfluenceConfig>& type) {
  type.Name("TacticalInfluenceConfig");
  type.Field<&TacticalInfluenceConfig::teamMentality>("TeamMentality");
  type.Field<&TacticalInfluenceConfig::mentalityInfluenceConfig>("MentalityInfluenceConfig");
  type.Field<&TacticalInfluenceConfig::passingConfig>("PassingConfig");
  // The key has an "s" after "Run" that the type's name lacks.
  type.Field<&TacticalInfluenceConfig::attackingRunsConfig>("AttackingRunsConfig");
  // The three kinds of marking share one description, so only this outer key tells them apart; the
  // same goes for the three tackling tables.
  type.Field<&TacticalInfluenceConfig::zonalMarking>("ZonalMarking");
  type.Field<&TacticalInfluenceConfig::manMarking>("ManMarking");
  type.Field<&TacticalInfluenceConfig::neutralMarking>("NeutralMarking");
  type.Field<&TacticalInfluenceConfig::easyTackling>("EasyTackling");
  type.Field<&TacticalInfluenceConfig::normalTackling>("NormalTackling");
  type.Field<&TacticalInfluenceConfig::hardTackling>("HardTackling");
  type.Field<&TacticalInfluenceConfig::pressingConfig>("PressingConfig");
}

// The tactical influence is left out on purpose of this list: the file gives only its name under
// "TacticalInfluenceConfig", and AIAssets reads that name separately and attaches the loaded
// object.
void Describe(base::Description<AIDifficulty>& type) {
  type.Name("AIDifficulty");
  type.Field<&AIDifficulty::matchDifficulty>("MatchDifficulty");
  type.Field<&AIDifficulty::enableLongShots>("EnableLongShots");
  type.Field<&AIDifficulty::enableEmptyGoalShots>("EnableEmptyGoalShots");
  // Milliseconds, whereas the times in the tackling tables and the cooldowns of runs are in
  // seconds.
  type.Field<&AIDifficulty::playerReactionTimeInMillis>("PlayerReactionTimeInMillis");
  // This and the next five are enumerations, which AIAssets reads by name, such as
  // "DownBothFlanks"; an unknown name throws.
  type.Field<&AIDifficulty::focusPassing>("FocusPassing");
  type.Field<&AIDifficulty::passingStyle>("PassingStyle");
  type.Field<&AIDifficulty::pressingStyle>("PressingStyle");
  type.Field<&AIDifficulty::tacklingStyle>("TacklingStyle");
  type.Field<&AIDifficulty::marking>("Marking");
  type.Field<&AIDifficulty::offsideTrap>("OffsideTrap");
  type.Field<&AIDifficulty::gkOVR>("GkOVR");
  type.Field<&AIDifficulty::deflectionFromObviousReceiver>("DeflectionFromObviousReceiver");
  type.Field<&AIDifficulty::deflectionFromPlayerWithBall>("DeflectionFromPlayerWithBall");
  type.Field<&AIDifficulty::maxHuntDistanceThreshold>("MaxHuntDistanceThreshold");
}

}  // namespace football
