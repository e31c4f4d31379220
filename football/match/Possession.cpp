/*
 * Hands a StateFields visitor the designated player, then the designated player and the possession
 * flag of each team.
 */
#include "football/match/Possession.h"

#include "football/match/StateFields.h"

namespace football {

void Possession::VisitFields(StateFields& fields) {
  fields("DesignatedPlayer", designatedPlayer)("DesignatedPlayerOfTeam", designatedPlayerOfTeam);
  fields("TeamHasPossession", teamHasPossession);
}

}  // namespace football
