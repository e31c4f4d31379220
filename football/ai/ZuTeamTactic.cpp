/*
 * Turns the choices on a tactics screen into the numbers that the AI plays by. ConvertToEngine
 * overwrites some of a team's properties by mentality and marking, while the static getters read
 * single values from an AIDifficulty, by its marking or its pressing. A choice without a name
 * throws in ConvertToEngine, GetMarkingStyle and the pressing getters, but gives 0 in the two
 * mentality scalers.
 */
#include "football/ai/ZuTeamTactic.h"

#include <array>

#include "base/Exception.h"

namespace football {
namespace {

template <class Enum>
void ThrowUnlessNamed(Enum value, const char* parameter = "") {
  if (!base::NameOf(value)) throw base::ArgumentOutOfRangeException(parameter);
}

// 0 for what is no mentality.
float ByMentality(TeamMentality mentality, const std::array<float, 5>& values) {
  // The number of the mentality is the index, so the five values must stand in the order of the
  // enum.
  return base::NameOf(mentality) ? values[size_t(mentality)] : 0;
}

// The member pointer picks the field to read. The pressing style is checked first, so a bad one
// throws even where the fallback would do.
float WithHighPressing(const AIDifficulty& difficulty, float PressingConfig::*high, float otherwise = 0) {
  ThrowUnlessNamed(difficulty.pressingStyle, "pressingStyle");
  return difficulty.pressingStyle == PressingStyle::High ? difficulty.TacticalInfluence().pressingConfig.*high
                                                         : otherwise;
}

}  // namespace

ZuTeamTactic ZuTeamTactic::FromAIDifficulty(const AIDifficulty& difficulty) {
  // The mentality comes from the tactical influence, the other choices from the difficulty itself.
  // Nothing is checked here; ConvertToEngine does that.
  return {.teamMentality = difficulty.TacticalInfluence().teamMentality,
          .focusPassing = difficulty.focusPassing,
          .passingStyle = difficulty.passingStyle,
          .pressingStyle = difficulty.pressingStyle,
          .tacklingStyle = difficulty.tacklingStyle,
          .marking = difficulty.marking,
          .offsideTrap = difficulty.offsideTrap};
}

TeamTacticsProperties ZuTeamTactic::ConvertToEngine(const TeamTacticsProperties& properties) const {
  // All seven are checked before anything is converted, although only mentality and marking change
  // numbers below: an unnamed passing style throws too.
  ThrowUnlessNamed(teamMentality);
  ThrowUnlessNamed(focusPassing);
  ThrowUnlessNamed(passingStyle);
  ThrowUnlessNamed(pressingStyle);
  ThrowUnlessNamed(tacklingStyle);
  ThrowUnlessNamed(marking);
  ThrowUnlessNamed(offsideTrap);

  TeamTacticsProperties converted = properties;
  if (teamMentality != football::TeamMentality::Neutral) {
    converted.position_offense_midfieldfocus = ByMentality(teamMentality, {0.1f, 0.3f, 0, 0.6f, 0.7f});
    converted.position_defense_midfieldfocus = ByMentality(teamMentality, {0, 0.1f, 0, 0.5f, 0.7f});
  }
  // Zonal is the default of this struct, so an untouched tactic already changes a team: with
  // default properties the defensive depth goes from 0.6 to 0.05 and the width from 0.75 to 0.2.
  if (marking != football::Marking::Neutral) {
    const bool isZonal = marking == football::Marking::Zonal;
    converted.position_defense_depth_factor = isZonal ? 0.05f : 0.75f;
    converted.position_defense_width_factor = isZonal ? 0.2f : 0.8f;
    converted.position_defense_microfocus_strength = isZonal ? 0.9f : 0.35f;
  }
  return converted;
}

float ZuTeamTactic::GetTeamMentalityOffensivenessScaler(football::TeamMentality mentality) {
  return ByMentality(mentality, {0.3f, 0.4f, 0.5f, 0.8f, 1});
}

float ZuTeamTactic::GetTeamMentalityDribbleOffensivenessScaler(football::TeamMentality mentality) {
  return ByMentality(mentality, {0.5f, 0.6f, 0.7f, 0.8f, 0.9f});
}

// The result refers into what TacticalInfluence returns, so it mustn't be kept longer than that
// lives.
const MarkingStyleConfig& ZuTeamTactic::GetMarkingStyle(const AIDifficulty& difficulty) {
  const TacticalInfluenceConfig& influence = difficulty.TacticalInfluence();
  ThrowUnlessNamed(difficulty.marking, "marking");
  if (difficulty.marking == football::Marking::Zonal) return influence.zonalMarking;
  return difficulty.marking == football::Marking::ManToMan ? influence.manMarking : influence.neutralMarking;
}

float ZuTeamTactic::GetPressingMindsetAddition(const AIDifficulty& difficulty) {
  return WithHighPressing(difficulty, &PressingConfig::pressingStyleAddition);
}
float ZuTeamTactic::GetPressingTightnessAddition(const AIDifficulty& difficulty) {
  return WithHighPressing(difficulty, &PressingConfig::pressingStyleAddition);
}
float ZuTeamTactic::GetPressingDistanceAddition(const AIDifficulty& difficulty) {
  return WithHighPressing(difficulty, &PressingConfig::pressingDistanceAddition);
}
float ZuTeamTactic::GetPressingMarkingDistanceAddition(const AIDifficulty& difficulty) {
  return WithHighPressing(difficulty, &PressingConfig::pressingMarkingDistanceAddition);
}
// Unlike the additions above, this one has a configured value without high pressing too, instead
// of 0.
float ZuTeamTactic::GetPossessionPlayerShootDistanceThreshold(const AIDifficulty& difficulty) {
  return WithHighPressing(difficulty, &PressingConfig::possessionPlayerShootThresholdHigh,
                          difficulty.TacticalInfluence().pressingConfig.possessionPlayerShootThresholdLow);
}

}  // namespace football
