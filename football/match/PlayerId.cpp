/*
 * Hands a player's number to a StateFields visitor as its single field.
 */
#include "football/match/PlayerId.h"

#include "football/match/StateFields.h"

namespace football {

void PlayerId::VisitFields(StateFields& fields) { fields("Id", id); }

}  // namespace football
