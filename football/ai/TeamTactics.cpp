/*
 * Lists the fields of the tactics, of a player's runtime data and of the team data that holds both
 * for a StateFields visitor, which gets each under a name. The same lists serve whatever the
 * visitor does, reading included, so a field left out of them is one it never sees.
 */
#include "football/ai/TeamTactics.h"

#include "football/match/StateFields.h"

namespace football {

// Most values come in pairs, one for offense and one for defense; the two for dribbling stand
// alone.
void TeamTacticsProperties::VisitFields(StateFields& fields) {
  fields("position_offense_depth_factor", position_offense_depth_factor);
  fields("position_defense_depth_factor", position_defense_depth_factor);
  fields("position_offense_width_factor", position_offense_width_factor);
  fields("position_defense_width_factor", position_defense_width_factor);
  fields("position_offense_ownhalf_factor", position_offense_ownhalf_factor);
  fields("position_defense_ownhalf_factor", position_defense_ownhalf_factor);
  fields("position_offense_midfieldfocus", position_offense_midfieldfocus);
  fields("position_defense_midfieldfocus", position_defense_midfieldfocus);
  fields("position_offense_midfieldfocus_strength", position_offense_midfieldfocus_strength);
  fields("position_defense_midfieldfocus_strength", position_defense_midfieldfocus_strength);
  fields("position_offense_sidefocus_strength", position_offense_sidefocus_strength);
  fields("position_defense_sidefocus_strength", position_defense_sidefocus_strength);
  fields("position_offense_microfocus_strength", position_offense_microfocus_strength);
  fields("position_defense_microfocus_strength", position_defense_microfocus_strength);
  fields("dribble_centermagnet", dribble_centermagnet)("dribble_offensiveness", dribble_offensiveness);
}

void PlayerRuntimeData::VisitFields(StateFields& fields) {
  // The visitor is given the string, not the member's name, and here the two differ in their first
  // letter.
  fields("IsDisabled", isDisabled)("FormationPositionData", formationPositionData);
}

void TeamData::VisitFields(StateFields& fields) { fields("Tactics", tactics)("PlayerData", playerData); }

}  // namespace football
